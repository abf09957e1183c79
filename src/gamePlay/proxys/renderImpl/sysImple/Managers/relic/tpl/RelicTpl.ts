import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { VCus } from '#game/resource/pattern/VCus';

/** A relic at one of its stars. */
export const RelicTpl = new TplBase(
  {
    sign: '神器标识|d',
    star: '星级|d',
    name: '神器名称|s',
    quality: '神器品质|d',
    /** Its id and its level. */
    relicSkill: ['神器技能|s', VCus.split2Int('_')],
    skillDesc: '技能说明|s',
    effID: '特效ID|d',
    bigRes: ['神器大图|d', VCus.addPngExt],
    bgRes: '神器背景|s',
    upStarCost: '升星消耗|s',
    starAttr: '星级属性|s',
    actCost: '对应物品|s',
    relicAtk: '神器攻击力|d',
    putOut: '是否投放|d',
    itemID: '道具id|d',
    canReinement: '是否可淬炼|d',
  },
  { viceKey: 'star' },
);
export type RelicTpl = TplRow<typeof RelicTpl>;

TplBase.registerTpl('mydb_shenqi_tbl', RelicTpl);

export function getRelicTpl(sign: number, star: number): RelicTpl | undefined {
  return sign ? TplTable.getTbl<Record<number, RelicTpl>>('mydb_shenqi_tbl').getTplInfo(sign)?.[star] : undefined;
}
