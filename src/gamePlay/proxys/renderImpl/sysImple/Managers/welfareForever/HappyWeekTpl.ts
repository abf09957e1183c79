import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the happy week. The first has the tier, and what buying it gives at once. */
export const HappyWeekTpl = new TplBase(
  'mydb_zhouzhoule_tbl',
  {
    type: '类型|d',
    id: '阶段|d',
    stageRwd: ['阶段奖励|s', VCus.splitAsItems],
    activeRwd: ['激活奖励|s', VCus.splitAsItems],
    desc: '领取描述|s',
    rechargeId: '充值档位|d',
  },
  { force2Arr: true },
);
export type HappyWeekTpl = TplRow<typeof HappyWeekTpl>;
