/*
 * Climbs the practice tower and its nightmare counterpart through the client, with a veteran or a
 * beginner whose floor can be set beforehand. Battles are skipped through the field managers until
 * the result stands. The tests follow what links one floor to the next: the countdown, teams that
 * are still missing, the figure's walk and the ranking. Others cover sweeps, bought attempts and
 * targets, where impatient taps or a lost line must not cost anything twice. One test uses no
 * pages at all and weighs the recommended power against simulated battles.
 */
import { expect, test } from 'vitest';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { EmengTowerCmd } from '#features/practice/emeng/EmengTowerCmd';
import { PracticeTowerCmd } from '#features/practice/PracticeTowerCmd';
import { PracticeTowerTpl } from '#features/practice/PracticeTowerTpl';
import { changeHero, giveHero, heroesOf } from '../../world/server/game/card/index.ts';
import { compose, monsterSide, teamSide } from '../../world/server/game/combat/index.ts';
import { clearLineUp, FmtType, type Team, teamOf } from '../../world/server/game/format/index.ts';
import { Chance, Coin, give, type Player, pay, table } from '../../world/server/game/kit/index.ts';
import { emeng } from '../../world/server/game/practice/emeng.ts';
import { practice, towerFloorOf } from '../../world/server/game/practice/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/**
 * Sets the highest floor that is cleared, not the one to fight: after 99, the challenge is for
 * floor 100.
 */
const standOn = (player: Player, floor: number) => practice.wishes!['爬塔/试炼之塔层数']!.grant(player, floor);

async function inTheHub(floor?: number) {
  const game = await enterAsVeteran();
  // Left out, the veteran stays where he stands, at floor 138; the tests of sweeps and locked
  // floors count on that.
  if (floor !== undefined) standOn(game.player!, floor);
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  return game;
}

async function inTheTower(floor?: number) {
  const game = await inTheHub(floor);
  await game.tap('boxPractice');
  return game;
}

/** Skips battle after battle until the result stands, and gives the scores that were shown. */
async function sitThrough(game: Game, name: 'practiceTowerField' | 'emengTowerField'): Promise<string[]> {
  // Both fields are driven alike, by their current round and the call that ends a battle.
  const field = game.managers[name];
  const scores: string[] = [];
  const isOver = () => game.texts.includes('统 计');
  // When floors follow each other, the previous result may still be on screen. Without this wait
  // it would be taken for the new one, and no scores would be returned.
  await game.until(() => !isOver(), 'the last result to close');
  for (;;) {
    await game.until(() => field.curRound > 0 || isOver(), 'a battle or its result');
    if (isOver()) return scores;
    // The score stands at the start of each battle, so two battles won in a row give 0:0 and 1:0,
    // and the final 2:0 isn't among them.
    scores.push(...game.drawn.filter((text) => /^\d:\d$/.test(text)));
    // Ends the battle that is running; the loop then waits for either the next one or the result.
    field.checkFinishChlg();
    await game.settle();
  }
}

test('who looks at other floors stays there, however long he looks', async () => {
  const game = await inTheTower(139);
  await game.pass(2000);
  const { scrollBar } = game.managers.practiceTower.view.listTower;
  scrollBar.value = 300;
  // Half an hour passes, long enough for any regular update of the page to have pulled the list
  // back to the player's own floor.
  await game.skip(1_800_000);
  await game.pass(2000);
  expect(scrollBar.value).toBe(300);
});

test('the veteran climbs by himself, is asked for a third team, and goes on until he loses', async () => {
  const game = await inTheTower(139);
  // From 139 this is floor 140, which takes two teams; 141 is the first here to take three.
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.sees('2队');
  // what is loaded by then opens at once
  await game.tap('btnFmt');
  await game.press('Escape');
  await game.tap('btnFight');
  expect(await sitThrough(game, 'practiceTowerField')).toEqual(['0:0', '1:0']);
  // One request for the two battles, not one for each.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);

  await game.sees('秒后自动挑战');
  // Lets the countdown run out. As the next floor needs a team that isn't set up yet, the line-ups
  // open instead of a battle, and saving them starts it.
  await game.skip(5000);
  await game.tap('btnSave');
  expect(await sitThrough(game, 'practiceTowerField')).toEqual(['0:0', '1:0', '2:0']);
  // Shows that the climb went on to floor 141 without a tap on that floor.
  expect(game.sentOf(PracticeTowerCmd.REQ_INFO).at(-1)).toMatchObject({ querytype: 1, parm1: 141 });

  // Moves him up to where his teams no longer win, so that the next challenge is lost: the
  // countdown must not return, and his floor must stay 189.
  standOn(game.player!, 189);
  await game.settle();
  await game.tap('btnNext');
  await sitThrough(game, 'practiceTowerField');
  await game.seesNo('秒后自动挑战');
  await game.press('Escape');
  await game.sees('10/10');
  expect(towerFloorOf(game.player!)).toBe(189);
});

test('the power that a floor recommends is about what it takes, for a beginner as for the best', async () => {
  const { player } = await enterAsVeteran();
  const floors = table(PracticeTowerTpl).all;
  const chance = new Chance('floors');
  /** Of the five floors from where so many times his power is asked. */
  function wins(team: Team, times: number): number {
    // Takes the first five floors that ask at least this much: for a team of power 1000 and 0.7
    // times, those from 700 up. Near the top of the tower there may be fewer than five.
    const beyond = floors.filter(({ recommandCP }) => recommandCP[0]! >= team.power * times).slice(0, 5);
    // Only the first battle of each floor is fought, matching the first recommended power that was
    // compared above.
    const setups = beyond.map(({ insID }) => ({ ins: insID[0]!, left: teamSide(team), right: monsterSide(insID[0]!) }));
    return setups.filter((setup) => compose(setup, chance).outcome.win).length;
  }
  const { residents } = player!.zone;
  // The veteran and three residents from further and further down the list, so that the numbers
  // are tested over a wide range of power.
  for (const team of [player!, residents[110]!, residents[210]!, residents[260]!].map((one) => teamOf(one))) {
    // At 0.7 times his power he may lose one floor of five, at 1.4 times he may win one. The slack
    // is for chance in the battles.
    expect(wins(team, 0.7), `${team.power} below its floors`).toBeGreaterThanOrEqual(4);
    expect(wins(team, 1.4), `${team.power} above its floors`).toBeLessThanOrEqual(1);
  }
});

test('a low floor is won without a battle and waits for a tap; the figure then walks up', async () => {
  const game = await inTheTower(1);
  const climber = (floor: string) => game.row('listTower', floor).find('boxMyModel');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  await game.floats('已自动跳过战斗');
  await game.sees('秒后关闭');
  await game.tap('btnDone');
  expect(game.rows('listTower')).toHaveLength(4);
  // The list takes no input while the figure walks, so this marks the end of the climb.
  await game.until(() => game.find('listTower').mouseEnabled === true, 'the end of the climb');
  // The figure has left the row of floor 2, which was just won, and stands in that of floor 3.
  expect([climber('2').children.length, climber('3').children.length, climber('3').x]).toEqual([0, 1, 200]);
  // One challenge only: a floor won without a battle must not start the next by itself.
  expect(game.sentOf(PracticeTowerCmd.REQ_INFO).filter(({ querytype }) => querytype === 1)).toHaveLength(1);
});

test('who climbs on without a battle finds himself in the ranking where he stands by then', async () => {
  const before = (player: Player) => {
    // Raises all heroes so far that floor 21 is won without a battle.
    for (const hero of heroesOf(player)) changeHero(player, hero, { lev: 340 });
  };
  const game = await enterGame({ level: 60, before });
  standOn(game.player!, 20);
  await game.open(game.managers.practiceTower);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  await game.tap('btnDone');
  await game.tap('btnRank');
  // He stood on 20 when the tower opened; the ranking must already count the floor won since.
  expect(game.read('labMyFloor')).toBe('21');
});

test('who taps on to the next floor sooner than he can read keeps its result before him', async () => {
  const game = await inTheTower(1);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  await game.sees('秒后关闭');
  const { pointer } = game.engine;
  // Measured before the taps, as the button may be gone or replaced by the second one. Both taps
  // then hit the same point of the screen.
  const { x, y } = game.find('btnNext').toGlobal({ x: 20, y: 20 });
  pointer.rest();
  for (let taps = 0; taps < 2; taps++) {
    pointer.press(x, y);
    pointer.release(x, y);
    // The first tap goes on from floor 2 to floor 3. The second comes 400 ms later, when the new
    // result has barely appeared, and must not dismiss it.
    await game.pass(400);
  }
  await game.sees('试炼之塔·第3层');
});

test('the result of a battle comes once after a lost line', async () => {
  const game = await inTheTower(99);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  // The line has to break in the middle of a battle; before the first round there would be nothing
  // to resume.
  await game.until(() => game.managers.practiceTowerField.curRound > 0, 'the first round');
  await game.loseLine();
  // Coming back must not show the result ahead of the battle. It appears once the battle is ended,
  // and floor 100 counts as cleared.
  await game.seesNo('统 计');
  game.managers.practiceTowerField.checkFinishChlg();
  await game.sees('终止挑战');
  expect(game.managers.practiceTower.topFloor).toBe(100);
});

test('sweeps use the attempts up; a bought one is swept at once, but not after its dialog was cancelled', async () => {
  const game = await inTheTower();
  clearLineUp(game.player!, FmtType.HUNT_ATK_1); // nobody has to fight
  await game.settle();
  const sweep = () => game.row('listTower', '138').tap('btnCha');
  // Uses up all ten attempts of the day, so that the next sweep has to be bought.
  for (let i = 0; i < 10; i++) {
    await sweep();
    await game.obtained();
  }
  await game.tap('btnRwdBox');
  await game.row('listTarget', '第130层').tap('btnGo');
  await game.obtained();
  for (const _ of ['targets', 'tower']) await game.press('Escape');
  // The dot calls for sweeps as well as for targets, so both have to be used up before it goes
  // out.
  expect(game.hasDot('boxPractice')).toBe(false);
  await game.tap('boxPractice');

  const diamonds = game.wealth(Coin.YB);
  // With no attempt left, the tap on the floor offers one for sale and remembers the floor, which
  // is swept as soon as the purchase is through.
  await sweep();
  await game.sees('购买一次扫荡次数');
  await game.tap('btnSure');
  expect(await game.obtained()).toContain('进阶石×77');

  await sweep();
  // The first attempt cost 20, so this takes exactly the rest and leaves no diamonds for the
  // second.
  pay(game.player!, [Coin.YB, diamonds - 20]);
  await game.tap('btnSure');
  await game.floats('钻石不足');
  give(game.player!, [Coin.YB, diamonds - 20]);
  // Cancelling must also forget the floor that was to be swept. The purchase made next, from the
  // plain button, therefore leaves its attempt unused at 1/10.
  await game.tap('btnCancel');
  await game.tap('btnBuy');
  expect(game.read('labPrice')).toBe('30');
  await game.tap('btnSure');
  // The two purchases cost 20 and 30, together 50; the refused one cost nothing.
  expect([game.read('labRestCnt'), game.wealth(Coin.YB)]).toEqual(['1/10', diamonds - 50]);
  await game.nextDay();
  await game.seesNo('今日次数');
});

test('who taps on while a weak phone still tells of his purchase pays for no other one, which costs more', async () => {
  const game = await inTheTower();
  const diamonds = game.wealth(Coin.YB);
  await game.tap('btnBuy');
  let worked = 0;
  // Each reading of the stopwatch adds 12 ms, so every piece of work seems slow to the client and
  // its pages are built up over many frames.
  game.engine.setDevice({ stopwatch: () => (worked += 12), date: () => game.world.time.now() });
  // Keeps tapping for as long as the offer is on screen, even if the purchase has already gone
  // through behind it.
  while (game.texts.includes('购买一次挑战次数')) {
    game.tap('btnSure');
    await game.frame(600);
  }
  await game.until(() => game.wealth(Coin.YB) < diamonds, 'the purchase');
  // A second purchase would cost 30 more and leave 50 less in all.
  expect(game.wealth(Coin.YB)).toBe(diamonds - 20);
});

test('for a locked floor the teams are arranged, but no battle is offered', async () => {
  const game = await inTheTower();
  // He has cleared 138 and may challenge 139, so 140 is still locked.
  await game.row('listTower', '140').tap('info');
  await game.tap('btnFmt');
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  // A query of type 1 is the challenge itself; saving the teams must not send one.
  expect(game.sentOf(PracticeTowerCmd.REQ_INFO).filter(({ querytype }) => querytype === 1)).toEqual([]);
});

test('a floor isn’t challenged while one of its teams is empty', async () => {
  const game = await inTheTower(139);
  clearLineUp(game.player!, FmtType.HUNT_ATK_1);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  await game.floats('有队伍未上阵英雄');
  expect(game.sentOf(PracticeTowerCmd.REQ_INFO).filter(({ querytype }) => querytype === 1)).toEqual([]);
  // the line-ups open on that team
  await game.tap('btnFmt');
  await game.sees('0/6');
});

test('a target takes those before it along, and the ranking knows the player', async () => {
  const game = await inTheTower();
  expect(game.hasDot('btnRwdBox')).toBe(true);
  await game.tap('btnRwdBox');
  // Claims every open target up to floor 130 in one go, which is why the amount is their sum.
  await game.row('listTarget', '第130层').tap('btnGo');
  expect(await game.obtained()).toContain('钻石×640');
  await game.row('listTarget', 0).tap('前 往');
  expect(game.hasDot('btnRwdBox')).toBe(false);
  await game.tap('btnRank');
  expect([game.read('labMyFloor'), game.read('labMyRound')]).toEqual(['138', '9']);
  // A rank beyond 3 puts him below the leading places, so his own line has to supply it.
  expect(Number(game.read('labMyRank'))).toBeGreaterThan(3);
});

test('targets that are claimed one after the other are shown together', async () => {
  const game = await inTheTower();
  await game.tap('btnRwdBox');
  await game.row('listTarget', '第120层').tap('btnGo');
  // The second claim comes while the first reward is still on its way to the screen, so both must
  // end up in one window.
  await game.pass(600);
  await game.row('listTarget', '第130层').tap('btnGo');
  await game.pass(2000);
  expect(await game.obtained()).toEqual(expect.arrayContaining(['钻石×640', '铁皮箱×2']));
});

test('before the hub opens its entry leads into the tower, and back to the adventures', async () => {
  const game = await enterGame({ level: 18 });
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  // The floors stand as in a tower, the highest on top. At the start the list reaches only to
  // floor 4.
  expect(game.rows('listTower').map(([floor]) => floor)).toEqual(['4', '3', '2', '1']);
  await game.row('listTower', '3').tap('imgLock');
  await game.floats('通关上一层后开启');
  // Closing leads to the list from which the tower was entered, since there is no hub in between
  // at this level.
  await game.tap('btnClose');
  await game.sees('一层一层');
});

test('the nightmare calls for a sweep from the first floor that is cleared', async () => {
  const game = await enterGame({ level: 80 });
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  // The two dots are independent: the tower calls from the start, the nightmare only once there is
  // a floor to sweep.
  expect([game.hasDot('boxPractice'), game.hasDot('btnEmengTower')]).toEqual([true, false]);
  emeng.wishes!['爬塔/噩梦之塔层数']!.grant(game.player!, 1);
  await game.settle();
  expect(game.hasDot('btnEmengTower')).toBe(true);
});

test('the nightmare goes on while the saved teams are enough, and asks for no results', async () => {
  const game = await inTheHub();
  await game.tap('btnEmengTower');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  expect(await sitThrough(game, 'emengTowerField')).toEqual(['0:0', '1:0']);
  await game.tap('btnNext');
  await sitThrough(game, 'emengTowerField');
  await game.seesNo('终止挑战');
  await game.tap('btnDone');
  await game.until(() => game.find('listTower').mouseEnabled === true, 'the end of the climb');
  // Unlike the practice tower, which asks for a result after its battles, the nightmare gets by
  // without this request.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toEqual([]);

  // The two wins brought him from 28 to 30. Floor 31 wants a third team, which has never been set
  // up.
  await game.row('listTower', '31').tap('btnCha');
  await game.tap('btnFight');
  await game.floats('有队伍未上阵英雄');
  await game.tap('btnFmt');
  // Gray while a team is empty, yet it takes the tap and says why.
  expect(game.find('btnSave')).toMatchObject({ gray: true });
  await game.tap('btnSave');
  await game.floats('至少需要上阵一名英雄');
  await game.tap('队伍3');
  await game.tap('btnAuto');
  expect(game.find('btnSave')).toMatchObject({ gray: false });
  await game.tap('btnSave');
  // Stopping to arrange a team must not switch the automatic climb off.
  expect(game.managers.emengTowerMan.isAutoFight).toBe(true);
});

test('the nightmare is swept three times, claims all its targets at once, and lets a hero go', async () => {
  const game = await inTheHub();
  await game.tap('btnEmengTower');
  for (const _ of [1, 2, 3]) {
    await game.row('listTower', '28').tap('btnCha');
    await game.obtained();
  }
  await game.row('listTower', '28').tap('btnCha');
  await game.floats('今日扫荡次数已用完');
  await game.tap('btnRwdBox');
  await game.row('listTarget', 0).tap('btnGo');
  // Both open targets go into a single request, although only one row was tapped.
  expect(game.sentOf(EmengTowerCmd.REQ_EMENGTOWER_FIGHT).at(-1)).toMatchObject({ qtype: 2, parm1: [4, 5] });

  const tower = game.managers.emengTowerMan;
  // Takes a hero from the second team, then has him removed from every line-up. The client must
  // drop him from its index of heroes in use as well as from the team itself.
  const { cardonlyid } = tower.teams[1]!.infos[0]!;
  tower.sendRpcNotice(CardFormatCmd.REQ_DEL_CARD_FROM_ALL_FMT, { cardonlyid });
  await game.settle();
  expect([tower.isInTeam(cardonlyid), tower.teams[1]!.infos.length]).toEqual([false, 5]);
});

test('who is called back from the nightmare is free at once for whatever uses heroes up', async () => {
  const [MIANSAN, LOUSHAO] = [221103, 211203];
  const game = await enterGame({
    level: 80,
    // Two more heroes, so that each team can be given one of its own.
    before: (player) => {
      for (const id of [MIANSAN, LOUSHAO]) giveHero(player, id);
    },
  });
  await game.open(game.managers.emengTowerMan);
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFmt');
  await game.tap('棉三婶');
  await game.tap('队伍2');
  await game.tap('漏勺');
  await game.tap('btnSave');

  await game.open(game.managers.cardBackMan);
  const { listCard } = game.managers.cardBackMan.view;
  // Cells of heroes in use are gray, so their number tells how many can't be given away.
  const held = () => listCard.cells.filter(({ gray }) => gray).length;
  const before = held();
  await game.row('listCard', 0).tap();
  await game.tap('确 定');
  await game.floats('英雄已下阵');
  // Exactly one fewer: the hero is released without the page being opened again, and the one in
  // the other team stays tied.
  expect(held()).toBe(before - 1);
});
