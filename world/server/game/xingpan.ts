/*
 * Keeps a chart of pages whose slots are unlocked with heroes and goods, filled with astrals from
 * a bag of its own, and upgraded in place. The requests find their slot through `needSlot`, alter
 * it directly and then call `changed`, which sends the page and opens the next one when the last
 * is full. `changeBag` is the one way in which counts in the bag change, for the requests here as
 * well as for goods that reach it through `keeper`.
 */
import { Hold } from '#features/card/Hold';
import { asShown, astralRow, cascade, OFFERED_STAR, slotRow, slotRowsOf } from '#features/xingpan/chartRules';
import { XingguangtiTpl } from '#features/xingpan/tpl/XingguangtiTpl';
import {
  BagPart,
  ChartCode,
  EquipCode,
  UnlockCode,
  UpgradeCode,
  XingguangtiCmd,
} from '#features/xingpan/XingguangtiCmd';
import type { stAstralAble, stAstrolabePage } from '#game/kyr/netconnection/generated/messages';
import { heroKinds, heroStars, needFree, needHeroes } from './card/index.ts';
import {
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  kept,
  lotsOf,
  need,
  needGoods,
  type Player,
  pay,
  table,
} from './kit/index.ts';
import { consume } from './star/feed.ts';

const astrals = table(XingguangtiTpl);

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the level that it has reached. */
    raisedAstral: Plain;
  }
}

const HOLD_CODES = {
  [Hold.IN_TEAM]: UnlockCode.IN_TEAM,
  [Hold.LOCKED]: UnlockCode.LOCKED,
  [Hold.IN_CRYSTAL]: UnlockCode.IN_CRYSTAL,
  [Hold.IN_VALHALLA]: UnlockCode.IN_VALHALLA,
  [Hold.TRANSFORMING]: UnlockCode.TRANSFORMING,
};

/** The levels on his pages, the slots of the last that are left to do, and how many he has of each astral of these levels. */
const VETERANS = { levels: [4, 2], empty: 11, locked: 12, inBag: { 1: 12, 2: 1, 3: 1 } };

/** Residents fill a slot with every other level from this one on, and a page's astrals rise with every so many more. */
const RESIDENTS = { from: 80, slotsEach: 1 / 2, every: 16 };

/** `bag` has the count of each astral. */
const chartOf = kept('xingpan', () => ({ pages: [] as stAstrolabePage[], bag: {} as Record<number, number> }));

/**
 * The type and level have to exist in the table: callers read the id from the result without a
 * check.
 */
const astralOf = (type: number, lev: number) => astrals.all.find((one) => one.type === type && one.lev === lev)!;

/** Somebody's pages as others see them. */
const shownPagesOf = facet<stAstralAble[]>('xingpan', {
  player: (player) => chartOf(player).pages.map(asShown),
  resident({ level }) {
    const pages: stAstralAble[] = [];
    // Levels above 80 are spent page by page. If pages had 12 slots, level 120 would leave 40:
    // page 1 is full with astrals of level 3 (40 / 16, rounded up) and uses up 24. The 16 that
    // remain fill 8 slots of page 2 at level 1.
    let grown = level - RESIDENTS.from;
    for (let page = 1; grown > 0 && slotRowsOf(page).length; page++) {
      const rows = slotRowsOf(page).slice(0, Math.ceil(grown * RESIDENTS.slotsEach));
      const lev = Math.ceil(grown / RESIDENTS.every);
      pages.push({ page, slots: rows.map(({ sort, type }) => ({ key: sort, val: astralOf(type, lev).dwBaseId })) });
      grown -= slotRowsOf(page).length / RESIDENTS.slotsEach;
    }
    return pages;
  },
});

export const chartPagesOf = (player: Player): number => chartOf(player).pages.length;

/** What upgrades make. */
export const upgradedAstrals = (): Goods =>
  astrals.all.flatMap(({ nextBaseId }): Goods[] => (nextBaseId ? [[nextBaseId, 1]] : []));

const held = (player: Player, id: number) => chartOf(player).bag[id] ?? 0;

/**
 * `by` may be negative. A count that comes to 0 is removed from the bag but still sent as 0, so
 * that the client learns of it.
 */
function changeBag(player: Player, id: number, by: number): void {
  const { bag } = chartOf(player);
  const val = held(player, id) + by;
  if (val) bag[id] = val;
  else delete bag[id];
  player.send(XingguangtiCmd.MSG_BAG, { opt: BagPart.SOME, astrals: [{ key: id, val }] });
}

/** Nothing after the last that has rows. */
function addPage(player: Player): stAstrolabePage | undefined {
  // Pages are numbered from 1 and lie at their number less one. If the table has no rows for the
  // next number, nothing is pushed and the last line yields undefined. Slots whose `lock` is 0 are
  // open from the start.
  const { pages } = chartOf(player);
  const page = pages.length + 1;
  const slots = slotRowsOf(page).map(({ sort, lock }) => ({ slotid: sort, unlock: lock !== 0, astralid: 0 }));
  if (slots.length) pages.push({ page, slots });
  return pages[page - 1];
}

/**
 * Returns the stored page and slot themselves, so what a request writes to the slot is kept. Each
 * request passes its own codes for a missing page or slot.
 */
function needSlot(player: Player, pageid: number, slotid: number, codes: { NO_PAGE: number; NO_SLOT: number }) {
  const page = need(chartOf(player).pages[pageid - 1], codes.NO_PAGE);
  const slot = need(
    page.slots.find((one) => one.slotid === slotid),
    codes.NO_SLOT,
  );
  // The row exists, since the slots of a page were made from these same rows.
  return { page, slot, row: slotRow(pageid, slotid)! };
}

/** Filling the last page opens the next. */
function changed(player: Player, page: stAstrolabePage): void {
  player.send(XingguangtiCmd.UPDATE_BAG_INFO, { pages: page });
  // Only the last page can open another, so later swaps on an older full page add nothing. After
  // the final page `addPage` finds no rows, and nothing more is sent.
  const isDone = page.page === chartPagesOf(player) && page.slots.every(({ astralid }) => astralid);
  const next = isDone && addPage(player);
  if (next) player.send(XingguangtiCmd.UPDATE_BAG_INFO, { pages: next });
  did(player, 'strengthChanged');
}

/** Whoever gives an astral puts it into the chart's own bag. */
export const xingpan: Feature = {
  after: ['card'],
  funcId: FunID.XINGPAN,
  closed: ChartCode.CLOSED,

  // Further pages come only from a full last page, so the first has to be laid here.
  begin: (player) => void addPage(player),
  enter(player) {
    const { pages, bag } = chartOf(player);
    // Object keys are strings, so the ids are turned back into numbers.
    const all = Object.entries(bag).map(([id, val]) => ({ key: Number(id), val }));
    player.send(XingguangtiCmd.MSG_INFO, { pages });
    player.send(XingguangtiCmd.MSG_BAG, { opt: BagPart.ALL, astrals: all });
  },

  requests: {
    [XingguangtiCmd.REQ_UNLOCK](player, { pageid, slotid, cardonlyids }) {
      const { page, slot, row } = needSlot(player, pageid, slotid, UnlockCode);
      need(!slot.unlock, UnlockCode.IS_OPEN);
      need(cardonlyids.length === row.cardCnt, UnlockCode.WRONG_COUNT);
      const heroes = needHeroes(player, cardonlyids, UnlockCode.NO_HERO);
      // Each hero has to pass before anything is consumed, so one that is unfit leaves the others
      // and the goods untouched.
      for (const hero of heroes) {
        const { sign, star } = heroStars.row(hero.cardid);
        need(star === OFFERED_STAR && heroKinds.row(sign).grade === row.cardTx, UnlockCode.WRONG_GRADE);
        needFree(player, hero, HOLD_CODES);
      }
      needGoods(player, row.cost, UnlockCode.ITEMS_SHORT);
      consume(player, { heroes, goods: lotsOf(row.cost) });
      // Set before `changed`, which sends the page as it is then.
      slot.unlock = true;
      changed(player, page);
      player.send(XingguangtiCmd.REQ_UNLOCK, { pageid, slotid, code: ChartCode.DONE });
    },

    [XingguangtiCmd.REQ_EQUIP](player, { pageid, slotid, astralid }) {
      const { page, slot, row } = needSlot(player, pageid, slotid, EquipCode);
      need(slot.unlock, EquipCode.NO_SLOT);
      need(need(astralRow(astralid), EquipCode.NOT_IN_BAG).type === row.type, EquipCode.UNFIT);
      need(held(player, astralid), EquipCode.NOT_IN_BAG);
      // The new astral leaves the bag before the old one returns to it. Putting in the same astral
      // again with one in the bag goes from 1 to 0 and back to 1. An empty slot has 0 and returns
      // nothing.
      changeBag(player, astralid, -1);
      if (slot.astralid) changeBag(player, slot.astralid, 1);
      slot.astralid = astralid;
      changed(player, page);
      player.send(XingguangtiCmd.REQ_EQUIP, { pageid, slotid, astralid, code: ChartCode.DONE });
    },

    [XingguangtiCmd.REQ_UP](player, { pageid, slotid, astralid }) {
      const { page, slot } = needSlot(player, pageid, slotid, UpgradeCode);
      // An empty slot holds 0, so without the first test a request for astral 0 would match it.
      need(astralid && slot.astralid === astralid, UpgradeCode.NOT_IN_SLOT);
      const { nextBaseId, lev } = need(astralRow(astralid), UpgradeCode.NO_ROW);
      need(nextBaseId, UpgradeCode.AT_TOP);
      // Works out the price from what the bag holds. The astral in the slot isn't in the bag, as
      // equipping took it out.
      const { costs, passes } = cascade(astralid, (id) => held(player, id));
      need(passes, UpgradeCode.SHORT);
      pay(player, costs, UpgradeCode.SHORT);
      // The slot goes straight to the next astral without passing through the bag, and stays
      // filled throughout.
      slot.astralid = nextBaseId;
      changed(player, page);
      // `lev` is from the row before the upgrade, so the level reached is one more.
      did(player, 'raisedAstral', { of: lev + 1 });
      player.send(XingguangtiCmd.REQ_UP, { pageid, slotid, astralid, code: ChartCode.DONE });
    },
  },
  refused(player, code, cmd) {
    // Answers under the command that was refused, with the code alone. The cast only satisfies the
    // types, as `cmd` may be any request of this feature.
    player.send(cmd as typeof XingguangtiCmd.REQ_UP, { code: code === FAILED ? ChartCode.UNKNOWN : code });
  },

  keeper: {
    keeps: (id) => astralRow(id) !== undefined,
    count: held,
    add: changeBag,
    // Takes a positive count, which `changeBag` needs as a negative change.
    remove: (player, id, count) => changeBag(player, id, -count),
  },
  owns: (person) => ({ astrolabes: shownPagesOf(person) }),

  veteran(player) {
    // Adds a page directly, without the one before having to be full. `levels` has an entry for
    // two pages, so there may be no more than that.
    addPage(player);
    const { pages } = chartOf(player);
    for (const { page, slots } of pages) {
      for (const slot of slots) {
        const { type } = slotRow(page, slot.slotid)!;
        // On the last page slot 11 gives 0, open but empty, and slot 12 gives 1, locked and empty.
        // Any other slot gives -1, open and filled.
        const left = page === pages.length ? [VETERANS.empty, VETERANS.locked].indexOf(slot.slotid) : -1;
        const astral = astralOf(type, VETERANS.levels[page - 1]!);
        Object.assign(slot, { unlock: left < 1, astralid: left < 0 ? astral.dwBaseId : 0 });
      }
    }
    const counts: Record<number, number | undefined> = VETERANS.inBag;
    // Gives 12 of each astral of level 1 and one of each of levels 2 and 3. Other levels have no
    // count and are left out.
    give(
      player,
      astrals.all.flatMap(({ dwBaseId, lev }): Goods[] => (counts[lev] ? [[dwBaseId, counts[lev]]] : [])),
    );
  },
};
