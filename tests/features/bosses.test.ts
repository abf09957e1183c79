/*
 * Plays two events against the test server: a board on which a pawn is moved by dice, and faction
 * matches fought with lent heroes. Each test enters with its event already open, acts through
 * taps, and compares what the client shows with the state the server keeps. Walks and countdowns
 * run on game time, so the tests pass enough of it before they look at the outcome.
 */
import { expect, test, vi } from 'vitest';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import { enterGame } from '../harness/index.ts';
import { fight, veteranDuring } from './events.ts';

const Coin = { DIAMOND: 2, DICE: 56, CRYSTAL: 58 };

async function atTheBoard() {
  const game = await veteranDuring(322);
  await game.open(game.managers.adventureMain!);
  const board = game.managers.adventureMain!.adventure;
  // Finds the square whose centre is exactly where the pawn stands. Between two squares the result
  // is -1, so a walk that has not finished fails the comparison.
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
  // This tap comes while the first walk is under way, and is refused with a message.
  await game.tap('btnRoll');
  await game.floats('棋子正在移动中，请稍后');
  expect(squareUnderPawn()).toBe(0);
  await game.pass(5000);
  const first = board.adventureInfo!.dot;
  expect([squareUnderPawn(), game.wealth(Coin.DICE)]).toEqual([first, 44]);
  await game.press('Escape');

  const player = game.player!;
  // Bound before send is replaced below, so that the messages held back can later go out by the
  // original way instead of being caught again.
  const send = player.send.bind(player);
  const late: Parameters<typeof send>[] = [];
  // Holds back only the messages of 28.205 and passes the rest on. The walk can thus be skipped
  // while the client does not know the new square, and the pawn has to stay on the old one until
  // the messages are delivered.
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
  // Reads the board's info anew at each call, so the counts before and after can be compared. It
  // throws if no event of that type is listed.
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
  // Taken after the throws and before anything is played; one shop and one battle must then lower
  // each count by exactly one.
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
  // The countdown starts at 3, and 4100 ms are enough to outlast it before the battle button is
  // tapped.
  const match = async () => {
    await game.tap('btnMatch');
    expect(game.read('labMatch')).toBe('3');
    await game.pass(4100);
    await game.tap('btnBattle');
  };
  await game.open(game.managers.factionMain!);
  await match();
  // Takes out the last saved hero to make room for the lent one. The keys are copied first, so
  // deleting does not disturb the loop, and an empty line-up simply skips it.
  for (const id of [...editor.saveCard.keys()].slice(-1)) editor.delCard(editor.getCard(id)!);
  const lent = editor.view.listCard.array.find((card) => card.aid && editor.canAddCard(card))!;
  editor.addCard(lent);
  await fight(game, game.managers.factionField!);
  expect(teamOf(game.player!, 1002).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  expect(game.wealth(Coin.CRYSTAL)).toBe(6 * 10);
  expect(game.read('labCnt')).toContain('4/5');
  await match();
  // The editor is open again for the second match, and must still hold the same lent hero.
  expect(editor.saveCard.has(lent.OnlyID)).toBe(true);
});

test('a new match costs its price and brings another rival each time', async () => {
  const game = await veteranDuring(329);
  const { faction } = game.managers.factionMain!;
  // Gives one word for any robot and the player's own id otherwise, so the two kinds of rival can
  // be told apart.
  const rival = () => {
    const { robotID, displayinfo } = faction.factionInfo!.factiontarget!;
    return robotID ? 'robot' : displayinfo!.simpleinfo!.onlyId;
  };
  // so that a robot is drawn whenever one may be
  const { chance } = game.player!;
  vi.spyOn(chance, 'happens').mockReturnValue(true);
  // The getter is pinned to the object spied on above, so that every reader of the player's chance
  // gets the answer true.
  vi.spyOn(game.player!, 'chance', 'get').mockReturnValue(chance);
  await game.open(game.managers.factionMain!);
  await game.tap('btnMatch');
  await game.pass(4100);
  // Read after the first match, so that the difference below is the price of the new match alone.
  const diamonds = game.wealth(Coin.DIAMOND);
  expect(rival()).toBe('robot');
  await game.tap('btnReMatch');
  expect([game.read('labMatch'), game.wealth(Coin.DIAMOND)]).toEqual(['3', diamonds - 50]);
  // Chance still favours a robot here, yet the second rival must be a real one.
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
  // The defence is kept in team 1003, apart from the 1002 that the battle test looks at.
  expect(teamOf(game.player!, 1003).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  expect(game.managers.factionField!.combating).toBe(false);
  expect(game.managers.factionMain!.faction.factionInfo!.factiontarget).toBeTruthy();
});

test('shortly before the faction match ends, a reminder leads to its exchange', async () => {
  const game = await enterGame({ level: 80, offers: true, before: ({ zone }) => void openEvent(zone, 329) });
  const { faction, factionExchange } = game.managers.factionMain!;
  const words = '结晶兑换时间不足2天注意及时兑换心仪奖励';
  // Times are in seconds and skip takes ms. This stops 60 hours before the close, two and a half
  // days, which is too early for the reminder; it appears once the next day has begun.
  await game.skip((faction.info.closeTime - game.player!.now - 60 * 3600) * 1000);
  await game.seesNo(words);
  await game.nextDay();
  await game.sees(words);
  await game.tap('前 往');
  expect(factionExchange.isOpen).toBe(true);
});
