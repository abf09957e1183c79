/*
 * Plays the mail feature through a client's requests on a bare server, made anew for each test.
 * Answers are compared as short strings, in which the number after the colon is the result code.
 * The tests cover full bags, parcels, repeated claims, expiry and a box that is too full.
 */
import { beforeEach, expect, test } from 'vitest';
import { MailCmd } from '#features/mail/MailCmd';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { leaveRoom } from '../../../../tests/harness/leaveRoom.ts';
import { Coin, countOf, DAY, type Goods, type Player, reward } from '../kit/index.ts';
import { sendMail } from './index.ts';

const SWORD = 110010;
/**
 * Numbers start at 1 in each box and the welcome is sent first, so the first letter that a test
 * sends is number 2.
 */
const WELCOME = 1;

let anna: BarePlayer;
let player: Player;

beforeEach(() => {
  anna = new BarePlayer(bareServer());
  player = anna.player;
});

const send = (title: string, goods?: Goods, keepDays?: number) =>
  sendMail(player, { title, text: '', goods, keepDays });

function mails() {
  anna.ask(MailCmd.REQ_MAIL_LIST);
  return anna.last(MailCmd.RET_MAIL_LIST)!.mails;
}

test('a claim with a full bag loses nothing, and claiming all takes the mails that fit', () => {
  send('swords', '110010_2|701002_50');
  leaveRoom(player, 1);
  // Two swords need two places and only one is free, so the mail stays whole and its 50 diamonds
  // aren't paid either.
  expect(anna.ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: 2 })).toEqual(['8.24:4']);
  expect(anna.ask(MailCmd.REQ_GET_ALLMAIL).slice(-4)).toEqual(['28.43', '8.24:12', '8.2', '8.24:4']);
  // The 400 include the 100 from the welcome, which did fit. The swords' mail adds its 50 and both
  // swords only after there are two places, which makes 450 and 3.
  expect([countOf(player, SWORD), countOf(player, Coin.YB)]).toEqual([1, 400]);
  leaveRoom(player, 2);
  anna.ask(MailCmd.REQ_GET_ALLMAIL);
  expect([countOf(player, SWORD), countOf(player, Coin.YB)]).toEqual([3, 450]);
  expect(anna.ask(MailCmd.REQ_GET_ALLMAIL)).toEqual(['8.24:16']);
});

test('a reward without room comes by mail, in parcels for which there can be room', () => {
  leaveRoom(player, 0);
  // The swords fill parcels of 50 places, so 120 become 50, 50 and 20. The gold needs no place and
  // is paid at once.
  reward(player, '110010_120|1_7');
  expect(countOf(player, Coin.GOLD)).toBe(20_007);
  // The notice of the full bag waits for `afterwards`, so it follows the answer to the next
  // request.
  expect(anna.ask(MailCmd.REQ_MAIL_LIST)).toEqual(['8.2', '8.24:19']);
  expect(
    mails()
      .slice(1)
      .map(({ stItems }) => stItems[0]!.dwItemNum),
  ).toEqual([50, 50, 20]);
});

test('nothing is claimed twice, deleted unclaimed, or taken from somebody else', () => {
  send('hers alone', '1_5');
  // Ben's box has its own numbers and holds only his welcome, so there is no mail 2 in it.
  expect(new BarePlayer(player.game, 'ben').ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: 2 })).toEqual(['8.24:2']);
  expect(anna.ask(MailCmd.DEL_READ_MAIL)).toEqual(['8.24:15']);
  anna.ask(MailCmd.REQ_MAIL_INFO, { dwMailID: WELCOME });
  // The welcome is read now but still has its goods, and that alone keeps it from being deleted in
  // either way.
  expect([anna.ask(MailCmd.DEL_ONE_MAIL, { dwMailID: WELCOME }), anna.ask(MailCmd.DEL_READ_MAIL)]).toEqual([
    ['8.24:17'],
    ['8.24:17'],
  ]);
  anna.ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: 2 });
  expect(anna.ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: 2 })).toEqual(['8.24:16']);
  // Claiming has marked mail 2 as read and emptied it, so it goes, while the welcome is passed
  // over without an error.
  expect(anna.ask(MailCmd.DEL_READ_MAIL)).toEqual(['8.24:18', '8.2']);
  expect(mails().map(({ dwMailID }) => dwMailID)).toEqual([WELCOME]);
});

test('mail waits for who is away, its days begin when he is back, and the welcome comes once', () => {
  const { game, id } = player;
  anna.leave();
  player = game.playerOf(id)!;
  send('brief', '1_5', 1);
  // The brief mail hasn't come yet and can't expire. On return its 1 day grows by the 60 missed,
  // to 61, so it lasts one day more. The welcome had come before with 30 days, and is gone.
  game.clock.skip(60 * DAY);
  anna = new BarePlayer(game);
  const titles = () => mails().map(({ szTitle }) => szTitle);
  expect([titles().includes('brief'), titles().includes('欢迎来到栖鸦城')]).toEqual([true, false]);
  game.clock.skip(DAY);
  expect(titles()).not.toContain('brief');
});

test('a box that is too full drops finished mails, and no others', () => {
  // Claimed, the welcome is the only finished mail among 106. It is dropped for room, while the
  // 105 unread ones all stay, even beyond the capacity.
  anna.ask(MailCmd.REQ_GETONE_MAIL, { dwMailID: WELCOME });
  for (let i = 0; i < 105; i++) send('more');
  expect(mails().map(({ szTitle }) => szTitle)).toEqual(Array(105).fill('more'));
});

test('the veteran keeps what other features have sent him', () => {
  // The title differs from that of the welcome, which is what the mail feature goes by when it
  // clears the veteran's box.
  const game = bareServer({ earlier: { veteran: (player) => sendMail(player, { title: '赛季奖励', text: '' }) } });
  const veteran = new BarePlayer(game, 'veteran');
  veteran.ask(MailCmd.REQ_MAIL_LIST);
  expect(veteran.last(MailCmd.RET_MAIL_LIST)?.mails.map(({ szTitle }) => szTitle)).toContain('赛季奖励');
});
