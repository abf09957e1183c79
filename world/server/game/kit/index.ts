// The words in which a feature's server is written: see ../README.md.
export { FunID } from '#features/funcOpen/FunID';
export { Coin } from '#gamePlay/proxys/logicImpl/Coin';
export type { Feature } from '../Feature.ts';
export type { Player } from '../Player.ts';
export { Resident } from '../Resident.ts';
export type { Zone } from '../Zone.ts';
export { Chance } from './Chance.ts';
export { type Deed, type DeedName, did, tally } from './deeds.ts';
export { tellSurely } from './gains.ts';
export {
  bagFor,
  canPay,
  countOf,
  fullBag,
  give,
  giveBack,
  hasRoom,
  type Keeper,
  liesInHeap,
  needGoods,
  needRoom,
  pay,
  reward,
} from './goods.ts';
export { Known } from './Known.ts';
export { Counter, kept, usedAfter } from './kept.ts';
export { asItems, type Goods, type Lot, lotsOf, times } from './lots.ts';
export { isOpen, needOpen, type Reached, standingOf } from './opening.ts';
export { displayOf, facet, lookOf, nameplateOf, type Person } from './people.ts';
export { DAILY, DAY, everyDays, HOUR, MINUTE, MONTHLY, type Period, WEEKLY } from './periods.ts';
export { FAILED, need, needCount, refuse } from './refusals.ts';
export { items, parameter, parameterText, table } from './tables.ts';
