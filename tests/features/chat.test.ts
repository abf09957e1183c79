/*
 * Plays the chat as its users meet it: lines are typed in a client or spoken from the server's
 * side, then checked on the screen and in the chat manager's log. Small helpers open the window,
 * send words and read the log. A second entry with `world: game.world` is a new client on the same
 * server, which serves as a reload or, under another username, as another player. Delays, refusals
 * and broken lines come from `world.game.faults`, set close to the step that they are to hit.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { Phase } from '#features/chapionship/ChapionShipCmd';
import { ChatCmd, ChatType, MsgPos, PlayerInterCmd } from '#features/chat/ChatCmd';
import { RelationType } from '#features/friend/FriendCmd';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { championship } from '../../world/server/game/chapionship/index.ts';
import { announce, say, whisper } from '../../world/server/game/chat/index.ts';
import type { Resident } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';
import { keepStorage } from '../harness/keepStorage.ts';
import { skipTo } from './championships.ts';

/**
 * An item and no hero: the announcement test shows it with a count, and also asks for a card name
 * by this number to get the text for an invalid card.
 */
const TICKET = 320001;

async function openChat(game: Game): Promise<Game> {
  await game.tap('listMsg');
  await game.sees('聊 天');
  return game;
}

async function send(game: Game, words: string): Promise<void> {
  await game.write('inputWords', words);
  await game.tap('btnSend');
}

const chatOf = (game: Game) => game.managers.chatManager.view;
/**
 * Reads the log instead of the visible list, so it also works for channels whose tab isn't open
 * and before the window has been opened.
 */
const linesOf = (game: Game, channel: number) => game.managers.chatManager.log.lines(channel);

/** The rich text of the newest bubble. */
function lastBubble(game: Game) {
  const row = chatOf(game).listPMsg.cells.at(-1)!;
  return row.getChild('msg') as InstanceType<Game['engine']['RichText']>;
}

test('a line reaches the other tab once, and the next has to wait for its turn', async () => {
  const anna = await openChat(await enterGame({ level: 30 }));
  const bert = await enterGame({ world: anna.world, username: 'bert', level: 30 });
  await anna.write('inputWords', '汤好了 <&>');
  // Not awaited, so the second tap falls into the time before the answer; only one request may
  // leave.
  anna.tap('btnSend');
  await anna.tap('btnSend');
  expect(anna.sentOf(ChatCmd.MSG_CHAT_INFO)).toHaveLength(1);
  await bert.sees('汤好了 <&>');

  await send(anna, '再来一句');
  await anna.floats('发言过于频繁，请稍后再试');
  // Ten seconds satisfy the server's limit on frequency, so the next refusal comes from the fault
  // alone. The words have to be in the input after either kind.
  await anna.pass(10_000);
  anna.world.game.faults.refuse[ChatCmd.MSG_CHAT_INFO] = 0;
  await anna.tap('btnSend');
  expect(chatOf(anna).inputWords.text).toBe('再来一句');
});

test('what was begun in one channel waits there, also when the server refuses it after the tab was changed', async () => {
  const game = await openChat(await enterAsVeteran());
  await game.tap('公会');
  await game.write('inputWords', '只说给公会听');
  await game.tap('世界');
  expect(chatOf(game).inputWords.text).toBe('');
  await game.tap('公会');
  // The tap isn't awaited: the refusal arrives when the world tab is already showing. The words
  // must go back to the guild's draft and not into the input that happens to be open.
  game.world.game.faults.refuse[ChatCmd.MSG_CHAT_INFO] = 0;
  game.tap('btnSend');
  await game.tap('世界');
  expect(chatOf(game).inputWords.text).toBe('');
  await game.tap('公会');
  expect(chatOf(game).inputWords.text).toBe('只说给公会听');
});

// Links, HTML tags, styles and the game's own markup in turn; the last is plain text full of
// numbers and times, which must come through unaltered as well.
test.each([
  '{~点我|31|1~}',
  "<a href='31'>点我</a><img src='ui/baseUI/window.png'>",
  "<span style='color:#f00;font-size:99px'>大</span>",
  '{c:ff0000 s:99 大}{br}/n{i:ui/baseUI/window.png}{i:999}',
  '我(在线)等级:9 x5 3:07:20 05秒',
])('whatever a changed client sends is read as it was typed: %s', async (words) => {
  const game = await openChat(await enterGame({ level: 30 }));
  game.player!.role.name = '<br/>{i:1}';
  // Fields that belong to announcements and another speaker's name. The server has to drop them,
  // so the line shows under his own name, which itself looks like markup and is drawn as typed.
  const forged = { nChatStyle: MsgPos.NOTICE, btLine: 1, i32parm1: 5, szName: '点灯司' };
  game.managers.chatManager.sendRpcNotice(ChatCmd.MSG_CHAT_INFO, {
    btChatType: ChatType.WORLD,
    szChatMsg: `${words}{i:101}`,
    ...forged,
  });
  game.managers.chatManager.sendRpcNotice(ChatCmd.MSG_CHAT_INFO, { btChatType: ChatType.SYSTEM, szChatMsg: words });
  await game.floats('还不能在这个频道发言');

  // The `{i:101}` put behind the words is the one emoji that counts. It adds an image but nothing
  // to `plainText`, so the text must equal `words` and the image list must hold no picture out of
  // the sample.
  const { plainText, images, html } = lastBubble(game);
  expect(plainText).toBe(words);
  expect(images.map(({ src }) => src)).toEqual(['ui/talk/101.png']);
  expect(html).not.toMatch(/<a |<br/);
  expect(game.drawn).toContain(`<br/>{i:1}：${words}`);
  expect(game.drawn.join()).not.toContain('点灯司：');
});

test('a line is said as far as the input has taken it, and six emoji are all that can be picked', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  await send(game, `<${'灯'.repeat(60)}`);
  // Of the 61 characters typed the input keeps 49: the bracket and 48 lamps. The bracket is one
  // character when typed, though the log holds it escaped as four.
  expect(linesOf(game, ChatType.WORLD).at(-1)!.szChatMsg).toBe(`&lt;${'灯'.repeat(48)}`);

  await game.pass(10_000);
  await game.tap('btnEmoji');
  await game.tap('btnBigEmoji');
  // Seven taps for a limit of six; the seventh brings the message and adds nothing.
  for (let i = 0; i < 7; i++) await game.row('listEmoji', i).tap();
  await game.floats('每条消息最多使用6个表情');
  await game.tap('btnSend');
  const bubble = lastBubble(game);
  const moving = bubble.children.filter((child) => 'changeMotion' in child);
  // The moving emoji are children of their own, laid over the places that the text keeps for its
  // images. Each must sit 48 to the right of and below its image's position, or it would drift off
  // its gap.
  expect(moving.map(({ x, y }) => [x, y])).toEqual(bubble.images.map(({ x, y }) => [x + 48, y + 48]));
  expect(moving).toHaveLength(6);
});

test('a channel opens by level or by VIP', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  const { inputWords, btnSend } = chatOf(game);
  await game.tap('跨服');
  expect([inputWords.prompt, btnSend.disabled]).toEqual(['等级达到40级或VIP3可在此发言', true]);
  // He stays at level 30, so it is the VIP level alone that opens the channel, and it does so
  // while the tab is showing.
  setVip(game.player!, 3);
  await game.settle();
  await send(game, '隔壁的灯亮吗');
  await game.sees('隔壁的灯亮吗');
  await game.tap('公会');
  await send(game, '公会在哪');
  await game.floats('请先加入公会');
  // Without a guild the button is gray but still takes the tap, since the tap is what tells him
  // the reason. His words stay in the input.
  expect([inputWords.text, btnSend.gray]).toEqual(['公会在哪', true]);
});

test('lines left while he was away are all unread, each with its partner', async () => {
  const game = await enterAsVeteran();
  const isLit = () => game.find('listMsg').parent!.getChild('imgTipChat')!.visible;
  expect(isLit()).toBe(true);
  await openChat(game);
  // the talk whose line he has tapped
  await game.sees('抄完了，没过');
  const { log } = game.managers.chatManager;
  // The second talk is the one that the strip led to, so it is read; the first still waits with
  // its one line.
  expect([...log.partners.values()].map(({ unread }) => unread)).toEqual([1, 0]);
  // Putting away the open talk brings up the other one, and showing it marks it as read. The sign
  // in the city goes out only now that nothing is unread.
  await game.row('listPMTargets', 1).tap('imgClose');
  await game.sees('今天的灯送你了');
  expect([log.partners.size, log.unread(ChatType.PRIVATE)]).toEqual([1, 0]);
  await send(game, '再送一盏');
  expect(log.linesWith([...log.partners.keys()][0]!)).toHaveLength(3);
  await game.press('Escape');
  expect(isLit()).toBe(false);
});

test('a whisper that he has not read outlasts a lost line and a reload', async () => {
  // Called before the first entry, so that the second client finds what the first has stored about
  // read lines.
  keepStorage();
  const game = await openChat(await enterAsVeteran());
  const unread = ({ managers }: Game) => [...managers.chatManager.log.partners.values()].map((one) => one.unread);
  await game.loseLine();
  // A new line tells the old whispers again. They must not count as new: the opened talk stays at
  // 0 and the other at 1, here and in the second client.
  expect(unread(game)).toEqual([1, 0]);
  expect(unread(await enterAsVeteran({ world: game.world }))).toEqual([1, 0]);
});

test('a talkative friend wipes out nothing that another has said, and what is unanswered waits', async () => {
  const game = await enterGame({ level: 30 });
  const { zone, id } = game.player!;
  const [quiet, loud] = zone.residents as [Resident, Resident];
  // Looks the player up at each call, since he leaves and enters again during the test.
  const tell = (from: Resident, words: string) => whisper(from, zone.game.playerOf(id)!, { szChatMsg: words });
  // Each call enters anew and returns the words that the server tells this client, one list for
  // each person asked.
  const heardFrom = async (...people: Resident[]) => {
    const again = await enterGame({ world: game.world });
    return people.map((one) => again.managers.chatManager.log.linesWith(one.id).map(({ szChatMsg }) => szChatMsg));
  };
  game.close();
  tell(quiet, '你的伞在我这里');
  for (let i = 0; i < 130; i++) tell(loud, `第${i}句`);
  const [fromQuiet, fromLoud] = await heardFrom(quiet, loud);
  expect(fromQuiet).toEqual(['你的伞在我这里']);
  // Of 130 lines, numbered from 0, the last 100 are kept, so the first one told is 第30句. The limit
  // holds for each talk by itself, otherwise the single line of the quiet one would be gone.
  expect([fromLoud![0], fromLoud!.length]).toEqual(['第30句', 100]);

  whisper(zone.game.playerOf(id)!, loud, { szChatMsg: '慢点说' });
  // Before his answer all 100 kept lines were told; once he has answered, the talk comes back with
  // 30.
  expect((await heardFrom(loud))[0]).toHaveLength(30);
});

test('what he has read stays read while somebody else plays in another tab', async () => {
  keepStorage();
  const game = await enterAsVeteran();
  const other = await enterGame({ world: game.world, username: 'bert', level: 30 });
  await openChat(game);
  const { log } = game.managers.chatManager;
  const read = log.unread(ChatType.PRIVATE);
  // A public line reaches both clients. What the other one stores about it must not touch the
  // marks of the first, so the count of unread whispers is the same after the next entry.
  say(other.player!.zone.residents[0]!, ChatType.WORLD, { szChatMsg: '谁的灯掉了' });
  await other.settle();
  const again = await enterAsVeteran({ world: game.world });
  expect(again.managers.chatManager.log.unread(ChatType.PRIVATE)).toBe(read);
});

test('what he has read in public, or said himself, is not unread after a reload', async () => {
  keepStorage();
  const game = await openChat(await enterGame({ level: 30 }));
  const [speaker] = game.player!.zone.residents;
  say(speaker!, ChatType.WORLD, { szChatMsg: '谁的灯掉了' });
  // The world channel is showing when the line arrives, which counts as reading it; the new client
  // has to know that.
  await game.sees('谁的灯掉了');
  expect((await enterGame({ world: game.world })).managers.chatManager.log.unread(ChatType.WORLD)).toBe(0);
});

test('after a reload the strip in the city shows what was said last, not the whispers that are told last', async () => {
  const game = await enterAsVeteran();
  await game.sees('抄完了，没过');
  // Makes the public line clearly later than the whispers. On entering, the whispers are told
  // after it, so the strip has to choose by the time of speaking and not by the order of arrival.
  await game.pass(5000);
  say(game.player!.zone.residents[0]!, ChatType.WORLD, { szChatMsg: '谁的灯掉了' });
  await (await enterAsVeteran({ world: game.world })).sees('谁的灯掉了');
});

test('a tap on a whisper in the strip leads to that talk, also if he has put it away', async () => {
  const game = await openChat(await enterAsVeteran());
  const newest = () => chatOf(game).listPMMsg.array.at(-1);
  const partner = () => game.rows('listPMTargets')[chatOf(game).listPMTargets.selectedIndex];
  expect(newest()).toMatchObject({ szChatMsg: '抄完了，没过。{i:204}' });
  await send(game, '再抄一遍');
  await game.sees('再抄一遍');
  const [whisper, him] = [newest(), partner()];
  await game.tap('imgClose');
  // Compares the objects themselves: another talk is showing after the first was put away. The
  // strip still holds the whisper, and opening the chat through it must bring back the same line
  // and select its partner.
  expect(newest()).not.toBe(whisper);
  await game.tap('btnClose');
  await openChat(game);
  expect(newest()).toBe(whisper);
  expect(partner()).toEqual(him);
});

test('what was said in any public channel is still there after a reload', async () => {
  const { WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP } = ChatType;
  const channels = [WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP];
  const game = await enterGame({ level: 30 });
  // Spoken on the server, past the limits of level and VIP, so a player of level 30 can fill
  // channels in which he couldn't write by hand.
  for (const channel of channels) say(game.player!, channel, { szChatMsg: '谁的灯掉了' });
  const again = await enterGame({ world: game.world });
  const isThere = (channel: number) => linesOf(again, channel).some(({ szChatMsg }) => szChatMsg === '谁的灯掉了');
  // Comparing the lists instead of a count names the channel that has lost its line.
  expect(channels.filter(isThere)).toEqual(channels);
});

test('a full channel drops its oldest line under a reader without moving what he reads; a ban clears a speaker out', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  const [loud, other] = game.player!.zone.residents;
  // A channel holds 100 lines, so 第10句 to 第109句 remain and index 40 is 第50句. Even numbers are from
  // `other`, odd ones from `loud`.
  for (let i = 0; i < 110; i++) say(i % 2 ? loud! : other!, ChatType.WORLD, { szChatMsg: `第${i}句` });
  await game.sees('第109句');
  chatOf(game).listPMsg.scrollTo(40);
  await game.sees('第50句');
  say(loud!, ChatType.WORLD, { szChatMsg: '又一句' });
  await game.settle();
  // The new line pushes out 第10句 and everything moves up by one. The list has to start at 39 for
  // 第50句 to stay where the reader has it.
  expect(chatOf(game).listPMsg.startIndex).toBe(39);
  expect(linesOf(game, ChatType.WORLD)).toHaveLength(100);

  game.player!.send(ChatCmd.MSG_BLOCK, { blockplayeronlyid: loud!.id });
  await game.settle();
  // `loud` had the 50 odd lines from 11 to 109 and the one said last. The 49 even ones from 12 to
  // 108 are left, so the strip ends with 第108句.
  expect(linesOf(game, ChatType.WORLD)).toHaveLength(49);
  await game.tap('btnClose');
  await game.sees(`${other!.name}：第108句`);
});

test('residents talk on, and a lost line tells nothing twice', async () => {
  const game = await enterGame();
  const before = linesOf(game, ChatType.WORLD).length;
  await game.pass(200_000);
  const said = linesOf(game, ChatType.WORLD).map(({ szChatMsg }) => szChatMsg);
  expect(said.length).toBeGreaterThan(before);
  await game.loseLine();
  const told = linesOf(game, ChatType.WORLD).map(({ szChatMsg }) => szChatMsg);
  // The server may tell fewer lines than were there, but they must be the end of the same talk, in
  // order and without repeats. Telling none fails too, because `slice(-0)` gives the whole list.
  expect(told).toEqual(said.slice(-told.length));
});

test.each([
  ['before the server has heard it', 0, '灯呢'],
  ['with the answer', 1, ''],
])('when the line breaks %s, his words are in the input or in the channel', async (_, cutIn, left) => {
  const game = await openChat(await enterGame({ level: 30 }));
  await game.write('inputWords', '灯呢');
  game.tap('btnSend');
  // Set after the tap, which isn't awaited, so the line breaks while his words are on their way:
  // with 0 before the server takes them, with 1 together with its answer.
  game.world.game.faults.cutIn = cutIn;
  await game.pass(1000);
  await game.until(() => game.player?.entered, 'the way back');
  await game.pass(2000);
  await openChat(game);
  expect(chatOf(game).inputWords.text).toBe(left);
  // The words are in exactly one place. If they are back in the input the channel has none,
  // otherwise it has them once; in both or in neither they would be doubled or lost.
  expect(linesOf(game, ChatType.WORLD).filter(({ szChatMsg }) => szChatMsg === '灯呢')).toHaveLength(left ? 0 : 1);
});

test('a shared hero is a link, and keeps its number however often it is drawn', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  const [hero] = heroesOf(game.player!);
  game.managers.chatManager.sendRpcNotice(CardCmd.REQ_CARD_OPER, {
    opttype: 2,
    param1: hero!.cardonlyid,
    param2: ChatType.WORLD,
  });
  await game.sees('大家看看我这个');
  // The number after the question mark is the place in the list that `displayByChatMsg` reads. The
  // hero has been drawn more than once by now, yet only place 0 is filled and 1 is still empty.
  expect(lastBubble(game).html).toContain("href='75?0'");
  const { ChatItem } = await import('#features/chat/ChatItem');
  expect([0, 1].map((n) => ChatItem.displayByChatMsg(n)?.display.cardid)).toEqual([hero!.cardid, undefined]);
});

test('announcements fill their placeholders; a name brings no link but its own', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  await game.tap('系统');
  // A name in the shape of a link. It must appear as typed, and the only link in the line must be
  // the one to his own card.
  game.player!.role.name = '{点我|31}';
  announce(game.player!, 102, { numbers: [TICKET, 5] });
  announce(game.player!, 11, { numbers: [3] });
  announce(game.player!, 11, { numbers: [7] });
  await game.sees('{点我|31}升到VIP7，');
  await game.sees(']×5。');
  // Of the two VIP announcements only that of level 7 reaches the channel.
  await game.seesNo('VIP3');
  const { szChatMsg } = linesOf(game, ChatType.SYSTEM).at(-1)!;
  const ownLink = `53?${game.player!.id}`;
  expect(szChatMsg.match(/href='[^']*'/g)).toEqual([`href='${ownLink}'`]);
  await game.tap(ownLink);
  expect(game.sentOf(PlayerInterCmd.EQUIP_INOF), 'nobody looks at his own card').toEqual([]);

  const { NoticeDef } = await import('#features/chat/NoticeDef');
  // One entry without an item, then the same item twice, with counts 2 and 1. The last case below
  // expects the empty entry to be left out and a count of 1 not to be written.
  const BoardItems = [1, 2, 1].map((itemcount, i) => ({ itemid: i ? 701003 : 0, itemcount }));
  // Puts `n` in the second place of `nParam` and asks for index 1. Tags are stripped so that the
  // patterns see the bare text, but entities such as `&nbsp;` remain.
  const fill = (kind: number, n: number) =>
    NoticeDef.fillFmtedMsg({ nID: 102, szSrcName: [], onlyids: [], nParam: [0, n], BoardItems }, kind, 1).replace(
      /<.*?>/g,
      '',
    );
  // Kind, number and expected text. The lookahead `(?!无效)` matters where a name is expected,
  // because the text for an invalid number is written in the same script and would otherwise pass.
  const cases = [
    [NoticeDef.CARD_NAME, 2101050, /^\[\p{Script=Han}+\]$/u],
    [NoticeDef.CARD_LEV, 2101050, /^\[5\]$/],
    [NoticeDef.CARD_NAME, TICKET, /^\[无效的卡牌ID:320001\]$/],
    [NoticeDef.CARD_NAME, 1, /^$/],
    [NoticeDef.MONSTER_NAME, 10011, /^(?!无效)\p{Script=Han}+$/u],
    [NoticeDef.SKILL_NAME, 210101, /^(?!无效)\p{Script=Han}+$/u],
    [NoticeDef.MAP, 7, /^无效的地图：7$/],
    [NoticeDef.RANDOM_ITEM_N_NUM, 0, /^\[金币\]×2&nbsp;\[金币\]&nbsp;$/],
  ] as const;
  for (const [kind, n, expected] of cases) expect(fill(kind, n), `kind ${kind}`).toMatch(expected);
});

test('the banner takes the urgent first and leaves when it is done; a crowded barrage waits for a lane', async () => {
  const game = await enterGame();
  const player = game.player!;
  announce(player, 103, { numbers: [50] });
  player.send(ChatCmd.MSG_CHAT_INFO, { btChatType: ChatType.SYSTEM, szChatMsg: '急事', nChatStyle: MsgPos.NOTICE });
  const running = () => game.drawn.filter((text) => /急事|加菜/.test(text));
  await game.until(() => running().length === 2, 'both texts');
  // It was sent second and yet runs first. The other follows, and only when both are through does
  // the banner leave the stage.
  expect(running()[0]).toBe('急事');
  await game.until(() => !game.engine.stage.getChild('pMSg'), 'the end of the banner');

  const long = `<br/>${'灯'.repeat(60)}`;
  // Nine long texts at once are more than the lanes can take, so seven are on the screen after 14
  // seconds. They fly by without being kept in the system channel.
  for (let i = 0; i < 9; i++)
    player.send(ChatCmd.MSG_CHAT_INFO, {
      btChatType: ChatType.SYSTEM,
      szChatMsg: `${long}{i:101}`,
      nChatStyle: MsgPos.BULLET,
    });
  await game.pass(14_000);
  expect(game.screen.nodes().filter((node) => 'plainText' in node && node.plainText === long)).toHaveLength(7);
  expect(linesOf(game, ChatType.SYSTEM).some(({ szChatMsg }) => szChatMsg.includes(long))).toBe(false);
});

test('a whisper goes to the partner for whom it was written, however long the platform looks at it', async () => {
  const game = await openChat(await enterAsVeteran());
  const { PfApi } = await import('#pf/PfApi');
  const answers: (() => void)[] = [];
  // Holds each answer back until the test gives it, so that he can change the partner while his
  // line is being looked at. `false` lets the words pass.
  PfApi.getMe().checkContentSensitive = (text, answer) => void answers.push(() => answer(false, text));
  const [, second] = game.managers.chatManager.log.partners.keys();
  await send(game, '只跟你说');
  await game.tap('btnSend');
  const { btnSend } = chatOf(game);
  // State 2 means that a line is under way. The tap before it must not send a second one, and the
  // state has to last through the check and the server's delay: it still holds after 200 of the
  // 500.
  expect(btnSend.state).toBe(2);
  await game.row('listPMTargets', 0).tap();
  game.world.game.faults.delay = 500;
  for (const answer of answers) answer();
  await game.pass(200);
  expect(btnSend.state).toBe(2);
  await game.pass(1000);
  expect(btnSend.state).not.toBe(2);
  // He has moved to the other talk in the meantime, so the receiver must have been fixed when he
  // tapped and not when the answer came.
  expect(game.sentOf(ChatCmd.MSG_CHAT_INFO)).toMatchObject([{ dwDestOnlyId: second, szChatMsg: '只跟你说' }]);
  // the answer is, his own words aren't
  expect(game.managers.chatManager.log.partners.get(second!)!.unread).toBe(1);
});

test('who writes on while the platform looks at his line keeps what he adds', async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  const { PfApi } = await import('#pf/PfApi');
  let answer = () => {};
  PfApi.getMe().checkContentSensitive = (text, checked) => {
    answer = () => checked(false, text);
  };
  await send(game, '晚上好');
  await game.write('inputWords', '晚上好有人吗');
  // Only the part that was sent is taken out of the input: of 晚上好有人吗 the first three characters go
  // and 有人吗 stays.
  answer();
  await game.settle();
  expect(game.sentOf(ChatCmd.MSG_CHAT_INFO)).toMatchObject([{ szChatMsg: '晚上好' }]);
  expect(chatOf(game).inputWords.text).toBe('有人吗');
});

test('who is no friend any more hears nothing, and the button shows it', async () => {
  const game = await openChat(await enterAsVeteran());
  await game.tap('私聊');
  await game.row('listPMTargets', 0).tap();
  const { btnSend } = chatOf(game);
  expect(btnSend.gray).toBe(false);
  const [partner] = game.managers.chatManager.log.partners.values();
  game.managers.friendManager.delRelationReq(RelationType.FRIEND, partner!.szName, partner!.dwOnlyId);
  await game.settle();
  // The talk stays open and he touches nothing; the button has to follow the change of the friend
  // list by itself.
  expect(btnSend.gray).toBe(true);
});

test('who reads the talk of a championship that ends is brought back to the world', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, championship, Phase.PREPARE);
  await openChat(game);
  await game.tap('冠军');
  expect(game.read('labTitle')).toBe('冠军赛');
  // The channel ends while its tab is showing, so the window has to leave it unasked instead of
  // keeping a tab in which nobody can speak.
  await skipTo(game, championship, 'end');
  await game.floats('该频道已关闭');
  expect(game.read('labTitle')).toBe('世界');
});

test("the link in a line of the game's own leads to its action", async () => {
  const game = await openChat(await enterGame({ level: 30 }));
  await game.tap('系统');
  // The same markup stays plain text when a client sends it, as the samples above show; coming
  // from the server in the system channel it becomes a link. The label is 25 characters long and
  // must still be found and tapped as one text.
  game.player!.send(ChatCmd.MSG_CHAT_INFO, {
    btChatType: ChatType.SYSTEM,
    szChatMsg: `{~${'去看看好友'.repeat(5)}|29|a|b~}`,
  });
  await game.sees('去看看好友');
  await game.tap('去看看好友'.repeat(5));
  await game.sees('好友数量');
});
