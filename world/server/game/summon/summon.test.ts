/*
 * Tests the draws on two levels. Some tests call the pool functions directly with a seeded Chance,
 * so that a run can be repeated and its statistics checked; the others let a BarePlayer send
 * requests to a bare server and read the answers, written as command and code around a colon.
 * Player state is prepared by writing into what recordOf returns, which is the stored record
 * itself.
 */
import { expect, test } from 'vitest';
import { ChatCmd } from '#features/chat/ChatCmd';
import { SummonCmd } from '#features/summon/SummonCmd';
import type { Answers } from '#game/kyr/netconnection/command';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { Chance, Coin, countOf, give, items } from '../kit/index.ts';
import { setLevel, setVip } from '../role.ts';
import { drawFrom, heroOf, poolOf, recordOf, summons } from './index.ts';

const DRAWS = 100_000;
const MILLION = 1_000_000;
const advanced = summons.row(2);
/**
 * A new object for each run, because drawFrom moves the guarantee on in the object it is given.
 */
const fresh = () => ({ inevtime: 0, inevgottime: 0 });
/** Without what other features tell him on the same occasion. */
const resultsOf = (who: BarePlayer, ...asked: Parameters<BarePlayer['ask']>) =>
  who.ask(...asked).filter((answer) => answer.includes(':'));

test('the rates of every draw that shows any add up to the whole', () => {
  const shown = summons.all.filter((summon) => poolOf(summon).length && (summon.type < 8 || summon.type > 13));
  expect(shown.length).toBeGreaterThan(7);
  for (const summon of shown) {
    // The type stands on both sides so that a failure shows which kind is wrong.
    expect([summon.type, poolOf(summon).reduce((sum, { oppo }) => sum + oppo, 0)]).toEqual([summon.type, MILLION]);
  }
});

test.each([0, 1, 2, 3, 7, 109])('draws of kind %i, guarantees aside, agree with the shown rates', (type) => {
  // The empty inevtime takes the guarantee out of the copy, which would otherwise raise the share
  // of the best heroes above their rates.
  const summon = { ...summons.row(type), inevtime: {} };
  // Counted by the rate object itself. This works because poolOf keeps one pool for each summon
  // object, so the loop below meets the same rates.
  const counts = new Map<object, number>();
  for (const rate of drawFrom(summon, DRAWS, new Chance(type), fresh())) counts.set(rate, (counts.get(rate) ?? 0) + 1);
  for (const rate of poolOf(summon)) {
    const expected = (DRAWS * rate.oppo) / MILLION;
    // Four standard deviations, taken as the root of the expected count: a rate of 10,000 in a
    // million expects 1000 hits and may be off by about 126.
    expect(Math.abs((counts.get(rate) ?? 0) - expected), rate.name).toBeLessThan(4 * Math.sqrt(expected));
  }
});

test('a five-star hero comes within ten draws at first, and then within thirty', () => {
  const waits = Array.from({ length: 200 }, (_, seed) => {
    // Each run becomes a string such as "..*....*", whose pieces between stars are the misses; one
    // more for the hit gives waits of 3 and 5.
    const stars = drawFrom(advanced, 100, new Chance(seed), fresh()).map(({ star }) => (star === 5 ? '*' : '.'));
    return stars
      .join('')
      .split('*')
      .map(({ length }) => length + 1);
  });
  // Exact equality also demands that some seed really runs into the guarantee, not just that none
  // exceeds it.
  expect(Math.max(...waits.map(([first]) => first!))).toBe(10);
  expect(Math.max(...waits.flat())).toBe(30);
});

test('every five-star hero who can be drawn has a show of his own, and nobody else', () => {
  for (const rate of summons.all.flatMap(poolOf)) {
    // Items and pieces of heroes have no heroOf, so they must have no show either.
    expect(items.row(rate.itemID).showCardAni > 0, rate.name).toBe(heroOf(rate)?.star === 5);
  }
});

test('a wish takes the place of the other rare heroes of its camp, and of nobody else', () => {
  const signs = (wishes: number[]) =>
    drawFrom(advanced, 5000, new Chance(1), fresh(), wishes).map((rate) => heroOf(rate)!.sign);
  const plain = signs([]);
  // Without such a hero in the plain run the comparison below would prove nothing.
  expect(plain).toContain(2103);
  // Both runs share a seed, and a wish is applied after the pick without using chance, so they can
  // be compared draw by draw.
  expect(signs([2101])).toEqual(plain.map((sign) => (sign === 2102 || sign === 2103 ? 2101 : sign)));
});

test('the zone hears of a famous hero by his card, which an announcement names', () => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 30);
  give(anna.player, [Coin.RECRUIT_POINT, 50_000]);
  for (let i = 0; i < 5; i++) anna.ask(SummonCmd.REQ_SUMMON, { choukatype: 0, counttype: 1 });
  const news = anna.heard
    .filter(({ cmd }) => cmd === ChatCmd.MSG_NOTICE)
    .map(({ body }) => body as Answers[typeof ChatCmd.MSG_NOTICE])
    .filter(({ nID, onlyids }) => nID === 101 && onlyids[0] === anna.player.id);
  // Keeps the loop below from passing on an empty list.
  expect(news.length).toBeGreaterThan(0);
  for (const { nParam } of news) expect(items.row(nParam[0]!).cardID).toBeGreaterThan(0);
});

test('what no client should ask for is refused, and costs nothing', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  give(player, [
    [Coin.EXP, 2000],
    [320001, 5],
  ]);
  const bulk = { choukatype: 2, counttype: 2, b_useitem: true };
  const tickets = countOf(player, 320001);
  expect(resultsOf(anna, SummonCmd.REQ_SUMMON, { ...bulk, hadnum: tickets })).toEqual(['3.63:8']);
  setVip(player, 8);
  expect(resultsOf(anna, SummonCmd.REQ_SUMMON, { ...bulk, hadnum: tickets + 1 })).toEqual(['3.63:19']);
  expect([3, 77].flatMap((choukatype) => resultsOf(anna, SummonCmd.REQ_SUMMON, { choukatype }))).toEqual([
    '3.63:11',
    '3.63:11',
  ]);
  expect(resultsOf(anna, SummonCmd.REQ_SUMMON, { choukatype: 2, counttype: 5 })).toEqual(['3.63:7']);
  // Enough draws to get past that check, so the answer comes from the heroes: the first two share
  // a camp, while a list of one can't fail on camps and is refused for the hero itself.
  recordOf(player, 2).totalins = 50;
  for (const signs of [[2101, 2102], [2112], [9]]) {
    expect(
      resultsOf(anna, SummonCmd.REQ_SETWISHCARD, { type: 2, wishcards: signs.map((cardid) => ({ cardid })) }),
    ).toEqual(['3.193:3']);
  }
  expect(countOf(player, 320001)).toBe(tickets);
});

test('each loop prize is had once, and the loop begins anew with the draws that were left over', () => {
  const anna = new BarePlayer(bareServer());
  const claim = (lev: number) => resultsOf(anna, SummonCmd.REQ_GETLOOPRIZE, { type: 2, lev })[0];
  recordOf(anna.player, 2).instime = 325;
  expect([20, 20, 21].map(claim)).toEqual(['3.81:0', '3.81:2', '3.81:1']);
  for (const level of [50, 100, 200, 300]) claim(level);
  const { resettime, prizes } = anna.last(SummonCmd.MSG_SUMMON)!.loopprizes.find(({ type }) => type === 2)!;
  // 325 less 300 leaves 25, so the milestone at 20 can be claimed again and the others can't.
  expect([resettime, prizes.map(({ state }) => state)]).toEqual([1, [1, 0, 0, 0, 0]]);
});
