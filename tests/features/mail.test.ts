/*
 * Follows mails from the server's sendMail to the player's bag, through the mailbox window and its
 * log. The tests read what the rows show, count the requests that the client has sent and look at
 * the bag, so that a reward paid twice or lost is noticed. Several of them slow down, silence or
 * cut the line through the faults of the test world, because claiming must stay correct when
 * answers come late or not at all. Time is moved by hand, as ages, terms and log days depend on
 * it.
 */
import { expect, test } from 'vitest';
import { FateParam } from '#features/fate/FateCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { give, parameter } from '../../world/server/game/kit/index.ts';
import { sendMail } from '../../world/server/game/mail/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';
import { leaveRoom } from '../harness/leaveRoom.ts';

const TICKET = 320001;
const CHEST = 310002;
const FATE = 160001;
const WELCOME = '欢迎来到栖鸦城';
/**
 * Both units are in seconds, like the ages that sendMail gets. The clock helpers of the game take
 * milliseconds, hence the factors of 1000 further down.
 */
const MINUTE = 60;
const HOUR = 3600;

/** A new player in his mailbox, where the welcome waits with a ticket in it. */
async function openMailbox(): Promise<Game> {
  // Starting with no tickets makes the bag's count after a claim exactly what the mail has
  // brought.
  const game = await enterGame({ items: { [TICKET]: 0 } });
  await game.tap('btnMail');
  await game.sees(WELCOME);
  return game;
}

const titles = (game: Game) => game.rows('listMail').map(([title]) => title);

test('a mail is read, claimed once however quick the taps, logged and deleted', async () => {
  const game = await openMailbox();
  expect(game.row('listMail', WELCOME).hasDot()).toBe(true);
  await game.row('listMail', WELCOME).tap();
  await game.sees('新来的掌灯人');
  // Two taps in a row without waiting between them: the second must not send another request.
  game.tap('领取奖励');
  await game.tap('领取奖励');
  expect(game.sentOf(MailCmd.REQ_GETONE_MAIL)).toHaveLength(1);
  expect(game.bag[TICKET]).toBe(1);
  await game.obtained();
  await game.seesNo('新来的掌灯人');
  expect(game.row('listMail', WELCOME).hasDot()).toBe(false);

  await game.tap('btnGotLog');
  expect(game.row('listLog', 0).texts).toContain('钻石×100');
  await game.press('Escape');

  await game.row('listMail', WELCOME).tap();
  await game.tap('删 除');
  await game.sees('暂无邮件');
  for (const button of ['btnGet', 'btnDel']) expect(game.find(button)).toMatchObject({ disabled: true });
});

test('the dot counts the mails that wait, also those that come during the game', async () => {
  const game = await enterGame();
  expect(game.hasDot('btnMail')).toBe(true);
  expect(game.read('btnMail')).toContain('1');
  sendMail(game.player!, { title: '字条', text: '没有附件' });
  await game.settle();
  expect(game.read('btnMail')).toContain('2');

  await game.tap('btnMail');
  // Claiming everything leaves the note alone, as it has nothing attached. It goes on waiting to
  // be read, so the count falls from 2 to 1 and not to none.
  await game.tap('一键领取');
  await game.obtained();
  await game.tap('btnClose');
  expect(game.read('btnMail')).toContain('1');

  await game.tap('btnMail');
  await game.row('listMail', '字条').tap();
  await game.press('Escape');
  const asked = game.sentOf(MailCmd.REQ_MAIL_LIST).length;
  // Two mails that arrive together cost one new request for the list, not two. They share a title,
  // so each tap below has to land on the one that is still unread; the missing dot at the end
  // shows that both were read.
  for (const title of ['又一张', '又一张']) sendMail(game.player!, { title, text: '来得正是时候' });
  await game.sees('又一张');
  expect(game.sentOf(MailCmd.REQ_MAIL_LIST)).toHaveLength(asked + 1);
  await game.row('listMail', '又一张').tap();
  await game.press('Escape');
  await game.row('listMail', '又一张').tap();
  await game.press('Escape');
  await game.tap('btnReturn');
  expect([game.hasDot('btnMail'), game.read('btnMail')]).toEqual([false, '邮件']);
});

test('mails that wait come first, and read ones are deleted only when nothing in them would be lost', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnMail');
  await game.row('listMail', '阿盏的字条').tap();
  await game.press('Escape');
  // The note has been opened by now and stands behind the two mails that still wait.
  const order = ['致老掌灯人', '失物招领', '阿盏的字条', '修桥致歉', '食堂改了菜单', '上月灯油补贴'];
  expect(titles(game)).toEqual(order);
  await game.tap('btnOldFirst');
  expect(titles(game)).toEqual(order.toReversed());

  // Opened but not emptied: the mail still holds its attachment, so the client refuses the
  // deletion itself and sends nothing.
  await game.row('listMail', '失物招领').tap();
  await game.press('Escape');
  await game.tap('删除已读');
  await game.floats('附件尚未领取');
  expect(game.sentOf(MailCmd.DEL_READ_MAIL)).toEqual([]);

  await game.row('listMail', '失物招领').tap();
  await game.tap('领取奖励');
  await game.obtained();
  await game.tap('删除已读');
  // Once the attachment is claimed, five mails may go. The one left has not been opened.
  expect(titles(game)).toEqual(['致老掌灯人']);
});

test('on a slow line the mail that is tapped last is the one that is read', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnMail');
  game.world.game.faults.delay = 800;
  game.row('listMail', '致老掌灯人').tap();
  // Only 400 of the 800 milliseconds have passed, so the second mail is tapped while the first
  // answer is still on its way.
  await game.pass(400);
  game.row('listMail', '阿盏的字条').tap();
  await game.sees('账本换到了第九册');
  await game.sees('等我想起来再写一封');
});

test('all attachments of a row can be dragged into sight, and a tap on them opens the mail', async () => {
  const game = await enterGame();
  // Goods can be given as text, with an id and an amount in each pair, or as an array like in
  // other tests. The amounts 11 to 15 all differ, so that a 15 in sight proves that the last item
  // is.
  sendMail(game.player!, {
    title: '五样',
    text: '都在这里',
    goods: '701002_11|701003_12|320001_13|320002_14|330005_15',
  });
  await game.tap('btnMail');
  const row = game.row('listMail', '五样');
  await row.drag({ x: -200 }, 'listItems');
  // More than a minute goes by, and the row must still stand where it was dragged to.
  await game.pass(61_000);
  expect(row.read('listItems')).toContain('15');
  await row.tap('listItems');
  await game.sees('都在这里');
});

test('a row says how old a mail is and how long it stays', async () => {
  // An age below a minute is shown as one minute, and what is left is rounded down: 7 days less 30
  // seconds give 6 days, one day less 59 minutes gives 23 hours, and one day less 23.9 hours gives
  // 0 hours.
  const cases: [age: number, keepDays: number, ...texts: string[]][] = [
    [30, 7, '1分钟前', '剩余6天'],
    [59 * MINUTE, 1, '59分钟前', '剩余23小时'],
    [23.9 * HOUR, 1, '23小时前', '剩余0小时'],
    [25 * HOUR, 2, '1天前', '剩余1天'],
  ];
  const game = await enterGame();
  const player = game.player!;
  // The age serves as the title, which gives each row a name of its own to be found by. The last
  // argument dates the mail back by that age.
  for (const [age, keepDays] of cases) sendMail(player, { title: `${age}秒`, text: '', keepDays }, player.now - age);
  await game.tap('btnMail');
  for (const [age, , ...texts] of cases) expect(game.row('listMail', `${age}秒`).texts.slice(-2)).toEqual(texts);

  // A tenth of an hour takes the mail of 23.9 hours to its full day, which is all that it may
  // stay.
  await game.skip(0.1 * HOUR * 1000);
  expect(game.row('listMail', `${23.9 * HOUR}秒`).texts).toContain('已过期');
});

test('the log has a block for each day, the latest first', async () => {
  const game = await openMailbox();
  await game.tap('btnGotLog');
  await game.sees('暂无领取记录');
  await game.press('Escape');
  const { faults } = game.world.game;
  faults.delay = 600;
  game.tap('一键领取');
  await game.pass(300);
  // it is open before the answer, and follows it
  game.tap('btnGotLog');
  await game.obtained();
  expect(game.rows('listLog')).toHaveLength(1);
  faults.delay = 0;
  await game.press('Escape');
  await game.skip(24 * HOUR * 1000);
  sendMail(game.player!, { title: '补发', text: '', goods: [TICKET, 7] });
  await game.tap('一键领取');
  await game.obtained();
  await game.tap('btnGotLog');
  const [today, yesterday] = game.rows('listLog');
  // A block is one row with the date first and the items after it: two texts for the single item
  // of today, four for the day before.
  expect(today).toEqual([expect.stringMatching(/^\d{4}\.\d+\.\d+$/), expect.stringMatching(/×7$/)]);
  expect(yesterday).toHaveLength(4);
});

test('a full bag, a silent server and a lost line neither lose an attachment nor lock the button', async () => {
  const game = await openMailbox();
  const { faults } = game.world.game;
  await game.tap('一键领取');
  await game.obtained();
  await game.tap('btnClose');
  sendMail(game.player!, { title: '一只箱子', text: '', goods: [CHEST, 1] });
  await game.tap('btnMail');
  await game.row('listMail', '一只箱子').tap();
  // No place is left in the bag, so the claim has to fail with a message and leave the chest in
  // the mail.
  leaveRoom(game.player!, 0);
  await game.tap('领取奖励');
  await game.floats('背包');

  leaveRoom(game.player!, 100);
  faults.silent = true;
  await game.tap('领取奖励');
  await game.pass(10_000);
  await game.tap('领取奖励');
  // Three taps since the chest came, but two requests. Ten seconds without an answer must be
  // enough to make the button work again.
  expect(game.sentOf(MailCmd.REQ_GETONE_MAIL)).toHaveLength(2);

  faults.silent = false;
  await game.loseLine();
  // he is told now of what he has got
  expect(await game.obtained()).toEqual(['铁皮箱']);
  // He asked more than once and got no answer, yet there is exactly one chest in the bag, and no
  // mail waits any longer.
  expect([game.bag[CHEST], game.hasDot('btnMail')]).toEqual([1, false]);
  // A second break must not announce the same chest again.
  await game.loseLine();
  await game.seesNo('铁皮箱');
});

test('what a full bag has no room for comes in mails of fifty places, and all say which bag it is', async () => {
  const game = await openMailbox();
  const { player } = game;
  // Fills the bag to its capacity first, so that nothing of the next gift fits in. Its 1 + 60
  // pieces then make 61 places, sent as one mail of 50 and one of 11.
  give(player!, [FATE, parameter(FateParam.CAPACITY)]);
  give(player!, [
    [FATE, 1],
    [FATE + 1, 60],
  ]);
  // the notice goes out behind a request
  await game.tap('btnClose');
  await game.tap('btnMail');
  await game.floats('神魂背包已满，放不下的东西已寄到邮箱');
  const late = game.rows('listMail').filter(([title]) => title!.includes('放不下'));
  expect(late).toHaveLength(2);
  await game.row('listMail', '神魂背包放不下的东西').tap();
  await game.tap('领取奖励');
  await game.floats('神魂背包已满，无法领取附件');
});

test('an attachment that the client has no row for costs nothing but itself', async () => {
  const game = await openMailbox();
  // The complaint about the unknown id is expected here and must not count as a failure.
  game.world.mishaps.allow('999999999');
  const stItems = [999_999_999, TICKET].map((dwItemId) => ({ dwItemId, dwItemNum: 77 }));
  game.player!.send(MailCmd.RET_MAIL_LIST, { mails: [{ dwMailID: 9, szTitle: '来自明天', stItems }] });
  await game.settle();
  // Both items have the amount 77, but it is read only once: the unknown one is left out and the
  // ticket is still drawn.
  expect(game.row('listMail', '来自明天').read('listItems')).toBe('77');
});
