import { packOf } from '../recharge/tiers.ts';
import { ActivityControlTpl } from './tpl/ActivityControlTpl.ts';
import { ActivityDetailTpl } from './tpl/ActivityDetailTpl.ts';
import { OptionSummonTpl } from './tpl/OptionSummonTpl.ts';

/** The rows of events. The tables find them by their keys, and read only those that are asked for. */
export const ActTool = {
  getControlTpl: (id: number): ActivityControlTpl | null => ActivityControlTpl.peek(id) ?? null,

  /** Those of all periods. */
  getDetailTpls: (id: number): readonly ActivityDetailTpl[] => ActivityDetailTpl.peek(id) ?? [],

  /** What an event's draws can be made towards, in any period. */
  getOptionTpls: (id: number): readonly OptionSummonTpl[] => OptionSummonTpl.peek(id) ?? [],

  getRechargeTpl: packOf,
};
