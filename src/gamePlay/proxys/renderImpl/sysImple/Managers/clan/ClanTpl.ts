import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What founding a guild takes. */
export const ClanTpl = new TplBase('mydb_clan_tbl_utf8', {
  id: 'Index|d',
  reqVip: 'NeedVipLevel|d',
  reqYB: 'NeedYB|d',
  award: 'GivePoint|d',
  /** A string with the notices that a founder is offered. */
  notice: '公会宣言|d',
  adv: '发布广告|d',
});
export type ClanTpl = TplRow<typeof ClanTpl>;

interface Donation {
  coinType: number;
  price: number;
  contribution: number;
  /** What the guild gets. */
  funds: number[];
}

const donationsOf = (text: string): Donation[] =>
  text.split('|').map((entry) => {
    const [coinType = 0, price = 0, contribution = 0, ...funds] = entry.split(/[-_]/).map(Number);
    return { coinType, price, contribution, funds };
  });

export const ClanLevelTpl = new TplBase('mydb_clanlevel_tbl', {
  id: 'Index|d',
  lev: '行会大厅等级|d',
  limit: '行会人数上限|d',
  /** The donations of a day, in their order. */
  payGet: ['捐献消耗和产出|s', donationsOf],
  /** The funds that it takes to reach this level. */
  money4up: '升级所需行会资金|d',
  desc: '升级条件描述|s',
  applyMax: '申请人数上限|d',
  /** The activity at which each chest opens. */
  aliveCond: ['公会活跃要求|s', VCus.split2Int('|')],
  rwd1: ['公会活跃奖励1|s', VCus.splitAsItems],
  rwd2: ['公会活跃奖励2|s', VCus.splitAsItems],
  rwd3: ['公会活跃奖励3|s', VCus.splitAsItems],
  rwd4: ['公会活跃奖励4|s', VCus.splitAsItems],
});
export type ClanLevelTpl = TplRow<typeof ClanLevelTpl>;

/** What is in the chests of a guild's level. */
export const aliverwd = ({ rwd1, rwd2, rwd3, rwd4 }: ClanLevelTpl) => [rwd1, rwd2, rwd3, rwd4];
