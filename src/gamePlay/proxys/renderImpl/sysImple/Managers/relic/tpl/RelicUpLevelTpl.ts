import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A relic at one of its levels. */
export const RelicUpLevelTpl = new TplBase(
  'mydb_shenqishengji_tbl',
  {
    sign: '神器标识|d',
    level: '神器等级|d',
    name: '神器名称|s',
    levelAttr: ['等级属性|s', VCus.cusSplitAsArr()],
    /** What it takes to reach this level. */
    upLevelCost: ['升级消耗|s', VCus.splitAsItems],
    upLevelCostSrc: ['升级消耗资源|s', VCus.splitAsAmounts],
    /** What a rebirth from this level gives back. */
    reborn: ['重生返还|s', VCus.splitAsItems],
    rebornSrc: ['重生返还资源|s', VCus.splitAsAmounts],
    relicAtk: '神器攻击力|d',
  },
  { viceKey: 'level' },
);
export type RelicUpLevelTpl = TplRow<typeof RelicUpLevelTpl>;

export const getRelicLevelTpl = (sign: number, level: number): RelicUpLevelTpl | undefined =>
  RelicUpLevelTpl.peek(sign)?.[level];
