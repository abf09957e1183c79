import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A relic at one of its stars. */
export const RelicTpl = new TplBase(
  'mydb_shenqi_tbl',
  {
    sign: '神器标识|d',
    star: '星级|d',
    name: '神器名称|s',
    nameRes: ['名称资源|d', VCus.addPngExt],
    quality: '神器品质|d',
    /** Its id and its level. */
    relicSkill: ['神器技能|s', VCus.split2Int('_')],
    skillDesc: '技能说明|s',
    effID: '特效ID|d',
    model: '战场待机资源|d',
    bigRes: ['神器大图|d', VCus.addPngExt],
    bgRes: '神器背景|s',
    /** What it takes to reach this star. */
    upStarCost: ['升星消耗|s', VCus.splitAsItems],
    starAttr: ['星级属性|s', VCus.cusSplitAsArr()],
    /** An item and its count. */
    actCost: ['对应物品|s', VCus.split2Int('_')],
    relicAtk: '神器攻击力|d',
    putOut: '是否投放|d',
    itemID: '道具id|d',
    canReinement: '是否可淬炼|d',
  },
  { viceKey: 'star' },
);
export type RelicTpl = TplRow<typeof RelicTpl>;

/** A star is released if it and all below it are. */
export function getRelicTpl(sign: number, star: number): RelicTpl | undefined {
  const rows = RelicTpl.peek(sign);
  for (let below = 0; below <= star; below++) if (!rows?.[below]?.putOut) return undefined;
  return rows?.[star];
}

/** Of the relics that are released, the lowest first. */
export const releasedSigns = (): number[] =>
  RelicTpl.all.flatMap((rows) => (rows[0]?.putOut ? rows[0].sign : [])).sort((a, b) => a - b);
