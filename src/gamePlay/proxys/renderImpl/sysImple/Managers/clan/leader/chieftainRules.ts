import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { OnlineActTpl } from '../../funEntrance/OnlineActTpl.ts';

export const Operate = { FIGHT: 0, RESERVE: 1, GET_DIAMOND: 2 } as const;
export const ChieftainGp = { FIGHTS: 826, DIAMONDS: 897 } as const;

/** The chieftains of the week, Monday's first. */
export const ClanLeaderTpl = new TplBase('mydb_gonghuishouling_tbl', {
  id: 'BOSSID|d',
  /** A monster. */
  bossId: 'BOSS形象|d',
  instanceId: '副本编号|d',
  buffId: 'BUFF|d',
  week: '周几开启|s',
  rwd: '预约奖励|s',
  bossRwd: ['奖励预览|s', VCus.splitAsItems],
});
export type ClanLeaderTpl = TplRow<typeof ClanLeaderTpl>;

/** When a function runs each day, in seconds after midnight, and for how long it is announced before. */
export function hoursOf(funcId: number): { start: number; end: number; lead: number } {
  const { openTime, noticeTime } = OnlineActTpl.get(funcId)!;
  const [start = 0, end = 0] = openTime.split('|').map(Number);
  return { start, end, lead: noticeTime };
}
