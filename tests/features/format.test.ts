/*
 * Exercises the line-up editor and what surrounds it: presets, sets of several teams, tactics, and
 * modes that restrict who may join. The tests tap or drag in the client, then compare the grid on
 * the screen with the line-up that the server holds. Moves stay in the client until they are
 * saved, so most cases turn on what happens between the two: a push, a refusal, a reconnect or a
 * detour into another window. Hero ids identify single heroes, while two copies may share one card
 * id.
 */
import { expect, test, vi } from 'vitest';
import { AbysmTpl } from '#features/abysm/AbysmTpl';
import { bannedJob, Path } from '#features/abysm/abysmRules';
import { Camp } from '#features/card/Camp';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import type { FormatOptions } from '#features/card/format/FormatOptions';
import { CsChapionCmd } from '#features/csChapion/CsChapionCmd';
import { changeHero, giveHero, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { asFullData, FmtType, lineUpOf, powerOf, teamOf } from '../../world/server/game/format/index.ts';
import { FAILED } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** From the middle of one cell to that of the next. */
const STEP = { column: 168, row: 152 };

const editorOf = (game: Game) => game.managers.cardFormatManager;
const benchOf = (game: Game) => editorOf(game).view.listCard.array;
/**
 * Nine cells as hero ids, with 0 for an empty one.
 */
const onGrid = (game: Game) => editorOf(game).team.infos.map((slot) => slot?.cardonlyid ?? 0);

/**
 * The server's line-up in the same form as `onGrid`, so that the two can be compared. It keeps a
 * list of occupied cells, and a cell missing from that list becomes 0.
 */
function savedGrid(game: Game, type: number = FmtType.HUNT_ATK): number[] {
  const { places } = lineUpOf(game.player!, type);
  return Array.from({ length: 9 }, (_, i) => places.find(({ cell }) => cell === i)?.id ?? 0);
}

/**
 * Opens the editor for a mode and waits for a text of its view, since the view must be there
 * before it is tapped.
 */
async function edit(game: Game, type: number = FmtType.HUNT_ATK, options?: FormatOptions): Promise<void> {
  editorOf(game).openID(type, options);
  await game.sees('一键上阵');
}

async function openOverview(game: Game, tab: string): Promise<void> {
  await game.tap('btnCard');
  await game.tap('btnFormat');
  await game.tap(tab);
}

/**
 * A tap works both ways: it puts the hero on the grid, or takes him off if he is there already.
 */
const tapOnBench = (game: Game, id: unknown) =>
  game
    .row(
      'listCard',
      benchOf(game).findIndex(({ OnlyID }) => OnlyID === id),
    )
    .tap();

test('a team is put together by taps and drags, takes another tactic, and is there after a reload', async () => {
  const game = await enterGame({ level: 30 });
  await edit(game);
  // The new player's team is taken off first, so the three taps below fill the cells from the
  // front.
  for (const id of onGrid(game).filter(Boolean)) await tapOnBench(game, id);
  expect(game.read('labFmtCnt')).toBe('0/6');
  for (const id of [1, 2, 3]) await tapOnBench(game, id);
  expect(onGrid(game)).toEqual([1, 2, 3, 0, 0, 0, 0, 0, 0]);

  // `box1` is cell 0. Hero 1 goes from there to cell 4, which was free.
  await game.drag({ x: -STEP.column, y: -STEP.row }, 'box1'); // onto an empty cell
  await game.drag({ y: 2 * STEP.row }, 'box2'); // onto another hero
  await game.drag({ x: -2 * STEP.column }, 'box2'); // onto a cell that the tactic lacks
  await game.drag({ y: 600 }, 'box2'); // off the grid
  // Heroes 2 and 3 have changed places between cells 1 and 2, and the two drags without a valid
  // target left hero 3 where he was.
  expect(onGrid(game)).toEqual([0, 3, 2, 0, 1, 0, 0, 0, 0]);
  await game.tap('box2');
  expect(onGrid(game)).toEqual([0, 0, 2, 0, 1, 0, 0, 0, 0]);

  const plain = Number(game.read('labCP'));
  await game.tap('btnTactical');
  await game.tap('战术');
  await game.floats('74');
  await game.row('listTactical', '顺风阵').tap();
  await game.tap('btnWear');
  await game.floats('尚未解锁');
  await game.row('listTactical', '护灯阵').tap();
  await game.tap('btnWear');
  // The new tactic has other cells, so the heroes move up in the order of their old ones: hero 2
  // from cell 2 to 0, hero 1 from cell 4 to 1.
  expect(onGrid(game)).toEqual([2, 1, 0, 0, 0, 0, 0, 0, 0]);
  const shown = Number(game.read('labCP'));
  expect(shown).toBeGreaterThan(plain);

  // The second tap follows without waiting for the first, and still just one request may go out.
  game.tap('btnSave');
  await game.tap('btnSave');
  expect(game.sentOf(CardFormatCmd.REQ_FORMAT)).toHaveLength(1);
  // The editor works the power out before saving, and the server must come to the same number.
  expect(powerOf(game.player!)).toBe(shown);
  const again = await enterGame({ world: game.world });
  await edit(again);
  expect([onGrid(again), again.read('labTactical'), again.read('labCP')]).toEqual([
    savedGrid(again),
    '护灯阵',
    `${shown}`,
  ]);
  // The comparison above would also hold if both sides had lost the team, so the saved heroes are
  // named here.
  expect(savedGrid(again).slice(0, 2)).toEqual([2, 1]);
});

test('moves that are not saved outlast every push; without any, the editor follows the server', async () => {
  const game = await enterGame();
  const player = game.player!;
  const hero = (id: number) => heroesOf(player).find(({ cardonlyid }) => cardonlyid === id)!;
  await edit(game);
  takeHeroes(player, [hero(3)]);
  await game.settle();
  // Nothing was moved by hand, so the grid simply takes over what the server has left after hero 3
  // is gone.
  expect(onGrid(game)).toEqual(savedGrid(game));

  const { cardonlyid: newcomer } = giveHero(player, 210105);
  await game.settle();
  await tapOnBench(game, newcomer);
  const [moved, before] = [onGrid(game), Number(game.read('labCP'))];
  // The push changes a hero who is on the grid but not yet saved: he keeps his cell, while the
  // shown power rises with his level.
  changeHero(player, hero(newcomer), { lev: 20 });
  await game.settle();
  expect(onGrid(game)).toEqual(moved);
  expect(Number(game.read('labCP'))).toBeGreaterThan(before);
  takeHeroes(player, [hero(2)]);
  await game.settle();
  // Of the unsaved moves just the cell of the hero who no longer exists is emptied.
  expect(onGrid(game)).toEqual(moved.map((id) => (id === 2 ? 0 : id)));
  await game.tap('btnSave');
  expect(savedGrid(game)).toEqual(onGrid(game));
});

test('the opener hears of a save only when the server has taken it', async () => {
  const game = await enterGame();
  const reqSaveCallBack = vi.fn();
  await edit(game, FmtType.HUNT_DEF, { isChlg: true, reqSaveCallBack });
  // This mode has no team of its own yet and starts with the main one, so the taps take its three
  // heroes off.
  for (const id of [1, 2, 3]) await tapOnBench(game, id);
  await game.tap('开始战斗');
  // A result sent by hand from the server; it is not the confirmation that the callback waits for.
  game.player!.result(CardFormatCmd.REQ_ADVFORMAT, 1);
  await game.settle();
  expect(reqSaveCallBack).not.toHaveBeenCalled();
  await tapOnBench(game, 2);
  await game.tap('开始战斗');
  expect(reqSaveCallBack).toHaveBeenCalledOnce();
  expect(teamOf(game.player!, FmtType.HUNT_DEF).members).toHaveLength(1);
  // Saving the defence leaves the main team at its three heroes.
  expect(teamOf(game.player!).members).toHaveLength(3);
});

test('a hero who may not join says why, and neither the automatic line-up takes him', async () => {
  // Two copies of the same card: different heroes to the server, but one hero to the rule against
  // doubles.
  const game = await enterGame({ before: (player) => [210105, 210105].map((id) => giveHero(player, id)) });
  const [first, twin] = heroesOf(game.player!)
    .filter(({ cardid }) => cardid === 210105)
    .map(({ cardonlyid }) => cardonlyid);
  const card = editorOf(game).getCard(first!)!;
  const { Card } = await import('#features/card/cardBase/Card');
  // Built on the first hero's own data with no health left, so the bench shows him but he can't be
  // sent out.
  const dead = Object.assign(new Card(card.Data), { ext: { hero: card.Data, hpnow: 0, hpMax: 9, hireOnlyId: 0 } });
  const { raceTower } = game.managers;
  const { openFormatFor } = await import('#features/abysm/stageViews');
  // Looks for a stage that bars this hero's job instead of naming one, so the test holds when the
  // stages change.
  const banning = (path: number) =>
    AbysmTpl.all.find((stage) => stage.type === path && bannedJob(stage) === card.Job && stage.id)!;
  // Pairs a way of opening the editor with the message that a tap on the hero must give there.
  const cases: [() => void, string][] = [
    [() => Object.assign(raceTower!, { race: Camp.WIND }).openFormat(() => {}), '只能上阵风'],
    [() => openFormatFor(banning(Path.LEFT)), '本关卡禁止'],
    [() => openFormatFor(banning(Path.RIGHT)), '本区域禁止'],
    [() => editorOf(game).openID(FmtType.GODCAST, { isShutOut: () => true }), '该英雄无法出战'],
    [() => editorOf(game).openID(FmtType.HERO_EXPEDITION, { cards: [dead] }), '该英雄无法出战'],
  ];
  for (const [open, reason] of cases) {
    open();
    await game.sees('一键上阵');
    await tapOnBench(game, first);
    await game.floats(reason);
    // The automatic line-up has to respect the same bars as the tap.
    await game.tap('btnAuto');
    expect(onGrid(game), reason).not.toContain(first);
  }
  await game.floats('没有符合条件的英雄'); // the last mode has nobody else

  await edit(game, FmtType.HUNT_ATK_1, { teamMax: [1] });
  await tapOnBench(game, first);
  // The single place is taken already, yet the complaint is about the double, so that check comes
  // before the one for room. Hero 1 then meets the full team.
  await tapOnBench(game, twin);
  await game.floats('已有相同英雄上阵');
  await tapOnBench(game, 1);
  await game.floats('上阵人数已满');
  expect(onGrid(game).filter(Boolean)).toEqual([first]);
});

// what the `FormationManager` keeps
test('a preset is made, named and put into a line-up', async () => {
  const game = await enterGame();
  await openOverview(game, '预设阵容');
  await game.row('listFmt', 2).tap('changeName');
  for (const [name, complaint] of [
    ['', '请输入'],
    ['一二三四五六七', '命名过长'],
  ] as const) {
    await game.write('textName', name);
    await game.tap('btnDone');
    await game.floats(complaint);
  }
  // Braces and the space are dropped, and the three characters that remain are the name the list
  // shows.
  await game.write('textName', '{一 队人}');
  await game.tap('btnDone');
  await game.row('listFmt', '一队人').tap('btnFmt');
  for (const row of [0, 1]) {
    // twice, by habit
    game.row('listCard', row).tap();
    await game.row('listCard', row).tap();
  }
  const power = game.read('labCP');
  await game.tap('btnSave');
  await game.press('Escape');
  expect(game.row('listFmt', '一队人').texts).toContain(power);

  const again = await enterGame({ world: game.world });
  // The row at index 2 is the third preset, and presets are counted from 1 after `PRESET`.
  const preset = savedGrid(again, FmtType.PRESET + 3);
  const barred = preset.find(Boolean);
  await edit(again, FmtType.HUNT_ATK, { isShutOut: ({ OnlyID }) => OnlyID === barred });
  await again.tap('btnPreFmt');
  await again.row('listPreFmt', 0).tap(); // one that was never saved
  await again.row('listPreFmt', '一队人').tap();
  // The warning about barred heroes is still open, so the grid keeps three heroes until he agrees.
  expect(onGrid(again).filter(Boolean)).toHaveLength(3);
  await again.sees('部分英雄限制出战');
  await again.tap('btnConfirm');
  // The barred hero's cell stays empty; the others don't move up.
  expect(onGrid(again)).toEqual(preset.map((id) => (id === barred ? 0 : id)));

  await again.tap('btnSave');
  // A hero in a preset counts as being in use too, so using him up asks first.
  editorOf(again).getCard(barred!)!.disOper(true);
  await again.sees('已在预设阵容中上阵');
});

test('three teams are saved together, and a preset takes from another only after asking', async () => {
  const game = await enterAsVeteran();
  // Sorted because just the membership matters here; the cells may differ after a preset.
  const idsOf = (type: number) => savedGrid(game, type).filter(Boolean).sort();
  const second = idsOf(FmtType.HUNT_ATK_1);
  await openOverview(game, '进攻阵容');
  await game.row('listFmt', '冒险阵容').tap('btnFmt');
  await game.tap('btnPreFmt');
  await game.row('listPreFmt', '二队替补').tap();
  await game.sees('已在其他队伍中');
  await game.tap('btnConfirm');
  await game.tap('队伍2');
  // The preset was made of the second team's heroes, so that team is empty once the player has
  // agreed.
  expect(game.read('labFmtCnt')).toBe('0/6');
  await game.tap('btnAuto');
  const power = Number(game.read('labCP'));
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  // The main team now holds the six who stood in the second team at the start.
  expect(idsOf(FmtType.HUNT_ATK)).toEqual(second);
  expect(powerOf(game.player!, FmtType.HUNT_ATK_1)).toBe(power);
  // Three teams of six with 18 different heroes: nobody stands in two of them.
  expect(new Set(FmtType.HUNT_NORMAL.flatMap(idsOf)).size).toBe(18);

  // this team has room for two of the six
  await game.tap('btnClose');
  await game.row('listFmt', '跨服天梯进攻').tap('btnFmt');
  await game.tap('btnPreFmt');
  await game.row('listPreFmt', '推图主力').tap();
  await game.tap('btnConfirm');
  expect(game.read('labFmtCnt')).toBe('2/2');
  await game.tap('队伍3');
  // Taking heroes for the small team has left the third team with four.
  expect(game.read('labFmtCnt')).toBe('4/6');

  await game.tap('btnClose');
  // Tapping the second team in the row selects it, and the editor then opens on index 1.
  await game.row('listFmt', '冒险阵容').tap('item1');
  await game.row('listFmt', '冒险阵容').tap('btnFmt');
  expect(game.managers.summitFormatManager.view.tabTeams.selectedIndex).toBe(1);
});

test('who has emptied the main team by a preset for another is shown it when he saves', async () => {
  const game = await enterAsVeteran();
  await openOverview(game, '进攻阵容');
  await game.row('listFmt', '冒险阵容').tap('btnFmt');
  await game.tap('队伍2');
  await game.tap('btnPreFmt');
  await game.row('listPreFmt', '推图主力').tap();
  // Agreeing moves the six heroes out of the main team, which is now empty behind the tab he is
  // looking at.
  await game.tap('btnConfirm');
  expect(game.read('labFmtCnt')).toBe('6/6');
  await game.tap('btnSave');
  await game.floats('请至少上阵一名英雄');
  // The save is refused and the view jumps to the empty main team, so he sees which one is meant.
  expect(game.read('labFmtCnt')).toBe('0/6');
});

test('teams that were handed over go back to whoever brought them, and never into the main line-up', async () => {
  const game = await enterGame();
  const { specialFormat, summitFormatManager } = game.managers;
  // No teams are handed in, and the three limits differ, so the first view must offer two places.
  specialFormat!.openFormat([], true, { teamMax: [2, 4, 6] });
  await game.sees('0/2');
  await game.tap('btnAuto');
  await game.tap('btnSave');
  await game.pass(500);
  // The main line-up's request must not go out: these teams belong to the mode that opened the
  // editor.
  expect(game.sentOf(CardFormatCmd.REQ_FORMAT)).toEqual([]);
  await game.tap('btnClose');

  // The server tells the client of a team for this mode, copied from the main one, so there is
  // something to hand over.
  game.player!.send(CardFormatCmd.MSG_ADVFORMAT, { data: [asFullData(teamOf(game.player!), FmtType.FACTION_ATK)] });
  await game.settle();
  const teams = editorOf(game).getFmtByType(FmtType.FACTION_ATK);
  const reqSaveFunc = vi.fn();
  summitFormatManager!.openFormat(teams, true, { teamCnt: 3, hidden: 0, reqSaveFunc });
  await game.sees('3/6');
  await game.within('radioHide').tap('队伍2');
  await game.tap('btnSave');
  // One team was handed in, but all three come back, together with the 2 that was picked in place
  // of the hidden 0.
  expect(reqSaveFunc).toHaveBeenCalledWith([expect.anything(), expect.anything(), expect.anything()], 2);
});

test('a hero who is to be used up leaves his line-ups when the player agrees', async () => {
  const game = await enterGame();
  const card = editorOf(game).getCard(2)!;
  card.disOper(true);
  await game.sees('已在冒险阵容中上阵');
  await game.tap('btnConfirm');
  // Asked once more, the card now reports nothing that stands in the way.
  expect(card.disOper()).toBe(0);
  expect(savedGrid(game)).not.toContain(2);
});

test('a shape that is locked cannot be chosen; another moves the heroes', async () => {
  const game = await enterGame({ level: 20 });
  await edit(game);
  game.managers.zhenxing.open(1001);
  await game.sees('更换阵法');
  await game.row('listZhenxing', '护灯阵').tap();
  // The tap on the locked shape must leave the choice on the one before it.
  await game.row('listZhenxing', '顺风阵').tap();
  await game.tap('btnSure');
  expect(game.read('labTactical')).toBe('护灯阵');
});

test('who is led from his line-up to that of another mode, and comes back, can go on with his own', async () => {
  const game = await enterGame({ level: 20 });
  await edit(game);
  const { GemFormat } = await import('#features/gemIns/GemFormat');
  GemFormat.getMe().openID(FmtType.CARD_FT_GEMSTONE);
  await game.until(() => GemFormat.getMe().isOpen, 'the other line-up');
  await game.press('Escape');
  // The other mode's editor must not stay in charge: a tap here has to change this grid.
  const hero = onGrid(game).find(Boolean);
  await tapOnBench(game, hero);
  expect(onGrid(game)).not.toContain(hero);
});

test('who is led away from a team that he has yet to save finds it as he left it, but for heroes who have gone', async () => {
  const game = await enterGame({ level: 20 });
  await edit(game);
  const [first, second] = onGrid(game).filter(Boolean);
  // An unsaved move, which the detour through the bag could lose.
  await tapOnBench(game, first);
  const moved = onGrid(game);
  const BAG = 92;
  const { GameAction } = await import('#features/Others/GameAction');
  await game.does(() => GameAction.doAction(BAG));
  await game.press('Escape');
  expect(onGrid(game)).toEqual(moved);
  await game.does(() => GameAction.doAction(BAG));
  // The hero disappears while the editor is out of sight, so it has to catch up when it returns.
  takeHeroes(
    game.player!,
    heroesOf(game.player!).filter(({ cardonlyid }) => cardonlyid === second),
  );
  await game.settle();
  await game.press('Escape');
  // His cell is empty, and the earlier unsaved move is still there.
  expect(onGrid(game)).toEqual(moved.map((id) => (id === second ? 0 : id)));
});

test('a move made while the save is on its way stays, also one back to how the team stood', async () => {
  const game = await enterGame();
  await edit(game);
  const before = onGrid(game);
  const [first] = before.filter(Boolean);
  await tapOnBench(game, first);
  // Not awaited: the hero is put back in his old cell before the answer arrives.
  editorOf(game).reqSave();
  editorOf(game).addCard(editorOf(game).getCard(first!)!, false, before.indexOf(first!));
  await game.settle();
  expect(savedGrid(game)).not.toContain(first);
  // The grid looks as it did at the start, but the server has saved the team without him. Judging
  // by the starting team, the editor would take this for no change and drop the move.
  expect(onGrid(game)).toEqual(before);
});

test('line-ups that were never saved follow the main one', async () => {
  const game = await enterGame();
  await edit(game);
  await tapOnBench(game, 1);
  await game.tap('btnSave');
  // Neither mode has been saved, so both must show the main team as it is now, without hero 1.
  for (const type of [FmtType.HUNT_DEF, FmtType.ENDLESS_PRACTICE]) {
    await edit(game, type);
    expect(onGrid(game)).toEqual(savedGrid(game));
  }
});

test('teams that the server has refused to tell are asked for again by a tap on their row', async () => {
  const game = await enterAsVeteran();
  const { faults } = game.world.game;
  // Set before the overview opens, so that its own question fails; it is lifted before the tap,
  // which can then succeed.
  faults.refuse = { [CsChapionCmd.REQ_OPER]: FAILED };
  await openOverview(game, '防守阵容');
  faults.refuse = {};
  await game.row('listFmt', '跨服冠军赛').tap('btnFmt');
  await game.sees('保存阵容');
});

test('whichever row of the overview is edited, the editor opens on the team that it shows', async () => {
  const game = await enterAsVeteran();
  for (const tab of ['进攻阵容', '防守阵容']) {
    await openOverview(game, tab);
    for (const [i, texts] of game.rows('listFmt').entries()) {
      await game.row('listFmt', i).tap('btnFmt');
      // The power is the text right after its label in the row. The row's name stands on both
      // sides so that a failure tells which row it was.
      expect([texts[0], game.read('labCP')]).toEqual([texts[0], texts[texts.indexOf('战力') + 1]]);
      await game.tap('btnClose');
    }
    await game.tap('btnHome');
  }
});
