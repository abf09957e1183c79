/*
 * Tests line-ups through the client's commands on a bare server, and through the functions that
 * other features call. annaOf gives a player with eight heroes, wish builds a message from hero
 * ids placed by cell, and ask returns the answers as command numbers with the code after a colon.
 * Between them the tests cover refusals, the sharing of heroes among campaign teams, teams that
 * were sent out, hired heroes and the teams of residents.
 */
import { expect, test } from 'vitest';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { changeHero, giveHero, heroesOf, takeHeroes } from '../card/index.ts';
import { teamSide } from '../combat/index.ts';
import { displayOf, type Feature, lookOf } from '../kit/index.ts';
import { FmtType, lineUpOf, powerOf, sentOut, teamFrom, teamOf } from './index.ts';

/** The heroes by cell, 0 for none. */
const wish = (ftype: number, ids: number[], more = {}) => ({
  ftype,
  cardids: ids.flatMap((cardonlyid, postype) => (cardonlyid ? { cardonlyid, postype } : [])),
  ...more,
});
const idsOf = ({ player }: BarePlayer, type: number) => teamOf(player, type).members.map(({ held }) => held.cardonlyid);

/** Beside her three companions she has two of one kind, 4 and 5, and three more. */
function annaOf(more?: Record<string, Feature>): BarePlayer {
  const anna = new BarePlayer(bareServer(more));
  // Her companions have the ids 1 to 3, so these five become 4 to 8 in this order. The cases below
  // count on it, and on 99 belonging to nobody.
  for (const cardid of [210105, 210105, 210205, 210305, 210405]) giveHero(anna.player, cardid);
  return anna;
}

test('a line-up that the rules forbid gets its code and changes nothing', () => {
  const anna = annaOf();
  // Cloned, because line-ups are changed in place: a mere reference would be compared with itself
  // at the end.
  const before = structuredClone(lineUpOf(anna.player, 0));
  // Each case is the expected code and the message that earns it. The six zeros in one of them put
  // hero 1 on cell 6, where the tactic has no place; the seven heroes in another are one more than
  // a team holds.
  const cases = [
    [1, wish(13, [1])],
    [2, wish(0, [])],
    [2, wish(0, [1, 2, 3, 4, 6, 7, 8])],
    [4, wish(0, [1, 1])],
    [5, wish(0, [99])],
    [7, wish(0, [4, 5])],
    [8, wish(0, [0, 0, 0, 0, 0, 0, 1])],
    [9, wish(0, [1], { godweaponindex: { pos1: 1 } })],
    [11, wish(0, [1], { zhenfatype: 1003 })],
    [11, wish(0, [1], { zhenfatype: 2001 })],
    [17, wish(FmtType.ELEMENT_FIRE, [4])],
    [18, wish(0, [1], { godweaponindex: { pos1: 1, pos2: 1 } })],
    [19, wish(0, [1], { godweaponindex: { pos1: 1, pos2: 2 } })],
  ] as const;
  for (const [code, body] of cases) expect(anna.ask(CardFormatCmd.REQ_FORMAT, body)).toEqual([`7.3:${code}`]);
  // Heroes 4 and 5 are of one kind but in different teams, so each team passes alone and the
  // comparison between them fails. By then both have been stored, so the next expectation also
  // shows that a refusal undoes what was saved.
  expect(anna.ask(CardFormatCmd.REQ_FORMAT_MULTI, { formations: [wish(0, [4]), wish(28, [5])] })).toEqual(['7.3:7']);
  expect(lineUpOf(anna.player, 0)).toEqual(before);
});

test('whose heroes change while he is away is seen with the power that they have now', () => {
  const anna = annaOf();
  anna.leave();
  const away = anna.player.game.playerOf(anna.player.id)!;
  const before = powerOf(away);
  // He has not entered, so this change merely drops the powers noted for him; the look that
  // follows has to work them out afresh.
  changeHero(away, teamOf(away).members[0]!.held, { lev: 40 });
  expect(powerOf(away)).toBeGreaterThan(before);
  expect(lookOf(away).fightscore).toEqual([0, 1, 2].map((type) => powerOf(away, type)));
});

test('the teams of the campaign share nobody, and the main one is never left empty', () => {
  const anna = annaOf();
  const answers = anna.ask(CardFormatCmd.REQ_FORMAT_MULTI, {
    formations: [wish(0, [1]), wish(28, [2, 4]), wish(29, [])],
  });
  // events that count her power speak afterwards
  expect(answers.slice(0, 4)).toEqual(['7.1', '2.60', '7.5', '7.3:0']);
  // Hero 1 is now alone in the main team and may not leave it, which is code 1. Hero 3 stands in
  // no line-up, which is code 3.
  expect(anna.ask(CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT, { cardonlyid: 1 })).toEqual(['7.8:1']);
  expect(anna.ask(CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT, { cardonlyid: 3 })).toEqual(['7.8:3']);
  // Moving hero 1 to the third team would leave the main one empty, so the whole save is refused
  // with NOBODY.
  expect(anna.ask(CardFormatCmd.REQ_FORMAT, wish(29, [1]))).toEqual(['7.3:2']);
  // Hero 5 is of the same kind as hero 4, so 4 has to leave team 28 and only 2 remains there. Type
  // 1 was not saved and follows the main team.
  anna.ask(CardFormatCmd.REQ_FORMAT, wish(0, [1, 5]));
  expect([0, 28, 1].map((type) => idsOf(anna, type))).toEqual([[1, 5], [2], [1, 5]]);
});

test('a team that was sent out grows with its heroes, and loses only what they take off', () => {
  const { player } = annaOf();
  const [hero] = heroesOf(player);
  changeHero(player, hero!, { lev: 20 });
  // Sent out at level 20 with nothing on: this is the strength that the later steps are measured
  // against.
  const out = sentOut(player, { ...lineUpOf(player, 0), places: [{ id: hero!.cardonlyid, cell: 1 }] });
  const power = () => teamFrom(player, out).power;
  const bare = power();
  changeHero(player, hero!, { gemstones: [140103] });
  expect(power()).toBeGreaterThan(bare);
  // At level 1 he is weaker than when he set out, yet the team still has its power of level 20;
  // just the gemstone's share is gone.
  changeHero(player, hero!, { lev: 1, gemstones: [] });
  expect(power()).toBe(bare);
  changeHero(player, hero!, { lev: 40 });
  expect(power()).toBeGreaterThan(bare);
  // Even when the hero is no longer held, the team goes on with him as he was sent out.
  takeHeroes(player, [hero!]);
  expect(power()).toBe(bare);
});

test("a mode's line-up takes the heroes that were hired for it, and none that have fallen", () => {
  const expedition: Feature = {
    lineUps: {
      [FmtType.HERO_EXPEDITION]: {
        // Ids are taken to count from 1 in the lender's list, hence the index id - 1. Any other
        // lender gives undefined, which means not hired.
        hired({ zone }, lender, id) {
          const owner = zone.residents[0]!;
          return lender === owner.id ? { owner, held: heroesOf(owner)[id - 1]! } : undefined;
        },
        // Three answers are tried: 7 points left for a hired hero, 0 for her own hero 2, who has
        // fallen, and undefined for those without a record. A save is refused for 0 alone.
        hpOf: (player, { owner, held }) => (owner.id !== player.id ? 7 : held.cardonlyid === 2 ? 0 : undefined),
      },
    },
  };
  const anna = annaOf({ expedition });
  const lender = anna.player.zone.residents[0]!.id;
  const save = (formationtype: number, cardonlyid: number, playeronlyid = anna.player.id) =>
    anna.ask(CardFormatCmd.REQ_ADVFORMAT, { formationtype, setinfos: [{ playeronlyid, cardonlyid, cardpos: 0 }] });
  // In turn: hero 2 has fallen, type 0 has no rule for hiring, and type 6 is not among those that
  // this message saves.
  expect([save(1, 2), save(0, 1, lender), save(6, 1)]).toEqual([['7.4:9'], ['7.4:12'], ['7.4:1']]);
  expect(save(1, 1, lender)).toEqual(['7.5', '7.4:0']);
  expect(anna.last(CardFormatCmd.MSG_ADVFORMAT)!.data).toMatchObject([
    { formationType: 1, cardinfos: [{ playeronlyid: lender, curhp: 7 }] },
  ]);
});

test('residents have three whole teams, and show the first on their card', () => {
  const { residents } = annaOf().player.zone;
  for (const resident of [residents[0]!, residents.at(-1)!]) {
    const signs = FmtType.HUNT_NORMAL.flatMap((type) => teamOf(resident, type).members.map(({ hero }) => hero.sign));
    // Three teams of six make 18 different signs, so no kind is there twice.
    expect(new Set(signs).size).toBe(18);
    const { formations, formationOnlyIds } = displayOf(resident);
    expect([formations!.length, formationOnlyIds![0]!.scoreVal]).toEqual([6, powerOf(resident)]);
  }
  expect(powerOf(residents[0]!)).toBeGreaterThan(powerOf(residents.at(-1)!));
});

test('residents who have come far take relics into battle, and show their chart and museum; beginners have none', () => {
  const { residents } = annaOf().player.game.zone(1);
  const [best, last] = [residents[0]!, residents.at(-1)!];
  // The relics that his three campaign teams carry into battle, in order; they have to be the same
  // as those on his card.
  const worn = FmtType.HUNT_NORMAL.flatMap((type) => teamSide(teamOf(best, type)).relics!.map(({ sign }) => sign));
  const { godweapons, astrolabes, museumattr } = displayOf(best);
  expect(teamSide(teamOf(best, FmtType.HUNT_DEF)).relics).toHaveLength(3);
  expect(worn).toEqual(godweapons!.map(({ index }) => index));
  expect([astrolabes![0]!.slots!.length, museumattr!.length > 0]).toEqual([13, true]);
  expect(displayOf(last)).toMatchObject({ godweapons: [], astrolabes: [], museumattr: [] });
});
