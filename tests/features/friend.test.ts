/*
 * Plays friendship, gifts, duels and blocking, partly on a client's screen and partly with a
 * `BarePlayer` that sends commands to the server. Players who are to meet share a world: the
 * second enters with the first one's `world` or is built on its `game`. Several tests write
 * straight into `circleOf` and `giftsOf`, so that limits such as 50 friends or 30 gifts are near
 * from the start. The outcome is read from the screen, the replies to `ask` or the player's own
 * record.
 */
import { expect, test } from 'vitest';
import { ChatCmd, ChatType } from '#features/chat/ChatCmd';
import { FriendCmd, RelationType } from '#features/friend/FriendCmd';
import { circleOf, giftsOf } from '../../world/server/game/friend/relations.ts';
import { Coin, DAY, type Player, tally } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

/**
 * `to` is exclusive, as in `slice`: 0 to 50 gives fifty ids, and ranges that don't overlap give
 * different people.
 */
const residents = (player: Player, from: number, to: number) =>
  player.zone.residents.slice(from, to).map(({ id }) => id);

/**
 * Waits for the count of friends, so that callers can go on to its tabs and rows at once.
 */
async function openFriends(game: Game): Promise<Game> {
  await game.tap('btnFriend');
  await game.sees('好友数量');
  return game;
}

test('two tabs become friends, exchange gifts and whisper, also to one who is away', async () => {
  const anna = await openFriends(await enterGame({ level: 30, items: { [Coin.SHIP_POINT]: 0 } }));
  const bert = await enterGame({ world: anna.world, username: 'bert', level: 30 });
  const [annasName, bertsName] = [anna.player!.name, bert.player!.name];
  expect(bert.hasDot('btnFriend')).toBe(false);
  await anna.tap('添加好友');
  await anna.write('inputName', `${bertsName}\n`);
  expect(anna.engine.TextInput.focused).toBeUndefined();
  await anna.row('listRecFriends', bertsName).tap('btnAdd');
  await anna.floats('好友申请已发送');

  await bert.until(() => bert.hasDot('btnFriend'), 'the dot');
  await openFriends(bert);
  await bert.tap('申请');
  // Fifty friends fill Anna's list, so Bert's yes is refused on her account. The application
  // survives that: with her list emptied, the same row can be agreed to.
  circleOf(anna.player!).friends = residents(anna.player!, 0, 50);
  await bert.row('listApp', annasName).tap('btnAgree');
  await bert.floats('对方的好友数量已达上限');
  circleOf(anna.player!).friends = [];
  await bert.row('listApp', annasName).tap('btnAgree');
  await bert.floats(`您与${annasName}已成为好友`);
  await bert.tap('好友');
  await bert.row('listFriends', annasName).tap('btnSendGift');

  await anna.tap('礼物');
  const gift = anna.row('listGifts', bertsName);
  // This tap isn't awaited, so the next one falls on the button before the answer. One request and
  // 10 points, not 20, show that the gift was taken once.
  gift.tap('btnOper');
  await gift.tap('btnOper');
  expect(await anna.obtained()).toEqual(['友情点×10']);
  expect([anna.sentOf(FriendCmd.REQ_GET_GIFT).length, anna.wealth(Coin.SHIP_POINT)]).toEqual([1, 10]);
  await bert.tap('礼物');
  await bert.sees('收到的礼物 1');

  setLevel(bert.player!, 41);
  await anna.press('Escape');
  await openFriends(anna);
  await anna.sees('41级');
  await anna.sees('（在线）');
  // Anna's window stays open, so Bert's leaving has to reach it by itself. Her whisper then goes
  // to somebody absent and has to wait for his return.
  bert.close();
  await anna.sees('（0分钟前）');
  await anna.row('listFriends', bertsName).tap('btnPM');
  await anna.write('inputWords', '灯收到了');
  await anna.tap('btnSend');
  const back = await enterGame({ world: anna.world, username: 'bert' });
  await back.sees(`${annasName}：灯收到了`);
  await back.tap('listMsg');
  await back.write('inputWords', '那就好');
  await back.tap('btnSend');
  await anna.sees('那就好');
});

test('who says yes while his card is being read is a friend there, too', async () => {
  const game = await enterGame({ level: 30 });
  const { friendManager, othersManager } = game.managers;
  const bert = new BarePlayer(game.world.game, 'bert');
  setLevel(bert.player, 30);
  // The player asks first, and Bert's own request then serves as his yes. The card that is open
  // has to drop its button without being asked for again.
  friendManager.addRelationReq(RelationType.FRIEND, bert.player.name, bert.player.id);
  othersManager.reqTargetInfo(bert.player.id);
  await game.sees('加为好友');
  bert.ask(FriendCmd.REQ_ADD_RELATION, { dwOnlyId: game.player!.id });
  await game.seesNo('加为好友');
  expect(game.find('btnChat')).toMatchObject({ gray: false });
});

test('gifts go out and come in up to the allowance, which midnight renews', async () => {
  const before = (player: Player) => {
    circleOf(player).friends = residents(player, 0, 40);
    // Of the 30 gifts a day 27 are collected already, from residents who aren't among the 40
    // waiting, so three are left to take.
    Object.assign(giftsOf(player), { waiting: residents(player, 0, 40), collected: residents(player, 100, 127) });
  };
  const game = await openFriends(await enterGame({ level: 30, before }));
  const shown = game.managers.friendManager.friend.map(({ dwOnlyId }) => dwOnlyId);
  // One gift by hand leaves 29 for the button that gives to the rest: 30 in the end, in the order
  // of the list.
  game.row('listFriends', 0).tap('btnSendGift');
  await game.tap('一键赠送');
  expect(giftsOf(game.player!).given).toEqual(shown.slice(0, 30));
  await game.tap('一键赠送');
  await game.floats('今日赠送次数已用完');

  await game.tap('礼物');
  const { given, waiting } = giftsOf(game.player!);
  const giver = game.player!.game.personOf(waiting.find((id) => !given.includes(id))!)!;
  game.row('listGifts', giver.name).tap('btnOper');
  await game.tap('一键领取');
  // Three places were left, at 10 points apiece. The count of requests below is still that of the
  // giving above: taking has added none.
  expect(await game.obtained()).toEqual(['友情点×30']);
  expect(game.sentOf(FriendCmd.REQ_GIVE_GIFT)).toHaveLength(2);
  await game.tap('一键领取');
  await game.floats('今日领取次数已用完');
  // At least 37 of the 40 gifts are still waiting, yet the dot is out, as no more can be taken
  // today.
  expect(game.managers.friendManager.view.imgTipGift.visible).toBe(false);

  await game.nextDay();
  expect(game.managers.friendManager.giftSent(shown[0]!)).toBe(false);
  expect(game.managers.friendManager.view.imgTipGift.visible).toBe(true);
});

test('a full list accepts nobody until a friend has gone, and it is not his namesake who goes', async () => {
  // With 49 friends one place is left for two applicants, so agreeing to both fills it and leaves
  // one in the list.
  const before = (player: Player) =>
    Object.assign(circleOf(player), { friends: residents(player, 0, 49), applicants: residents(player, 50, 52) });
  const game = await openFriends(await enterGame({ level: 30, before }));
  await game.tap('申请');
  await game.tap('全部同意');
  await game.floats('好友数量已达上限');
  await game.row('listApp', 0).tap('btnAgree');
  await game.floats('好友数量已满');

  await game.tap('好友');
  const present = game.rows('listFriends').map((texts) => texts.includes('（在线）'));
  // Those online stand before the others: in [true, true, false] the last true is at 1 and the
  // first false at 2. A true behind that false would break this.
  expect(present.lastIndexOf(true)).toBe(present.indexOf(false) - 1);
  const { friendManager } = game.managers;
  const [first, second] = friendManager.friend;
  // Gives the first friend the second one's name. Deleting the second row must go by id, or the
  // first could be struck out in his place.
  game.player!.send(FriendCmd.INFO_FRIEND_OL, { onlineState: 8, dwOnlyId: first!.dwOnlyId, szName: second!.szName });
  await game.tap('删除好友');
  await game.row('listFriends', 1).tap('btnPM');
  await game.tap('确 定');
  expect([first, second].map((one) => friendManager.isRelation(one!.dwOnlyId))).toEqual([true, false]);
  await game.sees('好友数量 49/50');
});

test('suggested residents say yes, the others keep their places, and the blacklist lets go', async () => {
  const game = await openFriends(await enterAsVeteran());
  await game.tap('添加好友');
  const before = game.rows('listRecFriends');
  await game.row('listRecFriends', 1).tap('btnAdd');
  await game.sees('好友数量10/50');
  // Row 1 may change when its resident becomes a friend. With that index cut from both snapshots,
  // the others must be the same in the same order.
  expect(game.rows('listRecFriends').toSpliced(1, 1)).toEqual(before.toSpliced(1, 1));
  await game.tap('全部添加');
  await game.sees('好友数量 15/50');
  await game.tap('黑名单');
  await game.row('listBlocked', 0).tap('btnDel');
  await game.tap('确 定');
  await game.sees('黑名单里没有人');
});

test('who was challenged reads of each duel in the chat, with the names as they are written, and can watch it', async () => {
  const game = await enterGame({ level: 30 });
  const rival = new BarePlayer(game.world.game, 'rival');
  rival.ask(FriendCmd.REQ_FIGHT, { taronlyid: game.player!.id });
  expect(rival.last(FriendCmd.RET_FIGHT)!.thecode).toBe(1);

  setLevel(rival.player, 30);
  // Both names look like markup, and have to come out in the chat letter for letter, not as a
  // format or a line break.
  rival.player.role.name = '{~甲|31|~}';
  game.player!.role.name = '<br/>';
  rival.ask(FriendCmd.REQ_FIGHT, { taronlyid: game.player!.id });
  game.player!.send(FriendCmd.RET_FIGHT, { thecode: 7 });
  await game.floats('对方阵容无效');
  game.managers.chatManager.openWithType(ChatType.SYSTEM);
  // Who wins isn't fixed beforehand, so the expected sentence takes the winner from the record of
  // the duel.
  const winner = rival.last(FriendCmd.RET_FIGHT)!.fightrecord!.win ? rival.player : game.player!;
  const story = `{~甲|31|~}向<br/>发起切磋，最终${winner.name}获得胜利！点击观看`;
  await game.sees(story);
  rival.ask(FriendCmd.REQ_FIGHT, { taronlyid: game.player!.id });
  expect(rival.last(FriendCmd.RET_FIGHT)!.thecode).toBe(9);
  const another = new BarePlayer(game.world.game, 'another');
  setLevel(another.player, 30);
  another.ask(FriendCmd.REQ_FIGHT, { taronlyid: game.player!.id });
  await game.sees(`${another.player.name}向<br/>发起切磋`);
  await game.tap('11?0');
  const field = await game.until(() => game.managers.combatChlgManager.curField, 'the replay');
  await game.until(() => field.combating && field.isOpen, 'its battle');
  // Two duels are reported by now; the attacker's name tells that this replay is the rival's and
  // not the later one.
  expect(field.getAtkerName()).toBe(rival.player.name);
  field.checkFinishChlg();
  await game.sees(story);
});

test('who is blocked disappears from the chat with all that he has said', async () => {
  const game = await enterGame({ level: 30 });
  const { chatManager, friendManager } = game.managers;
  const pest = new BarePlayer(game.world.game, 'pest');
  setLevel(pest.player, 30);
  pest.ask(ChatCmd.MSG_CHAT_INFO, { btChatType: ChatType.WORLD, szChatMsg: '喂喂喂' });
  await game.sees('喂喂喂');
  // The message shows outside the chat window as well as in it. Blocking has to clear both places,
  // hence the second look after closing.
  chatManager.openWithType(ChatType.WORLD);
  await game.sees('喂喂喂');
  friendManager.addRelationReq(RelationType.BLOCKED, pest.player.name, pest.player.id);
  await game.floats('黑名单');
  await game.seesNo('喂喂喂');
  chatManager.closeMe();
  await game.seesNo('喂喂喂');
});

test('who is blocked is neither heard nor told so, and a gift is given and taken once a day, also if it has waited', () => {
  const server = bareServer();
  const [anna, bert] = ['anna', 'bert'].map((name) => new BarePlayer(server, name)) as [BarePlayer, BarePlayer];
  for (const { player } of [anna, bert]) setLevel(player, 30);
  const [toAnna, toBert] = [{ dwOnlyId: anna.player.id }, { dwOnlyId: bert.player.id }];
  const whisper = { btChatType: ChatType.PRIVATE, szChatMsg: '喂', dwDestOnlyId: anna.player.id };
  // Bert isn't a friend yet, and gets the same reply that he will get when blocked. It therefore
  // tells him nothing about the block.
  expect(bert.ask(ChatCmd.MSG_CHAT_INFO, whisper)).toEqual(['2.9:3']);
  expect(bert.ask(FriendCmd.REQ_ADD_RELATION, { btType: 2, ...toAnna })).toEqual(['10.3:10']);
  anna.ask(FriendCmd.REQ_ADD_RELATION, toBert);
  expect(anna.ask(FriendCmd.REQ_ADD_RELATION, toBert)).toEqual(['10.3:21']);
  bert.ask(FriendCmd.REQ_ADD_RELATION, toAnna);

  // The id stands twice in the list but makes one gift, as `Recieve` shows below. Another on the
  // same day is refused.
  bert.ask(FriendCmd.REQ_GIVE_GIFT, { onlyids: [anna.player.id, anna.player.id] });
  expect(bert.ask(FriendCmd.REQ_GIVE_GIFT, { onlyids: [anna.player.id] })).toEqual(['10.3:18']);
  server.clock.skip(DAY);
  expect(anna.ask(FriendCmd.REQ_GET_GIFT, { onlyids: [bert.player.id, bert.player.id] })).toContain('10.3:16');
  expect(anna.last(FriendCmd.INFO_GIFT_LOG)!.Recieve).toBe(1);
  expect(anna.ask(FriendCmd.REQ_GET_GIFT, { onlyids: [bert.player.id] })).toEqual(['10.3:15']);
  // A new day lets Bert give again. Anna can take this one too, although she has taken yesterday's
  // today: a moment ago there was just nothing waiting.
  bert.ask(FriendCmd.REQ_GIVE_GIFT, { onlyids: [anna.player.id] });
  expect(anna.ask(FriendCmd.REQ_GET_GIFT, { onlyids: [bert.player.id] })).toContain('10.3:16');

  anna.ask(FriendCmd.REQ_ADD_RELATION, { btType: 1, ...toBert });
  // Bert still gets a reply to his whisper, his world message and his request, but nothing may be
  // added to what Anna has heard.
  const heard = anna.heard.length;
  expect(bert.ask(ChatCmd.MSG_CHAT_INFO, whisper)).toEqual(['2.9:3']);
  expect(bert.ask(ChatCmd.MSG_CHAT_INFO, { btChatType: ChatType.WORLD, szChatMsg: '喂' })).toEqual([
    ChatCmd.MSG_CHAT_INFO,
  ]);
  expect(bert.ask(FriendCmd.REQ_ADD_RELATION, toAnna)).toEqual(['10.30:0']);
  expect(anna.heard).toHaveLength(heard);
});

test('five friends are five people, and not one who was let go and taken again', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 30);
  const [first, second] = player.zone.residents;
  const befriend = (dwOnlyId = first!.id) =>
    anna.ask(FriendCmd.REQ_ADD_RELATION, { btType: RelationType.FRIEND, dwOnlyId });
  // Three rounds and the request after them befriend the same resident four times, which counts as
  // 1. The second resident makes it 2.
  for (let i = 0; i < 3; i++) {
    befriend();
    anna.ask(FriendCmd.REQ_DEL_RELATION, { btType: RelationType.FRIEND, dwOnlyId: first!.id });
  }
  befriend();
  expect(tally(player, 'madeFriend')).toBe(1);
  befriend(second!.id);
  expect(tally(player, 'madeFriend')).toBe(2);
});
