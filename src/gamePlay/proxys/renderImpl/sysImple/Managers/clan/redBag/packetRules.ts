/*
 * Describes the kinds of red packets and turns the server's records into what one member sees.
 * `asPacket` unpacks the grab text and settles whether the viewer has had his share; `hasShare`
 * and `byPromise` build on that for the dots, taps and order.
 */
import type { pbClanRedPackSingle } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { splitAsAmounts } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A kind of red packet. */
export const ClanRedBagTpl = new TplBase('mydb_guildhongbao_tbl', {
  id: '序号|d',
  type: '红包类型|d',
  gear: '充值档位|d',
  /** Its shares. */
  num: '发放个数|d',
  /** How often a day it may be sent. */
  time: '发放次数|d',
  upper: '累计上限|d',
  /** What the sender gets: items, and currencies by their types. */
  rwd: ['获得奖励|s', splitAsAmounts],
  resNum: '资源数量|d',
  resType: '资源类型|d',
  /** In yuan. */
  value: '红包价值|d',
  duration: '时间|d',
  min: '红包保底|d',
  namepic: ['红包名称|s', VCus.addPngExt],
  desc: '描述|s',
  eventType: '事件类型|d',
  condParm: '条件参数|d',
});
export type ClanRedBagTpl = TplRow<typeof ClanRedBagTpl>;

export const packetRow = (index: number) => ClanRedBagTpl.peek(index);

export interface Grab {
  time: number;
  amount: number;
  head: number;
  name: string;
  id: string;
}

/**
 * Fields are joined by commas and grabs by semicolons, in the order that `readGrabs` expects: two
 * grabs give `time,amount,head,name,id;time,amount,head,name,id`.
 */
export const writeGrabs = (grabs: readonly Grab[]): string =>
  grabs.map(({ time, amount, head, name, id }) => [time, amount, head, name, id].join()).join(';');

const readGrabs = (grabinfo: string): Grab[] =>
  grabinfo.split(';').flatMap((entry) => {
    const [time, amount, head, name = '', id] = entry.split(',');
    // Splitting an empty text still yields one entry; it has no id and is dropped, so an untouched
    // packet gets an empty list.
    return id ? { time: Number(time), amount: Number(amount), head: Number(head), name, id } : [];
  });

/** A packet, as one member sees it. */
export interface Packet extends pbClanRedPackSingle {
  grabList: Grab[];
  /** He hasn't had his share. */
  canGet: boolean;
}

export function asPacket(record: pbClanRedPackSingle, viewer: Id): Packet {
  const grabList = readGrabs(record.grabinfo);
  // The viewer's id is compared as a string, like those in the text. With no grabs `every` is
  // true, so he may still take one.
  return { ...record, grabList, canGet: grabList.every(({ id }) => id !== String(viewer)) };
}

/**
 * Both are needed: he hasn't taken one, and something is left.
 */
export const hasShare = ({ canGet, leftresnum }: Packet): boolean => canGet && leftresnum > 0;

/**
 * Packets he hasn't taken from come first, then those with more left, then the higher kind.
 */
export const byPromise = (a: Packet, b: Packet): number =>
  Number(b.canGet) - Number(a.canGet) || b.leftresnum - a.leftresnum || b.redpackindex - a.redpackindex;
