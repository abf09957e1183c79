import { TurnTableCode as Code, SPINS, TurnTableCmd, Wheel } from '#features/turnTable/TurnTableCmd';
import { choicesOf, luckRows, oddsRows, poolRows, priceOf, wheelRows } from '#features/turnTable/wheelRules';
import type { TableItem } from '#game/resource/pattern/itemLists';
import {
  asItems,
  type Chance,
  Coin,
  countOf,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  HOUR,
  kept,
  type Lot,
  need,
  needOpen,
  type Player,
  pay,
  refuse,
} from './kit/index.ts';
import { vipOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the wheel. */
    spunWheel: Plain;
  }
}

interface Win {
  name: string;
  onlyid: Player['id'];
  itemid: number;
  timelog: number;
}

interface State {
  /** What the slots hold; the first is null until the player has chosen. */
  slots: (Lot | null)[];
  /** The limited slots that have been won since the last refresh. */
  gone: number[];
  freeAt: number;
  /** Spins since the chosen prize was last won. */
  luck: number;
  /** Spins towards the luck rewards, and those that are claimed. */
  times: number;
  claimed: number[];
  wins: Win[];
}

const FUNCS = { [Wheel.NORMAL]: FunID.NORMAL_TABLE, [Wheel.HIGH]: FunID.HIGH_TABLE } as Record<number, number>;
const TYPES = [Wheel.NORMAL, Wheel.HIGH];
const FREE_EVERY = 3 * HOUR;
/** Points for the wheels' shop that a spin brings. */
const POINTS = [10, 30];
/** The first so many slots hold what is worth a record. */
const GREAT_SLOTS = 2;
const RECORDS = 10;

const wheelsOf = kept('turnTable', () => ({}) as Record<number, State>);
const zoneWins = kept('turnTable.wins', () => ({}) as Record<number, Win[]>);

const asLot = ({ dwBaseId, dwCount }: TableItem): Lot => ({ itemid: dwBaseId, itemcount: dwCount });

/** Everything that the wheels give. */
export const wheelPrizes = (): Goods => [
  TYPES.map((type) => [poolRows(type).map(({ items }) => items), luckRows(type).map(({ rwd }) => rwd)]),
  [Coin.TURNTABLE, 1],
];

const deal = (type: number, chance: Chance, chosen: Lot | null = null) =>
  poolRows(type).map(({ isSelect, items }) => (isSelect ? chosen : asLot(chance.pick(items))));

function stateOf(player: Player, type: number): State {
  const wheels = wheelsOf(player);
  wheels[type] ??= {
    slots: deal(type, player.zone.chance('wheel', type)),
    gone: [],
    freeAt: 0,
    luck: 0,
    times: 0,
    claimed: [],
    wins: [],
  };
  return wheels[type];
}

function recordOf(player: Player, type: number) {
  const { slots, gone, freeAt, luck, times, claimed, wins } = stateOf(player, type);
  return {
    zhanpantype: type,
    items: slots.flatMap((lot, i) =>
      lot ? { itemid: lot.itemid, intemcount: lot.itemcount, limit: Number(gone.includes(i)) } : [],
    ),
    setting: slots[0] !== null,
    addfreetime: freeAt > player.now ? freeAt : 0,
    luckpoint: luck,
    times,
    reward_state: claimed,
    logs: wins,
  };
}

/** One of the residents wins in each hour; real players stand among them. */
function othersWins({ zone, now, id }: Player, type: number): Win[] {
  const residents = Array.from({ length: RECORDS }, (_, back) => {
    const hour = Math.floor(now / HOUR) - 1 - back;
    const chance = zone.chance('wheel', type, hour);
    const winner = chance.pick(zone.residents);
    const { dwBaseId } = chance.pick(chance.pick(poolRows(type).slice(0, GREAT_SLOTS)).items);
    return {
      name: winner.name,
      onlyid: winner.id,
      itemid: dwBaseId,
      timelog: hour * HOUR + chance.between(0, HOUR - 1),
    };
  });
  const players = (zoneWins(zone)[type] ?? []).filter(({ onlyid }) => onlyid !== id);
  return [...residents, ...players].sort((a, b) => a.timelog - b.timelog).slice(-RECORDS);
}

/** What each was last told of that. */
const told = new WeakMap<Player, string>();

/** Another text as soon as somebody else may have won. */
const gistOf = ({ zone, now }: Player): string =>
  [Math.floor(now / HOUR), ...TYPES.map((type) => zoneWins(zone)[type]?.at(-1)?.timelog)].join();

function tellWins(player: Player): void {
  told.set(player, gistOf(player));
  player.send(TurnTableCmd.MSG_RECORD, {
    alllogs: TYPES.map((type) => ({ zhuanpantype: type, logs: othersWins(player, type) })),
  });
}

function tellAll(player: Player): void {
  player.send(TurnTableCmd.MSG_TABLE, {
    point: countOf(player, Coin.TURNTABLE),
    zhuanpans: TYPES.map((type) => recordOf(player, type)),
  });
  tellWins(player);
}

/** By the odds that are shown, among the slots that are left; full luck brings the chosen prize. */
function turn(player: Player, type: number, state: State): Lot {
  const odds = oddsRows(type);
  const left = [...state.slots.keys()].filter((slot) => !state.gone.includes(slot));
  const isDue = ++state.luck >= wheelRows(type)[0]!.luckMax;
  const slot = isDue ? 0 : player.chance.pick(left, (one) => odds[one]!.probability);
  const prize = state.slots[slot]!;
  if (slot === 0) state.luck = 0;
  if (poolRows(type)[slot]!.isLimit) state.gone.push(slot);
  if (slot < GREAT_SLOTS) {
    const win = { name: player.name, onlyid: player.id, itemid: prize.itemid, timelog: player.now };
    const all = zoneWins(player.zone);
    state.wins = [...state.wins, win].slice(-RECORDS);
    all[type] = [...(all[type] ?? []), win].slice(-RECORDS);
  }
  return prize;
}

function spin(player: Player, type: number, state: State, kind: number): Lot[] {
  const row = wheelRows(type)[0]!;
  const count = need(SPINS[kind], Code.FAILED);
  need(state.slots[0], Code.CHOOSE_FIRST);
  need(count === 1 || vipOf(player) >= row.vip, Code.VIP_TOO_LOW);
  pay(player, [row.src1.dwBaseId, priceOf(row, count)], Code.ITEMS_SHORT);
  const prizes = Array.from({ length: count }, () => turn(player, type, state));
  state.times += count;
  give(player, [prizes, [Coin.TURNTABLE, POINTS[type]! * count]]);
  player.send(TurnTableCmd.MSG_SCORE, { thepoint: countOf(player, Coin.TURNTABLE) });
  did(player, 'spunWheel', { of: type, count });
  // a hundred are summed up, but for the one on which the pointer stops
  return count > 10 ? [prizes[0]!, ...asItems(prizes.slice(1))] : prizes;
}

function refresh(player: Player, type: number, state: State, paid: boolean): void {
  if (paid) pay(player, [Coin.YB, wheelRows(type)[0]!.cost], Code.TOO_POOR);
  else {
    need(state.freeAt <= player.now, Code.NOT_FREE);
    state.freeAt = player.now + FREE_EVERY;
  }
  state.slots = deal(type, player.chance, state.slots[0]);
  state.gone = [];
}

/** When the last is claimed they begin anew, with the spins that were left over. */
function claim(player: Player, type: number, state: State, luck: number): Lot[] {
  const rows = luckRows(type);
  const { rwd } = need(
    rows.find((row) => row.luck === luck),
    Code.FAILED,
  );
  need(!state.claimed.includes(luck), Code.CLAIMED_BEFORE);
  need(state.times >= luck, Code.TOO_FEW_SPINS);
  state.claimed.push(luck);
  if (state.claimed.length === rows.length) {
    state.claimed = [];
    state.times -= rows.at(-1)!.luck;
  }
  give(player, rwd);
  return [asLot(rwd)];
}

/** The two lucky wheels. A wheel's rows of prizes and of odds both stand in the order of its slots. */
export const turnTable: Feature = {
  funcId: FunID.NORMAL_TABLE,
  closed: Code.FAILED,
  enter: tellAll,
  newDay: tellAll,
  meanwhile(player) {
    if (told.get(player) !== gistOf(player)) tellWins(player);
  },

  requests: {
    [TurnTableCmd.REQ_MSG](player, { querytype, zhuanpantype: type, params: [param = 0] }) {
      needOpen(player, need(FUNCS[type], Code.NO_SUCH_WHEEL), Code.FAILED);
      const state = stateOf(player, type);
      let gotitems: Lot[] = [];
      if (querytype === TurnTableCmd.REQ_LOTTERY1) gotitems = spin(player, type, state, param);
      else if (querytype === TurnTableCmd.REQ_REWARD) gotitems = claim(player, type, state, param);
      else if (querytype === TurnTableCmd.REQ_REFRESH) refresh(player, type, state, param === 1);
      else if (querytype === TurnTableCmd.REQ_SET)
        state.slots[0] = asLot(need(choicesOf(type)[param], Code.NO_SUCH_PRIZE));
      else refuse(Code.FAILED);
      player.send(TurnTableCmd.RET_MSG, { thecode: Code.DONE, thetype: type, gotitems });
      player.send(TurnTableCmd.MSG_CHANGE, { zhuanpantype: type, zhuanpans: recordOf(player, type) });
      tellWins(player);
    },
  },
  refused: (player, thecode) => player.send(TurnTableCmd.RET_MSG, { thecode }),

  veteran(player) {
    Object.assign(stateOf(player, Wheel.NORMAL), { luck: 46, times: 46, claimed: [10] });
    stateOf(player, Wheel.NORMAL).slots[0] = asLot(choicesOf(Wheel.NORMAL)[0]!);
    for (const type of TYPES) give(player, [wheelRows(type)[0]!.src1.dwBaseId, 240]);
  },
};
