import type { stSyncClanBossInfo } from '#game/kyr/netconnection/command';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A chapter, with its boss. */
export const ClanBossTpl = new TplBase('mydb_guildboss_tbl', {
  id: 'id|d',
  /** A monster. */
  bossID: 'BOSSid|d',
  bossName: ['BOSS名称|s', VCus.splitNameWith_],
  desc: '所属章节|s',
  order: '排序|d',
  modelScale: '面板模型大小|d',
  chlgRwds: ['挑战奖励|s', VCus.splitAsItems],
  killRwds: ['击杀奖励|s', VCus.splitAsItems],
  maxhp: ['boss最大生命值|s', (text: string) => Number(text)],
  chapterRes: '资源名称|s',
});
export type ClanBossTpl = TplRow<typeof ClanBossTpl>;

/** What the places up to `rank` get when a boss falls. */
export const ClanBossRwdTpl = new TplBase('mydb_guildbosspaihang_tbl', {
  id: 'id|d',
  /** The chapter, not its monster. */
  bossID: '章节|d',
  rank: '名次|d',
  rwds: ['奖励内容|s', VCus.splitAsItems],
});
export type ClanBossRwdTpl = TplRow<typeof ClanBossRwdTpl>;

export const bandOf = (bands: readonly ClanBossRwdTpl[], place: number): ClanBossRwdTpl | undefined =>
  place > 0 ? bands.find(({ rank }) => place <= rank) : undefined;

export const BossGp = {
  FREE_FIGHTS: 14,
  BUYS: 50,
  FIGHT_PRICE: 51,
  FIGHT_RISE: 52,
  BUFF: 53,
  BUFF_PRICE: 54,
  BUFF_RISE: 55,
  TOP_BUFF: 56,
} as const;

type Sync = Pick<stSyncClanBossInfo, 'daily' | 'buy' | 'buffLev' | 'buffSec'>;

/** What a member may still do today, and at what price. */
export function bossTerms({ daily, buy, buffLev, buffSec }: Sync, now: number, parameter: (id: number) => number) {
  const buff = buffSec > now ? buffLev : 0;
  return {
    fights: Math.max(0, parameter(BossGp.FREE_FIGHTS) - daily + buy),
    buys: Math.max(0, parameter(BossGp.BUYS) - buy),
    fightPrice: parameter(BossGp.FIGHT_PRICE) + parameter(BossGp.FIGHT_RISE) * buy,
    /** The level that holds now; 0 is none. */
    buff,
    canRaiseBuff: buff < parameter(BossGp.TOP_BUFF),
    buffPrice: parameter(BossGp.BUFF_PRICE) + parameter(BossGp.BUFF_RISE) * buff,
  };
}
