/*
 * Plays the relic windows as a user would, by taps and by the words on the screen, and compares
 * what they show with the server's own records, which the tests read and alter directly. Each test
 * enters a game of its own, so none leans on what another has done. A tap without await leaves no
 * time for its answer, so the next one falls into a request that is still underway.
 */
import { expect, test } from 'vitest';
import { CombatCardType } from '#features/combat/CombatConst';
import { detailsOf, resultsOf } from '#features/combat/report';
import { FunID } from '#features/funcOpen/FunID';
import { genType } from '#features/redDot/RDType';
import { isLocked } from '#features/relic/relicRules';
import { powerOf } from '../../world/server/game/format/index.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import { keptRelics, relicOf } from '../../world/server/game/relic/owned.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const [DRUM, OIL, KEY] = [205001, 300014, 300015];

test('a relic is unlocked from the overview, raised, and reborn for all that its levels cost', async () => {
  const game = await enterGame({ level: 50, items: { [DRUM]: 1, [OIL]: 6, [Coin.GOLD]: 100_000 } });
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const dot = () => RDBinder.tipType(genType(FunID.RELIC, 0));
  const before = powerOf(game.player!);
  expect(dot()).toBe(true);
  await game.open(game.managers.relicSelect);
  await game.row('listRelic', 0).tap();
  await game.tap('btnUnlock');
  await game.tap('btnUpLevel');
  await game.sees('升级属性');
  // Not awaited, so that the next tap comes before this one is answered. The two count as one:
  // three taps from here on, yet the relic stands at level 2.
  game.tap('btnUpLevel');
  await game.tap('btnUpLevel');
  await game.tap('btnUpLevel');
  // Five of the 6 OIL are spent by now, and the next tap is refused for want of means.
  expect([relicOf(game.player!, 1)!.lev, game.bag[OIL]]).toEqual([2, 1]);
  await game.tap('btnUpLevel');
  await game.floats('不足');
  expect(powerOf(game.player!)).toBeGreaterThan(before);

  await game.tap('btnReborn');
  await game.tap('btnDone');
  await game.obtained();
  // Reborn gives back the whole price: 1 OIL left and 5 returned make 6 again, and the gold is at
  // its first sum.
  expect([relicOf(game.player!, 1)!.lev, game.bag[OIL], game.wealth(Coin.GOLD)]).toEqual([0, 6, 100_000]);
  await game.loseLine();
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
  // there is something to do again, but he has looked today
  expect(dot()).toBe(false);
  await game.nextDay();
  expect(dot()).toBe(true);
  await game.open(game.managers.relicSelect);
  expect(dot()).toBe(false);
  // on a weak phone the managers hear of the new day one after the other
  let ms = 0;
  // Each reading moves the stopwatch on by 6 ms, so work that is measured by it soon seems to have
  // taken long, while the date still follows the world's clock.
  game.engine.setDevice({ stopwatch: () => (ms += 6), date: () => game.world.time.now() });
  await game.nextDay();
  expect(dot()).toBe(true);
});

test('entries open in order, a lock keeps one and costs more, and a perfect one is asked about', async () => {
  const game = await enterGame({
    level: 50,
    items: { [OIL]: 40, [KEY]: 3 },
    // Level 20 allows the first two entries but not the third, which asks for 30. The void drops
    // the new length that push returns.
    before: (player) => void keptRelics(player).relics.push({ index: 1, lev: 20, star: 2, attrs: [] }),
  });
  const entries = () => relicOf(game.player!, 1)!.attrs;
  const entry = (index: number) => game.row('listAttrLev', index);
  await game.open(game.managers.relicRefinement);
  await entry(2).tap('btnOpen');
  await game.floats('神器达到30级后可开启该条目');
  await entry(1).tap('btnOpen');
  await game.floats('请先开启前一个条目');
  expect([0, 1].map((index) => entry(index).find('btnOpen'))).toMatchObject([{ gray: false }, { gray: true }]);
  for (const index of [0, 1]) {
    await entry(index).tap('btnOpen');
    await game.tap('btnSure');
  }
  // Set on the server's record, so that the question about a perfect entry doesn't hang on what
  // refining happens to roll.
  entries()[1]!.state = 4;
  entry(0).tap('checkLock');
  // he taps once more as the tick comes
  for (let frames = 0; frames < 2; frames++) await game.world.frame(100);
  await entry(0).tap('checkLock');
  // Refused because entry 0 is locked and one must be left unlocked. Had the second tap above
  // undone that lock, this one would have been accepted.
  await entry(1).tap('checkLock');
  await game.floats('至少需要保留一个');

  const locked = structuredClone(entries()[0]);
  await game.tap('btnRefine');
  await game.sees('完美条目');
  await game.tap('确 定');
  // From 40 to 25 with one lock on, against 10 for each of the two refinings below that have none.
  expect([entries()[0], game.bag[OIL]]).toEqual([locked, 25]);
  await entry(0).tap('checkLock');
  game.tap('btnRefine');
  // nor does he give up what he hasn't seen
  for (let frames = 0; frames < 3; frames++) await game.world.frame(100);
  game.engine.tap(game.find('btnRefine'), { isImpatient: true });
  await game.settle();
  expect(game.bag[OIL]).toBe(15);
  // or keep it
  game.tap('btnRefine');
  // This lock comes while the refining is underway and isn't taken: the 10 are spent, and no entry
  // is locked afterwards.
  await entry(0).tap('checkLock');
  expect([game.bag[OIL], entries().some(isLocked)]).toEqual([5, false]);
});

test('the veteran moves a refined relic between slots and takes it into a battle, where it strikes', async () => {
  const game = await enterAsVeteran();
  const editor = game.managers.cardFormatManager;
  const wear = async (slot: number) => {
    await game.tap(`btnRelic${slot}`);
    await game.row('listRelic', '借火镜').tap();
    await game.tap('神器装备');
  };
  await game.open(game.managers.godCastManager);
  await game.tap('btnCha');
  await game.tap('btnAuto');
  await game.tap('btnShowDesc');
  await game.pass(400);
  expect(editor.relic).toEqual([8, 5, 3]);
  await wear(0);
  await game.sees('已在其他位置装备');
  await game.tap('确 定');
  // 借火镜 is relic 5: it moves from slot 1 to slot 0, pushes out 8 and leaves its old slot at 0.
  expect(editor.relic).toEqual([5, 0, 3]);

  await game.tap('btnSave');
  await game.until(() => game.managers.godCastField.lastChlgInfo !== undefined, 'the battle');
  const report = game.managers.godCastField.lastChlgInfo!;
  const mirror = report.carobjs.find(({ cardType }) => cardType === CombatCardType.GODWEAPON)!;
  expect(mirror).toMatchObject({ cardid: 5, cardstar: 3, cardlev: 30 });
  // Only details with the relic's own tmpid are kept, so the loss of health found below can't be a
  // hero's work.
  const results = detailsOf(report)
    .filter(({ tmpid }) => tmpid === mirror.tmpid)
    .flatMap(resultsOf);
  expect(results.some(({ changehp }) => Number(changehp) < 0)).toBe(true);
});

test('a team wears no more relics than its level allows, and one is taken from another team after a question', async () => {
  const game = await enterGame({
    level: 50,
    before: (player) =>
      void keptRelics(player).relics.push(...[1, 2].map((index) => ({ index, lev: 0, star: 0, attrs: [] }))),
  });
  const { openCampaignTeams } = await import('#features/card/format/campaignTeams');
  const { CardFormatType } = await import('#features/card/format/CardFormatType');
  const wear = async (slot: number, name: string) => {
    await game.tap(`btnRelic${slot}`);
    await game.row('listRelic', name).tap();
    await game.tap('神器装备');
  };
  openCampaignTeams({ teamCnt: 2 });
  await game.sees('一键上阵');
  await game.tap('队伍1'); // it opens on the team that is still empty
  const editor = CardFormatType.getFormatMain()!;
  // Relic 2 goes into slot 0 of team 1, counted from 0, which is not the team on the screen.
  editor.setRelic(2, 0, 1);
  await game.tap('btnRelic0'); // the folded area opens by its first slot, too
  await game.pass(400);
  await wear(0, '打更梆');
  await wear(1, '不漏伞');
  await game.floats('可装备神器数量已达上限');
  await game.press('Escape');
  // Slot 0 is filled already, so this is an exchange and stays within the one relic that level 50
  // allows.
  await wear(0, '不漏伞');
  await game.sees('已在其他队伍中装备');
  await game.tap('确 定');
  expect([editor.getRelic(0, 0), editor.getRelic(0, 1)]).toEqual([
    [2, 0, 0],
    [0, 0, 0],
  ]);
});
