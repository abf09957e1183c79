/*
 * Checks the hero bag and the rules around it on a bare server. The first two tests go through a
 * player's bag: locking by request, then holds, removal and ids by calling the functions directly.
 * The third samples made-up residents, and the last compares the skill texts with the stars and
 * awakenings that the tables tie to each level.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { skillStepsOf } from '#features/card/cardMain/awakenRules';
import { Hold } from '#features/card/Hold';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { standingOf } from '../kit/index.ts';
import {
  bestHeroesOf,
  giveHero,
  heroBagOf,
  heroesOf,
  heroLevels,
  heroStars,
  needFree,
  needHeroes,
  roster,
  strengthOf,
  takeHeroes,
} from './index.ts';

test('only own heroes are locked, and only once', () => {
  const anna = new BarePlayer(bareServer());
  const oper = (opttype: number, param1: number) => anna.ask(CardCmd.REQ_CARD_OPER, { opttype, param1 });
  // In turn: hero 99 isn't there (1), hero 1 isn't locked yet (3), gets locked (0), is locked
  // already (2), 9 is no known operation (7), and he is unlocked (0).
  expect([oper(0, 99), oper(1, 1), oper(0, 1), oper(0, 1), oper(9, 1), oper(1, 1)].flat()).toEqual(
    [1, 3, 0, 2, 7, 0].map((code) => `3.122:${code}`),
  );
});

test('a hero is used up only once and when nothing holds it, and leaves its star behind', () => {
  const HELD = 210213;
  const { player } = new BarePlayer(
    bareServer({ shrine: { holds: (_, { cardid }) => (cardid === HELD ? Hold.IN_VALHALLA : Hold.NONE) } }),
  );
  const hero = giveHero(player, HELD);
  const id = hero.cardonlyid;
  heroBagOf(player).locked.push(id);
  const codes = { [Hold.LOCKED]: 21, [Hold.IN_VALHALLA]: 29 };
  expect(() => needFree(player, hero, codes)).toThrow('code 21');
  // With the lock tolerated, the next hold in line answers, and that is the feature's.
  expect(() => needFree(player, hero, codes, [Hold.LOCKED, Hold.IN_TEAM])).toThrow('code 29');
  expect(() => needHeroes(player, [id, id], 9)).toThrow('code 9');

  takeHeroes(player, [hero]);
  expect(() => needHeroes(player, [id], 1)).toThrow('code 1');
  expect(giveHero(player, 210205).cardonlyid).not.toBe(id);
  // `topStar` is only ever raised, so it outlives the hero, while his lock goes with him.
  expect([standingOf(player, 'maxStar'), heroBagOf(player).locked]).toEqual([13, []]);
});

test('residents have heroes that a player could have, and the keener they are, the stronger', () => {
  const { residents } = bareServer().zone(1);
  const some = residents.filter((_, i) => i % 59 === 0);
  for (const resident of some) {
    const heroes = heroesOf(resident);
    // Three teams of six, with no kind twice.
    expect(new Set(heroes.map(({ cardid }) => heroStars.row(cardid).sign)).size).toBe(18);
    for (const { cardid, lev, insqua } of heroes) {
      expect(heroStars.row(cardid).star).toBeGreaterThanOrEqual(heroLevels.row(lev).star);
      expect(insqua).toBe(heroLevels.row(lev).insqua);
    }
  }
  const powers = some.map((one) => bestHeroesOf(one).reduce((sum, hero) => sum + strengthOf(hero).power, 0));
  // Residents are expected from the strongest down, so sorting must change nothing.
  expect(powers).toEqual(powers.toSorted((a, b) => b - a));
});

test('each further level of a skill says what brings it: a star, or an awakening', () => {
  const conditions = new Map<string, string>();
  for (const { star, skill } of heroStars.all) {
    for (const learnt of skill) {
      const [id, level] = learnt.split('_');
      const name = `${id} at ${level}`;
      // The first star that lists a level names it; later stars that repeat it don't overwrite
      // that.
      if (level !== '1' && !conditions.has(name)) conditions.set(name, `英雄升到${star}星后生效`);
    }
  }
  for (const { sign, awkSkill } of roster()) {
    // The first step brings skill level 2, hence `i + 2`; `step` is the awakening level that it
    // takes.
    skillStepsOf(sign).forEach((step, i) => conditions.set(`${awkSkill[0]} at ${i + 2}`, `英雄觉醒到${step}级后生效`));
  }
  const said = [...conditions.keys()].map((name) => {
    const [id, level] = name.split(' at ').map(Number);
    return [name, SkillTpl.get(id!)?.[level!]?.alvieDesc] as const;
  });
  expect(new Map(said)).toEqual(conditions);
});
