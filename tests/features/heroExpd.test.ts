/*
 * Plays the hero expedition from the choice of a difficulty to the end of the way, mostly through
 * the same taps as a player. setOut leads to the first floor, tapNext opens a stage on the level
 * above, and step also deals with what lies there. The client's view of the run is read through
 * runIn and the server's record through runOf. Tests write wounds and kinds of stages into that
 * record, and often close and reopen the map afterwards so that the client asks for it again.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { HExpdStageType, isFoe } from '#features/heroExpd/HExpdStageType';
import { EXPD_TOKEN } from '#features/heroExpd/HeroExpdCmd';
import { heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { FmtType, teamOf } from '../../world/server/game/format/index.ts';
import { runOf } from '../../world/server/game/heroExpd/run.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const { MOB, SHOP, TAVERN, FUNTAIN, REVIVE, PORTAL } = HExpdStageType;
const POTION = 330010;

/**
 * Looked up through the game on each call, so it also serves a game that was entered anew.
 */
const runIn = (game: Game) => game.managers.heroExpdManager;

async function toTheMap(game: Game): Promise<void> {
  await game.tap('btnTrain');
  await game.row('listSys', 3).tap();
}

async function setOut(): Promise<Game> {
  const game = await enterAsVeteran();
  await toTheMap(game);
  await game.tap('img3');
  // The fourth difficulty can be looked at but not confirmed, so the first is taken instead.
  expect(game.find('btnConfirm')).toMatchObject({ disabled: true });
  await game.tap('img0');
  // the map opens before its first floor has come, and a second tap would stop it if it still glided there
  game.world.game.faults.delay = 600;
  await game.tap('btnConfirm');
  await game.sees('第1层');
  // Taken back before the game is handed over, so tests start on a fast line.
  game.world.game.faults.delay = 0;
  // The first floor lies at the lower end of the list, so the bar has to stand at its maximum.
  const { value, max } = game.find<List>('listStages').scrollBar;
  expect(value).toBe(max);
  return game;
}

/**
 * The list shows the highest level on top. With 20 levels, level 2 is in row 19 and level 20 in
 * row 1.
 */
const stageAt = (game: Game, lev: number, pos: number) =>
  game.row('listStages', runIn(game).floor.length - lev + 1).within(`stage${pos}`);

/** Taps a stage of the next level, of these kinds if one is in reach, and gives its kind. */
async function tapNext(game: Game, ...wanted: number[]): Promise<number> {
  const run = runIn(game);
  const lev = run.curLev + 1;
  // Levels count from 1 and the array from 0: at curLev 1 the next level is 2, found in floor[1].
  // Keeps only the stages that can be reached from where he stands.
  const open = run.floor[lev - 1]!.flatMap(({ nType }, pos) => (run.checkCanMove2(lev, pos) ? { nType, pos } : []));
  // Falls back on the first stage in reach when none is of a wanted kind, so callers must look at
  // the kind that is returned.
  const { nType, pos } = open.find(({ nType }) => wanted.includes(nType)) ?? open[0]!;
  // Gives the map time to come to rest, since a tap on a gliding list stops it instead of opening
  // the stage.
  await game.pass(700);
  await stageAt(game, lev, pos).tap('boxHitA');
  return nType;
}

async function skipFight(game: Game): Promise<void> {
  // The box may still be ticked from an earlier fight, and another tap would clear it.
  if (!(game.find('btnSkip') as { selected?: boolean }).selected) await game.tap('btnSkip');
  await game.tap('btnChlg');
  await game.sees('统 计');
  await game.press('Escape');
}

async function pickBuff(game: Game): Promise<void> {
  await game.sees('选择一件战利品');
  // The first tap chooses the row, the second confirms it.
  await game.row('listBuffs', 0).tap();
  await game.row('listBuffs', 0).tap('btnSelect');
}

/** One level up, whatever lies there. */
async function step(game: Game, ...wanted: number[]): Promise<number> {
  // The kind decides what must be answered before the way goes on. A portal takes no more than
  // this tap, and a kind without a branch of its own is expected to hand something out.
  const kind = await tapNext(game, ...wanted);
  if (isFoe(kind)) {
    await skipFight(game);
    await pickBuff(game);
  } else if (kind === SHOP) {
    await game.tap('btnOper');
    // what he has bought comes when he has left
    await game.row('listGoods', 0).tap('btnBuy');
    // Not every purchase asks back, so the question is answered only when it is there.
    if (game.texts.some((text) => text.includes('是否花费'))) game.tap('确 定');
    await game.tap('离开商店');
    await game.obtained();
  } else if (kind === TAVERN) {
    await game.row('listHeros', 0).tap();
    await game.tap('btnConfirm');
    await game.floats('加入了远征');
  } else if (kind === FUNTAIN || kind === REVIVE) await game.tap('btnUse');
  else if (kind !== PORTAL) await game.obtained();
  return kind;
}

test('the veteran walks a whole expedition, revives a hero, reloads on the way, and begins anew the next day', async () => {
  let game = await setOut();
  await step(game);
  // The record has an entry for each of the six heroes after the first fight, by the unique id of
  // the card and not by its kind.
  const { hp } = runOf(game.player!);
  const [first] = teamOf(game.player!, FmtType.HERO_EXPEDITION).members;
  expect(Object.keys(hp)).toHaveLength(6);
  // Zero means fallen. It is written on the server, and the client learns of it at the next login.
  hp[first!.held.cardonlyid] = 0;

  // The same world with a new client: what the server holds is kept, and everything the client
  // knew has to be fetched again.
  game = await enterGame({ world: game.world, username: 'veteran' });
  await game.press('Escape');
  game.world.game.faults.delay = 600;
  await toTheMap(game);
  // he looks at his buffs before he hears of them
  game.tap('btnSkills');
  await game.sees('数量：1');
  game.world.game.faults.delay = 0;
  await game.tap('btnclose');
  expect([runIn(game).curLev, runIn(game).gotBuffs.length]).toEqual([2, 1]);
  await game.tap('btnRevive');
  const fallen = () => runIn(game).cardVec.filter(({ ext }) => !ext!.hpnow).length;
  const potions = game.bag[POTION]!;
  expect(fallen()).toBe(1);
  await game.tap('btnUse');
  // The second tap finds nobody fallen and must not cost a potion.
  await game.tap('btnUse');
  expect([fallen(), game.bag[POTION]]).toEqual([0, potions - 1]);
  // Leaves an entry of 0 for a hero who is no longer owned. Nobody can be revived by it, so the
  // potion must be kept this time too.
  const givenUp = heroesOf(game.player!).at(-1)!;
  runOf(game.player!).hp[givenUp.cardonlyid] = 0;
  takeHeroes(game.player!, [givenUp]);
  await game.tap('btnUse');
  expect(game.bag[POTION]).toBe(potions - 1);
  await game.tap('btnCancel');

  const met = new Set<number>();
  // Goes on until the run reports its end. Shop and tavern are preferred until each has been met
  // once, so that one walk covers both.
  while (!runIn(game).disposeEff) {
    met.add(await step(game, ...[SHOP, TAVERN].filter((kind) => !met.has(kind))));
    runOf(game.player!).hp = {}; // in place of a player's changing of teams
  }
  expect([...met]).toEqual(expect.arrayContaining([SHOP, TAVERN, PORTAL]));
  // The hero from the tavern stands last among the cards and is told from the player's own by his
  // hireOnlyId.
  expect(runIn(game).cardVec.at(-1)!.ext!.hireOnlyId).toBeTruthy();
  await game.tap('btnSweep');
  await game.floats('当前难度已全部通关');
  // nobody is revived for a way that has ended
  runOf(game.player!).hp = { [first!.held.cardonlyid]: 0 };
  await game.tap('btnRevive');
  await game.tap('btnUse');
  await game.floats('已全部通关');
  expect(game.bag[POTION]).toBe(potions - 1);

  await game.nextDay();
  await toTheMap(game);
  await game.sees('选择难度');
});

test('a buff that was not picked waits on its stage, and then tells in the next battle', async () => {
  const game = await setOut();
  await tapNext(game);
  await game.tap('btnFmt');
  await game.tap('btnSave');
  await game.until(() => game.managers.heroExpdField.curRound > 0, 'the first round');
  // Ends the battle here instead of watching the remaining rounds.
  game.managers.heroExpdField.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  await game.sees('选择一件战利品');
  // Sent past the map, to show that the run refuses to go on while a buff is waiting.
  game.managers.heroExpdManager.sendMove2(2, 0);
  await game.floats('有关卡尚未完成');
  await game.tap('点击空白处，稍后再选');
  await game.tap('btnSweep');
  expect(game.texts.join()).not.toContain('扫荡剩余关卡');
  // The level counts as done only with the pick, so the next level is still the same one and its
  // stage opens on the buffs.
  await tapNext(game);
  await game.row('listBuffs', 0).tap();
  // the map asks for the run when it opens, and on a slow line hears of it only now
  await game.does(() => runIn(game).askServer());
  await game.row('listBuffs', 0).tap('btnSelect');
  // Other kinds of stages have no battle in which the buff could tell, so he walks on until he has
  // fought a foe.
  while (!isFoe(await step(game)));
  // The status in a battle is numbered from the buff's id: a buff with id 5 would appear as
  // 780005.
  const status = String(780000 + runIn(game).gotBuffs[0]!.tpl.id);
  expect(JSON.stringify(game.managers.heroExpdField.lastChlgInfo)).toContain(status);
});

test('who taps his foe again before the victory is told sees that, and not the foe above it', async () => {
  const game = await setOut();
  await tapNext(game);
  await game.tap('btnSkip');
  game.world.game.faults.delay = 600;
  game.tap('btnChlg');
  // The window has closed but the victory is still on its way, and this is the gap in which the
  // second tap falls.
  await game.until(() => !game.texts.includes('远征对手'), 'the bare map');
  await game.pass(100);
  stageAt(game, 2, 0).tap('boxHitA');
  await game.pass(2000);
  await game.sees('统 计');
});

/** Sets out and begins the first battle, which is watched. */
async function inTheFirstBattle(): Promise<Game> {
  const game = await setOut();
  await tapNext(game);
  await game.tap('btnChlg');
  await game.until(() => game.managers.heroExpdField.curRound > 0, 'the first round');
  return game;
}

test('a hired hero takes the place of a fallen one, fights, keeps his wounds and is gone the next day', async () => {
  const game = await setOut();
  const run = runOf(game.player!);
  // Index 1 is the second level. All its stages are changed, so it doesn't matter which one is in
  // reach.
  for (const stage of run.stages[1]!) stage.nType = TAVERN;
  const [fallen] = teamOf(game.player!, FmtType.HERO_EXPEDITION).members;
  run.hp[fallen!.held.cardonlyid] = 0;
  // Borrows the resident of the level below, so that there is somebody to fight whatever these
  // stages held before.
  for (const stage of run.stages[2]!) Object.assign(stage, { nType: MOB, resident: run.stages[1]![0]!.resident });
  // Reopening the map makes the client fetch the changed run.
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await tapNext(game);
  const offered = game.row('listHeros', 0).read('labCP');
  await game.row('listHeros', 0).tap();
  await game.tap('btnConfirm');
  const hired = () => runIn(game).cardVec.at(-1)!;
  expect(String(hired().Cp)).toBe(offered);

  await tapNext(game);
  await game.tap('btnFmt');
  expect(game.read('labFmtCnt')).toBe('5/6'); // the fallen one has left his place
  // The row of the hired hero is found by his place in the list's own array, since the order of
  // the bench isn't fixed here.
  const bench = game.managers.cardFormatManager.view.listCard.array;
  await game.row('listCard', bench.indexOf(hired())).tap();
  const power = Number(game.read('labCP'));
  await game.tap('btnSave');
  const field = game.managers.heroExpdField;
  await game.until(() => field.curRound > 0, 'the first round');
  const team = teamOf(game.player!, FmtType.HERO_EXPEDITION);
  // Side 0 is the player's own, and a negative cardpos is not a place in the line.
  const mine = field.chlgInfo!.carobjs.filter(({ side, cardpos }) => !side && cardpos >= 0);
  expect(team.power).toBe(power);
  expect(mine.map(({ cardid }) => cardid)).toContain(hired().CardID);
  expect(mine).toHaveLength(6);
  field.checkFinishChlg();
  await game.sees('统 计');
  const id = run.hired[0]!.held.cardonlyid;
  expect(run.hp).toHaveProperty(String(id));
  // Written after the battle, so the half that the client shows below can only have come from the
  // server's record.
  run.hp[id] = 0.5;
  await game.press('Escape');
  await pickBuff(game);
  expect(hired().ext!.hpnow / hired().ext!.hpMax).toBeCloseTo(0.5);

  // Five own heroes and the hired one made six; without him five are left.
  await game.nextDay();
  expect(teamOf(game.player!, FmtType.HERO_EXPEDITION).members).toHaveLength(5);
});

test('whoever rests on the way hears what has come of it', async () => {
  const game = await setOut();
  const run = runOf(game.player!);
  // The first two of the team, one to be healed by the spring and one to be raised.
  const [wounded, fallen] = teamOf(game.player!, FmtType.HERO_EXPEDITION).members.map(({ held }) => held.cardonlyid);
  run.hp = { [wounded!]: 0.4, [fallen!]: 0 };
  for (const stage of run.stages[1]!) stage.nType = FUNTAIN;
  for (const stage of run.stages[2]!) stage.nType = REVIVE;
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await step(game);
  await game.floats('存活英雄的生命已恢复');
  // an item is no rest, even at a spring
  await game.tap('btnRevive');
  await game.tap('btnUse');
  expect(run.hp[fallen!]).toBe(1);
  await game.seesNo('存活英雄的生命已恢复');
  await game.tap('btnCancel');
  // Lets him fall again, so that the stage for reviving has somebody to raise after the potion has
  // done so.
  run.hp[fallen!] = 0;
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await step(game);
  await game.floats('阵亡英雄已复活');
  expect(Object.values(run.hp)).toEqual([1, 1]);
});

test('who is at the next spring before he hears that he has left the last can drink from it', async () => {
  const game = await setOut();
  // The slice takes the second and the third level, so one spring follows directly on the other.
  for (const level of runOf(game.player!).stages.slice(1, 3)) for (const stage of level) stage.nType = FUNTAIN;
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await tapNext(game);
  game.world.game.faults.delay = 1000;
  game.tap('btnUse');
  await game.pass(300);
  stageAt(game, 3, 0).tap('boxHitA');
  // 800 have passed since the first drink and its answer needs 1000, so the new window must still
  // hold its button back. After the next wait it is 1800, and the button must be free.
  await game.pass(500);
  expect(game.find('btnUse')).toMatchObject({ gray: true });
  await game.pass(1000);
  expect(game.find('btnUse')).toMatchObject({ gray: false });
});

test('who comes back to a spring before he hears that he has drunk from it finds it closed when he does', async () => {
  const game = await setOut();
  for (const stage of runOf(game.player!).stages[1]!) stage.nType = FUNTAIN;
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await tapNext(game);
  game.world.game.faults.delay = 1000;
  game.tap('btnUse');
  await game.pass(300);
  // The same stage again, still without an answer. The window may offer the drink for now, but has
  // to go when the answer comes.
  stageAt(game, 2, 0).tap('boxHitA');
  await game.pass(500);
  expect(game.texts).toContain('使 用');
  await game.pass(1000);
  expect(game.texts).not.toContain('使 用');
});

test('who changes his mind before the first stage has answered sees only the one that he has tapped last', async () => {
  const game = await setOut();
  const [tavern, foe] = runOf(game.player!).stages[1]!;
  // Takes the foe's resident along, so that the tavern has somebody to offer.
  Object.assign(tavern!, { nType: TAVERN, resident: foe!.resident });
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await game.pass(700);
  game.world.game.faults.delay = 600;
  stageAt(game, 2, 0).tap('boxHitA');
  await game.pass(200);
  // Both answers are on their way at once, as the second tap comes 200 after the first and each
  // takes 600.
  stageAt(game, 2, 1).tap('boxHitA');
  await game.sees('胜利奖励');
  await game.press('Escape');
  // One Escape leads to the bare map, so no tavern was open beneath the foe's window.
  expect(game.texts).toContain('第1层');
});

test('a fight without anybody alive, and a tavern beside the way, are gray', async () => {
  const game = await setOut();
  const run = runOf(game.player!);
  for (const stage of run.stages[2]!) Object.assign(stage, { nType: TAVERN, resident: run.stages[1]![0]!.resident });
  // A run without a living hero must leave the button for the fight gray.
  for (const { held } of teamOf(game.player!, FmtType.HERO_EXPEDITION).members) run.hp[held.cardonlyid] = 0;
  await game.tap('btnClose');
  await game.row('listSys', 3).tap();
  await tapNext(game);
  expect(game.find('btnChlg')).toMatchObject({ gray: true });
  await game.press('Escape');

  run.hp = {};
  await step(game);
  await game.pass(700);
  // Opens the tavern, chooses the hero and reads whether he could be confirmed, then closes it so
  // that the next stage can be tapped.
  const isOpen = async (pos: number) => {
    await stageAt(game, 3, pos).tap('boxHitA');
    await game.row('listHeros', 0).tap();
    const { gray } = game.find('btnConfirm') as { gray?: boolean };
    await game.press('Escape');
    return !gray;
  };
  const reach = run.stages[2]!.map((_, pos) => runIn(game).checkCanMove2(3, pos));
  // Without a stage out of reach the loop below would show nothing about the gray button.
  expect(reach).toContain(false);
  for (const [pos, inReach] of reach.entries()) expect(await isOpen(pos)).toBe(inReach);
});

test('an own hero is raised above the window that shows him, and Escape leads back to that', async () => {
  const game = await setOut();
  await tapNext(game, MOB);
  // Empty places in the line have no texts, so this finds the first one with a hero.
  const own = game.rows('listMyFmt').findIndex((texts) => texts.length > 0);
  await game.row('listMyFmt', own).tap();
  await game.tap('btnSet');
  await game.tap('btnLevUp');
  const level = game.read('labLevel');
  await game.press('Escape');
  expect(game.row('listMyFmt', own).texts).toContain(level);
  // Reaches the fight only if no window is left over the one that showed him.
  await game.tap('btnChlg');
});

test('a battle that is given up wounds no foe and brings nothing, and can be fought again', async () => {
  const game = await inTheFirstBattle();
  const tokens = game.wealth(EXPD_TOKEN);
  // Marks the battle as given up before it is brought to its end.
  game.managers.combatInfoManager.disContinue = true;
  game.managers.heroExpdField.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  await game.sees('第1层');
  const { stages, offered } = runOf(game.player!);
  // No tokens, no buffs to choose from, and both foes of the level without a recorded wound.
  expect([game.wealth(EXPD_TOKEN), offered, stages[1]!.map((foe) => foe.hp)]).toEqual([tokens, [], [{}, {}]]);
  await step(game);
  expect(runIn(game).curLev).toBe(2);
});

test('midnight closes the windows of the run, and a battle that outlasts it leads to the next', async () => {
  const looking = await setOut();
  await tapNext(looking);
  // Midnight finds him with the foe's window open, which must close by itself.
  await looking.nextDay();
  await looking.seesNo('远征对手');

  const game = await inTheFirstBattle();
  // Here the day ends during the battle. Its result is still shown, and only then does he come to
  // the choice of a difficulty.
  await game.nextDay();
  game.managers.heroExpdField.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  await game.sees('选择难度');
});

test('a sweep pays the rest of the way for a horse, and the run can then be reset once', async () => {
  const game = await setOut();
  // Noted beforehand, because the veteran owns some of each already and only the differences
  // count.
  const [diamonds, horses, points] = [game.wealth(Coin.YB), game.bag[207000]!, game.wealth(Coin.WAR_SCORE)];
  await game.tap('btnSweep');
  await game.tap('btnConfirm');
  await game.obtained();
  expect([game.wealth(Coin.YB) - diamonds, game.bag[207000]]).toEqual([65, horses - 1]);
  // seventeen levels of this way have foes
  expect(game.wealth(Coin.WAR_SCORE) - points).toBe(170);
  await game.tap('btnReset');
  game.world.game.faults.delay = 400;
  await game.tap('btnConfirm');
  await game.sees('带着伤，也要走完全程');
  await game.row('listSys', 3).tap();
  await game.sees('选择难度');
  // No reset is left after this one.
  expect(runIn(game).info!.nresetcount).toBe(0);
});

test('who looks on the map for what revives is led to the shop that sells it', async () => {
  const game = await setOut();
  for (const step of ['btnRevive', 'btnGetItem', 'btnGetWay']) await game.tap(step);
  await game.row('listGetWay', '英雄远征').tap('btnGoto');
  await game.sees('远征商店');
});

test('a newcomer sets out on the first difficulty unasked, and heroes that are too young stay at home', async () => {
  const game = await enterGame({ level: 42 });
  await toTheMap(game);
  await game.sees('第1层');
  await tapNext(game);
  await game.seesNo('跳过战斗');
  // None of his heroes is old enough, so the tap brings a message and no battle.
  await game.tap('btnChlg');
  expect(game.floated).toHaveLength(1);
  expect(game.managers.heroExpdField.combating).toBe(false);

  // whoever has been out is one of them, also when he has been reborn since
  runOf(game.player!).hp[heroesOf(game.player!)[0]!.cardonlyid] = 0.5;
  await game.loseLine();
  await toTheMap(game);
  await tapNext(game);
  for (const step of ['btnFmt', 'btnAuto', 'btnSave']) await game.tap(step);
  expect(game.managers.heroExpdField.combating).toBe(true);
});
