/*
 * Maps the columns of the mine table to typed fields. `collectEfficiency` is split at the bar
 * first, because `yieldOf` works on the parts: "701035_3|60" becomes `item` 701035, `itemNum` 3
 * and `interval` 60.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { yieldOf } from './yieldOf.ts';

/** A mine. */
export const DragonVeinTpl = new TplBase(
  'mydb_longmai_tbl',
  {
    id: '龙脉ID|d',
    group: '分组|d',
    groupName: '分组名|s',
    page: '分页|d',
    sort: '顺序|d',
    name: '龙脉名称|s',
    pic: ['龙脉图片|d', VCus.addPngExt],
    brief: '龙脉简介|s',
    lev: '龙脉等级|d',
    condHeros: ['龙脉激增条件英雄|s', VCus.split2Int('|')],
    buff: '龙脉激增BUFF|d',
    desc: '激增说明|s',
    occupyHeroNum: '龙脉占领所需英雄数量|d',
    occupyDesc1: '占领说明1|s',
    heroAction: '龙脉消耗英雄行动力|d',
    occupyDesc2: '占领说明2|s',
    collectEfficiency: ['龙脉采集效率|s', VCus.split('|')],
    robot: '龙脉机器人|d',
  },
  { postCus: yieldOf },
);
export type DragonVeinTpl = TplRow<typeof DragonVeinTpl>;
