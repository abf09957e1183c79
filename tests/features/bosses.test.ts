import { expect, test, vi } from 'vitest';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import { countOf, type DeedName, did } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const Item = { HAMMER: 320017, WRIT: 320150 };
const Coin = { DIAMOND: 2, DICE: 56, CRYSTAL: 58, WRIT: 59, FESTIVAL_WRIT: 60 };

const veteranDuring = (...events: number[]) =>
  enterAsVeteran({
    items: { [Item.WRIT]: 12, [Item.HAMMER]: 25, [Coin.CRYSTAL]: 0 },
    before(player) {
      for (const id of events) openEvent(player.zone, id);
    },
  });

/** Saves the line-up, skips the battle that follows, and leaves its result. */
async function fight(game: Game, field: { combating: boolean; checkFinishChlg(): void }): Promise<void> {
  await game.tap('btnSave');
  await game.until(() => field.combating, 'the battle');
  field.checkFinishChlg();
  await game.pass(2000);
  await game.press('Escape');
  await game.settle();
}

test('a boss of the book is beaten once, with the prize for being in time, and the next group takes its place', async () => {
  const game = await veteranDuring();
  const field = game.managers.chlgBookField!;
  const chests = countOf(game.player!, 310004);
  await game.open(field.book);
  expect(game.read('labGroup')).toBe('第4组');
  await game.tap('btnCha');
  await fight(game, field);
  expect(countOf(game.player!, 310004)).toBe(chests + 1);
  expect(game.read('labGroup')).toBe('第5组');
  await game.row('listBoss', 0).tap();
  await game.sees('已获得限时奖励');
  await game.tap('btnRecord');
  await game.sees('最少回合');
});

test('a call for help is answered from the chat, once by each, and not by the caller', async () => {
  const game = await veteranDuring();
  const bert = await enterGame({ world: game.world, username: 'bert', level: 40 });
  await game.open(game.managers.chlgBookField!.book);
  await game.tap('imgSkill');
  await game.tap('img1');
  await game.row('listChat', 3).tap();
  game.managers.chlgBookField!.book.assist(game.player!.id, 4);
  expect(game.sentOf('7.27')).toEqual([]);

  await bert.open(bert.managers.chatManager!);
  await bert.tap(bert.managers.chatManager!.getCfg(5)!.typeName);
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  expect(await bert.obtained()).toEqual(['钻石×10']);
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  await game.settle();
  expect([game.read('labName1'), game.read('labName2')]).toEqual([bert.player!.name, '虚位以待']);
});

test('the world boss is free once a day, and a berserk challenge brings what its bar showed for each ticket', async () => {
  const game = await veteranDuring(369);
  const field = game.managers.worldBossField!;
  await game.open(game.managers.worldBoss!);
  await game.tap('免费挑战');
  await fight(game, field);
  expect(game.bag[Item.WRIT]).toBe(12);

  const hammers = game.bag[Item.HAMMER]!;
  await game.tap('checkCrazy');
  await game.tap('btnCha');
  await game.tap('btnSave');
  await game.until(() => field.totalDmg > 0, 'the first blow');
  expect(game.read('labWorldBossDmg')).toBe(String(field.totalDmg));
  const shown = game.managers.worldBoss!.getRwd(field.totalDmg);
  field.checkFinishChlg();
  await game.settle();
  expect(game.bag[Item.WRIT]).toBe(2);
  expect((game.bag[Item.HAMMER]! - hammers) % 10).toBe(0);
  expect(game.bag[Item.HAMMER]! - hammers).toBeGreaterThanOrEqual(10 * Math.max(1, shown));
});

test('eggs are smashed towards a chosen hero, and ranked', async () => {
  const game = await veteranDuring(369);
  await game.open(game.managers.worldBoss!);
  await game.tap('砸蛋');
  await game.tap('btn10');
  await game.floats('请先选择');
  await game.tap('imgItem');
  await game.row('listGems', 0).tap();
  await game.tap('btnSure');
  await game.tap('btn10');
  await game.obtained();
  expect([game.bag[Item.HAMMER], game.read('labCnt')]).toEqual([15, '110']);
  await game.tap('砸蛋排行');
  expect(game.read('labVal')).toBe('10');
});

test('the captain joins when all tasks are claimed, and his event is gone then', async () => {
  const game = await veteranDuring(316);
  const captain = game.managers.captainManager!;
  await game.open(captain);
  const deeds: DeedName[] = ['summoned', 'foughtQuickly', 'finishedOrder', 'foughtInArena', 'finishedTask'];
  for (const deed of deeds) did(game.player!, deed as 'summoned', { count: 30 });
  await game.nextDay();
  await game.nextDay();
  await game.open(captain);
  await game.tap('btnRwd');
  expect(game.read('labCount')).toBe('0');
  await game.row('listTask', 0).tap('getRwd');
  await game.obtained();
  expect(game.read('labCount')).toBe('6');
  await game.tap('btnRwd');
  expect([captain.open, captain.isOpen]).toEqual([false, false]);
  await game.loseLine();
  expect(captain.open).toBe(false);
});

async function atTheBoard() {
  const game = await veteranDuring(322);
  await game.open(game.managers.adventureMain!);
  const board = game.managers.adventureMain!.adventure;
  const squareUnderPawn = () => {
    const { x, y } = board.view.imgPlayer;
    const holds = (one: { x: number; y: number; width: number; height: number }) =>
      x === one.x + one.width / 2 && y === one.y + one.height / 2;
    return board.view.Path.children.findIndex(holds);
  };
  return { game, board, squareUnderPawn };
}

test('the pawn walks to where the server has it, also when the walk is skipped before the record has come', async () => {
  const { game, board, squareUnderPawn } = await atTheBoard();
  await game.tap('btnRoll');
  await game.tap('btnRoll');
  await game.floats('棋子正在移动中，请稍后');
  expect(squareUnderPawn()).toBe(0);
  await game.pass(5000);
  const first = board.adventureInfo!.dot;
  expect([squareUnderPawn(), game.wealth(Coin.DICE)]).toEqual([first, 44]);
  await game.press('Escape');

  const player = game.player!;
  const send = player.send.bind(player);
  const late: Parameters<typeof send>[] = [];
  player.send = ((cmd, body) => void (cmd === '28.205' ? late.push([cmd, body]) : send(cmd, body))) as typeof send;
  board.reqThrow(false);
  await game.settle();
  await game.tap('labTurn');
  await game.pass(3000);
  expect(squareUnderPawn()).toBe(first);
  await game.seesNo('奇 遇');
  for (const message of late) send(...message);
  await game.settle();
  expect(board.adventureInfo!.dot).toBeGreaterThan(first);
  expect(squareUnderPawn()).toBe(board.adventureInfo!.dot);
});

test('crazy throws keep battles and shops for later, and count their laps', async () => {
  const { game, board } = await atTheBoard();
  const stored = (type: number) => board.adventureInfo!.events.find((one) => one.type === type)!.count;
  await game.tap('checkCrazy');
  for (let i = 0; i < 4; i++) {
    await game.tap('btnRoll');
    await game.tap('labTurn');
    await game.obtained();
  }
  await game.tap('btnRoll');
  expect(game.wealth(Coin.DICE)).toBe(5);
  expect(game.hasDot('btnRwd')).toBe(true);
  await game.tap('btnTask');
  expect(game.rows('listTask').filter((row) => String(row).includes('今日投掷5次'))).toHaveLength(1);
  await game.row('listTask', '今日投掷5次').tap('btnGet');
  expect(await game.obtained()).toEqual(['命盘骰×2']);
  await game.press('Escape');
  const [shops, battles] = [stored(6), stored(2)];

  await game.tap('btnStoreEvent');
  await game.row('listEvents', 0).tap('oper');
  await game.row('listGoods', 0).tap('btnBuy');
  expect(await game.obtained()).toHaveLength(1);
  await game.tap('btnDone');
  await game.row('listEvents', 1).tap('oper');
  await game.tap('btnChallenge');
  await fight(game, game.managers.adventureField!);
  expect([stored(6), stored(2), board.isOpen]).toEqual([shops - 1, battles - 1, true]);
});

test('a faction match is fought with a lent hero, who is still in the line-up afterwards', async () => {
  const game = await veteranDuring(329);
  const editor = game.managers.factionFmtManager!;
  const match = async () => {
    await game.tap('btnMatch');
    expect(game.read('labMatch')).toBe('3');
    await game.pass(4100);
    await game.tap('btnBattle');
  };
  await game.open(game.managers.factionMain!);
  await match();
  for (const id of [...editor.saveCard.keys()].slice(-1)) editor.delCard(editor.getCard(id)!);
  const lent = editor.view.listCard.array.find((card) => card.aid && editor.canAddCard(card))!;
  editor.addCard(lent);
  await fight(game, game.managers.factionField!);
  expect(teamOf(game.player!, 1002).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  expect(game.wealth(Coin.CRYSTAL)).toBe(6 * 10);
  expect(game.read('labCnt')).toContain('4/5');
  await match();
  expect(editor.saveCard.has(lent.OnlyID)).toBe(true);
});

test('a new match costs its price and brings another rival each time', async () => {
  const game = await veteranDuring(329);
  const { faction } = game.managers.factionMain!;
  const rival = () => {
    const { robotID, displayinfo } = faction.factionInfo!.factiontarget!;
    return robotID ? 'robot' : displayinfo!.simpleinfo!.onlyId;
  };
  // so that a robot is drawn whenever one may be
  const { chance } = game.player!;
  vi.spyOn(chance, 'happens').mockReturnValue(true);
  vi.spyOn(game.player!, 'chance', 'get').mockReturnValue(chance);
  await game.open(game.managers.factionMain!);
  await game.tap('btnMatch');
  await game.pass(4100);
  const diamonds = game.wealth(Coin.DIAMOND);
  expect(rival()).toBe('robot');
  await game.tap('btnReMatch');
  expect([game.read('labMatch'), game.wealth(Coin.DIAMOND)]).toEqual(['3', diamonds - 50]);
  expect(rival()).not.toBe('robot');
});

test('saving the defence of the faction match starts no battle, and keeps the rival', async () => {
  const game = await veteranDuring(329);
  const editor = game.managers.factionFmtManager!;
  await game.open(game.managers.factionMain!);
  await game.tap('btnMatch');
  await game.pass(4100);
  await game.tap('btnBattle');
  await game.tap('防守阵容');
  for (const id of [...editor.saveCard.keys()].slice(-1)) editor.delCard(editor.getCard(id)!);
  editor.addCard(editor.view.listCard.array.find((card) => card.aid && editor.canAddCard(card))!);
  await game.tap('btnSave');
  expect(teamOf(game.player!, 1003).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  expect(game.managers.factionField!.combating).toBe(false);
  expect(game.managers.factionMain!.faction.factionInfo!.factiontarget).toBeTruthy();
});

test('shortly before the faction match ends, a reminder leads to its exchange', async () => {
  const game = await enterGame({ level: 80, offers: true, before: ({ zone }) => void openEvent(zone, 329) });
  const { faction, factionExchange } = game.managers.factionMain!;
  const words = '结晶兑换时间不足2天注意及时兑换心仪奖励';
  await game.skip((faction.info.closeTime - game.player!.now - 60 * 3600) * 1000);
  await game.seesNo(words);
  await game.nextDay();
  await game.sees(words);
  await game.tap('前 往');
  expect(factionExchange.isOpen).toBe(true);
});

test('with both crusades open, a battle costs, counts and ends in the one that it was fought in', async () => {
  const game = await veteranDuring(336, 357);
  const [other] = game.managers.activityManager!.modulesOf(336);
  const [crusade] = game.managers.activityManager!.modulesOf(357);
  const before = [game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)] as const;
  await game.skip(14 * 3_600_000 - 60_000);
  await game.open(crusade!);
  await game.tap('结伙首领');
  await game.tap('checkCrazy');
  await game.tap('btnBattle');
  await fight(game, game.managers.crusadeField!);
  expect(game.sentOf('7.12')).toEqual([]);
  expect([game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)]).toEqual([before[0], before[1] - 10]);
  expect([crusade!.isOpen, other!.isOpen, other!.info.value2]).toEqual([true, false, 0]);

  await game.tap('btnTask');
  await game.row('listTask', '今日讨伐3次').tap('btnGet');
  expect(await game.obtained()).toContain('钻石×30');
  await game.press('Escape');
  await game.tap('boxRwd');
  await game.tap('btnDropAll');
  await game.obtained();
  expect([crusade!.info.oneVal[0], other!.info.oneVal[0]]).toEqual([1, 0]);
  await game.press('Escape');
  await game.tap('btnReport');
  await game.sees('终结1级夜羽之母');
});

test('a contest ranks what is done during it, shows the prize of that place, and mails it at its end', async () => {
  const game = await veteranDuring(375);
  const [contest] = game.managers.activityManager!.modulesOf(375);
  did(game.player!, 'summoned', { of: 4, count: 500 });
  did(game.player!, 'summoned', { of: 2, count: 70 });
  await game.open(contest!);
  expect(game.read('labVal')).toBe('500');
  await game.tap('排名奖励');
  expect([game.rows('listMyItem1').length, game.rows('listMyItem2').length]).toEqual([2, 0]);
  await game.skip(7 * 86_400_000);
  await game.nextDay();
  await game.open(game.managers.mailManager!);
  await game.sees('铜鸦召唤排行奖励');
});
