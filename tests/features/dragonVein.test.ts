/*
 * Plays the contest for the mines from the first attack to the end of the season, and compares the
 * client's windows with the server's own records. Tests that need free mines start from
 * enterMines, the others keep the veteran's past with its holdings and locked heroes. Attacks go
 * through the editor, while occupy puts somebody into a mine without a battle. Such changes on the
 * server reach the client when it asks again with reqMainUI, when tellHeroes sends them, or when
 * the window refreshes itself.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { DragonVeinCmd } from '#features/dragonVein/DragonVeinCmd';
import { RankID } from '#features/rank/RankID';
import { RewardType } from '#features/reward/RewardType';
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { heroBagOf, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { occupy } from '../../world/server/game/dragonVein/fights.ts';
import { spendActions, tellHeroes } from '../../world/server/game/dragonVein/heroes.ts';
import { boardOf, heldBy, holdingOf } from '../../world/server/game/dragonVein/holdings.ts';
import { minerOf } from '../../world/server/game/dragonVein/miners.ts';
import { mines } from '../../world/server/game/dragonVein/tables.ts';
import { lineUpOf } from '../../world/server/game/format/index.ts';
import type { Lot, Player } from '../../world/server/game/kit/index.ts';
import { rankingOf } from '../../world/server/game/rank/rankings.ts';
import { earnPoints, rewardTracks } from '../../world/server/game/reward/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { neighbourOf } from './series.ts';

/**
 * The same text finds the row, reads its dot and is tapped.
 */
const WAY_IN = '占一条矿脉，守住它';
/** Where links lead. */
const TO_THE_MINES = 51;
/**
 * In milliseconds, as game.skip takes it. The server's player.now counts seconds, hence the 3600
 * in the sums with it.
 */
const HOUR = 3_600_000;
/** The first and the last mine of the first page: one of 3 action points for six heroes, one of 1 for three. */
const [RICH, POOR] = [1101, 1110];

async function openMines(game: Game): Promise<void> {
  await game.tap('btnCross');
  const wayIn = game.row('listRifts', WAY_IN);
  expect(wayIn.hasDot(WAY_IN)).toBe(true);
  await wayIn.tap(WAY_IN);
  await game.tap('东城矿区');
}

/** The veteran on a mountain where he has no past, and the two mines are free. */
async function enterMines(): Promise<Game> {
  // What follows must be in place before openMines, so that the first page the client receives
  // already shows both mines as free. The huge number is a time that no test reaches.
  const game = await enterAsVeteran();
  const player = game.player!;
  minerOf(player).hasPast = false;
  Object.assign(boardOf(player.zone).freed, { [RICH]: Number.MAX_SAFE_INTEGER, [POOR]: Number.MAX_SAFE_INTEGER });
  await openMines(game);
  return game;
}

/**
 * Stops with the heroes placed and nothing sent, so that a test can still change the server's side
 * before the attack.
 */
async function lineUp(game: Game, box: string): Promise<void> {
  await game.tap(box);
  await game.tap('btnCompete');
  await game.tap('btnAuto');
}

async function skipBattle(game: Game): Promise<void> {
  const field = game.managers.dragonVeinField;
  // Both are awaited, since checkFinishChlg needs a battle that is running in an open field.
  await game.until(() => field.combating && field.isOpen, 'the battle');
  await game.pass(1000);
  // that would tell how it ends
  expect(game.drawn).not.toContain('成就达成');
  field.checkFinishChlg();
  await game.pass(1500);
}

/** Sends the attack, and comes back to the page, before the server could say anything more. Gives what the result has shown. */
async function attack(game: Game): Promise<string[]> {
  await game.tap('开始战斗');
  await skipBattle(game);
  // Read before Escape closes the result, as its texts would be gone afterwards.
  const shown = game.texts;
  const { faults } = game.world.game;
  // From here on every answer takes a second, so the page has to come back without waiting for
  // one. The delay is lifted once the page is seen, or it would slow down the rest of the test.
  faults.delay = 1000;
  game.press('Escape');
  await game.sees('找空矿');
  faults.delay = 0;
  return shown;
}

const mailsOf = (player: Player) =>
  player.state<{ mails: { title: string; text: string; attached: Lot[] }[] }>('mail', () => ({ mails: [] })).mails;
const lastMail = (player: Player) => mailsOf(player).at(-1)!;
/**
 * Looks at the first attachment alone, and gives undefined for a mail without any.
 */
const jadeIn = ({ attached }: { attached: Lot[] }) => attached[0]?.itemcount;
/**
 * Counts on the client's cards, so a change on the server shows here once the client has been
 * told.
 */
const lockedIn = (game: Game) => game.managers.dragonVeinManager.cards.filter(({ draVein }) => draVein!.lock).length;

test('the veteran takes a mine, is plundered, watches it, takes revenge with a buff and claims the book', async () => {
  const game = await enterMines();
  const player = game.player!;
  await game.tap('box9');
  await game.tap('btnCompete');
  await game.tap('btnSave');
  // An empty grid is turned down by the editor, and a single hero is enough.
  await game.floats('上阵英雄数量不足');
  await game.row('listCard', 20).tap();
  expect((await attack(game)).join()).toContain(`占领了${mines.row(POOR).name}`);
  // The request names whom the client believes to be in the mine, here its robot. The server can
  // thus tell when the holder has changed meanwhile.
  expect(game.sentOf(DragonVeinCmd.REQ_COMPETE)).toMatchObject([{ mineId: POOR, guardOnlyId: mines.row(POOR).robot }]);
  expect([game.within('box9').read('name'), lockedIn(game)]).toEqual(['我的龙脉', 1]);

  const raider = player.zone.residents[150]!;
  // The raid comes after 7170 seconds, which are 119 full minutes; the last half minute pays
  // nothing. Of 119 × 2 = 238 the raider takes 71, three tenths rounded down, and 167 are mailed.
  heldBy(player)[0]!.raid = { at: player.now + 2 * 3600 - 30, by: raider.id };
  await game.skip(3 * HOUR);
  await game.until(() => !lockedIn(game), 'the hero');
  // 119 minutes of 2, less three tenths
  expect([lastMail(player).title, jadeIn(lastMail(player))]).toEqual(['龙脉失守', 238 - 71]);

  // the notice of his own victory has gone by then
  await game.pass(3000);
  await game.tap('战报');
  expect(game.rows('listTheEmeny')[0]).toContain(`您在东城矿区1-10被${raider.name}击败`);
  await game.row('listTheEmeny', 0).tap('report');
  await game.tap('btnVedio');
  await skipBattle(game);
  // The replay shows the raid as it was fought, with the raider as the attacker on the left.
  expect(game.managers.dragonVeinField.lastChlgInfo!.leftside!.szName).toBe(raider.name);
  expect(game.within('box9').find('enemy').visible).toBe(true);

  // he finds the report as he has left it
  await game.press('Escape');
  await game.tap('仇敌');
  await game.row('listGuard', raider.name).tap('look');
  await game.row('listVacant', mines.row(POOR).name).tap('oper');
  // Read before the attack, to be compared with what is really gained. The raider has held the
  // mine for 60 full minutes by now: 60 × 2 = 120, and three tenths of that are 36.
  const [plunder, jade] = [Number(game.read('labPlunder')), game.wealth(Coin.DOMAIN)];
  await game.tap('btnCompete');
  await game.tap('btnAuto');
  await game.tap('btnDragonVeinBuff');
  await game.row('listBuff', '压阵').tap('add1');
  await game.tap('btnAddAll');
  await game.tap('btnSure');
  await attack(game);
  expect(game.sentOf(DragonVeinCmd.REQ_COMPETE)[1]).toMatchObject({
    guardOnlyId: raider.id,
    additions: [{ buffId: 780402 }],
  });
  // The buff is not just sent with the order but also takes part in the battle that comes back.
  expect(JSON.stringify(game.managers.dragonVeinField.lastChlgInfo)).toContain('780402');
  expect([plunder, game.wealth(Coin.DOMAIN) - jade, lockedIn(game)]).toEqual([36, 36, 3]);
  // Neither the attacks nor the replay have made the client report a result.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toEqual([]);

  expect(game.hasDot('item3')).toBe(true);
  await game.tap('战书');
  await game.drag({ y: 600 }, 'pRwd');
  await game.pass(1000);
  await game.within('vRwd').tap('50000');
  expect(await game.obtained()).toContain('精炼锭×10');
  await game.tap('btnClose');
  expect(game.hasDot('item3')).toBe(false);
});

test('neighbours dig in each of the four parts of the mountain, and stand in one ranking', async () => {
  const { zone } = (await enterAsVeteran()).player!;
  // Mines without a holder yield an empty list, which flatMap drops. What remains is the group of
  // each mine that somebody holds.
  const dug = mines.all.flatMap((mine) => (holdingOf(zone, mine) ? mine.group : []));
  expect([...new Set(dug)]).toEqual([1, 2, 3, 4]);
  const ranked = rankingOf(zone, RankID.DRAGON_VEIN).map(({ person }) => person!.zone.id);
  // Counted by zone, not by person: as many different zones must appear in the ranking as the
  // neighbourhood has.
  expect(new Set(ranked).size).toBe(zone.neighbourhood.length);
});

test('who chooses other mines over what he has opened on the map has only the map before him', async () => {
  const game = await enterMines();
  await game.tap('排行');
  await game.sees('龙脉排行');
  const { GameAction } = await import('#features/Others/GameAction');
  // The jump happens while the ranking is still open over the first map, and must leave neither of
  // them in the way.
  await game.does(() => GameAction.doAction(TO_THE_MINES));
  await game.tap('南渡矿区');
  await game.sees('找空矿');
  expect(game.drawn).not.toContain('龙脉排行');
});

test('locks and action points keep a hero from the grid, the automatic line-up and the buffs; assistants last as long as the editor', async () => {
  const game = await enterMines();
  const player = game.player!;
  const editor = game.managers.dragonVeinFormat;
  // The grid's heroes by their ids, read from the editor itself.
  const placed = () => [...editor.saveCard.keys()];
  await lineUp(game, 'box0');
  const [locked, tired, justFit] = placed() as [number, number, number];
  await game.tap('btnClose');
  await game.tap('btnClose');
  const alone = { ...lineUpOf(player, 0), places: [{ id: locked, cell: 1 }] };
  // Holding a mine locks the hero. The raid that may have been planned for it is removed, or he
  // could be set free in the middle of the test.
  delete occupy(player, mines.row(POOR), player.now, player.chance, alone).raid;
  // The poor mine costs one point each time. Out of 10 points the one keeps 10 − 8 = 2 and the
  // other 10 − 7 = 3, and the rich mine asks for 3.
  spendActions(player, [...Array(8).fill(tired), ...Array(7).fill(justFit)], mines.row(POOR));
  // The server's helpers have told the client nothing, so it asks for the page anew.
  game.managers.dragonVeinManager.reqMainUI();
  await game.settle();

  await game.tap('box0');
  await game.tap('btnCompete');
  // Taken once before the taps, so that each hero is looked up at the place he had then. The
  // locked one stands last.
  const bench = editor.view.listCard.array.map(({ OnlyID }) => OnlyID);
  expect(bench.at(-1)).toBe(locked);
  for (const id of [locked, tired, justFit]) await game.row('listCard', bench.indexOf(id)).tap();
  expect(placed()).toEqual([justFit]);
  // Called directly, past the list, because the rule has to hold in the editor as well.
  expect(editor.addCard(editor.getCard(locked)!)).toBe(false);
  await game.floats('该英雄已锁定，无法上阵');

  const pick = async () => {
    await game.tap('btnDragonVeinBuff');
    await game.row('listBuff', '名将助威').tap('add1');
  };
  await pick();
  await game.tap('btnAddAll');
  // One of the three assistants is taken out again, so closing the picker gives a warning instead
  // of the buff.
  await game.row('listSlot', 0).tap();
  await game.tap('btnClose');
  await game.floats('助战英雄数量不足，无法激活该增益');
  await game.tap('btnAddAll');
  await game.tap('btnSure');
  const assistants = editor.view.listDragonVeinBuff.array[0]!.lockhero;
  await game.tap('btnAuto');
  // The set reaches the sum of its parts only if nobody is in two of them: six in the grid, three
  // assistants, and the two who can't fight.
  expect(new Set([...placed(), ...assistants, locked, tired]).size).toBe(6 + 3 + 2);
  expect(placed()).toContain(justFit);
  // The buff survives its picker as long as the editor is open. After the editor has been closed
  // and opened again it is back at level 0.
  await pick();
  expect(game.read('labBuffLev')).toBe('Lv.1');
  await game.tap('btnSure');
  await game.tap('btnClose');
  await game.tap('btnCompete');
  await pick();
  expect(game.read('labBuffLev')).toBe('Lv.0');
});

test('a mine that somebody takes leaves the list of the free ones while the player thinks it over', async () => {
  const game = await enterMines();
  const anna = (await neighbourOf(game)).player!;
  await game.tap('找空矿');
  const best = game.row('listVacant', 0).read('name');
  // The blank after the number matters: without it, mine 1-1 would also match a name that begins
  // with 1-10.
  const mine = mines.all.find(({ groupName, page, sort }) => best.startsWith(`${groupName}${page}-${sort} `))!;
  // Nobody tells the player, so the open list has to find out by itself as time passes.
  occupy(anna, mine, anna.now, anna.chance, lineUpOf(anna, 0));
  await game.skip(10 * 60_000);
  expect(game.rows('listVacant').join()).not.toContain(best);
  await game.row('listVacant', 0).tap('oper');
  await game.skip(10 * 60_000);
  await game.press('Escape');
  await game.sees('空闲龙脉');

  // the answer to the last look comes when he has closed the list and gone on
  await game.press('Escape');
  await game.tap('btnNext');
  // Sent without a request, in the place of an answer that was long on its way. It must not open
  // the list again.
  game.player!.send(DragonVeinCmd.RET_VACANT_RESULT, { mineinfos: [{ mineId: POOR }] });
  await game.seesNo('空闲龙脉');
});

test('action points that change while heroes are being picked show in the editor and in the picker', async () => {
  const game = await enterMines();
  const player = game.player!;
  // Everybody pays, so it doesn't matter which hero stands in the first row.
  const everybody = game.managers.dragonVeinManager.cards.map(({ OnlyID }) => Number(OnlyID));
  const pointsAfterSpending = async () => {
    spendActions(player, everybody, mines.row(RICH));
    // This sends the new points at once, so the open windows must redraw without having asked.
    tellHeroes(player);
    await game.pass(200);
    return game.row('listCard', 0).read('labHeroAction');
  };
  await game.tap('box0');
  await game.tap('btnCompete');
  // Each round costs the 3 points of the rich mine: 10 − 3 = 7 here, and 7 − 3 = 4 with the picker
  // open.
  expect(await pointsAfterSpending()).toBe('7');
  await game.tap('btnDragonVeinBuff');
  await game.row('listBuff', '名将助威').tap('add1');
  expect(await pointsAfterSpending()).toBe('4');
});

test('the server holds an attack to the same rules, and a refused one costs no action points', async () => {
  // The veteran keeps his past here, as the first case needs a hero who is already locked in a
  // mine.
  const game = await enterAsVeteran();
  await openMines(game);
  const manager = game.managers.dragonVeinManager;
  // Throws if no card fits, so a case can't run with a hero who isn't there.
  const idOf = (fits: (card: (typeof manager.cards)[number]) => unknown) => Number(manager.cards.find(fits)!.OnlyID);
  const locked = idOf(({ draVein }) => draVein!.lock);
  const guard = idOf(({ draVein, Job }) => !draVein!.lock && Job === 3);
  const common = idOf(({ draVein, Tpl, OnlyID }) => !draVein!.lock && Tpl.tx < 4 && OnlyID !== guard);
  const rare = manager.cards.filter(({ draVein, Tpl, Job }) => !draVein!.lock && Tpl.tx >= 4 && Job !== 3);
  const two = rare.slice(0, 2).map(({ OnlyID }) => Number(OnlyID));
  boardOf(game.player!.zone).freed[POOR] = Number.MAX_SAFE_INTEGER;
  const before = lockedIn(game);

  // Each order breaks one rule: a locked hero, a hero who is fighter and assistant at once, an
  // assistant of the wrong job, one of too low a quality, and too few of them. The order of the
  // checks matters for the texts that are expected.
  for (const [cardonlyid, additions, refusal] of [
    [locked, [], '有英雄正在驻守，或行动力不足'],
    [guard, [{ buffId: 780402, lockhero: [guard] }], '争夺阵容有误'],
    [common, [{ buffId: 780401, lockhero: [guard] }], '助战英雄职业不满足条件'],
    [guard, [{ buffId: 780404, lockhero: [...two, common] }], '助战英雄品质不满足条件'],
    [guard, [{ buffId: 780404, lockhero: two }], '上阵英雄数量不足'],
  ] as [number, stDragonVeinBuff[], string][]) {
    const emenyTeams = { setinfos: [{ cardonlyid, cardpos: 1 }] };
    // Sent past the editor, whose own checks would hold such orders back.
    manager.sendRpcNotice(DragonVeinCmd.REQ_COMPETE, {
      mineId: POOR,
      guardOnlyId: mines.row(POOR).robot,
      additions,
      emenyTeams,
    });
    await game.floats(refusal);
  }
  // The client's numbers are fetched again before they are compared, so that points or locks that
  // changed on the server would show.
  manager.reqMainUI();
  await game.settle();
  expect([lockedIn(game), manager.cards.some(({ draVein }) => draVein!.resVal)]).toEqual([before, false]);
});

test('a mine of his own gets co-defenders and additions, the first for free, and is left when it is full', async () => {
  const game = await enterAsVeteran();
  const player = game.player!;
  await openMines(game);
  const [diamonds, gold, guards] = [game.wealth(Coin.YB), game.wealth(Coin.GOLD), lockedIn(game)];
  await game.tap('我的矿');
  expect([game.read('labEficiency'), game.read('labMaxOccupy')]).toEqual(['5', '4']);
  await game.tap('oper');
  for (const addition of ['深井绞盘', '拒马']) {
    await game.tap('btnItemBuff');
    await game.row('listBuff', addition).tap('add2');
  }
  // The first addition is the free one. The second is paid in gold, and neither costs diamonds.
  expect([diamonds - game.wealth(Coin.YB), gold - game.wealth(Coin.GOLD)]).toEqual([0, 50_000]);
  // The output of 5 grows by half to 7.5 and is shown as 7. The 712 fit 95 minutes at 7.5, rounded
  // down, so the minutes before the addition count at the new rate too.
  expect([game.read('labOutput'), game.read('labCollect')]).toEqual(['7/分', '712']);
  await game.tap('btnHeroBuff');
  await game.row('listBuff', '名将坐镇').tap('add1');
  await game.tap('btnAddAll');
  await game.tap('btnSure');
  expect([game.rows('listBuff').length, lockedIn(game)]).toEqual([3, guards + 3]);

  // With the 95 minutes already past, three hours go beyond the limit of four. The mail therefore
  // pays 240 minutes and not more, 240 × 7.5 = 1800.
  await game.skip(3 * HOUR);
  await game.until(() => !lockedIn(game), 'the heroes');
  expect(jadeIn(lastMail(player))).toBe(4 * 60 * 7.5);
  await game.sees('无主龙脉');
  await game.press('Escape');
  expect([game.rows('listVacant'), game.read('labMaxOccupy')]).toEqual([[], '5']);
});

test('who sends heroes to a mine that has just been left is back on the map', async () => {
  const game = await enterAsVeteran();
  await openMines(game);
  await game.tap('我的矿');
  await game.tap('oper');
  await game.tap('btnHeroBuff');
  await game.row('listBuff', '支护').tap('add1');
  await game.tap('btnAddAll');
  // The picker stays open while the mine fills up and is left, so the heroes are sent to a mine
  // that is no longer his.
  await game.skip(3 * HOUR);
  await game.tap('btnSure');
  await game.floats('该龙脉不属于您');
  await game.seesNo('派遣英雄');
});

test('the season’s free addition is offered for one mine only, also while it is still on its way there', async () => {
  const game = await enterMines();
  const player = game.player!;
  for (const id of [RICH, POOR]) occupy(player, mines.row(id), player.now, player.chance, lineUpOf(player, 0));
  await game.tap('我的矿');
  await game.row('listVacant', 0).tap('oper');
  await game.tap('btnItemBuff');
  expect(game.row('listBuff', '深井绞盘').texts).toContain('免费一次');
  // With this delay the player reaches the second mine before the first has its answer. The offer
  // there must still be gone once the answer has come.
  game.world.game.faults.delay = 1500;
  await game.row('listBuff', '深井绞盘').tap('add2');
  await game.press('Escape');
  await game.row('listVacant', 1).tap('oper');
  await game.pass(1500);
  await game.tap('btnItemBuff');
  expect(game.row('listBuff', '深井绞盘').texts).not.toContain('免费一次');
});

test('a mine that has changed hands is shown anew, and one whose guards are gone falls without a battle', async () => {
  const game = await enterMines();
  const anna = (await neighbourOf(game)).player!;
  await lineUp(game, 'box9');
  // The hero is taken out of her bag before the mine is occupied, so the line-up names somebody
  // whom she no longer has, and nobody stands guard.
  const dismissed = { ...lineUpOf(anna, 0), places: [{ id: heroBagOf(anna).heroes.pop()!.cardonlyid, cell: 1 }] };
  occupy(anna, mines.row(POOR), anna.now - 3000, anna.chance, dismissed);
  // The editor was opened against the robot and the order still names it, so the server refuses
  // and the page shows the new holder.
  await game.tap('btnSave');
  await game.floats('龙脉占领者已变更，请刷新后重试');
  expect(game.within('box9').read('name')).toContain(anna.name);

  await lineUp(game, 'box9');
  await game.tap('btnSave');
  // No battle comes between the order and the result. She has held the mine for 3000 seconds, 50
  // minutes: 50 × 2 = 100, of which three tenths are 30.
  await game.sees('30');
  await game.pass(1500);
  await game.press('Escape');
  expect(game.within('box9').read('name')).toBe('我的龙脉');
  expect([lastMail(anna).title, minerOf(anna).enemies]).toEqual(['龙脉失守', [game.player!.id]]);
});

test('a hero who is given up still guards his mine: only his copy was ever there', async () => {
  const game = await enterMines();
  const player = game.player!;
  const guard = heroesOf(player).at(-1)!;
  const lineUp = { ...lineUpOf(player, 0), places: [{ id: guard.cardonlyid, cell: 1 }] };
  delete occupy(player, mines.row(POOR), player.now, player.chance, lineUp).raid;
  // The order is the point here: he is given up after the mine was occupied, when his copy already
  // stands in it. In the test before, the hero was gone first and left no guard.
  takeHeroes(player, [guard]);
  game.managers.dragonVeinManager.reqMainUI();
  await game.settle();
  expect(Number(game.within('box9').read('cp'))).toBeGreaterThan(0);
});

test('whoever loses the line over his victory comes back to a page on which the mine is his', async () => {
  const game = await enterMines();
  await lineUp(game, 'box9');
  await game.tap('开始战斗');
  await skipBattle(game);
  // The battle is over, but its result has not been closed yet. After the login the page must come
  // from the server's records.
  await game.loseLine();
  await game.tap('确 定');
  expect(game.within('box9').read('name')).toBe('我的龙脉');
});

test('the pioneer is claimed once, the truce stops attacks, and the season ends with its prize and no dot', async () => {
  const game = await enterMines();
  expect(game.hasDot('item0')).toBe(true);
  const player = game.player!;
  await game.tap('开拓者');
  // The first tap is not awaited. The second must not claim again, and the number of requests is
  // counted further down.
  game.tap('btnGet1');
  await game.tap('btnGet1');
  // 720 are 12 hours at 60, although the season has run for longer.
  expect(await game.obtained()).toEqual(['龙玉×720']);
  await game.tap('btnGet2');
  await game.tap('btnClose');
  await game.tap('btnClose');
  expect([
    game.hasDot('item0'),
    game.sentOf(DragonVeinCmd.REQ_DRAGON_VEIN).filter(({ querytype }) => querytype === 9).length,
  ]).toEqual([false, 1]);
  await game.tap('排行');
  expect(game.read('labVal')).toBe('720');
  await game.tap('btnClose');

  await game.skip(13 * HOUR);
  await game.pass(2000);
  expect(game.read('labFightStage')).toBe('休战阶段');
  // The player came at 10:00, 22 hours after the start at noon, and 13 hours more make 23:00. Two
  // hours back the holder began at 21:00, and the 11 hours shown end at 8:00.
  const [holder, since] = [player.zone.residents[150]!.id, player.now - 2 * 3600];
  boardOf(player.zone).held[POOR] = { mineId: POOR, holder, since, buffs: [], additions: [] };
  game.managers.dragonVeinManager.reqMainUI();
  await game.settle();
  await game.tap('box9');
  // from 21:00 until the morning
  expect(game.read('labMaxCollectTime')).toBe('/11小时');
  await game.tap('btnCompete');
  await game.floats('休战阶段不能争夺龙脉');
  expect(game.managers.dragonVeinFormat.isOpen).toBe(false);

  // Raises one of the scores that he already has, high enough to put him first in the ranking.
  minerOf(player).scores[Object.keys(minerOf(player).scores).map(Number)[0]!] = 1_000_000;
  await game.skip(5 * 24 * HOUR);
  await game.nextDay();
  expect(game.managers.dragonVeinManager.isOpen).toBe(false);
  // The days that pass must bring the prize once and not again.
  expect(mailsOf(player).filter(({ text }) => text.includes('龙玉1000000，排在第1名'))).toHaveLength(1);
  game.managers.csManager.open(0);
  await game.settle();
  expect(game.row('listRifts', '周二12点开启').hasDot('周二12点开启')).toBe(false);
  const { GameAction } = await import('#features/Others/GameAction');
  await game.does(() => GameAction.doAction(TO_THE_MINES));
  await game.floats('龙脉争夺周二12点开启');
});

test('the paid war book brings the elite pioneer, and pays at the season’s end for the points beyond its last level', async () => {
  const game = await enterMines();
  const player = game.player!;
  // Brings the total to 2130 whatever he had before: 900 for the levels of the book and 1230
  // beyond them.
  earnPoints(player, RewardType.DRAGON_VEIN, 900 + 1230 - game.wealth(Coin.LICENCE_SCORE));
  await game.tap('开拓者');
  await game.tap('btnGet2');
  // Delivers the paid book on the server, without going through a purchase.
  rewardTracks.seller!.deliver(player, 14713, 1);
  await game.obtained();
  await game.drag({ y: -700 }, 'pRwd');
  await game.drag({ y: -700 }, 'pRwd');
  // Points beyond the last level are worth a tenth: 1230 / 10 = 123.
  expect(game.read('val')).toBe('123');
  await game.tap('btnClose');
  // 22 hours since the season began
  expect(game.read('labTime2')).toBe('22时0分');
  await game.tap('btnGet2');
  // The 22 hours at 120 each.
  expect(await game.obtained()).toEqual(['龙玉×2640']);

  await game.skip(5 * 24 * HOUR);
  await game.nextDay();
  const mailed = (wanted: string) =>
    mailsOf(player)
      .filter(({ title }) => title === wanted)
      .map(jadeIn);
  // 134 hours of the elite pioneer, and 12 of the other at half his pace
  const hours = mailed('开拓者收成').map((jade) => Math.round(jade / 120));
  expect([mailed('战书额外奖励'), hours]).toEqual([[123], [134 + 6]]);
});

test('a lost attack costs its action points, locks nobody, and stands in the records with the robot’s name', async () => {
  const game = await enterMines();
  await game.tap('box0');
  await game.tap('btnCompete');
  await game.row('listCard', 59).tap();
  await game.tap('btnSave');
  await skipBattle(game);
  await game.tap('btnConfirm');
  // Cards that have spent nothing fall out, which leaves the one hero with the 3 points of the
  // rich mine.
  const spent = game.managers.dragonVeinManager.cards.map(({ draVein }) => draVein!.resVal).filter(Boolean);
  expect([game.within('box0').read('name'), lockedIn(game), spent]).toEqual(['守矿石像', 0, [3]]);
  await game.tap('战报');
  await game.tap('进攻记录');
  expect(game.rows('listTheEmeny')[0]).toContain('您在东城矿区1-1进攻守矿石像失败');
});
