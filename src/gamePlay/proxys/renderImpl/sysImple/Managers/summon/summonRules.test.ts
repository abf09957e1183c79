/*
 * Checks the rules that turn a draw and the player's means into a plan, and the counting towards
 * guarantees and milestones. Each planning case changes a few fields of a common row and of empty
 * means, then runs through both planShared and planOnTab, so that the places where the two differ
 * stand out.
 */
import { expect, test } from 'vitest';
import { type Means, type Plan, planOnTab, planShared, tenAreDue } from './summonRules.ts';
import { drawsToGuarantee, loopProgress } from './summonState.ts';

const [ONE, TEN, BULK] = [0, 1, 2];
const TICKET = 320002;
const bulk = { price: 200, most: 100 };
/**
 * Ten cost 2200 here, less than ten times 250, so the amount in a plan tells which price was used.
 */
const row = { type: 2, limitCnt: 100, dayTime: 0, itemCost: [TICKET, 1], oneSrcCost: [2, 250], tenSrcCost: [2, 2200] };
/**
 * The 50 slots are also a bound: a bulk draw without a cap stops at 50, though 99000 coins at 200
 * would pay for 495 and the terms allow 100.
 */
const nothing: Means = { items: 0, coins: 0, free: false, slots: 50, today: 0 };

const send: Plan = { step: 'send' };
const makeRoom: Plan = { step: 'makeRoom' };
const confirm = (cnt: number, price: number): Plan => ({ step: 'confirm', cnt, price });
/**
 * Without lacks the key is there but undefined, which toEqual treats like a missing one.
 */
const refuse = (text: number, lacks?: number): Plan => ({ step: 'refuse', text, lacks });
const noCoins = { oneSrcCost: [], tenSrcCost: [] };

/**
 * Name, count type, changes to the means, changes to the row, the shared plan, and the tab's plan
 * where it differs.
 */
type Case = [string, number, Partial<Means>, Partial<typeof row>, Plan, Plan?];

// bulkItems is what the player holds, not what will be drawn: with 95 of 100 used and 9 tickets it
// is still 9. For currency, cnt is already cut to the tightest bound: 80 of 100 used leaves 20, at
// 200 each 4000.
test.each<Case>([
  ['ten reach the cap', TEN, { items: 10, today: 90 }, {}, send],
  ['ten would pass it', TEN, { items: 10, today: 91 }, {}, refuse(198)],
  ['a bulk draw makes what is left of it', BULK, { items: 9, today: 95 }, {}, { step: 'send', bulkItems: 9 }],
  ['and none when nothing is', BULK, { items: 9, today: 100 }, {}, refuse(198)],
  ['a cap of 0 is none', ONE, { items: 1, today: 900 }, { limitCnt: 0 }, send],
  ['the day allows five more for diamonds', TEN, { coins: 9000, paid: 45 }, { dayTime: 50 }, refuse(10296)],
  ['tickets stand above that', TEN, { items: 10, paid: 45 }, { dayTime: 50 }, send],
  ['a bulk draw for diamonds keeps within it', BULK, { coins: 9000, paid: 45 }, { dayTime: 50 }, confirm(5, 1000)],
  ['a free draw needs a place', ONE, { free: true, slots: 0 }, {}, makeRoom],
  ['a free draw is not for ten', TEN, { free: true }, {}, refuse(162, TICKET)],
  ['nine places for ten tickets', TEN, { items: 10, slots: 9 }, {}, makeRoom, send],
  ['too few tickets, enough diamonds', TEN, { items: 5, coins: 2200 }, {}, confirm(10, 2200)],
  ['ten without a price of their own', TEN, { coins: 2500 }, { tenSrcCost: [] }, confirm(10, 2500)],
  ['some of the items of one draw', ONE, { items: 2, coins: 250 }, { itemCost: [TICKET, 3] }, confirm(1, 250)],
  ['bulk with tickets', BULK, { items: 37, coins: 9000 }, {}, { step: 'send', bulkItems: 37 }],
  ['bulk for diamonds, within the cap', BULK, { coins: 9000, today: 80 }, {}, confirm(20, 4000)],
  ['bulk for diamonds, without a cap', BULK, { coins: 99_000 }, { limitCnt: 0 }, confirm(50, 10_000)],
  ['only tickets will do', TEN, {}, noCoins, refuse(34, TICKET), refuse(38, TICKET)],
  ['only currency will do', ONE, { coins: 250 }, { itemCost: [] }, confirm(1, 250), send],
  [
    'the friendship that it takes is named',
    ONE,
    { coins: 9 },
    { oneSrcCost: [4, 10], tenSrcCost: [4, 100] },
    refuse(162, 4),
  ],
  ['and there is too little', ONE, { coins: 249 }, { itemCost: [] }, refuse(162, 2), refuse(33, 2)],
])('the shared request and the tab: %s', (_, counttype, held, changed, shared, onTab = shared) => {
  // The -1 stands for no count asked by the caller, which leaves the size of a bulk draw to the
  // rules. The tab's function takes no such count.
  const args = [{ ...row, ...changed }, counttype, { ...nothing, ...held }, bulk] as const;
  expect([planShared(...args, -1), planOnTab(...args)]).toEqual([shared, onTab]);
});

// A count from the caller is paid at the price of single draws, not at the bulk price: 7 times 250
// is 1750, and one less is refused. With 51 the coins would do, but there are only 50 slots.
test.each([
  [7, 1750, confirm(7, 1750)],
  [7, 1749, refuse(162, TICKET)],
  [51, 20_000, makeRoom],
  [0, 20_000, refuse(162, TICKET)],
])("a caller's bulk count of %i, with %i diamonds", (asked, coins, plan) => {
  expect(planShared(row, BULK, { ...nothing, coins }, bulk, asked)).toEqual(plan);
});

// The 9 items are one short of ten, so only the currency can decide.
test('diamonds never light a dot, other currencies do', () => {
  const rich = { items: 9, coins: 9000 };
  expect([tenAreDue(row, rich), tenAreDue({ ...row, tenSrcCost: [4, 100] }, rich)]).toEqual([false, true]);
});

// The guarantee after the last listed one repeats its distance: 3 guarantees use the 150 of entry
// 1, and 150 less 30 is 120. Past the distance the result stays at 1, not 0 or below.
test.each([
  [0, 30, 70],
  [3, 30, 120],
  [1, 200, 1],
])('after %i guarantees and %i draws the next is %i away', (inevgottime, inevtime, left) => {
  expect(drawsToGuarantee({ inevtime: { 0: 100, 1: 150 } }, { inevgottime, inevtime })).toBe(left);
});

// The first milestone lies at 54.5, half of 109, and each further one 129 on, which is 109 and 20.
// So 5 of 10 draws reach 27.25, and 20, halfway from 10 to 30, reaches 54.5 plus 64.5. Draws
// beyond the last milestone stop at its 312.5.
test.each([
  [5, 27.25],
  [20, 119],
  [99, 312.5],
])('after %i draws the bar of the milestones reaches %d', (draws, reach) => {
  expect(loopProgress([10, 30, 60], draws, 109, 20)).toBe(reach);
});
