/*
 * Tries star-ups through the requests that a client sends, each test on a fresh server with one
 * player. Answers are compared as the command's number and a code, so `3.56` with a `StarCode` is
 * the result of a star-up, also for `REQ_ALLUP`.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { StarCode } from '#features/card/star/StarCmd';
import { CrystalCode, LevCrystalCmd } from '#features/levCrystal/LevCrystalCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { giveHero, heroBagOf, heroesOf } from '../card/index.ts';
import { give } from '../kit/index.ts';
import { setLevel } from '../role.ts';

const [WICK, WATER_FIVE, FIRE_FIVE, DOUBLE] = [300003, 375001, 375002, 375018];
// after the three with whom everybody sets out
const [HERO, COPY, WATER, FIRE, LOCKED, TEN, RAREST, POSSESSED] = [4, 5, 6, 7, 8, 9, 10, 11];

/**
 * The order of giving decides the ids: the seven cards become 4 to 10 and the one with a spirit
 * 11. A card put in between would shift the constants above.
 */
function withHeroes(): BarePlayer {
  const anna = new BarePlayer(bareServer());
  for (const cardid of [210205, 210205, 210405, 220405, 210505, 210210, 210105]) giveHero(anna.player, cardid);
  giveHero(anna.player, 270213, { spiritlv: 1 });
  heroBagOf(anna.player).locked.push(LOCKED);
  give(anna.player, [
    [WICK, 100],
    [FIRE_FIVE, 1],
    [DOUBLE, 1],
  ]);
  return anna;
}

/**
 * An offer that succeeds as it stands; the cases below override parts of it to provoke one refusal
 * each.
 */
const SOUND = { HeroOnlyId: HERO, Parm1OnlyId: [COPY], Parm2OnlyId: [WATER] };

test.each([
  ['the hero itself', { Parm2OnlyId: [HERO] }, StarCode.ITSELF],
  ['one hero twice', { Parm2OnlyId: [COPY] }, StarCode.TWICE],
  ["somebody else's", { Parm2OnlyId: [99] }, StarCode.NO_SUCH_HERO],
  ['a locked one', { Parm2OnlyId: [LOCKED] }, StarCode.LOCKED],
  ['one of a team', { Parm2OnlyId: [1] }, StarCode.IN_TEAM],
  ['one with a spirit', { Parm2OnlyId: [POSSESSED] }, StarCode.HAS_SPIRIT],
  ['another camp', { Parm2OnlyId: [FIRE] }, StarCode.UNFIT],
  ["another camp's stand-in", { Parm2OnlyId: [], Parm2Item: [FIRE_FIVE] }, StarCode.UNFIT],
  ['a stand-in that he lacks', { Parm2OnlyId: [], Parm2Item: [WATER_FIVE] }, StarCode.ITEMS_SHORT],
  ['a double of the rarest', { HeroOnlyId: RAREST, Parm1OnlyId: [], Parm1Item: [DOUBLE] }, StarCode.UNFIT],
  ['too many', { Parm1Item: [DOUBLE] }, StarCode.UNFIT],
  ['too few', { Parm2OnlyId: [] }, StarCode.TOO_FEW],
  ['a leap without the VIP level', { type: 1 }, StarCode.CANNOT_RISE],
  ['an eleventh star without the crystal', { HeroOnlyId: TEN }, StarCode.CRYSTAL_TOO_LOW],
])('a star-up is refused with %s', (_, change, code) => {
  const anna = withHeroes();
  expect(anna.ask(CardCmd.REQ_UPSTAR, { ...SOUND, ...change })).toEqual([`3.56:${code}`]);
  // The untouched offer must still go through, which shows that the refusal used up none of its
  // heroes.
  expect(anna.ask(CardCmd.REQ_UPSTAR, SOUND)).toContain(`3.56:${StarCode.RISEN}`);
});

test('a hero in the crystal gains stars, and is fed to no other', () => {
  const anna = withHeroes();
  setLevel(anna.player, 80);
  for (const hero of heroesOf(anna.player).slice(-6)) hero.lev = 2;
  const place = (cellIndex: number, cardonlyid: number) =>
    anna.ask(LevCrystalCmd.REQ_ADD_CARD, { cellIndex, cardonlyid });
  expect(place(1, HERO)).toContain(`3.121:${CrystalCode.PLACED}`);
  expect(place(2, COPY)).toContain(`3.121:${CrystalCode.PLACED}`);
  // Both heroes are in the crystal, but only the copy is refused, being food. With `DOUBLE` in its
  // place the same hero rises.
  expect(anna.ask(CardCmd.REQ_UPSTAR, SOUND)).toEqual([`3.56:${StarCode.IN_CRYSTAL}`]);
  expect(anna.ask(CardCmd.REQ_UPSTAR, { ...SOUND, Parm1OnlyId: [], Parm1Item: [DOUBLE] })).toContain(
    `3.56:${StarCode.RISEN}`,
  );
});

test('several star-ups at once share no hero', () => {
  const anna = withHeroes();
  // Each wish would pass alone, but each hero eats the other and both want the same third one.
  const infos = [SOUND, { ...SOUND, HeroOnlyId: COPY, Parm1OnlyId: [HERO] }];
  expect(anna.ask(CardCmd.REQ_ALLUP, { infos })).toEqual([`3.56:${StarCode.TWICE}`]);
  // Three from the start and eight given: nobody was eaten.
  expect(heroesOf(anna.player)).toHaveLength(11);
});
