/*
 * Checks how `Mode` carries a battle from the request through the report to a prize that is given
 * exactly once, also when the player leaves in between, and ends with the previews of the heroes.
 * `playing` puts a battle of the test's behind a real request, and the fake player then asks for
 * results as a client would. The ticket of each battle is the gold that a win brings, so `won`
 * shows whether and how often it was settled.
 */
import { expect, test } from 'vitest';
import { AbysmCmd } from '#features/abysm/AbysmCmd';
import { ChlgCode, CombatCmd } from '#features/combat/CombatCmd';
import { OthersCmd } from '#features/Others/OthersCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { roster } from '../card/index.ts';
import * as features from '../features.ts';
import { tellAgain } from '../kit/gains.ts';
import { Coin, countOf, DAY, type Feature } from '../kit/index.ts';
import { creatureFighter, Mode, type Setup, type Verdict } from './index.ts';

/**
 * The settlement type has to be the one under which battles of this instance are kept, as a result
 * is looked up by `fighttype` alone.
 */
const TOWER = { ins: 2002, fighttype: 3 };
const BUSY = 9;
/**
 * What the foe's creature gets where the player's has 50: 200 beats him, 1 loses to him, and 0
 * leaves the side empty.
 */
const [STRONG, WEAK, NOBODY] = [200, 1, 0];

const bout = (foe: number): Setup => ({
  ins: TOWER.ins,
  left: { fighters: [creatureFighter(2212, 50, 5, 0)] },
  right: { fighters: foe ? [creatureFighter(5011, foe, 1, 0)] : [] },
});

const settle = (_: unknown, { win, ticket }: { win: boolean; ticket: number }): Verdict => ({
  prize: win ? [Coin.GOLD, ticket] : [],
});
/**
 * Made once for all tests, because the constructor notes the name for the whole module and throws
 * when it comes a second time.
 */
const awaited = new Mode<number>('awaited', { busy: BUSY, settle });
const instant = new Mode<number>('instant', { atOnce: true, settle });

const FIGHT = AbysmCmd.REQ_OPER;

/** A world where that request leads to a battle of the test's, in place of the abyss's own. */
function playing(fight: NonNullable<NonNullable<Feature['requests']>[typeof FIGHT]>) {
  // Taking the name of the feature that handles this request lets the test's handler replace it;
  // if none does, any free name will do.
  const owner = Object.entries<Feature>(features).find(([, { requests }]) => requests?.[FIGHT])?.[0] ?? 'trial';
  const game = bareServer({ [owner]: { requests: { [FIGHT]: fight } } });
  const anna = new BarePlayer(game);
  const start = countOf(anna.player, Coin.GOLD);
  return { game, anna, won: () => countOf(anna.player, Coin.GOLD) - start };
}

test('the prize comes when the result is asked for, and only once', () => {
  const { anna, won } = playing((player) => awaited.fight(player, bout(WEAK), 500));
  expect(anna.ask(FIGHT)).toEqual([CombatCmd.INFO_COMBAT]);
  // The first battle has no answer yet, so the second request gets only the mode's own busy code.
  expect(anna.ask(FIGHT)).toEqual([`${FIGHT}:${BUSY}`]);
  // Nothing is kept under another settlement type, and asking for it leaves the open battle
  // unsettled.
  anna.ask(CombatCmd.REQ_CHLG_RET, { fighttype: 1 });
  expect([anna.last(CombatCmd.INFO_CHLG_RET)!.thecode, won()]).toEqual([ChlgCode.EC_NORESULT, 0]);
  anna.ask(CombatCmd.REQ_CHLG_RET, TOWER);
  expect(anna.last(CombatCmd.INFO_CHLG_RET)).toMatchObject({
    thecode: 0,
    win: true,
    insid: TOWER.ins,
    items: [{ itemcount: 500 }],
  });
  // The answer was dropped once the client was known to have it, so asking again finds no result
  // and the gold stays at 500.
  anna.ask(CombatCmd.REQ_CHLG_RET, TOWER);
  expect([anna.last(CombatCmd.INFO_CHLG_RET)!.thecode, won()]).toEqual([ChlgCode.EC_NORESULT, 500]);
  expect(anna.ask(FIGHT)).toEqual([CombatCmd.INFO_COMBAT]);
});

test('a cut line neither loses the prize nor doubles it', () => {
  const { game, anna, won } = playing((player) => awaited.fight(player, bout(WEAK), 500));
  anna.ask(FIGHT);
  anna.leave();
  new BarePlayer(game).leave();
  const back = new BarePlayer(game);
  // The gold is there before anybody asks for the result. The question below gets the stored
  // answer and doesn't settle again.
  expect(won()).toBe(500);
  back.ask(CombatCmd.REQ_CHLG_RET, TOWER);
  expect([back.last(CombatCmd.INFO_CHLG_RET)!.items[0]!.itemcount, won()]).toEqual([500, 500]);
});

test('who has opened the game anew during a battle is told once what it has brought', () => {
  const { game, anna, won } = playing((player) => awaited.fight(player, bout(WEAK), 500));
  // Another page than that of the later logins, so they count as a client that knows nothing of
  // the battle and are told its gains instead.
  anna.player.line!.login.page = 1;
  anna.ask(FIGHT);
  anna.leave();
  const told = [1, 2].map(() => {
    const back = new BarePlayer(game);
    tellAgain(back.player);
    back.leave();
    return back.last(OthersCmd.TIP_GOT_ITEM)?.infos[0]?.itemcount;
  });
  // The first return hears of the 500, the second of nothing, and the gold has come only once.
  expect([told, won()]).toEqual([[500, undefined], 500]);
});

test.each([
  ['awaited', awaited],
  ['settled at once', instant],
])('who comes back only days after a battle that he has never seen, %s, is told what it has brought', (_, mode) => {
  const { game, anna, won } = playing((player) => mode.fight(player, bout(WEAK), 500));
  // With an idle probe nothing shows that the client has received the report, so the battle stays
  // unseen.
  anna.player.line!.probe = () => {};
  anna.ask(FIGHT);
  anna.leave();
  game.clock.skip(3 * DAY);
  const back = new BarePlayer(game);
  tellAgain(back.player);
  game.features.tell('ready', back.player);
  expect(back.last(OthersCmd.TIP_GOT_ITEM)!.infos).toMatchObject([{ itemcount: 500 }]);
  // After the end of a day the report is gone: he gets the prize and the note of it, but the
  // battle isn't played to him any more.
  expect([back.last(CombatCmd.INFO_COMBAT), won()]).toEqual([undefined, 500]);
});

test('who gives up has not won', () => {
  const { anna, won } = playing((player) => awaited.fight(player, bout(WEAK), 500));
  anna.ask(FIGHT);
  // The battle itself was won against the weak foe; giving up turns that into a loss, and so
  // `settle` returns no prize.
  anna.ask(CombatCmd.REQ_CHLG_RET, { ...TOWER, Giveup: 1 });
  expect([anna.last(CombatCmd.INFO_CHLG_RET)!.win, won()]).toEqual([false, 0]);
});

test('a mode that settles at once waits for nobody, and still answers', () => {
  const { anna, won } = playing((player) => instant.fight(player, bout(WEAK), 500));
  anna.ask(FIGHT);
  anna.ask(FIGHT);
  anna.ask(CombatCmd.REQ_CHLG_RET, TOWER);
  // Both battles were settled when fought, which makes 2 × 500. The second has taken the place of
  // the first, so the answer is the second's.
  expect([anna.last(CombatCmd.INFO_CHLG_RET)!.win, won()]).toEqual([true, 1000]);
});

// A series stops as soon as it is decided. With `all` of three, a loss in the second leaves at
// most 2 wins, so the third isn't fought; with `most`, 2 wins are needed and the third decides. An
// empty side is beaten without a round, and its result carries no report.
test.each([
  ['all', [WEAK, STRONG, WEAK], [true, false], false],
  ['all', [WEAK, NOBODY], [true, undefined], true],
  ['most', [WEAK, STRONG, WEAK], [true, false, true], true],
  ['most', [STRONG, STRONG, WEAK], [false, false], false],
] as const)('a series of which %s must be won, against %j', (needed, foes, shown, win) => {
  const { anna } = playing((player) => awaited.fightSeries(player, foes.map(bout), needed, 1));
  anna.ask(FIGHT);
  expect(anna.last(CombatCmd.RET_COMBAT_REPEATED)!.results.map(({ fightresult }) => fightresult?.win)).toEqual(shown);
  anna.ask(CombatCmd.REQ_CHLG_RET, TOWER);
  expect(anna.last(CombatCmd.INFO_CHLG_RET)!.win).toBe(win);
});

test("each hero's preview shows both of his attacks in a short battle that he wins", () => {
  const anna = new BarePlayer(bareServer());
  for (const { sign, name } of roster()) {
    anna.ask(CombatCmd.REQ_PREVIEWINS, { indexval: sign });
    const { win, newrounds } = anna.last(CombatCmd.INFO_COMBAT)!;
    const cast = newrounds!.rounds.flatMap(({ infos }) => infos.map(({ id }) => id));
    // The ids of a hero's attacks follow from his sign: for 5 they are 501 and 502. The name is
    // passed along so that a failure within the loop tells whose preview it was.
    expect(cast, name).toEqual(expect.arrayContaining([sign * 100 + 1, sign * 100 + 2]));
    expect([win, newrounds!.rounds.length <= 5], name).toEqual([true, true]);
  }
  anna.ask(CombatCmd.REQ_PREVIEWINS, { indexval: 2 });
  expect(anna.last(CombatCmd.INFO_COMBAT)!.carobjs[0]).toMatchObject({
    belongtype: 2202,
    feature: [{ itemid: 3, itemcount: 2 }],
  });
  expect(anna.ask(CombatCmd.REQ_PREVIEWINS, { indexval: 77 })).toEqual([expect.stringMatching(/^7\.28:/)]);
});
