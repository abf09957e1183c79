/*
 * Holds the rules for orders: their state and sorting, their costs, and which squad will do. The
 * functions keep no state and get the time, the parameters and the heroes from the caller. covers
 * and reaches test one condition each, isFit joins them, and pickSquad looks for a squad that
 * meets them.
 */
import type { stTakeawayOrder } from '#game/kyr/netconnection/command';
import { Camp } from '../card/Camp.ts';
import { OrderParam } from './OrderCmd.ts';
import type { OrderTpl } from './OrderTpl.ts';

type Parameter = (id: number) => number;
type Conditions = Pick<OrderTpl, 'reqType' | 'reqQua' | 'maxNum'>;

export interface Order {
  tpl: OrderTpl;
  info: stTakeawayOrder;
}

/** All that an order asks of a hero. */
interface Runner {
  readonly Camp: number;
  readonly Star: number;
}

/**
 * The numbers also rank the board, as inBoardOrder sorts by them from high to low.
 */
export const OrderState = { ON_THE_WAY: 0, AVAILABLE: 1, FINISHED: 2 } as const;

/**
 * The time goes first: while nSec lies ahead the order is under way, whatever nState says. When
 * nSec equals now, it no longer is.
 */
export function stateOf({ nSec, nState }: stTakeawayOrder, now: number): number {
  if (nSec > now) return OrderState.ON_THE_WAY;
  return nState ? OrderState.FINISHED : OrderState.AVAILABLE;
}

/**
 * Finished orders come first, then available ones, then those under way. Within a state the higher
 * quality leads, then the lower id. The given array is left as it was.
 */
export const inBoardOrder = (orders: readonly Order[], now: number): Order[] =>
  orders.toSorted(
    (a, b) => stateOf(b.info, now) - stateOf(a.info, now) || b.tpl.quality - a.tpl.quality || a.tpl.id - b.tpl.id,
  );

/** The diamonds that finish an order now. */
export function hurryPrice(secondsLeft: number, parameter: Parameter): number {
  const step = parameter(OrderParam.HURRY_STEP);
  // A step of zero would divide by zero, so then only the base price is left.
  const steps = step ? Math.floor(secondsLeft / step) : 0;
  return parameter(OrderParam.HURRY_BASE) + steps * parameter(OrderParam.HURRY_PER_STEP);
}

/**
 * Rounded up, so a discount never gives away a fraction: 15 energy at 50 percent off is 7.5 and
 * costs 8.
 */
export const energyFor = ({ energy }: OrderTpl, inContest: boolean, parameter: Parameter): number =>
  inContest ? Math.ceil((energy * (100 - parameter(OrderParam.CONTEST_DISCOUNT))) / 100) : energy;

/**
 * Places open to any camp set no condition and are left out.
 */
export const campsOf = ({ reqType }: Conditions): number[] => reqType.filter((camp) => camp !== Camp.ALL);

export const covers = (squad: readonly Runner[], camp: number): boolean => squad.some((hero) => hero.Camp === camp);

/**
 * An empty squad reaches no star, not even zero, which is why isFit refuses it for every order.
 */
export const reaches = (squad: readonly Runner[], star: number): boolean => squad.some(({ Star }) => Star >= star);

export const isFit = (order: Conditions, squad: readonly Runner[]): boolean =>
  reaches(squad, order.reqQua) && campsOf(order).every((camp) => covers(squad, camp));

/** The weakest heroes that will do, or nobody if a camp has none. The star stays unmet if none of them reaches it. */
export function pickSquad<Hero extends Runner>(order: Conditions, free: readonly Hero[]): Hero[] {
  const weakestFirst = free.toSorted((a, b) => a.Star - b.Star);
  const squad: Hero[] = [];
  // Filters anew on each call and so sees the squad grow. That keeps a hero from being taken
  // twice.
  const left = (camp: number) =>
    weakestFirst.filter((hero) => !squad.includes(hero) && (camp === Camp.ALL || hero.Camp === camp));
  // The weakest hero who reaches the star, or undefined once someone in the squad already does.
  const forTheStar = (heroes: Hero[]) =>
    reaches(squad, order.reqQua) ? undefined : heroes.find(({ Star }) => Star >= order.reqQua);

  for (const camp of order.reqType) {
    const heroes = left(camp);
    // While the star is unmet, a place prefers a hero who reaches it; otherwise the weakest goes.
    const hero = forTheStar(heroes) ?? heroes[0];
    if (!hero) return [];
    squad.push(hero);
  }
  // If no asked-for camp could supply the star, one more hero of any camp is added. He stands
  // last, so the cut to maxNum drops him first: with a single place, [13, 25] becomes [13].
  const star = forTheStar(left(Camp.ALL));
  return (star ? [...squad, star] : squad).slice(0, order.maxNum);
}

/** The kinds of orders that pay the same, the best first. */
export function byReward(kinds: readonly OrderTpl[]): OrderTpl[][] {
  const groups = new Map<string, OrderTpl[]>();
  for (const kind of kinds) {
    // Rewards count as equal only if they have the same entries in the same order.
    const reward = JSON.stringify(kind.rwds);
    groups.set(reward, [...(groups.get(reward) ?? []), kind]);
  }
  // The first kind of each group decides its rank: higher quality first, then the higher id. No
  // group is empty, as each is created with a kind in it.
  return [...groups.values()].sort(([a], [b]) => b!.quality - a!.quality || b!.id - a!.id);
}
