/*
 * Follows the guild war on the map: declaring, preparing, fighting, marking, winning back and
 * watching replays. onTheMap brings a veteran onto the map in the stage of declarations, and
 * choose opens the ring of a city and taps one of its five buttons. The tests move the clock
 * through the stages of the day, change the war on the server directly where a rival is needed,
 * and then wait until the client's manager or an open window has followed. What is compared is
 * therefore both sides: warOf on the server, clanBattleManager on the client.
 */
import { expect, test } from 'vitest';
import type { Control } from '#engine';
import { CBOptType, ClanBattleCmd } from '#features/clan/battle/cmd/ClanBattleCmd';
import { handOver, placeBid } from '../../world/server/game/clan/battle/contest.ts';
import { warOf } from '../../world/server/game/clan/battle/index.ts';
import { guildOf } from '../../world/server/game/clan/guilds.ts';
import { dismiss } from '../../world/server/game/clan/membership.ts';
import { seatOf, setSeat } from '../../world/server/game/clan/rolls.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;

const HOUR = 3_600_000;
/** A village of the garrison beside those of the veteran's guild. */
const [VILLAGE, VILLAGE_NAME] = [5, '听更'];
/**
 * The position in this array is the option that choose expects, so option 3 taps opt3.
 */
const RING = ['opt0', 'opt1', 'opt2', 'opt3', 'opt4'];

/**
 * war is handed out as a function that looks the war up at each call. The test also gets the
 * client's manager and the guild's id, to set one side against the other.
 */
async function onTheMap() {
  const game = await enterAsVeteran();
  const war = () => warOf(game.player!.zone);
  // today he alone decides for his guild, and nobody comes between
  war().state.agenda = war().state.agenda.filter(({ what }) => what !== 'declare');
  await game.tap('btnCross');
  await game.tap('为公会打下一座城');
  await game.sees('宣战阶段');
  return { game, war, manager: game.managers.clanBattleManager, guild: guildOf(game.player!)!.id };
}

/** Brings a city into the middle, opens its ring if need be, and taps a button of that. */
async function choose(game: Game, city: number, option: number) {
  const manager = game.managers.clanBattleManager;
  manager.checkTween2Sys(city);
  // Moving the map and opening the ring both take time; a tap during the motion could miss its
  // button.
  await game.pass(600);
  const box = game.within(`city${city}`);
  // The ring may still be open from an earlier choice on the same city, and then the opening tap
  // is left out. The cast to city1 is for the type alone; the name used is that of the given city.
  if (!manager.view[`city${city}` as 'city1'].box?.isRingOpen) await box.tap('boxClick');
  await game.pass(600);
  await box.tap(RING[option]!);
}

test('the map moves when the ring of a city would open under something else', async () => {
  const { game } = await onTheMap();
  const city = game.within('city18');
  // twice, by habit
  city.tap('boxClick');
  await city.tap('boxClick');
  await game.pass(600);
  // Escape closes what each button opens before the next is tapped, and the ring must still be
  // there for it.
  for (const button of ['opt0', 'opt1', 'opt2']) await city.tap(button).then(() => game.press('Escape'));
});

test('who taps on in his rhythm declares no war by the button that comes beneath his finger', async () => {
  const { game, manager } = await onTheMap();
  const writs = manager.myClanBidRes;
  manager.checkTween2Sys(VILLAGE);
  await game.pass(600);
  await game.within(`city${VILLAGE}`).tap('boxClick');
  await game.pass(600);
  // the ring opens where the button for the full price will be
  game.find(`city${VILLAGE}`).y += 230;
  // The point is fixed once, 30 by 30 inside the button as it stands now. All three taps strike
  // this same place on the screen, whatever opens there meanwhile.
  const { x, y } = game.within(`city${VILLAGE}`).find('opt3').toGlobal({ x: 30, y: 30 });
  for (let taps = 0; taps < 3; taps++) {
    game.engine.pointer.press(x, y);
    game.engine.pointer.release(x, y);
    // With 400 ms between them the taps keep the pace of somebody who goes on tapping: the first
    // opens the window, the others fall into it.
    await game.pass(400);
  }
  // The window with the button for declaring at once is open, yet the writs are what they were, so
  // no tap has paid.
  expect([game.texts.includes('直接宣战'), manager.myClanBidRes]).toEqual([true, writs]);
});

test("the veteran's guild bids on a neighbour, sends a team, wins the city over the day, and he watches how", async () => {
  const { game, war, manager, guild } = await onTheMap();
  // Both numbers are taken before the bid; later ones are checked as differences from them.
  const [writs, held] = [manager.myClanBidRes, manager.myCityObj.size];
  await choose(game, VILLAGE, 0);
  expect(game.rows('listTeam').map(([name]) => name)).toEqual(['村落巡夜队']);
  await game.press('Escape');

  await choose(game, VILLAGE, 3);
  expect([game.read('labCost2'), game.read('labCost1'), game.read('labBidRes')]).toEqual(['20', '60', `${writs}`]);
  // Another guild bids 20, and the open window has to raise its price from 20 to 30 without being
  // opened anew.
  placeBid(war(), war().city(VILLAGE)!, war().guilds.at(-1)!.id, 20);
  await game.until(() => game.read('labCost2') === '30', 'the price after the bid of others');
  await game.tap('btnBidding');
  // The lower price of 30 is paid, not the 60 for declaring at once, and the guild now has one bid
  // running.
  expect([manager.myClanBidRes, game.read('labBidCity')]).toEqual([writs - 30, '1']);
  expect(game.within(`city${VILLAGE}`).read('leftName')).toBe('今晚吃面');

  await game.skip(2 * HOUR);
  await game.sees('备战阶段');
  await choose(game, VILLAGE, 4);
  await game.tap('btnArrow');
  // Row 15 is quarter past the hour, so the city shows 20:15 once the time is confirmed.
  await game.row('listTime', 15).tap();
  await game.tap('btnOpen');
  expect(game.within(`city${VILLAGE}`).read('time')).toBe('20:15');

  await choose(game, VILLAGE, 3);
  // From about noon to 20:15 a little more than eight hours are left. The last digits go on
  // running during the test and are not compared.
  expect(game.read('labTime')).toMatch(/^08:1/);
  await game.tap('btnFmt');
  await game.tap('btnSave');
  await game.floats('上阵英雄数量不足');
  await game.tap('btnAuto');
  // The power is read in the formation before saving, since it has to appear again in the box of
  // the city's own team.
  const power = game.read('labCP');
  await game.tap('btnSave');
  // The arrays must agree in length, so the save that was refused for too few heroes has sent
  // nothing.
  expect(game.sentOf(ClanBattleCmd.REQ_GUARD_FORAMTION)).toMatchObject([{ cityId: VILLAGE, isEmeny: false }]);
  expect(game.within('boxLeft').texts).toContain(power);
  // The six heroes of the saved team are locked and can't be sent elsewhere until they come home.
  expect(manager.allCards.filter(({ clanWar }) => clanWar!.lock)).toHaveLength(6);
  expect(game.within('boxLeft').read('labName')).toContain(game.player!.name.slice(0, 3));
  await game.press('Escape');

  // Nine hours from noon lead past 20:15. The garrison's team is already beaten, but the city has
  // no owner until a further hour is over.
  await game.skip(9 * HOUR);
  await game.sees('战斗阶段');
  await choose(game, VILLAGE, 0);
  expect([game.read('labNum'), game.rows('listTeam')]).toEqual(['0', []]);
  // an open window asks anew by itself, and may be closed before the answer comes
  manager.ask(CBOptType.ET_GUARD, { parm1: VILLAGE });
  // Escape comes between the question and its answer. The late answer must not open the window
  // again, though it still brings the number on the map up to date.
  await game.press('Escape');
  await game.seesNo('守军详情');
  expect(game.within(`city${VILLAGE}`).read('rightTeams')).toBe('0');

  await choose(game, VILLAGE, 1);
  expect(game.read('labClanName')).toBe('无');
  await game.skip(HOUR);
  // The window was opened while the city had no owner and has to follow the change by itself.
  await game.until(() => game.read('labClanName') === '今晚吃面', 'the city, in the window that is open over it');
  expect([manager.myCityObj.size, manager.myKillNum]).toEqual([held + 1, 1]);
  await game.row('listRecord', `占领了${VILLAGE_NAME}`).tap('btnVideo');
  expect([game.read('labLeftNum'), game.read('labName')]).toEqual(['1', game.player!.name]);
  expect(game.within('rightCards').texts).toEqual(Array(6).fill('40'));
  await game.tap('btnLook');
  const field = game.managers.clanBattleield;
  await game.until(() => field.combating, 'the replay');
  // The map gives way to the replay and comes back when that has ended.
  expect([manager.isOpen, field.chlgInfo!.win]).toEqual([false, true]);
  await game.does(() => field.checkFinishChlg());
  await game.until(() => manager.isOpen, 'the map');

  await game.nextDay();
  expect(war().city(VILLAGE)!.owner).toBe(guild);
  // The heroes stay locked through the fight and are released with the new day.
  await game.until(() => manager.cards.every(({ clanWar }) => !clanWar!.lock), 'his heroes to come home');
});

test('he marks a city of his guild, helps to hold it, and has it won back when it is lost', async () => {
  const { game, war, manager, guild } = await onTheMap();
  const city = manager.canBuildArr[0]!;
  await choose(game, city, 3);
  // Confirming without a mark is refused; the mark chosen afterwards is kept under the guild's id,
  // so other guilds don't share it.
  await game.tap('btnSure');
  await game.floats('请先选择标记');
  await game.tap('btnMark2');
  await game.tap('btnSure');
  expect(war().city(city)!.marks).toEqual({ [guild]: 2 });

  // the weakest, so that holding it is no matter of luck
  const rival = war().guilds.findLast(({ id }) => id !== guild)!;
  // The rival gets writs enough to cover the bid of 1000 that follows.
  war().campOf(rival.id).writs = 1000;
  placeBid(war(), war().city(city)!, rival.id, 1000);
  await choose(game, city, 2);
  await game.sees('派出队伍');
  await game.tap('btnFmt');
  // what others do meanwhile doesn't bring the teams of the city before his own
  placeBid(war(), war().city(VILLAGE)!, rival.id, 20);
  // The test waits until the client knows of the bid on the other city. Without this the update
  // might come only after the team was saved, and the open formation would not be tested against
  // it.
  await game.until(() => manager.getCityInfoById(VILLAGE)!.info.biddinglog?.key === rival.id, 'their bid');
  await game.settle();
  await game.tap('btnAuto');
  await game.tap('btnSave');
  // His own team is the second one defending the city.
  expect(game.read('labRightTeams')).toBe('2');
  await game.press('Escape');
  await game.skip(12 * HOUR);
  await game.sees('休战阶段');
  // The kills show that his team really fought, and that the city was not kept merely for want of
  // an attack.
  expect([manager.isMyCity(city), manager.myKillNum > 0]).toEqual([true, true]);

  // another evening it falls, and may be won back within the hour
  handOver(war(), war().city(city)!, rival.id);
  // The counterattack is written straight into the server's state, with no troops of its own, so
  // the city comes back without the player sending anybody.
  war().city(city)!.contest = { attacker: guild, troops: [], begins: 0, isCounter: true };
  await game.until(() => !manager.isMyCity(city), 'the loss');
  // The lost city was the only one in this list, so it is empty until the city is won back.
  expect(manager.canBuildArr).toEqual([]);
  await choose(game, city, 3);
  await game.tap('btnHide');
  await game.sees('反攻中');
  await game.skip(HOUR / 2);
  await game.until(() => manager.isMyCity(city), 'the city');
});

test('a window that stays open over a city follows the war, and a lost city may be won back for an hour', async () => {
  const { game, war, manager, guild } = await onTheMap();
  await choose(game, VILLAGE, 3);
  await game.skip(2 * HOUR);
  // Two hours after the start the declarations are over. The window stays open and has to turn its
  // button gray, and a tap on the gray button still answers with a message.
  await game.until(() => manager.stage === 3 && (game.find('btnContract') as Control).gray, 'noon');
  await game.tap('btnContract');
  await game.floats('当前时间不能进行该操作');
  await game.press('Escape');

  const city = [...manager.myCityObj][0]!;
  const rival = war().guilds.filter(({ id }) => id !== guild)[2]!;
  war().campOf(rival.id).writs = 1000;
  placeBid(war(), war().city(city)!, rival.id, 1000);
  await choose(game, city, 2);
  await game.sees('派出队伍');
  // Without guards the city is sure to fall, so the outcome doesn't depend on the strength of the
  // two guilds.
  war().city(city)!.guards = [];
  await game.skip(10 * HOUR);
  await game.until(() => (game.find('btnFmt') as Control).gray, 'the fall of the city');
  await game.tap('btnFmt');
  await game.floats('现在不能向这座城池派出队伍');
  await game.press('Escape');
  await game.tap('btnHide');
  await game.sees('可反攻');
  await game.skip(HOUR);
  // The remaining time for winning it back must be gone from the client's own copy of the city,
  // not just from the label.
  await game.until(() => !manager.getCityInfoById(city)!.info.left, 'the end of the chance');
});

test("who watches a battle from his guild's log is back at the log afterwards", async () => {
  const { game, manager } = await onTheMap();
  await game.tap('item1');
  await game.sees('占领了');
  await game.row('listRecord', '占领了').tap('btnVideo');
  await game.tap('btnLook');
  const field = game.managers.clanBattleield;
  await game.until(() => field.combating, 'the replay');
  await game.does(() => field.checkFinishChlg());
  await game.until(() => manager.isOpen, 'the map');
  // After the replay the window of the battle is open again, and closing it shows the log beneath.
  await game.press('Escape');
  await game.sees('占领了');
});

test('a ranking that stays open over a night shows the places of the morning', async () => {
  const { game } = await onTheMap();
  await game.tap('item2');
  const before = game.rows('listRank');
  await game.nextDay();
  const after = game.rows('listRank');
  expect(after).not.toEqual(before);
  await game.press('Escape');
  // Opening the list afresh gives the rows as they should be. That they equal those of the window
  // left open proves that it had been brought up to date.
  await game.tap('item2');
  expect(game.rows('listRank')).toEqual(after);
});

test('only cities in sight are shown, and a change of one leaves the effects of the others running', async () => {
  const { game, manager } = await onTheMap();
  const { city3, city5, city78 } = manager.view;
  manager.checkTween2Sys(4);
  await game.pass(600);
  const [effect] = city3.box!.boxEff.children;
  // From city 4 the neighbour is in sight and city 78 is not. The effect must exist here, or the
  // comparison of identity below would prove nothing.
  expect([city3.visible, city78.visible, effect !== undefined]).toEqual([true, false, true]);
  const { info } = manager.getCityInfoById(VILLAGE)!;
  // The change is sent to the client alone: the known state of one city with a mark added.
  game.player!.send(ClanBattleCmd.RET_CLAN_OPT, {
    citys: [{ ...info, nMarkId: [{ key: guildOf(game.player!)!.id, val: 1 }] }],
  });
  await game.settle();
  expect(city5.box!.mark.visible).toBe(true);
  // toBe compares identity: it must be the very same effect object, so the other city was not
  // drawn anew.
  expect(city3.box!.boxEff.children[0]).toBe(effect);
  manager.checkTween2Sys(78);
  await game.pass(600);
  // City 3 is out of sight now and has given up its effects.
  expect([city3.box!.boxEff.children.length, city78.visible]).toEqual([0, true]);
});

test('who is expelled over a city is shown out of its windows too', async () => {
  const { game, manager } = await onTheMap();
  const city = manager.canBuildArr[0]!;
  await choose(game, city, 2);
  await game.sees('派出队伍');
  await game.tap('btnFmt');
  // The expulsion comes while the formation is open over the city, so both that window and the map
  // have to close. The tap on btnCross at the end works only if nothing lies over the button.
  dismiss(guildOf(game.player!)!, game.player!);
  await game.until(() => !manager.isOpen, 'the city');
  await game.tap('btnCross');
});

test('the map stays closed without a guild, and for one who joined less than a day ago', async () => {
  const game = await enterGame({ level: 70 });
  const manager = game.managers.clanBattleManager;
  await game.does(() => manager.openPanel());
  await game.floats('请先加入公会');

  const veteran = await enterAsVeteran({ world: game.world });
  const { player } = veteran;
  // 86,000 seconds are 400 short of a day of 86,400, so he is just too new to take part.
  setSeat(player!, { ...seatOf(player!)!, joined: player!.now - 86_000 });
  await veteran.does(() => veteran.managers.clanBattleManager.openPanel());
  await veteran.floats('加入公会满24小时且公会创建满24小时后方可参与公会战');
  // The refusal is the client's own: not even a request for the war has gone out.
  expect(veteran.sentOf(ClanBattleCmd.REQ_CLAN_WAN_OPT)).toEqual([]);
});
