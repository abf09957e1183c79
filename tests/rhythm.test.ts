/*
 * Plays the game with a finger that taps in a rhythm and checks that extra taps do no harm and
 * that meant ones count. `go` first walks to a place slowly, step by step. From then on `touch`
 * and `pass` run the game frame by frame, so that windows open and answers arrive between and
 * during taps. Most tests read a number before and after the taps and compare the difference;
 * those of players who know their way rely on each next target turning up.
 */
import { describe, expect, test } from 'vitest';
import { BadgeCmd } from '#features/card/badge/BadgeCmd';
import { CardCmd } from '#features/card/CardCmd';
import { GodHoodCmd } from '#features/card/godHood/GodHoodCmd';
import { EquipSynCmd } from '#features/equip/EquipSynCmd';
import { GemCmd } from '#features/gem/GemCmd';
import { PracticeTowerCmd } from '#features/practice/PracticeTowerCmd';
import { RuneCmd } from '#features/rune/RuneCmd';
import { SummonCmd } from '#features/summon/SummonCmd';
import { GrimoiresCmd } from '#features/talent/grimoires/GrimoiresCmd';
import { ShareOper, WechatShareCmd } from '#features/wechatShare/WechatShareCmd';
import { WishCmd } from '#features/wish/WishCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import { Sight } from '../tools/tour/Sight.ts';
import { hoursOf, type Playing, perform, type Step } from '../tools/tour/steps.ts';
import { circleOf } from '../world/server/game/friend/relations.ts';
import { Coin, countOf } from '../world/server/game/kit/index.ts';
import { sendMail } from '../world/server/game/mail/index.ts';
import { enterAsVeteran, enterGame, type Game } from './harness/index.ts';

const TICKET = 320001;
const ORDER_TICKET = 320013;
const HOUR = 3_600_000;
/** How long a finger stays down, and how soon somebody taps who knows the place, in ms. */
const [TOUCH, KNOWN, FRAME] = [60, 200, 16];

/**
 * Hands the tour's tools the three things they need of a game, so that `perform` and `Sight` work
 * on it here too.
 */
const playing = (game: Game): Playing => ({
  engine: game.engine,
  panels: game.client.UIStage.getInstance(),
  pass: (ms) => game.pass(ms),
});

/** Goes there in peace, by the steps of a tour. */
async function go(game: Game, steps: readonly Step[]): Promise<void> {
  for (const step of steps) {
    // A step such as `hour 20:05` is a wait and is skipped over in hours. The check is for
    // undefined because 0 hours would still be a step of time, not something to tap.
    const hours = hoursOf(step, game.player!.now);
    if (hours !== undefined) await game.skip(hours * HOUR);
    else if (!(await perform(playing(game), step))) throw game.failure(`"${step}" can't be done`);
    await game.settle();
    // Long enough between steps that the way there doesn't become part of the rhythm under test.
    await game.pass(1000);
  }
  game.engine.pointer.rest();
}

async function veteranAt(steps: readonly Step[]): Promise<Game> {
  const game = await enterAsVeteran({ items: { [ORDER_TICKET]: 0 } });
  await game.pass(1000);
  await go(game, steps);
  return game;
}

/** Time passes as on a good phone. */
async function pass(game: Game, ms: number): Promise<void> {
  // Rounds up to whole frames: 60 ms take four frames, which is 64 ms, and 200 ms take thirteen,
  // which is 208. Zero or less runs no frame.
  for (let left = ms; left > 0; left -= FRAME) await game.frame(FRAME);
}

async function touch(game: Game, x: number, y: number): Promise<void> {
  const { pointer } = game.engine;
  // Press and release are at one place with frames in between, so the game can react while the
  // finger is still down.
  pointer.press(x, y);
  await pass(game, TOUCH);
  pointer.release(x, y);
  pointer.leave();
}

/**
 * This and the other counters below each reduce a game to one number. Some read the server's
 * player, some the client's managers or screen, and some count requests sent so far. The tests use
 * differences, so the starting value doesn't matter.
 */
const diamonds = (game: Game) => countOf(game.player!, Coin.YB);
const applicants = (game: Game) => circleOf(game.player!).applicants.length;
const friends = (game: Game) => circleOf(game.player!).friends.length;
/**
 * Adds up the stacks rather than counting them, since merging changes how many there are of each
 * kind. A stack without a count adds 0.
 */
const gems = ({ managers }: Game) =>
  managers.gemManager.getGemBag().reduce((sum, { data }) => sum + (data.dwCount ?? 0), 0);
const undressed = (game: Game) => game.sentOf(EquipSynCmd.REQ_TAKE_OFF).length;
const WEAR = [BadgeCmd.REQ_DADGE_WEAR, GemCmd.REQ_WEAR, EquipSynCmd.REQ_TAKE_ON, GrimoiresCmd.REQ_GRIMOIRES_OPERATE];
const exchanged = (game: Game) => WEAR.flatMap((cmd) => game.sentOf(cmd)).length;
/** Rolled, and what was then decided about the new roll. */
const ROLL = [RuneCmd.REQ_CAST, GodHoodCmd.REQ_GODHOOD_REMOULD, WishCmd.REQ_TRANS];
/**
 * Takes all three commands together, so a difference of 1 means that one tap rolled and no other
 * tap sent any of them.
 */
const rolled = (game: Game) => ROLL.flatMap((cmd) => game.sentOf(cmd)).length;
const inscribed = (game: Game) => game.sentOf(EquipSynCmd.REQ_GLORY_EQUIP_OPT).length;
/**
 * Yes or no as 1 or 0, like the `Shown` counters: a difference of 0 means that the state is the
 * same as before, and -1 that it was lost.
 */
const titled = ({ managers }: Game) => Number(managers.titleManager.usedTitle > 0);
const heroTab = ({ managers }: Game) => managers.cardMain.view.tabType.selectedIndex;
const welfareTab = ({ managers }: Game) => managers.welfareManager.view.tabWelfare.selectedIndex;
const guideShown = ({ managers }: Game) => Number(managers.bianqiang.isOpen);
const tasksShown = ({ managers }: Game) => Number(managers.dailyTaskManager.isOpen);
const rewardsShown = ({ drawn }: Game) => Number(drawn.includes('首通奖励'));
const invitations = (game: Game) =>
  game.sentOf(WechatShareCmd.OPER).filter(({ operate }) => operate === ShareOper.OP_ADD).length;
const lineUpsShown = ({ managers }: Game) => Number(managers.formation.isOpen);
const windows = (game: Game) => game.client.UIStage.getInstance().panelsAbove().length;
const picked = ({ screen }: Game) => screen.nodes().filter(({ name }) => name === 'select').length;
const victories = ({ drawn }: Game) => Number(drawn.includes('统 计'));

/**
 * The ways build on each other: `GLORY` starts with this one and `BATTLE` with `TRIAL`. A change
 * here moves each test that spreads it.
 */
const HERO = ['btnCard', 'listPar#1'];
const GLORY = [...HERO, 'btnEquip', '荣耀装备', 'listLeft#1'];
const AUCTION = ['hour 20:05', 'btnClan', 'btnLeader', '公会拍卖'];
const TRIAL = ['btnTrain', '一层一层往上打，层层有赏', 'boxPractice'];
/** The second of two, which decides. */
const BATTLE = [...TRIAL, 'listTower.btnCha', 'btnFight', 'wait 4000', 'btnSkip', 'wait 4000'];

// `gives` is the change of the counter, not its final value. What the way itself costs is already
// in the first reading: in `buys one lot` another lot is bought on the way, and two taps 400 ms
// apart may then take 1240 diamonds once, not twice. A 0 says that the further taps must not
// spend, close or undo anything.
test.each<[what: string, on: string, times: number, every: number, way: Step[], (game: Game) => number, gives: number]>(
  [
    ['fights free battles', 'btnFreeCombat', 6, 200, ['btnAutoHuting', 'btnQuickHunt'], diamonds, 0],
    [
      'buys one lot',
      'listItem.fixed',
      2,
      400,
      [...AUCTION, 'listItem.fixed#2', 'checkTips', 'btnSure'],
      diamonds,
      -1240,
    ],
    ['refuses one person', 'listApp.btnReject', 2, 450, ['btnFriend', '申请'], applicants, -1],
    ['refuses one person', 'listApp.btnReject', 3, 200, ['btnFriend', '申请'], applicants, -1],
    ['befriends one person', 'listRecFriends.btnAdd', 3, 250, ['btnFriend', '添加好友'], friends, 1],
    ['merges no gems', 'btnGemCom', 3, 200, ['btnBag', '宝石'], gems, 0],
    ['buys no gold', 'btnGet#3', 4, 200, ['add'], diamonds, 0],
    ['gives his guild gold alone', 'btnDonate', 6, 400, ['btnClan', 'btnQuest'], diamonds, 0],
    [
      'gets the last free orders',
      'btnRefresh',
      2,
      400,
      ['btnAutoHuting', 'btnOrder', 'btnRefresh', 'checkTips', 'btnSure', 'btnRefresh'],
      diamonds,
      0,
    ],
    [
      'gets other convoys once',
      'btnRefresh',
      3,
      350,
      ['hour 13', 'btnCross', '为公会打下一座城', 'imgTransport'],
      diamonds,
      -50,
    ],
    ['keeps on what he puts on', 'btnAuto', 4, 900, [...HERO, 'btnEquip'], undressed, 0],
    ['takes off one piece', 'btnDrop', 3, 300, GLORY, undressed, 1],
    ['decides nothing about a new rune', 'btnCast', 3, 900, [...HERO, '天赋', 'boxRune0', 'btnRecast'], rolled, 1],
    [
      'decides nothing about a new godhood',
      'btnRemould',
      3,
      900,
      ['btnCard', 'listPar#2', 'boxGodHood', 'btnRemould'],
      rolled,
      1,
    ],
    [
      'decides nothing about a new hero',
      'btnDone',
      3,
      900,
      ['imgSummon', 'btnWish', 'btnTrans', 'listFmt#1'],
      rolled,
      1,
    ],
    ['inscribes, and cuts short how that is celebrated', 'btnStrengthen', 8, 350, [...GLORY, '铭刻'], inscribed, 4],
    ['keeps his weapon', 'btnChange', 2, 300, [...HERO, 'btnEquip', 'EquipBox0'], exchanged, 0],
    ['keeps his gem', 'btnChange', 2, 300, [...HERO, '宝石', 'box0'], exchanged, 0],
    ['takes off one badge', 'btnOff', 5, 300, [...HERO, '纹章', 'boxGemPos0'], exchanged, 1],
    ['picks no food for a badge', 'btnUpLevel', 2, 300, [...HERO, '纹章', 'boxGemPos0'], picked, 0],
    ['keeps his grimoire', 'boxGrimoires0', 3, 300, ['btnCard', 'listPar#2', 'btnTalent', '魔典'], exchanged, 0],
    [
      'takes one hero out of a squad',
      'listTeam',
      3,
      250,
      ['btnAutoHuting', 'btnOrder', 'listOrder.btnGet#2', 'listPals', 'listPals#2'],
      picked,
      -1,
    ],
    ['keeps on the title', 'btnChange', 2, 300, ['head', 'btnChange', '称号', 'listTitle#2'], titled, 0],
    ['stays at his tasks', '领取奖励', 5, 400, ['任务'], tasksShown, 0],
    ['stays at his rewards', '领取奖励', 7, 400, ['btnTrain', '能走多远，就拿多少', 'btnRwd'], rewardsShown, 0],
    ['claims, and invites nobody', 'listRwd.btnGet', 5, 400, ['btnWechat', 'listRwd.btnGet'], invitations, 0],
    ['raises a hero to his last level, and stays there', 'btnLevUp', 20, 450, ['btnCard', 'listPar#9'], heroTab, 0],
    ['stays on one page of the welfare', '积天好礼', 2, 300, ['福利'], welfareTab, 2],
    [
      'stays in the guide',
      'listBeStrong.btnStatus#8',
      2,
      300,
      ['btnAutoHuting', '变强', 'drag listBeStrong 0,-400'],
      guideShown,
      0,
    ],
    ['stays at his line-ups', 'btnSave', 2, 300, ['btnCard', 'btnFormat', 'listFmt.btnFmt#3'], lineUpsShown, 0],
    ['opens his bag', 'btnBag', 2, 400, [], windows, 1],
    ['opens his own page', 'head', 2, 300, [], windows, 1],
    ['opens the shop, and nothing that it sells', 'imgShop', 3, 300, [], windows, 1],
    ['sees what he has got', 'btnfree', 2, 300, ['btnfashionshop'], windows, 1],
    ['honours a champion, and asks nothing about him', 'worShip', 3, 300, ['btnCross', '全服只有一个冠军'], windows, 0],
    ['opens what comes with an answer', 'btnRecord', 2, 350, ['btnChlgBook'], windows, 1],
    [
      'stays at the gem that he calls forth',
      'imgIcon',
      2,
      350,
      ['btnBag', '宝石', 'listGem.imgCtn', 'btnStar'],
      windows,
      0,
    ],
    [
      'reads that there is no further star',
      'btnStar',
      4,
      300,
      ['btnCard', 'listPar#3', 'boxJewel', 'btnStar'],
      windows,
      0,
    ],
    ['sees whom he meets', 'btnCSSum', 2, 350, ['btnCross'], windows, 1],
    ['goes back to the city', 'btnClose', 2, 300, ['btnClan'], windows, -1],
    ['closes one window', 'btnClose', 2, 300, ['btnRank'], windows, -1],
    ['closes one window', 'btnClose', 2, 300, ['召唤大厅', 'btnWish', 'btnStar'], windows, -1],
    ['goes back to the adventures', 'btnClose', 3, 300, ['btnTrain', 'add'], windows, -1],
    ['sees his victory, and climbs on after it', 'btnSkip', 4, 450, BATTLE, victories, 1],
  ],
)('who taps on in his rhythm %s: %s, %i times, every %i ms', async (_, on, times, every, way, count, gives) => {
  const game = await veteranAt(way);
  // Looked for once. Later taps land on the same spot whatever has opened or moved there, which is
  // how a tap can hit something that wasn't meant.
  const { bounds, at } = new Sight(playing(game)).find(on)!;
  const before = count(game);
  for (let left = times; left > 0; left--) {
    // nobody aims at the middle
    await touch(game, bounds.x + 0.9 * bounds.width, at.y);
    // The time with the finger down is part of the interval: of 200 ms, 140 remain after the
    // release. Rounded to frames that makes 64 + 144 = 208 ms from tap to tap.
    await pass(game, every - TOUCH);
  }
  // Leaves time for late answers, so that what a surplus tap set off is counted too.
  await game.pass(3000);
  expect(count(game) - before).toBe(gives);
});

/** Each as soon as he sees it, which it has to be after the one before. */
async function tapByHeart(game: Game, ...taps: string[]): Promise<void> {
  for (const [i, target] of taps.entries()) {
    // Looks at the screen afresh at each call, first to wait for the target and then to aim.
    const find = () => new Sight(playing(game)).find(target);
    await game.until(find, i ? `what "${taps[i - 1]}" leads to, "${target}",` : `"${target}"`);
    await pass(game, KNOWN);
    // Searched for again, because the target may have moved in the 200 ms since it was seen. If it
    // has vanished, the test fails here.
    const { x, y } = find()!.at;
    await touch(game, x, y);
  }
}

test.each<[what: string, on: string, way: Step[], (game: Game) => number, gives: number]>([
  ['refuses two people', 'listApp.btnReject', ['btnFriend', '申请'], applicants, -2],
  ['takes off two pieces', 'btnDrop', GLORY, undressed, 2],
])('who insists is told to pause, and is heard as soon as he does: he %s', async (_, on, way, count, gives) => {
  const game = await veteranAt(way);
  const { at } = new Sight(playing(game)).find(on)!;
  const before = count(game);
  // Five taps with four pauses between them; the last 1000 ms give the final tap time to take
  // effect. Of the five, two must count, and the message must have been floated.
  for (const pause of [400, 400, 400, 700, 1000]) {
    await touch(game, at.x, at.y);
    await pass(game, pause);
  }
  await game.floats('操作过于频繁，请稍后再试');
  expect(count(game) - before).toBe(gives);
});

test.each<[what: string, on: string, way: Step[], cmd: RequestId, least: number]>([
  ['raises his hero', 'btnLevUp', ['btnCard', 'listPar#9'], CardCmd.REQ_UPGRADE, 3],
  ['sweeps one floor after the other', 'listTower.btnCha#2', TRIAL, PracticeTowerCmd.REQ_INFO, 2],
])('who hammers a button as soon as it is there %s, and is never told to pause', async (_, on, way, cmd, least) => {
  // All steps but the last are walked in peace. The last is performed without the usual second of
  // waiting, so the hammering starts as soon as the button can be found.
  const game = await veteranAt(way.slice(0, -1));
  await perform(playing(game), way.at(-1)!);
  const find = () => new Sight(playing(game)).find(on);
  await game.until(find, on);
  const { x, y } = find()!.at;
  // Emptied in place, so that neither requests nor messages from the way there count below.
  game.sent.length = game.floated.length = 0;
  // Twelve taps at about 200 ms, some two and a half seconds in all. How many get through depends
  // on when answers arrive, hence a lower bound instead of an exact number.
  for (let taps = 12; taps > 0; taps--) {
    await touch(game, x, y);
    await pass(game, 200 - TOUCH);
  }
  expect(game.sentOf(cmd).length).toBeGreaterThanOrEqual(least);
  expect(game.floated).not.toContain('操作过于频繁，请稍后再试');
});

describe.each([30, 400])('on a line of %i ms, each tap counts of somebody who knows his way', (delay) => {
  const letters = ['甲', '乙', '丙', '丁', '戊'];

  // There is no `expect`: a case holds if each target turns up after the tap before it. A
  // swallowed tap would leave the next target missing. `claims his letters` unrolls to 17 taps,
  // three for each of five letters and two at the end; the closing `btnBag` shows that the city
  // can be tapped again.
  test.each<[what: string, way: Step[], ...taps: string[]]>([
    [
      'claims his letters',
      ['btnMail'],
      ...letters.flatMap((title) => [title, '领取奖励', 'btnConfirm']),
      'btnClose',
      'btnBag',
    ],
    [
      'reads his letters',
      [],
      'btnMail',
      ...letters.flatMap((title) => [title, '灯油在此', 'uiShield']),
      'btnClose',
      'btnBag',
    ],
    [
      'sweeps floors',
      TRIAL,
      'listTower.btnCha#2',
      'btnConfirm',
      'listTower.btnCha#3',
      'btnConfirm',
      'btnRank',
      'btnClose',
    ],
    ['skips a battle', BATTLE, 'btnSkip', '统计'],
  ])('as he %s', async (_, way, ...taps) => {
    const game = await veteranAt([]);
    // Sent once the player is in the game and before the way is walked, so the letters are there
    // when the mail is opened.
    for (const title of letters) sendMail(game.player!, { title, text: '灯油在此', goods: `${TICKET}_1` });
    await go(game, way);
    // Set after the way is walked, so that the delay bears on the quick taps alone.
    game.world.game.faults.delay = delay;
    await tapByHeart(game, ...taps);
  });
});

test("who turns pages on a slow line needn't wait for what the server says of each", async () => {
  const game = await veteranAt(['day 6', 'btnCross', '占一条矿脉，守住它', '东城矿区']);
  const { at } = new Sight(playing(game)).find('btnNext')!;
  // Longer than both taps together, which take about 544 ms. The page must therefore have reached
  // index 2 before the first answer can be there.
  game.world.game.faults.delay = 1000;
  for (let taps = 2; taps > 0; taps--) {
    await touch(game, at.x, at.y);
    await pass(game, KNOWN);
  }
  expect(game.managers.dragonVeinManager.view.tabPage.selectedIndex).toBe(2);
});

test('who knows his way sets out at once while there is no difficulty to choose', async () => {
  const game = await enterGame({ level: 42 });
  await game.pass(1000);
  // The second target has to lead straight to the first floor: no further tap follows in which a
  // difficulty could be chosen.
  await tapByHeart(game, 'btnTrain', '带着伤，也要走完全程');
  await game.sees('第1层');
});

test('a draw is asked for with the second tap, if the first came before its price could be read', async () => {
  const game = await veteranAt([]);
  await tapByHeart(game, 'imgSummon', 'btn10');
  // The button was tapped about 200 ms after it came into sight, which is too soon: nothing may
  // have been sent.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(0);
  await pass(game, 600);
  await tapByHeart(game, 'btn10');
  // Counts from the start of the game, so it also rules out that the early tap was sent belatedly.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
});
