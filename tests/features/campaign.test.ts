import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import type { CombatStage } from '#features/combat/CombatStage';
import { AdvCmd } from '#features/Others/AdvCmd';
import { reach } from '../../world/server/game/campaign.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { FmtType, lineUpOf } from '../../world/server/game/format/index.ts';
import { Coin, type Player } from '../../world/server/game/kit/index.ts';
import { setLevel, setVip } from '../../world/server/game/role.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { keepStorage } from '../harness/keepStorage.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

async function hunt(game: Game): Promise<Game> {
  await game.tap('btnAutoHuting');
  await game.sees('挂机宝箱');
  await game.sees('地图');
  return game;
}

const huntingAt = async (stage: number, more: Parameters<typeof enterGame>[0] = {}) =>
  hunt(await enterGame({ level: 30, before: (player) => reach(player, stage - 1), ...more }));

const stageOf = (game: Game) => game.managers.campaign.stageID;

async function challenge(game: Game): Promise<void> {
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => game.managers.stageField.curRound > 0, 'the first round');
}

/** A battle to its end, without watching it. */
async function fight(game: Game): Promise<void> {
  await challenge(game);
  game.managers.stageField.checkFinishChlg();
  await game.until(() => game.drawn.includes('统 计'), 'the result');
  expect(game.managers.levChange.isOpen, 'a new level over the victory').toBe(false);
  game.managers.funEntranceManager.changeUI2HomeMode(true);
  await game.pass(100);
  game.managers.levChange.closeMe();
  await hunt(game);
}

test('a new player beats the first bosses, loses one, raises his heroes and wins it', async () => {
  const game = await hunt(await enterGame());
  await game.sees('1-1 出城第一步');
  let before = 0;
  while (stageOf(game) > before) {
    before = stageOf(game);
    await fight(game);
  }
  expect(before).toBeGreaterThan(3);
  expect(before).toBeLessThan(10);

  for (let round = 0; round < 3; round++) {
    for (const { cardonlyid } of heroesOf(game.player!))
      game.managers.cardMain.sendRpcNotice(CardCmd.REQ_UPGRADE, { heroOnlyId: cardonlyid });
    await game.settle();
  }
  await fight(game);
  expect(stageOf(game)).toBe(before + 1);
  await game.sees(`1-${before + 1} `);
}, 60_000);

test('the team fells a wave whose loot flies, and the field is empty while nobody sees it', async () => {
  const game = await huntingAt(1);
  const scene = game.managers.autoHuntingManager;
  const { boxSelfStage, boxTargetStage, boxHighEffLayer } = scene.view;
  const on = (side: typeof boxSelfStage) => (side.children as CombatStage[]).flatMap(({ cret }) => cret ?? []);
  const loot = () => boxHighEffLayer.children.filter((one) => 'resize2Text' in one);
  expect(on(boxSelfStage)).toHaveLength(3);
  await game.pass(5100);
  expect(on(boxTargetStage)).toHaveLength(3);
  await game.until(() => loot().length > 0, 'the loot');
  await game.until(() => on(boxTargetStage).every(({ curHP }) => curHP === 0) && !loot().length, 'the end of the wave');
  await game.until(() => on(boxTargetStage).some(({ curHP }) => curHP > 0), 'the next wave');

  scene.hideByCmder(game, true);
  await game.pass(6000);
  expect([...on(boxSelfStage), ...on(boxTargetStage), ...boxHighEffLayer.children]).toEqual([]);
  scene.hideByCmder(game, false);
  await game.pass(100);
  expect(on(boxSelfStage)).toHaveLength(3);
});

test('a bubble goes when it is read, and is handed out once however often it was ended', async () => {
  const game = await huntingAt(1);
  const { SpeakBubble } = await import('#features/campaign/SpeakBubble');
  const bubble = SpeakBubble.getBubble();
  let finished = 0;
  bubble.showBubble(
    '一二三四五六七八九十',
    game.managers.autoHuntingManager.view.boxWordLayer,
    700,
    500,
    () => finished++,
  );
  expect(bubble.x).toBe(710);
  await game.pass(2100);
  expect([finished, bubble.displayed]).toEqual([0, true]);
  await game.pass(600);
  expect([finished, bubble.displayed]).toEqual([1, false]);
  bubble.terminate();
  expect(SpeakBubble.getBubble()).toBe(bubble);
  expect(SpeakBubble.getBubble()).not.toBe(bubble);
});

test('who taps on while his battle is on its way saves his line-up once', async () => {
  const game = await huntingAt(1);
  await game.tap('btnChlg');
  game.world.game.faults.delay = 500;
  game.tap('btnSave');
  await game.until(() => game.sentOf(CombatCmd.REQ_CHLG_OPER).length, 'his wish to fight');
  await game.pass(300);
  game.tap('btnSave');
  await game.until(() => game.managers.stageField.curRound > 0, 'the first round');
  expect(game.sentOf(CardFormatCmd.REQ_FORMAT_MULTI)).toHaveLength(1);
});

test('a victory waits for the player, however soon he taps to leave, and leads straight to the next boss', async () => {
  const game = await huntingAt(1);
  await challenge(game);
  game.managers.stageField.checkFinishChlg();
  game.tap('btnTrain');
  await game.sees('战利品');
  await game.skip(20_000);
  game.world.game.faults.delay = 1000;
  game.tap('挑战下一关');
  await game.pass(500);
  game.tap('开始战役');
  await game.pass(300);
  expect(game.texts).not.toContain('一键上阵');
  await game.until(() => game.managers.stageField.insTpl?.id === 1002 && game.texts.includes('加速'), 'the next boss');
  expect(game.sentOf(CardFormatCmd.REQ_FORMAT_MULTI)).toHaveLength(1);
});

test('who turns back from the line-ups for the next boss is at the idle fight again', async () => {
  const game = await enterAsVeteran();
  const { stageTpl } = game.managers.campaign;
  await hunt(game);
  await challenge(game);
  game.managers.stageField.checkFinishChlg();
  await game.sees('战利品');
  expect(game.managers.campaign.stageTpl!.fmtCnt).not.toBe(stageTpl!.fmtCnt);
  await game.tap('挑战下一关');
  await game.sees('一键上阵');
  await game.press('Escape');
  await game.sees('挂机宝箱');
});

test('after the last boss there is no other to challenge, Escape closes the victory, and the last prize waits', async () => {
  const game = await enterAsVeteran();
  setLevel(game.player!, 197);
  reach(game.player!, 209);
  await hunt(game);
  await challenge(game);
  game.managers.stageField.checkFinishChlg();
  await game.sees('战利品');
  await game.seesNo('挑战下一关');
  // the first brings all of it at once
  await game.press('Escape');
  await game.press('Escape');
  await game.seesNo('战利品');
  await game.sees('挂机宝箱');
  await game.tap('btnStageRwd');
  expect(game.row('listRwds', '通关第210关').texts).toContain('领 取');
});

test.each([
  { cleared: 9, level: 8, label: '9级解锁' },
  { cleared: 210, level: 197, label: '已通关' },
])('the boss button reads $label and does nothing', async ({ cleared, level, label }) => {
  const game = await huntingAt(cleared + 1, { level });
  expect(game.find('btnChlg')).toMatchObject({ label, disabled: true });
});

test('who would go on to a boss from a victory is told which level it takes', async () => {
  const game = await huntingAt(10, { level: 8 });
  game.managers.campaign.reqChlgBoss();
  await game.floats('达到9级后可挑战下一个首领');
});

test('two teams fight in a row with their score, and one result is asked for', async () => {
  const game = await hunt(await enterAsVeteran());
  await challenge(game);
  expect([game.read('labRes'), game.read('labTeam1')]).toEqual(['0:0', '1']);
  await game.until(() => game.texts.includes('跳过'), 'the skip button');
  await game.tap('btnSkip');
  await game.sees('1:0');
  expect(game.read('labTeam2')).toBe('2');
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(0);
  game.managers.stageField.checkFinishChlg();
  await game.settle();
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);
  expect(stageOf(game)).toBe(98);
}, 60_000);

test('who is defeated with several teams is told which of them has lost', async () => {
  const sendBeginner = (player: Player) => {
    const { cardonlyid: id } = heroesOf(player).find(({ lev }) => lev === 1)!;
    lineUpOf(player, FmtType.HUNT_ATK_1).places = [{ id, cell: 0 }];
  };
  const game = await hunt(await enterAsVeteran({ before: sendBeginner }));
  await challenge(game);
  game.managers.stageField.checkFinishChlg();
  await game.sees('比分 1:1，队伍2战败');
});

test('a boss who asks for one team may be fought with heroes of the others', async () => {
  const game = await hunt(await enterAsVeteran({ before: (player) => reach(player, 97) }));
  const idsOf = (type: number) => lineUpOf(game.player!, type).places.map(({ id }) => id);
  const resting = idsOf(FmtType.HUNT_ATK_1)[0]!;
  await game.tap('btnChlg');
  const editor = game.managers.summitFormatManager;
  await game.tap('box1');
  const onBench = editor.view.listCard.array.findIndex(({ OnlyID }) => OnlyID === resting);
  await game.row('listCard', onBench).tap();
  expect(game.read('labFmtCnt')).toBe('6/6');
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  expect(idsOf(FmtType.HUNT_ATK)).toContain(resting);
  expect(idsOf(FmtType.HUNT_ATK_1)).not.toContain(resting);
});

test('a series counts a battle without a report for its winner, and ends with a result', async () => {
  const game = await hunt(await enterAsVeteran());
  const field = game.managers.stageField;
  const { setFights } = field;
  field.setFights = ([first], insTpl) => {
    const walkover = (winside: number) => ({ winside, fightresult: null });
    setFights.call(field, [walkover(1), first!, walkover(0)], insTpl);
  };
  await challenge(game);
  expect([game.read('labRes'), game.read('labTeam1')]).toEqual(['0:1', '2']);
  field.checkFinishChlg();
  await game.until(() => stageOf(game) === 98, 'the result');
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);
});

test('a line that breaks during a boss fight lets it go on, and nobody is scolded for it', async () => {
  const game = await huntingAt(9, { username: 'veteran' });
  await challenge(game);
  await game.loseLine();
  // the next battle has to be watched, but not this one
  expect([stageOf(game), game.managers.stageField.skipRefusal]).toEqual([10, undefined]);
  expect(game.floated.filter((text) => text.includes('战斗中'))).toEqual([]);
  await game.tap('btnHome');
  await game.floats('战斗中');
  game.managers.stageField.checkFinishChlg();
  await game.sees('战利品');
});

test('who has quickened his battles by himself is spared the lesson about it', async () => {
  const game = await huntingAt(5);
  const { LaunchConfig } = game.module<typeof import('#game/kyr/bootstrap/LaunchConfig')>(
    'src/game/kyr/bootstrap/LaunchConfig.ts',
  );
  Object.assign(LaunchConfig.args, { guide: 'true' });
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.sees('点这里，战斗就能加速');
  await game.tap('btnSpeed');
  await game.until(() => game.managers.stageField.curRound > 0, 'the first round');
  game.managers.stageField.checkFinishChlg();
  await game.until(() => game.drawn.includes('统 计'), 'the result');

  reach(game.player!, 4);
  game.managers.funEntranceManager.changeUI2HomeMode(true);
  await hunt(game);
  await challenge(game);
});

test('speeds and skipping have to be earned; the chosen speed holds in battles only', async () => {
  keepStorage();
  const game = await huntingAt(9, { username: 'anna' });
  const { battleClock } = await import('#engine');
  await challenge(game);
  // who taps where another button will come hits none
  const { x } = game.find('btnSpeed');
  await game.tap('btnSpeed');
  expect(battleClock.scale).toBe(2);
  await game.tap('btnSpeed');
  await game.floats('到达「2-10 婆婆的摇椅」或达到VIP1后开启3倍速');
  await game.tap('btnSpeed');
  expect(battleClock.scale).toBe(1);

  await game.until(() => game.texts.includes('跳过'), 'the skip button');
  expect(game.find('btnSpeed').x).toBe(x);
  expect(game.find('btnSkip')).toMatchObject({ gray: true });
  await game.tap('btnSkip');
  await game.floats('通关「3-10 大人在吃饭」或达到VIP3后可跳过战斗');
  setVip(game.player!, 3);
  await game.settle();
  await game.tap('btnSpeed');
  await game.tap('btnSpeed');
  await game.tap('btnSkip');
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);

  game.managers.funEntranceManager.changeUI2HomeMode(true);
  reach(game.player!, 9);
  await hunt(game);
  expect(battleClock.scale).toBe(1);
  await challenge(game);
  expect(battleClock.scale).toBe(3);
  game.managers.combatInfoManager.view.btnSkip.visible = true;
  await game.tap('btnSkip');
  await game.floats('本关卡战斗不可跳过');

  const reloaded = await hunt(await enterGame({ world: game.world, username: 'anna' }));
  await challenge(reloaded);
  expect((await import('#engine')).battleClock.scale).toBe(3);
}, 60_000);

test('after a night the chest is full, and no fuller; it is claimed once, and no video is spent on it after that', async () => {
  const first = await enterGame({ items: { [Coin.GOLD]: 0, [Coin.CARD_EXP]: 0 } });
  const { imgAfkTip } = first.managers.funEntranceManager.view;
  expect(imgAfkTip.visible).toBe(false);
  await first.skip(13 * HOUR);
  // also for who has stayed in the city
  expect(imgAfkTip.visible).toBe(true);
  first.close();
  const game = await enterGame({ world: first.world, args: { showAd: 'true' } });
  expect(game.find('imgAfkTip').visible).toBe(true);
  await hunt(game);
  expect(game.managers.funEntranceManager.view.imgAfkTip.visible).toBe(false);
  expect(game.read('labHuntTime')).toBe('12:00:00');
  await game.tap('imgTreasure');
  expect(game.read('labGold')).toBe('+74/分');
  const layer = game.managers.combatInfoManager.view.boxAfkARwdPoint;
  const atRest = layer.children.length;
  const gold = game.wealth(Coin.GOLD);
  game.tap('btnRwd');
  game.tap('btnRwd');
  await game.tap('btnAd');
  expect(game.sentOf(CombatCmd.REQ_CHLG_OPER)).toHaveLength(1);
  expect(game.sentOf(AdvCmd.REQ_COMPLETE_AD)).toEqual([]);
  expect(game.wealth(Coin.GOLD) - gold).toBeGreaterThanOrEqual(74 * 720);
  expect(game.wealth(Coin.CARD_EXP)).toBe(50 * 720);
  await game.until(() => layer.children.length > atRest + 20, 'the coins');
  await game.until(() => layer.children.length === atRest, 'their arrival');
  expect(game.managers.campaign.afkTime).toBeLessThan(60_000);
});

test('a video doubles the chest, after a question if energy would be lost, and is not spent on an empty one', async () => {
  const game = await huntingAt(25, { items: { [Coin.ENERGY]: 1900, [Coin.CARD_EXP]: 0 } });
  Object.defineProperty((await import('#pf/PfApi')).PfApi.getMe(), 'supportAd', { value: true });
  await game.tap('imgTreasure');
  await game.tap('btnAd');
  expect(game.sentOf(AdvCmd.REQ_COMPLETE_AD)).toHaveLength(0);
  await game.sees('英雄们刚刚出发');
  await game.skip(MINUTE);
  await game.seesNo('英雄们刚刚出发');
  await game.tap('btnClose');
  await game.skip(HOUR - MINUTE);
  // before he hears what lies in it
  game.world.game.faults.delay = 3000;
  game.tap('imgTreasure');
  await game.pass(1000);
  game.tap('btnAd');
  await game.sees('寻访精力将超出上限');
  await game.pass(3000);
  game.world.game.faults.delay = 0;
  await game.tap('确 定');
  expect(game.wealth(Coin.CARD_EXP)).toBe(2 * 60 * 290);
  expect(game.wealth(Coin.ENERGY)).toBe(2000);
  await game.seesNo('挂机收益');
});

test('what the chest brings counts for the energy that a quick battle would lose, also before it has come', async () => {
  const game = await huntingAt(25, { items: { [Coin.ENERGY]: 1850 } });
  await game.skip(HOUR);
  await game.tap('imgTreasure');
  game.world.game.faults.delay = 1500;
  game.tap('btnRwd');
  await game.pass(250);
  await game.tap('btnClose');
  await game.tap('btnQuickHunt');
  await game.tap('btnFreeCombat');
  await game.pass(2000);
  await game.tap('btnFreeCombat');
  await game.sees('寻访精力将超出上限');
  expect(game.sentOf(CombatCmd.REQ_CHLG_OPER)).toHaveLength(1);
});

test('who holds more energy than he may is not asked whether he wants to lose any of an empty chest', async () => {
  const game = await huntingAt(25, { items: { [Coin.ENERGY]: 2100 } });
  await game.tap('imgTreasure');
  await game.tap('btnRwd');
  await game.floats('没有可领取的奖励');
});

test('quick battles are free twice a day, then dearer each time', async () => {
  const game = await huntingAt(1, { items: { [Coin.YB]: 130, [Coin.CARD_EXP]: 0 } });
  expect(game.hasDot('btnQuickHunt')).toBe(true);
  await game.tap('btnQuickHunt');
  await game.sees('今日剩余免费次数：2/2');
  for (const price of [0, 0, 50, 75]) {
    await game.tap('btnFreeCombat');
    if (price) await game.sees(`是否花费${price}钻石购买1次快速作战？`);
    if (price) await game.tap('btnSure');
  }
  expect([game.wealth(Coin.CARD_EXP), game.wealth(Coin.YB)]).toEqual([4 * 6000, 5]);
  await game.sees('今日剩余购买次数：3/5');
  expect(game.read('labCost')).toBe('100');
  await game.tap('btnFreeCombat');
  await game.floats('不足');
  expect(game.wealth(Coin.CARD_EXP)).toBe(4 * 6000);
  expect(game.managers.combatInfoManager.view.imgTipQuickHunt.visible).toBe(false);
  await game.nextDay();
  expect(game.managers.quickHuntManager.freeCnt).toBe(2);
});

test('the second of two quick taps on the last free quick battle pays for none', async () => {
  const game = await huntingAt(6);
  const diamonds = game.wealth(Coin.YB);
  expect(diamonds).toBeGreaterThan(50);
  await game.tap('btnQuickHunt');
  await game.tap('btnFreeCombat');
  game.tap('btnFreeCombat');
  // without a look at what the first has brought
  await game.world.frame(100);
  await game.world.frame(100);
  await game.tap('btnFreeCombat');
  await game.sees('是否花费50钻石购买1次快速作战？');
  expect(game.wealth(Coin.YB)).toBe(diamonds);
});

test('who has agreed to lose energy, and then to the price, is asked nothing more until that battle has been told', async () => {
  const game = await huntingAt(25, { items: { [Coin.ENERGY]: 2000 } });
  await game.tap('btnQuickHunt');
  for (let free = 0; free < 2; free++) {
    await game.tap('btnFreeCombat');
    await game.tap('确 定');
  }
  game.world.game.faults.delay = 1500;
  await game.tap('btnFreeCombat');
  await game.tap('确 定');
  await game.tap('btnSure');
  expect(game.find('btnFreeCombat')).toMatchObject({ state: 2 });
  await game.tap('btnFreeCombat');
  await game.seesNo('取 消');
});

test('a quick battle far from the idle scene shows what it has brought', async () => {
  const game = await enterGame({ level: 30 });
  await game.open(game.managers.quickHuntManager);
  await game.tap('btnFreeCombat');
  expect(await game.obtained()).toContain('金币×8880');
  await game.sees('今日剩余免费次数：1/2');
});

test("the newcomer's prizes come in their order, and those for stages sink once claimed", async () => {
  const game = await huntingAt(6);
  for (const shown of ['1/1', '3/3', '5/5']) {
    expect(game.read('labNoobRwdReq')).toBe(shown);
    await game.tap('btnGetNoobRwd');
    await game.obtained();
  }
  await game.sees('第8关后可领取');
  expect(game.hasDot('btnStageRwd')).toBe(true);
  await game.tap('btnStageRwd');
  await game.pass(1000);
  await game.row('listRwds', '通关第5关').tap('btnGet');
  expect(await game.obtained()).toEqual(['钻石×60', '召唤券']);
  await game.pass(1000);
  expect(game.row('listRwds', 0).texts).toEqual(expect.arrayContaining(['通关第10关', '前 往']));
  expect(game.managers.huntHeadManager.view.imgTipStageRwd.visible).toBe(false);
});

test('the map opens on the current chapter, tells of each, and leads back from that one', async () => {
  const game = await huntingAt(11);
  await game.tap('imgMap');
  expect(['img0', 'img1', 'img2'].map((name) => game.find(name).filters.length)).toEqual([0, 0, 1]);
  await game.drag({ x: -300 }, '老根林');
  await game.tap('磨坊坡');
  expect(game.find('btnFreeCombat')).toMatchObject({ label: '已通关', disabled: true });
  await game.tap('btnClose');
  await game.drag({ x: 300 }, '磨坊坡');
  await game.tap('老根林');
  await game.sees('树在这里挪窝');
  await game.tap('btnFreeCombat');
  await game.sees('挂机宝箱');

  await game.tap('imgMap');
  await game.tap('老根林');
  await game.press('Escape');
  await game.sees('章节地图');
  await game.press('Escape');
  await game.sees('挂机宝箱');

  // an item that is found in battles leads there too
  await game.tap('imgMap');
  await game.tap('老根林');
  await game.row('listItems', 0).tap();
  await game.tap('获取途径');
  await game.row('listGetWay', '战役关卡').tap('前 往');
  await game.sees('挂机宝箱');

  await game.tap('imgMap');
  game.managers.funEntranceManager.changeUI2HomeMode(true);
  await game.seesNo('章节地图');
});
