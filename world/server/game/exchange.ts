// The shops of festivals, whose floors open by what a player has exchanged there during the run.
import { climbOf, GrainBudsRow, GrainRainRow } from '#features/activity/exchange/exchangeRules';
import { priceOf } from '#features/shop/shopRules';
import { controls } from './activity/calendar.ts';
import { countedOf, type EventRules, progressOf, type Run, shownRun } from './activity/index.ts';
import { type Feature, FunID, type Player } from './kit/index.ts';
import { offersOf, shops } from './shop/index.ts';

const shopOf = (event: number) => shops.row(Number(controls.row(event).orther));
const rowsOf = ({ rows }: Run, kind: number) => rows.filter(({ subType }) => subType === kind);

const exchanges = ({ id }: Run) => ({ actionID: 'boughtInShop', actionSub: shopOf(id).id });

/** Only in the shop, whose shelves begin anew with each run: the same things can also be eaten. */
const spent = (player: Player, { id }: Run) =>
  offersOf(player, shopOf(id)).reduce((sum, { tpl, ins }) => sum + priceOf(tpl)[1] * ins.already_buy_num, 0);

/** The `value` of a record is the highest floor that is open. */
type Told = { value: number; value2: number; value3?: number; oneVal?: number[] };
type Rules = Pick<EventRules, 'counts'> & { record(player: Player, run: Run): Told };

const byExchanges: Rules = {
  counts: (run) => [exchanges(run)],
  record(player, run) {
    const { floor, progress } = climbOf(rowsOf(run, GrainRainRow.EXCHANGE), countedOf(player, run, exchanges(run)));
    return { value: floor, value2: progress };
  },
};

/** Each thing that is paid is a point. */
const byScore: Rules = {
  counts: (run) => [exchanges(run)],
  record(player, run) {
    const score = spent(player, run);
    const { claimed } = progressOf(player, run);
    return {
      value: rowsOf(run, GrainBudsRow.FLOOR).filter(({ key2 }) => key2 <= score).length,
      value2: countedOf(player, run, exchanges(run)),
      value3: score,
      oneVal: rowsOf(run, GrainBudsRow.GIFT).map(({ subID }) => Number(claimed.includes(subID))),
    };
  },
};

const events: Record<number, Rules> = {
  [FunID.GRAINRAIN_EXCHANGE]: byExchanges,
  [FunID.FESTIVAL_EXCHANGE]: byExchanges,
  [FunID.EXCHANGE_2]: byScore,
  [FunID.LANTERN_FESTIVAL_EXCHANGE_2]: byScore,
};

const topFloorIn = (event: number) => (player: Player) => {
  const run = shownRun(player, event);
  return run ? events[event]!.record(player, run).value : 0;
};

export const exchange: Feature = {
  events,
  shopFloors: Object.fromEntries(
    Object.keys(events)
      .map(Number)
      .map((event) => [shopOf(event).id, topFloorIn(event)]),
  ),
};
