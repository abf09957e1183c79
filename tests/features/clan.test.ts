/*
 * Plays the guild through one or two clients: founding, admission, posts, bosses, packets,
 * auctions, skills and recruiting. Where something must happen that the player at hand doesn't do
 * himself, the tests change the server's state directly with accept, dismiss, appoint or pay, and
 * then check that the client catches up. Two clients in one world share its guilds, its clock and
 * its faults, so a delay or refusal that is set must be lifted before the steps that need normal
 * answers. The helpers at the top found a guild, open the hall and carry out one boss fight.
 */
import { expect, test } from 'vitest';
import type { RichText } from '#engine';
import { ChatType } from '#features/chat/ChatCmd';
import { ClanBossCmd } from '#features/clan/boss/ClanBossCmd';
import { ClanCmd } from '#features/clan/ClanCmd';
import { ClanTaskCmd } from '#features/clan/task/ClanTaskCmd';
import { ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { guildOf, guildsOf } from '../../world/server/game/clan/guilds.ts';
import { accept, appoint, dismiss } from '../../world/server/game/clan/membership.ts';
import { careerOf, tellAllOf, tellSeat } from '../../world/server/game/clan/records.ts';
import { powerOf, teamOf } from '../../world/server/game/format/index.ts';
import { Coin, FAILED, pay } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/**
 * Holds tags, a bare ampersand, a colour code, quotes and an entity that is already escaped.
 * Escaping or unescaping once too often anywhere on the way to the screen would change it.
 */
const ODD_NOTICE = `<b>甲&乙</b> {c:ff0000 "丙"} &lt;`;

/**
 * Passing the world of another client puts both players into it, which the tests with two members
 * depend on.
 */
const newcomer = (username: string, world?: Game['world']) =>
  enterGame({ username, world, level: 60, items: { [Coin.YB]: 5000, [Coin.GOLD]: 100_000 } });

async function fromHall(game: Game, target: string): Promise<void> {
  // The hall's button is tapped only while the hall is closed, so this works from the main screen
  // as well as from the hall itself.
  if (!game.managers.clanManager.isOpen) await game.tap('btnClan');
  await game.tap(target);
}

/** Anna founds a guild that wants approval, and Bert applies and is admitted. Both stand in the hall. */
async function twoInAGuild(): Promise<[Game, Game]> {
  const anna = await newcomer('anna');
  await anna.tap('btnClan');
  await anna.tap('创建公会');
  await anna.write('iName', '两盏灯');
  await anna.write('iNotice', ODD_NOTICE);
  await anna.within('boxVerify').tap('btnNext');
  await anna.tap('btnCreate');
  await anna.sees('（1级）');
  // The dot has to be absent now, or its presence after the application would prove nothing.
  expect(anna.hasDot('btnMember')).toBe(false);

  const bert = await newcomer('bert', anna.world);
  await bert.tap('btnClan');
  await bert.write('iSearch', '两盏');
  await bert.tap('btnSearch');
  await bert.row('listGuild', '两盏灯').tap('btnApply');
  await bert.sees('已申请');

  await anna.settle();
  expect(anna.hasDot('btnMember')).toBe(true);
  await anna.tap('btnMember');
  await anna.tap('btnApp');
  await anna.row('listApply', bert.player!.name).tap('btnYes');
  // One press puts away the applications, the other the list of members, which leaves Anna in the
  // hall.
  await anna.press('Escape');
  await anna.press('Escape');
  await bert.sees('2/30');
  return [anna, bert];
}

/**
 * Needs the boss window to be open and a fight to be left. It waits for a first round, has the
 * field finish the fight, checks the damage and closes the result. It ends in the boss window
 * again, so it can be called twice in a row.
 */
async function fight(game: Game, field: 'clanBossField' | 'clanLeaderField'): Promise<void> {
  await game.tap('btnChlg');
  await game.until(() => game.managers[field].curRound > 0, 'the first round');
  game.managers[field].checkFinishChlg();
  await game.sees('统 计');
  // by it the members are ranked
  await game.sees('总伤害');
  expect(Number(game.read('labTotalDmg'))).toBeGreaterThan(0);
  await game.pass(1500);
  await game.press('Escape');
  await game.sees('剩余挑战');
}

test('a founder admits, promotes and expels, and the post decides what shows; the notice survives its edits', async () => {
  const [anna, bert] = await twoInAGuild();
  // Founding costs 300: a newcomer starts with 5000.
  expect(anna.wealth(Coin.YB)).toBe(4700);
  expect(bert.read('htmlNotice2')).toBe(ODD_NOTICE);
  expect(() => bert.find('btnNotice')).toThrow();
  await bert.tap('btnMember');
  await bert.seesNo('入会申请');

  await anna.tap('btnMember');
  await anna.row('listMass', bert.player!.name).tap('btnOper');
  // Bert's list of members is open all the while, so the entry for applications must appear in it
  // without his opening it again.
  await anna.tap('任命副会长');
  await anna.sees('副会长：1/2');
  await bert.sees('入会申请');
  await bert.press('Escape');

  // Both texts differ from the notice in force, so the button for saving is active each time. The
  // second edit starts from what the first has stored, which would show an escape that piles up.
  for (const typed of [`${ODD_NOTICE}<`, `${ODD_NOTICE}&`]) {
    await bert.tap('btnNotice');
    await bert.write('inputMsg', typed);
    // which only puts away his phone's keyboard
    await bert.tap('imgCloseTip');
    await bert.tap('btnEnter');
    expect(bert.read('htmlNotice2')).toBe(typed);
  }
  await bert.tap('btnNotice');
  // what another officer writes meanwhile isn't taken back by who changes nothing
  const guild = guildOf(bert.player!)!;
  // Written straight into the server's record and told to the members while Bert's editor is open
  // with the older text.
  guild.papers.notice = '灯下见';
  tellAllOf(guild);
  await bert.settle();
  // The button is gray but still takes the tap, and answers with the reason.
  expect(bert.find('btnEnter')).toMatchObject({ gray: true });
  await bert.tap('btnEnter');
  await bert.floats('宣言没有改动');

  await anna.row('listMass', bert.player!.name).tap('btnOper');
  await anna.tap('踢出公会');
  await anna.tap('确 定');
  await bert.settle();
  await bert.seesNo('公会宣言');
  await bert.tap('btnClan');
  await bert.sees('加入公会');
  await bert.press('Escape');
  await bert.tap('btnMail');
  await bert.sees('离开公会');
});

test('who is let in while he writes in the chat is not called away from there, and who founds a guild is told why he is', async () => {
  const game = await newcomer('anna');
  await game.tap('listMsg');
  await game.tap('inputWords');
  const { zone } = game.player!;
  // Any guild with a free place will do. The server admits him while his cursor is in the chat,
  // and the hall must not open over it.
  accept(guildsOf(zone).find(({ freePlaces }) => freePlaces)!, game.player!);
  await game.seesNo('公会总活跃');
  expect(game.managers.chatManager.isOpen).toBe(true);

  const founder = await newcomer('bert');
  await founder.tap('btnClan');
  await founder.tap('创建公会');
  await founder.write('iName', '两盏灯');
  // Here the form for founding is open, and it has lost its purpose: he is told so and is led to
  // the hall.
  accept(guildsOf(founder.player!.zone).find(({ freePlaces }) => freePlaces)!, founder.player!);
  await founder.floats('你已加入公会');
  await founder.sees('公会总活跃');
});

test("who challenges a boss just as others fell it is told so, and isn't led against the next one", async () => {
  const [anna, bert] = await twoInAGuild();
  for (const game of [anna, bert]) await game.tap('btnBoss');
  // This is the server's live record, not a copy: the life written here decides the fight, and the
  // chapter read below has moved on to 2.
  const siege = guildOf(anna.player!)!.state('clanBoss', () => ({ life: 0, chapter: 0 }));
  siege.life = 1;
  // Neither tap is awaited, so both challenges are under way together. Bert's goes first and fells
  // the boss with its one life left; Anna's comes too late and must not cost her one of her two
  // attempts.
  bert.tap('btnChlg');
  anna.tap('btnChlg');
  await anna.floats('该首领已被击败');
  expect([siege.chapter, anna.read('labTimes')]).toEqual([2, '2/2']);
  expect(anna.managers.clanBossField.isOpen).toBe(false);
});

test('two members wear down one boss, share a packet and outbid each other', async () => {
  const [anna, bert] = await twoInAGuild();
  for (const game of [anna, bert]) {
    await game.tap('btnBoss');
    await fight(game, 'clanBossField');
  }
  await anna.settle();
  expect(anna.rows('listDmg').flat()).toEqual(expect.arrayContaining([anna.player!.name, bert.player!.name]));
  for (const game of [anna, bert]) await game.press('Escape');

  // all of a day's donations earn a packet
  await anna.tap('btnQuest');
  // The first donation goes through at once, the second and third ask for a confirmation.
  for (let i = 0; i < 3; i++) {
    await anna.tap('btnDonate');
    if (i) await anna.tap('btnSure');
    await anna.obtained();
  }
  await anna.press('Escape');
  expect(bert.hasDot('btnRedBag')).toBe(false);
  await anna.tap('btnRedBag');
  await anna.row('listWelfare', '捐献').tap('send');
  await anna.press('Escape');
  await bert.settle();
  expect(bert.hasDot('btnRedBag')).toBe(true);
  await bert.tap('btnRedBag');
  const gold = bert.wealth(Coin.GOLD);
  await bert.row('listGet', 0).tap();
  await bert.obtained();
  // A lower bound, since the size of a share isn't fixed here. It is measured against the gold
  // Bert had just before he took it.
  expect(bert.wealth(Coin.GOLD) - gold).toBeGreaterThanOrEqual(4000);
  await bert.row('listGet', 0).tap();
  await bert.sees('7/8');
  for (let i = 0; i < 2; i++) await bert.press('Escape');

  // Skipping on one client moves the clock of the shared world, so the call to the auction reaches
  // Bert as well.
  await anna.skip(10 * HOUR + MINUTE);
  for (const game of [anna, bert]) {
    await game.sees('公会拍卖开启中');
    await game.tap('确 定');
  }
  const diamonds = anna.wealth(Coin.YB);
  // The order matters: Anna bids first, and Bert's client settles before his turn so that he
  // outbids her at the price she has raised.
  for (const game of [anna, bert]) {
    await game.settle();
    await game.row('listItem', 0).tap('once');
    await game.tap('btnSure');
  }
  expect(bert.row('listItem', 0).texts).toContain('已竞价');
  // she looks at it already, so she isn't asked whether she wants to
  await anna.floats('被其他玩家竞价');
  expect(anna.wealth(Coin.YB)).toBeLessThan(diamonds);
  // MarketItemBox: what the next bid costs after these two
  expect(anna.row('listItem', 0).texts).toContain('440');
  // Buying at the fixed price takes the lot away for both, so each list must be shorter by one,
  // Anna's without her doing anything.
  const onOffer = anna.rows('listItem').length;
  await bert.row('listItem', 0).tap('fixed');
  await bert.tap('btnSure');
  await anna.settle();
  for (const game of [anna, bert]) expect(game.rows('listItem')).toHaveLength(onOffer - 1);
  await anna.press('Escape');
  await anna.open(anna.managers.mailManager);
  await anna.row('listMail', '竞拍退款').tap();
  await anna.tap('领取奖励');
  // Equal to her purse before the bid: the refund in the mail is the whole amount she had paid.
  expect(anna.wealth(Coin.YB)).toBe(diamonds);
});

test('skills reach the heroes while the player is in the guild; a refused leaving wipes nothing, and a second one makes him wait', async () => {
  // just enough for the five steps that follow
  const game = await enterAsVeteran({ items: { [Coin.CLAN_CONTRI]: 270 + 240 + 220 + 200 + 180 } });
  expect(game.hasDot('btnClan')).toBe(true);
  const { MyLogicData } = await import('#gamePlay/proxys/renderImpl/MyLogicData');
  const { CardTool } = await import('#features/card/CardTool');
  // Compares the power the client works out with the server's, hero by hero in the order of the
  // team and then in total. It returns the client's total, so that the caller can compare it
  // before and after a change.
  const agree = () => {
    const { members } = teamOf(game.player!);
    const cards = members.map(({ hero }) => CardTool.getCard(hero.cardonlyid!)!);
    expect(cards.map(({ Cp }) => Cp)).toEqual(members.map(({ hero }) => strengthOf(hero, ownedBy(game.player!)).power));
    expect(MyLogicData.getCP()).toBe(powerOf(game.player!));
    return MyLogicData.getCP();
  };
  const before = agree();
  await fromHall(game, 'btnSkill');
  for (const job of ['战士', '刺客', '法师', '坦克', '辅助']) {
    await game.within('tabJob').tap(job);
    await game.tap('btnUp');
  }
  expect(game.wealth(Coin.CLAN_CONTRI)).toBe(0);
  const raised = agree();
  expect(raised).toBeGreaterThan(before);
  await game.tap('竞技技能');
  await game.floats('该职业的基础技能升到第6层后开启');
  await game.press('Escape');

  const leave = async () => {
    await fromHall(game, 'btnMember');
    await game.tap('退出公会');
    await game.skip(6000);
    await game.tap('确 定');
  };
  // The server is made to refuse this one command until the entry is deleted again. The name of
  // the guild must outlast the refused attempt.
  game.world.game.faults.refuse[ClanCmd.REQ_EXIT] = FAILED;
  await leave();
  expect(MyLogicData.guildName).toBe('今晚吃面');
  delete game.world.game.faults.refuse[ClanCmd.REQ_EXIT];
  await leave();
  expect(MyLogicData.guildName).toBe('');
  // The earlier value was taken before the five upgrades, so falling below it shows that the
  // skills he already had at the start lapse too.
  expect(agree()).toBeLessThan(before);
  expect(game.hasDot('btnClan')).toBe(false);

  // Both values are in seconds: 4.5 hours are 16,200, and the message rounds the rest of the wait
  // up to 5 hours.
  careerOf(game.player!).waitsUntil = game.player!.now + 4.5 * 3600;
  await game.tap('btnClan');
  await game.row('listGuild', 0).tap('btnApply');
  await game.floats('退出公会不久，5小时后才能加入或创建公会');
});

test('a chest that the guild has filled opens once a day, and else shows what is in it; a donation counts after a lost line', async () => {
  const game = await enterAsVeteran();
  await fromHall(game, 'btnQuest');
  await game.row('listRwd', 0).tap('btnBox');
  expect(await game.obtained()).not.toEqual([]);
  await game.row('listRwd', 0).tap('btnBox');
  await game.sees('已领取');
  await game.press('Escape');
  await game.tap('btnDonate');
  await game.obtained();

  await game.loseLine();
  await fromHall(game, 'btnQuest');
  expect(game.read('lanDonate')).toBe('1/3');
  await game.nextDay();
  expect(game.read('lanDonate')).toBe('0/3');
  // On the new day the guild hasn't filled the chest yet, so the same tap shows the contents. One
  // request in all means that neither this tap nor the second one of the day before reached the
  // server.
  await game.row('listRwd', 0).tap('btnBox');
  await game.sees('奖励预览');
  await game.seesNo('已领取');
  expect(game.sentOf(ClanTaskCmd.REQ_CLAN_ACTIVE)).toHaveLength(1);
});

test('a hall that stays open over midnight counts the new day from nothing', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnClan');
  // Makes sure there is some activity to lose; from a total that is zero already, the check after
  // midnight would pass by itself.
  await game.seesNo('公会总活跃：0');
  await game.nextDay();
  expect(game.read('labWeekContr')).toBe('公会总活跃：0');
  const events = game.rows('listMsg');
  await game.press('Escape');
  await game.tap('btnClan');
  // The list that was kept up to date while open must equal the one that is loaded afresh.
  expect(game.rows('listMsg')).toEqual(events);
});

test('each level of activity has a prize that is claimed once', async () => {
  const game = await enterAsVeteran();
  await fromHall(game, 'btnQuest');
  // The dot tells whether a prize is due. The loop runs twice here, for levels 5 and 10, and the
  // tap after it names level 15 without sending a request.
  while (game.hasDot('btnGet')) {
    await game.tap('btnGet');
    await game.obtained();
  }
  await game.tap('btnGet');
  await game.sees('活跃等级达到15级');
  expect(game.sentOf(ClanTaskCmd.REQ_GET_RWD).map(({ index }) => index)).toEqual([5, 10]);
});

test('a paid packet is the one that was chosen, and counts against its day', async () => {
  const game = await enterAsVeteran();
  await fromHall(game, 'btnRedBag');
  await game.tap('发红包');
  await game.row('listItem', '整条街都有份').tap();
  await game.tap('btnRedBag');
  await game.floats('红包发放成功');
  await game.obtained();
  // what he has paid also counts towards a monthly card
  await game.sees('月卡激活');
  await game.press('Escape');
  expect(game.row('listItem', '整条街都有份').texts).toContain('今日可发 0');
  await game.tap('抢红包');
  // The row is joined into one string because the name may be part of a longer text.
  expect(game.row('listGet', '整条街都有份').texts.join()).toContain(game.player!.name);
});

test('whoever is expelled has nothing of the guild before him, neither who got what of a packet nor a question', async () => {
  const game = await enterAsVeteran();
  const guild = guildOf(game.player!)!;
  await fromHall(game, 'btnRedBag');
  await game.row('listGet', '抢完了').tap();
  await game.sees('红包详情');
  dismiss(guild, game.player!);
  await game.floats('你已离开公会');
  await game.seesNo('红包详情');

  // He is taken back so that the next window can be tried: this time a question is open when he is
  // expelled.
  accept(guild, game.player!);
  await game.settle();
  await fromHall(game, 'btnSkill');
  await game.tap('btnReset');
  await game.sees('确定重置');
  dismiss(guild, game.player!);
  await game.floats('你已离开公会');
  await game.seesNo('确定重置');

  accept(guild, game.player!);
  // The button for the notice needs a post. appoint changes the server's side, and tellSeat lets
  // the client know.
  appoint(game.player!, 1);
  tellSeat(game.player!);
  await game.settle();
  await fromHall(game, 'btnNotice');
  const { player } = game;
  // The line is cut before the dismissal, so the client can't hear of it. It has to find out on
  // reconnecting and close the editor then.
  game.world.game.cut();
  dismiss(guild, player!);
  await game.loseLine();
  await game.seesNo('公会宣言');
});

test('a boss is swept by the best damage, and the buff always asks for the price to come', async () => {
  const game = await enterAsVeteran();
  // by a link: the hall, to which the fight leads back, has yet to load
  await game.open(game.managers.clanBossManager);
  await game.seesNo('扫 荡');
  await fight(game, 'clanBossField');
  await game.tap('btnSweep');
  await game.tap('确 定');
  await game.obtained();
  expect(game.read('labTimes')).toBe('0/2');

  // nobody is asked whether he buys one to sweep while he is buying one
  const purse = game.wealth(Coin.YB);
  // Answers now take 1.5 seconds, so the tap on the sweep falls into the time when the purchase is
  // still pending. The three seconds that pass below let it arrive before the delay is lifted.
  game.world.game.faults.delay = 1500;
  await game.tap('btnAdd');
  await game.tap('btnConfirm');
  await game.tap('btnSweep');
  await game.seesNo('取 消');
  await game.pass(3000);
  game.world.game.faults.delay = 0;
  await game.tap('btnSweep');
  await game.tap('确 定');
  await game.obtained();
  // One attempt was bought for 50 and used up by the sweep.
  expect([purse - game.wealth(Coin.YB), game.read('labTimes')]).toEqual([50, '0/2']);

  const diamonds = game.wealth(Coin.YB);
  // Each level costs 50 more than the one before, 750 for all five.
  for (let level = 1; level <= 5; level++) {
    await game.tap('btnBuff');
    await game.tap('btnConfirm');
  }
  expect(diamonds - game.wealth(Coin.YB)).toBe(50 + 100 + 150 + 200 + 250);
  // Four hours later the buff has run out, and the window must offer the first level again at 50,
  // not go on from the fifth. Looking at the price sends no request, hence still five.
  await game.skip(4 * HOUR + MINUTE);
  await game.tap('btnBuff');
  await game.sees('全员攻击提升10%');
  expect(game.read('labItem')).toBe('50');
  expect(game.sentOf(ClanBossCmd.REQ_ADD_BUFF)).toHaveLength(5);
  await game.press('Escape');

  // who can't pay for another fight is told only that
  const fights = game.sentOf(ClanBossCmd.REQ_CHLG).length;
  // The purse is emptied on the server, so the test waits until the client has heard of it;
  // otherwise the client would still count on the old amount.
  pay(game.player!, [Coin.YB, game.wealth(Coin.YB)]);
  await game.until(() => game.wealth(Coin.YB) === 0, 'the empty purse');
  await game.tap('btnSweep');
  await game.tap('btnConfirm');
  await game.floats('钻石不足');
  // A minute passes before the count, so that a request sent late would be noticed as well.
  await game.skip(MINUTE);
  expect(game.sentOf(ClanBossCmd.REQ_CHLG)).toHaveLength(fights);
});

test('whoever comes back to the hall finds there what he has just done for the guild', async () => {
  const game = await enterAsVeteran();
  await fromHall(game, 'btnBoss');
  await game.tap('btnBuff');
  await game.tap('btnConfirm');
  await game.tap('btnClose');
  await game.sees('把公会鼓舞提到了1级');
  // who came by a task finds the others again
  await game.tap('btnQuest');
  await game.row('listTask', '挑战公会首领').tap('btnAct');
  await game.sees('击败奖励');
  await game.tap('btnClose');
  await game.sees('每次活跃');
});

test('the last boss stands up again when he has fallen', async () => {
  const game = await enterAsVeteran();
  const siege = guildOf(game.player!)!.state('clanBoss', () => ({ chapter: 0, life: 0 }));
  // The client isn't told of this change, which is why the line is lost next: on reconnecting it
  // loads the state anew. The first fight takes the one life, and the second proves that the boss
  // can be fought again at full strength.
  Object.assign(siege, { chapter: 30, life: 1 });
  await game.loseLine();
  await game.tap('btnClan');
  await game.tap('btnBoss');
  await fight(game, 'clanBossField');
  await game.sees('100%');
  await fight(game, 'clanBossField');
  await game.press('Escape');
  await game.press('Escape');
  await game.tap('btnMail');
  await game.sees('公会首领已击败');
});

test('the call to an auction waits until a line is written and the result of a fight is read', async () => {
  const game = await enterAsVeteran();
  await game.nextDay();
  await game.tap('listMsg');
  await game.write('inputWords', '等我写完');
  await game.skip(20 * HOUR + MINUTE);
  // Without this time the check below would pass merely because the call hadn't come up yet. The
  // same holds for the wait at the result of the arena.
  await game.pass(3000);
  await game.seesNo('公会拍卖开启中');
  await game.press('Escape');
  await game.open(game.managers.arenaManager);
  await game.row('listChaPlayer', 4).tap('btnCha');
  await game.sees('返回竞技场');
  await game.pass(3000);
  await game.seesNo('公会拍卖开启中');
  await game.press('Escape');
  await game.sees('公会拍卖开启中');
});

test("the chieftain's ranks and the auction's dividend come by mail, also after a day away; each day invites anew", async () => {
  const game = await enterAsVeteran();
  await fromHall(game, 'btnLeader');
  await fight(game, 'clanLeaderField');
  expect(game.read('labTimes')).toBe('2/3');
  await game.tap('boxReward');
  await game.floats('用完今日的挑战次数后才能领取');
  // The first fight left two of three attempts, so these two use up the day and unlock the prize.
  for (let i = 0; i < 2; i++) await fight(game, 'clanLeaderField');
  await game.tap('boxReward');
  expect(await game.obtained()).toEqual(['钻石×50']);
  await game.press('Escape');

  await game.nextDay();
  await game.open(game.managers.mailManager);
  const titles = game.rows('listMail').flat();
  expect(titles).toEqual(expect.arrayContaining(['公会酋长个人排名奖励', '公会酋长公会排名奖励', '拍卖分红']));
  await game.press('Escape');

  await game.skip(20 * HOUR + MINUTE);
  await game.sees('公会拍卖开启中');
  // who was away for an hour is called to the auction that runs now
  await game.skip(HOUR);
  await game.sees('跨服拍卖开启中');
  // an auction that is still to come over a slow line isn't an empty one
  game.world.game.faults.delay = 1000;
  // Not awaited, so that the window can be looked at while its data is still on the way.
  game.tap('确 定');
  await game.sees('每日 21:00');
  expect(game.texts).not.toContain('现在没有拍品');
  await game.sees('一口价');
  game.world.game.faults.delay = 0;
  await game.row('listItem', 0).tap('fixed');
  await game.tap('btnSure');
  await game.floats('出价成功');
  await game.tap('公会拍卖');
  await game.sees('现在没有拍品');
  await game.tap('btnLog');
  await game.sees('流拍');
});

test('of two who buy for the guild in the same moment, the second pays nothing that he has not read', async () => {
  const [anna, bert] = await twoInAGuild();
  const { faults } = anna.world.game;
  appoint(bert.player!, 1);
  // Both players have the question open with a price they have read. Anna confirms, and Bert does
  // so 200 ms later, well before her answer arrives after 1.5 seconds. The four seconds let both
  // answers come in, and the result is what each has paid.
  const spent = async (confirm: string) => {
    const [first, second] = [anna.wealth(Coin.YB), bert.wealth(Coin.YB)];
    faults.delay = 1500;
    anna.tap(confirm);
    await anna.pass(200);
    bert.tap(confirm);
    await bert.pass(4000);
    faults.delay = 0;
    return [first - anna.wealth(Coin.YB), second - bert.wealth(Coin.YB)];
  };
  for (const one of [anna, bert]) {
    await fromHall(one, 'btnBoss');
    await one.tap('btnBuff');
  }
  expect(await spent('btnConfirm')).toEqual([50, 0]);
  expect(bert.floated.join()).toContain('鼓舞等级已变化');
  const before = bert.wealth(Coin.YB);
  await bert.tap('btnBuff');
  // The question was opened anew, so he has read the price of the second level and pays 100.
  await bert.tap('btnConfirm');
  expect(before - bert.wealth(Coin.YB)).toBe(100);

  for (const one of [anna, bert]) {
    await one.press('Escape');
    await fromHall(one, 'btnMember');
    await one.tap('入会条件');
    await one.tap('发布招募');
  }
  // The first call is free, and a further one costs 20, as the next test shows. Bert has read that
  // it is free, so he is refused and not charged.
  expect(await spent('btnConfirm')).toEqual([0, 0]);
  expect(bert.floated.join()).toContain('招募价格已变化');
});

test('residents admit an applicant, and a call in the chat lets a reader apply', async () => {
  const anna = await newcomer('anna');
  await anna.tap('btnClan');
  await anna.row('listGuild', '后院修钟队').tap('btnApply');
  // Nobody plays the members of this guild; the minute gives the residents time to admit her.
  await anna.skip(MINUTE);
  await anna.sees('公会见闻');

  await anna.loseLine();
  await anna.seesNo('公会资金');
  appoint(anna.player!, 1);
  const bert = await newcomer('bert', anna.world);
  await fromHall(anna, 'btnMember');
  await anna.tap('入会条件');
  await anna.tap('发布招募');
  await anna.tap('btnConfirm');
  await anna.tap('发布招募');
  await anna.sees('20钻石发布一次招募信息');

  await bert.settle();
  bert.managers.chatManager.openWithType(ChatType.SYSTEM);
  await bert.sees('正在招人');
  const { StrTools } = await import('#game/kyr/render/sysTools/StrTools');
  // The link isn't part of the visible text, so it is cut out of the line's markup and unescaped
  // before it is tapped.
  const { html } = bert.find<RichText>(bert.texts.find((text) => text.includes('正在招人'))!);
  await bert.tap(StrTools.replaceEscape2(/href='(79[^']*)'/.exec(html)![1]));
  await bert.floats('申请已发送');
});
