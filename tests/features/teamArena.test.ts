/*
 * Takes the team arena through its week: teams form, matches are played, the season pays. Most
 * cases move the world's time with daysLater, which also opens the hall for the phase they need.
 * Where chance would decide, they write the server's state directly, such as the rivals of a
 * match, and then read the effect on the screen. The points of the ranking are tested on the
 * server alone, without a window.
 */
import { expect, test } from 'vitest';
import type { Button } from '#engine';
import { TeamArenaCmd } from '#features/teamArena/TeamArenaCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { circleOf } from '../../world/server/game/friend/relations.ts';
import { crewOf, crewsOf, invitersOf, standings } from '../../world/server/game/teamArena/crews.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { DAY, mailsOf, neighbourOf, openMode, watch } from './series.ts';

const openArena = (game: Game) => openMode(game, '三个人，三支队');

/**
 * The game is entered on a Wednesday: two days lead to Friday, when teams form, and three to
 * Saturday, when matches are played.
 */
async function daysLater(game: Game, days: number): Promise<void> {
  await game.skip(days * DAY);
  await game.pass(5000);
  await openArena(game);
}

test('on Friday a player is found by his name, is invited and joins; when he leaves, so do the opponents of his team', async () => {
  const veteran = await enterAsVeteran();
  await openArena(veteran);
  await veteran.tap('btnFight');
  await veteran.floats('不在比赛期内');
  await daysLater(veteran, 2);
  // A second client in the same world, so what one of them does has to reach the other's screen.
  const anna = await neighbourOf(veteran);
  const { name, game: server } = anna.player!;
  const nameOf = (id: Id) => server.personOf(id)!.name;

  await veteran.row('listTeam', 1).tap('boxAdd');
  // Once the first invitation is refused the next moves up, so both taps go to row 0 and yet
  // concern two different inviters.
  await veteran.row('listMember', 0).tap('btnRefuse');
  await veteran.row('listMember', 0).tap('btnAgree');
  await veteran.row('listTeam', 2).tap('boxAdd');
  await veteran.write('inputWords', `[S1.2]${name}`);
  await veteran.tap('btnSearch');
  await veteran.row('listMember', 0).tap('btnInvite');
  await veteran.floats('邀请已发送');
  await veteran.press('Escape');

  await openArena(anna);
  const answer = async (inviter: string) => {
    await anna.row('listTeam', 1).tap('boxAdd');
    await anna.row('listMember', inviter).tap('btnAgree');
  };
  // with a mate of her own she has to make up her mind first
  await answer(nameOf(invitersOf(anna.player!)[0]!));
  // Her team still has a free place, and the veteran's invitation is taken up from there. It is
  // refused because she would be in two teams at once.
  await anna.row('listTeam', 2).tap('boxAdd');
  await anna.row('listMember', '老灯·不熄').tap('btnAgree');
  await anna.floats('先退出现在的队伍');
  await anna.tap('btnExit');
  await anna.tap('确 定');
  await answer('老灯·不熄');
  await veteran.settle();
  // The veteran touches nothing here: the new mate must appear in the hall he has open.
  expect(veteran.row('listTeam', 2).read('labName')).toBe(`[S1.2]${name}`);

  await daysLater(veteran, 1);
  await openArena(anna);
  await veteran.tap('btnFight');
  await veteran.sees('匹配成功');
  // He has opponents on his screen at this moment. Her leaving has to clear them away and empty
  // her place, which can't be filled again before teams may form.
  await anna.row('listTeam', 2).tap('btnExit');
  await anna.sees('比赛期内无法再加入队伍');
  await anna.tap('确 定');
  await veteran.floats('队友离开了队伍');
  await veteran.settle();
  expect(veteran.row('listTeam', 2).texts).toContain('虚位以待');
  await veteran.row('listTeam', 2).tap('boxAdd');
  await veteran.floats('当前不是组队期');
});

test('who goes from his invitations to the players stays there, though he has just refused one', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 2);
  await game.row('listTeam', 1).tap('boxAdd');
  // The refusal is answered after 700, while he changes to the players after 300. That answer must
  // not bring the invitations back.
  game.world.game.faults.delay = 700;
  game.row('listMember', 0).tap('btnRefuse');
  await game.pass(300);
  game.tap('btnTeam');
  await game.pass(3000);
  await game.sees('换一批');
});

test('matches are won and lost for fixed points, a battle is replayed from its record, and the season pays', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 3);
  const player = game.player!;
  const { residents } = player.zone;
  async function matchAgainst(rivals: number[]): Promise<number> {
    const before = Number(game.read('labMyPoint'));
    await game.tap('btnFight');
    await game.sees('???');
    // The rivals are exchanged on the server before they are confirmed, so the outcome is settled
    // by which residents are named, not by the draw.
    crewOf(player).match!.rivals = rivals.map((i) => residents[i]!.id);
    await game.tap('确认对手');
    await game.tap('开始战斗');
    await watch(game, 'teamArenaField');
    // who can't wait sees it all at once, and leaves with the next
    await game.press('Escape');
    // The result window counts from the points he had before the match.
    expect(game.read('labCP')).toBe(`${before}`);
    await game.tap('返回组队竞技');
    return Number(game.read('labMyPoint')) - before;
  }
  // The entries are awaited from left to right, so the win comes first and the loss second. Points
  // are taken as differences, whatever he started with.
  expect([await matchAgainst([297, 298, 299]), await matchAgainst([0, 1, 2])]).toEqual([20, -10]);
  expect([game.read('labFightCnt'), game.read('labRwdCnt')]).toEqual(['8/10', '9/20']);

  await game.row('listRwd', 1).tap('btnRwd');
  expect(await game.obtained()).toEqual(['钻石×30', '天梯积分×100']);
  await game.tap('btnRecord');
  // The latest match stands on top, so row 1 is the one he won.
  expect([0, 1].map((row) => game.row('listRecord', row).read('leftPoint'))).toEqual(['积分-10', '积分+20']);
  await game.row('listRecord', 1).tap('btnLook');
  await game.row('listReport', 1).tap('btnVedio');
  await watch(game, 'teamArenaField', 1);
  for (let windows = 2; windows; windows--) await game.press('Escape');
  await game.sees('匹配对手');

  // he is told of a challenge that has come back wherever he is by then
  await game.press('Escape');
  await game.skip(3_600_000);
  // An hour gives back one of the two challenges spent, 8 + 1 = 9, and the manager must know it
  // without the hall being opened.
  expect(game.managers.teamArenaMan.teamMainInfo!.myPlaytimes).toBe(9);

  await daysLater(game, 2);
  expect(mailsOf(game.player!)).toContain('组队竞技赛季奖励');
  expect(game.read('labRwdCnt')).toBe('0/20');
  await game.tap('btnRank');
  expect(game.read('labRank')).toBe('未上榜');
});

test('whose team is challenged sees at once what it has won or lost', async () => {
  const veteran = await enterAsVeteran();
  await daysLater(veteran, 3);
  const anna = await neighbourOf(veteran);
  await openArena(anna);
  expect(anna.read('labMyPoint')).toBe('1000');
  await veteran.tap('btnFight');
  // Her team becomes the target by her id alone. The battle itself is left open, so both outcomes
  // are accepted: 1000 + 20 or 1000 - 10.
  crewOf(veteran.player!).match!.rivals = [anna.player!.id];
  await veteran.tap('确认对手');
  await veteran.tap('开始战斗');
  await anna.settle();
  expect(['1020', '990']).toContain(anna.read('labMyPoint'));
});

test('until the matches begin, nobody gains a point', async () => {
  const { zone, game } = (await enterAsVeteran()).player!;
  const best = () => standings.ranking(zone)[0]!.points;
  const onWednesday = best();
  // This clock counts seconds, unlike game.skip, which takes milliseconds. The best score must be
  // the same on Friday and higher a day later, when matches have begun.
  game.clock.skip(2 * 86_400);
  expect(best()).toBe(onWednesday);
  game.clock.skip(86_400);
  expect(best()).toBeGreaterThan(onWednesday);
});

test('who plays thirty matches each weekend and wins every other one ends amid the others', async () => {
  // A win of 20 and a loss of 10 make five points a match, thus 150 a weekend. With half carried
  // over each time, 150 + 75 + 37.5 and so on draws near 300, which is the 2 * 30 * 5 added below.
  const player = (await enterAsVeteran()).player!;
  // five points a match, of which half are kept for the next season
  Object.assign(standings.join(player), { points: 1000 + 2 * 30 * 5, fights: 30 });
  player.game.clock.skip(4.5 * 86_400);
  // The share of the ranking that he has above him, roughly. Among 200 placed, any place from 41
  // to 159 would pass.
  const share = standings.placeOf(player) / standings.placed(player.zone).length;
  expect(share).toBeGreaterThan(0.2);
  expect(share).toBeLessThan(0.8);
});

test('the robots that stand in for his mates meet their like', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 3);
  await game.tap('btnFight');
  // Places 0 to 2 are his own team and 3 to 5 the opponents. The hidden one has no number to read,
  // so his share is NaN and the filter drops it, leaving two.
  const powerOf = (place: number) => Number(game.within(`member${place}`).read('labCP'));
  // one of them is a secret
  const shares = [0, 1, 2].map((place) => powerOf(place + 3) / powerOf(place)).filter((share) => share);
  expect(shares).toHaveLength(2);
  // The logarithm treats stronger and weaker alike: 0.7 allows a share from about 0.62 to 1.62.
  for (const share of shares) expect(Math.abs(Math.log2(share))).toBeLessThan(0.7);
});

test('rematches run out, and the countdown of a closed challenge doesn’t close the next', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 3);
  await game.tap('btnFight');
  // opponents who come when he has left don't bring him back
  game.tap('btnRematch');
  // The rematch is still on its way when he closes the window, and its answer must not open it
  // again.
  await game.tap('btnClose');
  await game.seesNo('匹配成功');
  await game.tap('btnFight');
  game.tap('btnRematch');
  // whoever comes now hasn't been seen yet
  await game.tap('btnFight');
  await game.sees('匹配成功');
  // A new challenge starts with three rematches, and some were asked for already, so these taps
  // are bound to meet the limit.
  for (let i = 0; i < 3; i++) await game.tap('btnRematch');
  await game.floats('重新匹配次数已用完');
  await game.tap('确认对手');
  const ours = () => game.rows('listLeftTeam').map(([name]) => name);
  const [first, second, third] = ours();
  await game.row('listLeftTeam', 1).tap('btnChange');
  await game.row('listLeftTeam', 0).tap('btnChange');
  expect(ours()).toEqual([third, first, second]);
  await game.press('Escape');
  // Longer than the minute of the challenge that was just closed. If its countdown were still
  // running, it would end in the middle of the next one.
  await game.skip(61_000);
  await game.tap('btnFight');
  expect(game.read('labRefreshCnt')).toBe('3');
  await game.tap('确认对手');
  await game.tap('btnFmt');
  await game.tap('btnSave');
  expect(game.floated).toEqual(['阵容保存成功']);
  // The new challenge has its own minute: after 50 seconds it must still be open, and ten more end
  // it.
  await game.skip(50_000);
  await game.sees('开始战斗');
  await game.skip(10_000);
  await game.floats('准备时间已到');
  await game.seesNo('开始战斗');
  expect(game.sentOf(TeamArenaCmd.REQ_TEAMARENA)).not.toContainEqual(expect.objectContaining({ eqtype: 10 }));
});

test('an invitation that finds no room is kept, unless its sender has found a team, and midnight closes the hall with the arena', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 2);
  const player = game.player!;
  await game.row('listTeam', 1).tap('boxAdd');
  // A copy, since the list is compared later with what is left of it.
  const inviters = [...invitersOf(player)];
  const { members } = crewOf(player);
  // Fills the team behind the client's back, so that agreeing finds no room. The invitation must
  // outlast that.
  members.push(...[298, 299].map((i) => player.zone.residents[i]!.id));
  await game.row('listMember', 0).tap('btnAgree');
  expect([members.length, invitersOf(player)]).toEqual([3, inviters]);
  expect(game.managers.teamArenaMan.hadInvites).toBe(true);
  // The first inviter gets a team elsewhere, and next the second becomes a mate. Nothing is
  // refreshed in between: invitersOf has to weigh this whenever it is asked, and likewise who is
  // blocked.
  crewsOf(player.zone).push({ members: [inviters[0]!] });
  expect(invitersOf(player)).toEqual(inviters.slice(1));
  members[2] = inviters[1]!;
  expect(invitersOf(player)).toEqual([]);
  const pest = player.zone.residents[200]!.id;
  circleOf(player).blocked.push(pest);
  invitersOf(player).push(pest);
  expect(invitersOf(player)).toEqual([]);

  await game.row('listTeam', 1).tap('boxAdd');
  await game.sees('组队大厅');
  await game.nextDay();
  await game.seesNo('组队大厅');
});

test('the hall shows at once that a team has become full', async () => {
  const game = await enterAsVeteran();
  await daysLater(game, 2);
  await game.row('listTeam', 1).tap('boxAdd');
  await game.tap('btnTeam');
  const button = (row: number) => game.row('listMember', row).find<Button>('btnInvite');
  for (const row of [0, 1]) await game.row('listMember', row).tap('btnInvite');
  // The invited row can't be tapped again. Row 2 is only gray: it still takes a tap, so that it
  // can say why nobody more is invited.
  expect([0, 2].map((row) => [button(row).disabled, button(row).gray])).toEqual([
    [true, true],
    [false, true],
  ]);
  await game.row('listMember', 2).tap('btnInvite');
  await game.floats('您的队伍已满');
});
