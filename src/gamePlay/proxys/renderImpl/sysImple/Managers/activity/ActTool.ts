import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { packOf } from '../recharge/tiers.ts';
import { ActivityControlTpl } from './tpl/ActivityControlTpl.ts';
import { ActivityDetailTpl } from './tpl/ActivityDetailTpl.ts';
import { OptionSummonTpl } from './tpl/OptionSummonTpl.ts';

TplBase.registerTpl('mydb_zixuanzhaohuan_tbl', OptionSummonTpl);
TplBase.registerTpl('mydb_huodongqianduan_tbl', ActivityControlTpl);
TplBase.registerTpl('mydb_huodongxiangqing_tbl', ActivityDetailTpl);

const controls = TplTable.getTbl<ActivityControlTpl>('mydb_huodongqianduan_tbl');
const details = TplTable.getTbl<ActivityDetailTpl[]>('mydb_huodongxiangqing_tbl');
const options = TplTable.getTbl<OptionSummonTpl[]>('mydb_zixuanzhaohuan_tbl');

/** The rows of events. The tables find them by their keys, and read only those that are asked for. */
export const ActTool = {
  getControlTpl: (id: number): ActivityControlTpl | null => controls.peek(id) ?? null,

  /** Those of all periods. */
  getDetailTpls: (id: number): readonly ActivityDetailTpl[] => details.peek(id) ?? [],

  /** What an event's draws can be made towards, in any period. */
  getOptionTpls: (id: number): readonly OptionSummonTpl[] => options.peek(id) ?? [],

  getRechargeTpl: packOf,
};
