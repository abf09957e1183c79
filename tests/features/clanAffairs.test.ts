/*
 * Drives the guild's side of the war panel through the client and checks it against the server's
 * state in the same process. The tests enter as a veteran, open the panel with openMap and then
 * work by control names and visible texts, while campOf, warOf and roadOf reach the state behind
 * the labels. Time is moved with skip and nextDay, so the order of steps matters: what may be done
 * at one point depends on the hour that the earlier skips have reached. Taps without await are
 * deliberate; they let a second tap fall before the first has been dealt with.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { HuntBonus } from '#features/campaign/campaignRules';
import type { CBTransportBox } from '#features/clan/battle/transport/CBTransportBox';
import type { Convoy } from '#features/clan/battle/transport/convoyViews';
import { Post } from '#features/clan/ClanCmd';
import { idleEarnings } from '../../world/server/game/campaign.ts';
import { roadOf } from '../../world/server/game/clan/battle/convoy/road.ts';
import { warOf } from '../../world/server/game/clan/battle/index.ts';
import { guildOf } from '../../world/server/game/clan/guilds.ts';
import { appoint } from '../../world/server/game/clan/membership.ts';
import { Coin, did, lotsOf } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const CAPITAL = 29;

/**
 * The values are control names inside tabClanBattle. openTab looks for them within that control,
 * so the same names elsewhere on the screen don't get in the way.
 */
const Tab = { TASKS: 'item0', AFFAIRS: 'item1', GUILDS: 'item2' };

const openTab = (game: Game, tab: string) => game.within('tabClanBattle').tap(tab);
/**
 * The camp is looked up anew at each call, so a value read after a skip or a raid is the present
 * one. It needs a player who is in a guild.
 */
const campOf = ({ player }: Game) => warOf(player!.zone).campOf(guildOf(player!)!.id);

/**
 * Waiting for a text of the panel and then settling makes sure that the next tap finds its
 * control. The callers tap at once after this.
 */
async function openMap(game: Game): Promise<void> {
  game.managers.clanBattleManager.openPanel();
  await game.sees('公会事务');
  await game.settle();
}

/**
 * btnAuto has to come first: it fills the formation, and btnSave with too few heroes is refused,
 * as the convoy test shows. The formation must already be open.
 */
async function sendBestTeam(game: Game): Promise<void> {
  await game.tap('btnAuto');
  await game.tap('btnSave');
}

test('the leader founds a country on a capital, and gives a member a title', async () => {
  const game = await enterAsVeteran({
    before(player) {
      // This runs on the server's objects before the player comes in. The present leader is taken
      // down first; read after the player's own appointment, guild.leader could be the player
      // himself.
      const guild = guildOf(player)!;
      const war = warOf(player.zone);
      appoint(guild.leader, Post.MASS);
      appoint(player, Post.MASTER);
      // Founding must start from nothing, so each city of the guild loses its country, and the
      // capital is handed to the guild with its country cleared as well.
      for (const city of war.citiesOf(guild.id)) delete city.country;
      Object.assign(war.city(CAPITAL)!, { owner: guild.id, country: undefined });
    },
  });
  await openMap(game);
  await openTab(game, Tab.AFFAIRS);
  // The button for titles is missing as long as there is no country. The same text is tapped
  // further down, once the founding is through.
  await game.seesNo('官职');
  await game.tap('imgBuild');
  await game.tap('btnBuild');
  // The refusals come one at a time: first for the missing name, then, with the name written, for
  // the missing city. Filling in both at once would leave the second one untested.
  await game.floats('请输入国号');
  await game.write('inputWords', '添灯国');
  await game.tap('btnBuild');
  await game.floats('请选择建国城池');
  await game.row('listCity', '灯塔原').tap();
  // The row's index is what reaches the server: row 3 is tapped here, and flag 3 is expected on
  // the city below.
  await game.row('listFlag', 3).tap();
  // The line drops between the choices and the tap that confirms them, so name, city and flag have
  // to outlast the loss of the connection.
  await game.loseLine();
  await game.tap('btnBuild');
  await game.sees('在灯塔原建立了添灯国');
  expect(game.read('labFlagName')).toBe('添灯国');
  expect(warOf(game.player!.zone).city(CAPITAL)!.country!.flag).toBe(3);

  await game.tap('官职');
  expect(game.rows('listTitle')[2]).toContain('+7.5%');
  await game.row('listTitle', 1).row('heads', 0).tap('add');
  // The name is read before the appointment, to be found again afterwards in the list of titles.
  const name = game.row('listOffical', 0).read('name');
  await game.row('listOffical', 0).tap('任 命');
  await game.tap('btnOffical');
  await game.floats('请选择要授予的官职');
  // The indexes differ between picking and reading: row 0 is picked in this window, and the name
  // then stands in row 1 of the list behind it.
  await game.row('listTitle', 0).tap();
  await game.tap('btnOffical');
  expect(game.rows('listTitle')[1]).toContain(name);

  await game.tap('概况');
  // The day's change isn't tied to a fixed number. The supplies must differ from this value, and
  // the label has to show what the server holds after the night.
  const stock = campOf(game).supplies;
  await game.nextDay();
  expect(campOf(game).supplies, 'after its upkeep').not.toBe(stock);
  expect(game.read('labGoods1')).toBe(String(campOf(game).supplies));

  // his own title raises what the hunt brings and what it is said to bring, from the next login on, too
  game.close();
  // Passing the same world brings the player back into the state he left, so the title given above
  // still counts in this second session.
  const back = await enterAsVeteran({ world: game.world });
  await back.tap('btnAutoHuting');
  await back.tap('imgTreasure');
  expect(back.managers.clanBattleManager.getHuntBonus(HuntBonus.GOLD)).toBe(1500);
  // The expected text is built from the server's own idleEarnings, so what is promised on the
  // label and what the hunt really brings can't drift apart.
  expect(back.read('labGold')).toBe(`+${lotsOf(idleEarnings(back.player!, 1))[0]!.itemcount}/分`);
});

test('entrusting begins with what the server says now, and is only open while wars are declared', async () => {
  const game = await enterAsVeteran();
  await openMap(game);
  await openTab(game, Tab.AFFAIRS);
  await game.tap('队伍');
  await game.tap('派遣英雄');
  // Rows are indexes in the list as it stands at that call. The count is read before the
  // confirming tap, because the window that shows it may be gone afterwards.
  const entrust = async (...rows: number[]) => {
    await game.tap('btnDispatch');
    await game.sees('确认派遣');
    for (const row of rows) {
      // twice, by habit
      game.row('listCard', row).tap();
      // Both taps on a row together choose its hero once. If the second undid the first, the two
      // rows below would give 0/5 instead of 2/5.
      await game.row('listCard', row).tap();
    }
    const count = game.read('labDispatchNum');
    await game.tap('确认派遣');
    return count;
  };
  expect(await entrust(0, 1)).toBe('2/5');
  // Six rows are tapped, but the count stops at 5/5: a choice beyond the limit adds nothing.
  expect(await entrust(1, 2, 3, 4, 5, 6)).toBe('5/5');
  expect(game.rows('listCard')).toHaveLength(4);
  expect(game.rows('listCard')[1], 'their levels').not.toContain('1');
  await game.tap('btnDispatch');
  await game.row('listCard', 0).tap();
  // The window stays open with a hero chosen while the stage of declarations runs out, so the
  // confirming tap comes too late.
  await game.skip(2 * HOUR);
  // Both ways are tried: confirming in the window that was already open, and opening it anew after
  // closing. The tap on btnClose gives no message and is therefore left out of the check.
  for (const button of ['确认派遣', 'btnClose', 'btnDispatch']) {
    await game.tap(button);
    if (button !== 'btnClose') await game.floats('仅宣战阶段可以派遣英雄');
  }
});

test('a convoy passes its stations by the clock, and stocks the guild', async () => {
  const game = await enterAsVeteran();
  // Convoys have their hours. The panel refuses them at the time of entering, and two hours later
  // they are open.
  await game.skip(2 * HOUR);
  await openMap(game);
  await game.tap('imgTransport');
  const diamonds = game.wealth(Coin.YB);
  const goods = () => game.rows('listTransport').map(([name]) => name!);
  const before = goods();
  game.tap('btnRefresh');
  game.tap('btnRefresh');
  await game.row('listTransport', 0).tap('click');
  // Two refreshes and a tap on a convoy come before the first answer. The price of 50 is paid
  // once, not twice, and the formation stays closed, because the tapped convoy is about to be
  // replaced.
  expect([game.wealth(Coin.YB), game.managers.clanBattleFormat.isOpen]).toEqual([diamonds - 50, false]);
  for (const name of goods()) expect(before, 'what he pays to be rid of').not.toContain(name);

  const stock = campOf(game).supplies;
  const convoy = () => game.row('listTransport', 0);
  await convoy().tap('click');
  await game.tap('btnSave');
  await game.floats('上阵英雄数量不足');
  await sendBestTeam(game);
  await game.floats('车队出发了');
  // The renderer itself is taken, because the test needs the visibility of single images in it.
  // boxHead1 gives way to win1 when the first station has been passed.
  const cell = () => game.find<List>('listTransport').getCell(0) as CBTransportBox;
  expect([cell().boxHead1.visible, cell().win1.visible]).toEqual([true, false]);
  // the best who are left: the first are busy from the moment they set out
  await game.row('listTransport', 1).tap('click');
  await sendBestTeam(game);
  await game.floats('车队出发了');
  await game.skip(31 * MINUTE);
  await game.until(() => cell().win1.visible && !cell().boxHead1.visible, 'the first station');
  // The 31 minutes before were enough for the first station; together with these 90 both convoys
  // have arrived.
  await game.skip(90 * MINUTE);
  await game.sees('已送达');
  const loads = [0, 1].map((row) => Number(game.row('listTransport', row).read('rwd2')));
  // The guild gets exactly the two loads on top of what it had before they set out, so a load that
  // was booked twice or left out would show here.
  expect(campOf(game).supplies).toBe(stock + loads[0]! + loads[1]!);

  // When the hours of transport end, the view changes to the raids by itself, and the way back by
  // 运输 is refused with the same message.
  await game.skip(4 * HOUR);
  await game.floats('当前不在物资运输时间内');
  await game.sees('今日剩余掠夺次数');
  await game.tap('运输');
  await game.floats('当前不在物资运输时间内');
});

test("who comes from his convoys to the guild's affairs is back at them afterwards, or on the map for one of its cities", async () => {
  const game = await enterAsVeteran();
  await game.skip(2 * HOUR);
  await openMap(game);
  await game.tap('imgTransport');
  await game.tap('btnPreserve');
  await game.sees('每日维护');
  // Closing the guild's affairs leads back to the convoys, since the player came from there. The
  // second visit leaves by a city instead and must end on the map, with no convoys over it.
  await game.press('Escape');
  await game.sees('换一批');
  await game.tap('btnPreserve');
  await game.tap('城池');
  await game.row('listCity', 0).tap('btnOper');
  await game.seesNo('换一批');
  await game.sees('备战阶段');
});

test("a task of the guild's day leads to where it is done, or says that it isn't the hour", async () => {
  const game = await enterAsVeteran();
  await openMap(game);
  // It begins at the tabs of the map, so whatever was opened over them has to be closed before the
  // next call.
  const follow = async (task: string) => {
    await openTab(game, Tab.TASKS);
    await game.row('listTask', task).tap('btnGet');
  };
  // The first Escape leaves the place that the task led to and shows the tasks again, the second
  // closes these.
  const backToTasks = async () => {
    await game.press('Escape');
    await game.sees('赛季任务');
    await game.press('Escape');
  };
  await follow('护送2次物资');
  await game.floats('当前不在物资运输时间内');
  await game.sees('护送2次物资');
  await game.press('Escape');
  await follow('掠夺1次车队');
  await game.floats('当前不在掠夺时间内');
  await game.press('Escape');
  await follow('向公会派遣英雄');
  await game.sees('派遣英雄');
  await backToTasks();
  // A tab opened after that must show its own first page, not the entrusting to which the task had
  // led.
  await openTab(game, Tab.AFFAIRS);
  await game.sees('每日维护');
  await game.press('Escape');
  await game.skip(2 * HOUR);
  await follow('护送2次物资');
  await game.sees('换一批');
  await backToTasks();
  await follow('掠夺1次车队');
  await game.sees('今日剩余掠夺次数');
});

test('a raid takes half of a convoy, counts for the tasks, and can be watched again', async () => {
  const game = await enterAsVeteran();
  await game.skip(2 * HOUR);
  await openMap(game);
  // These are plain numbers copied before the raid, so later changes of the camp don't touch them.
  const { supplies, activity } = campOf(game);
  await game.tap('imgTransport');
  await game.tap('掠夺');
  expect(game.rows('listPlunder').flat()).not.toContain(guildOf(game.player!)!.name);
  await game.row('listPlunder', game.rows('listPlunder').length - 1).tap('plunder');
  await game.sees('可掠夺');
  // The label already shows the raider's share. It is added to the supplies as it stands below,
  // without being halved again.
  const loot = Number(game.row('listPlunder', 0).read('rwd2'));
  await game.row('listPlunder', 0).tap('plunder');
  await sendBestTeam(game);
  expect(campOf(game).supplies).toBe(supplies + loot);
  await game.until(() => game.managers.clanBattlePlunderField.combating, 'the raid');
  // The connection is lost while the raid is being shown. The player still has to come back to the
  // list of raids, and the raid still has to count for the task.
  await game.loseLine();

  await game.sees('今日剩余掠夺次数');
  await game.press('Escape');
  await openTab(game, Tab.TASKS);
  await game.row('listTask', '掠夺1次车队').tap('btnGet');
  expect(await game.obtained()).toEqual(['公会贡献×20']);
  expect(campOf(game).activity).toBe(activity + 20);
  await game.press('Escape');
  await game.tap('imgTransport');
  await game.tap('掠夺');
  expect(game.read('labPlunderNum')).toBe('2');
  await game.tap('掠夺记录');
  await game.tap('我的掠夺');
  await game.sees('您成功掠夺了');
  await game.tap('report');
  expect(game.rows('listReport')).toHaveLength(1);
  await game.tap('回放');
  await game.until(() => game.managers.clanBattlePlunderField.combating, 'the replay');
  // The replay is ended by hand instead of being watched through; the window with the reports must
  // then come back.
  game.managers.clanBattlePlunderField.checkFinishChlg();
  await game.sees('最近战报');
  await game.press('Escape');
  await game.press('Escape');

  // one that somebody else robs while he looks at it is gone, and so is one that arrives
  await game.row('listPlunder', 1).tap('plunder');
  await game.sees('可掠夺');
  // The first entry of the list carries the convoy's index on the server's road. Writing a loss
  // there does what another player's raid would do, without telling this client.
  const [convoy] = game.find<List>('listPlunder').array as Convoy[];
  roadOf(game.player!.zone).losses[Number(convoy!.task.tmpIndex)] = 1;
  await game.row('listPlunder', 0).tap('plunder');
  await sendBestTeam(game);
  // The client learns of the loss when the team is sent: the raid is refused, and the row
  // disappears.
  await game.floats('已被别人掠夺');
  expect(game.rows('listPlunder')).toEqual([]);
  await game.press('Escape');
  await game.row('listPlunder', 0).tap('plunder');
  await game.sees('可掠夺');
  // Two hours are enough for this convoy to arrive. The list is open all the while and must empty
  // without a tap.
  await game.skip(2 * HOUR);
  expect(game.rows('listPlunder')).toEqual([]);
});

test('a task of the season lights its dot, is claimed once, and begins anew with the next', async () => {
  const game = await enterAsVeteran();
  await openMap(game);
  await openTab(game, Tab.TASKS);
  expect(game.hasDot('赛季任务')).toBe(false);
  // Six convoys are reported to the server at once. The task for five shows 5/5, capped, while the
  // one for twenty-five shows 6/25, whose disappearance marks the new season at the end.
  did(game.player!, 'sentConvoy', { count: 6 });
  await game.until(() => game.hasDot('赛季任务'), 'the dot');
  await game.tap('赛季任务');
  expect(game.rows('listTask')[0]).toEqual(expect.arrayContaining(['护送5次物资', '5/5']));
  // The first tap isn't awaited, so two claims are made in a row; the reward may still come once.
  game.row('listTask', 0).tap('btnGet');
  await game.row('listTask', 0).tap('btnGet');
  expect(await game.obtained()).toEqual(['钻石×50', '公会贡献×100']);
  // A claimed task moves to the end of the list.
  expect(game.rows('listTask').at(-1)).toContain('护送5次物资');
  await game.skip(14 * 24 * HOUR);
  await game.until(() => game.rows('listTask').flat().includes('6/25') === false, 'the new season');
});

test('a ranking of guilds keeps its rows when another list comes', async () => {
  const game = await enterAsVeteran();
  await openMap(game);
  await openTab(game, Tab.GUILDS);
  await game.tap('积分');
  const rows = game.rows('listRank');
  expect(game.row('listRank', guildOf(game.player!)!.name).read('labPoint')).toBe(String(campOf(game).points));
  // Another ranking is requested past the panel. Its answer arrives while the guilds are on
  // display and must not replace their rows.
  game.managers.rankManager.reqRankInfo(62);
  await game.settle();
  expect(game.rows('listRank')).toEqual(rows);
});
