/*
 * Plays the rankings and their milestones by taps, and compares the page with what `rankingOf` and
 * `placeOf` say on the server. `openRanking` is the usual way in and returns once the player's own
 * row has come. Other tests open a window through its manager, send a made-up answer, or slow the
 * line to see what a late one does. The last test checks the texts of values and the ranges of
 * rewards directly.
 */
import { expect, test } from 'vitest';
import { PlayerInterCmd } from '#features/chat/ChatCmd';
import { RankCmd } from '#features/rank/RankCmd';
import { RankID } from '#features/rank/RankID';
import { Coin } from '../../world/server/game/kit/index.ts';
import { placeOf, rankingOf } from '../../world/server/game/rank/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

const HOUR = 3_600_000;

/**
 * Opens the list of rankings, turns to a tab if one is named, and taps the ranking. It waits for
 * the player's own name, or for the request to join a guild first, which can stand in its place.
 * Only then has the answer come, and the rows can be read.
 */
async function openRanking(game: Game, name: string, tab?: string): Promise<Game> {
  await game.open(game.managers.rankentranManager);
  if (tab) await game.tap(tab);
  await game.row('listRank', name).tap();
  await game.until(() => game.texts.includes(game.player!.name) || game.texts.includes('请先加入公会'), 'the own row');
  return game;
}

test('a ranking shows its first three, the others and the player, and only the list that it asked for', async () => {
  const game = await openRanking(await enterAsVeteran(), '等级排行');
  const player = game.player!;
  const ranking = rankingOf(player.zone, RankID.LEVEL);
  // Skips the second and third places. The first stands in `box0`, while the list below the three
  // boxes begins with the fourth, which is why its first row must start with 4.
  const [first, , , fourth] = ranking.map(({ person, score }) => [person!.name, `${score.dwValue}级`]);
  expect(game.within('box0').texts).toEqual(first);
  expect(game.row('listCommon', 0).texts).toEqual(['4', ...fourth!]);
  const own = [String(placeOf(player, RankID.LEVEL)), player.name, '120级'];
  expect(game.within('boxMyCommon').texts).toEqual(own);

  // Asks for another ranking behind the back of the open window. Its answer must not replace the
  // player's row in the ranking by levels.
  game.managers.rankManager.reqRankInfo(RankID.STAGE);
  await game.settle();
  expect(game.within('boxMyCommon').texts).toEqual(own);

  await game.row('listRankType', 2).tap();
  expect(game.read('labTitle')).toBe('进度');
  expect(game.read('labVal')).toMatch(/^\d+关$/);
  await game.row('listCommon', 0).tap();
  // The first row of the list is the fourth place, so its person has index 3 in the ranking.
  expect(game.sentOf(PlayerInterCmd.EQUIP_INOF)).toMatchObject([
    { dwOnlyId: rankingOf(player.zone, RankID.STAGE)[3]!.person!.id },
  ]);

  await game.press('Escape');
  const yesterday = game.rows('listCommon');
  // The rankings move on with the day while the window stays open, and the page has to follow
  // without being opened again.
  await game.nextDay();
  expect(game.rows('listCommon')).not.toEqual(yesterday);

  // the arena has told his place at midnight, and the others go on
  await game.skip(9 * HOUR);
  await game.row('listRankType', 4).tap();
  expect(game.rows('listCommon')).toContainEqual(game.within('boxMyCommon').texts);
});

test('on a slow line nothing calls a place free, or the player unlisted, before the ranking has come', async () => {
  const game = await enterAsVeteran();
  const { managers } = game;
  const { faults } = game.world.game;
  // For each manager, the places in its window that depend on a ranking or on a score from the
  // server.
  const windows = {
    rankManager: ['box0', 'box1', 'box2'],
    pracMainMan: ['box0', 'box1', 'box2', 'labRank'],
    chapionshipManager: ['box0', 'box1', 'box2'],
    csChapionManager: ['box0', 'box1', 'box2', 'labRank'],
    clanBossManager: ['listDmg', 'labHp'],
    ladderManager: ['labMyRank'],
    summitManager: ['labRank'],
  } as const;
  for (const [name, places] of Object.entries(windows)) {
    faults.delay = 1000;
    await game.open(managers[name as keyof typeof windows]);
    // The answer is still a second away, so every place must be blank. A text such as 虚位以待 or 未上榜
    // would claim something that nobody knows yet.
    expect(places.map((place) => game.read(place).trim()).join('')).toBe('');
    faults.delay = 0;
    // Two seconds are more than the delay, so the answers are in. Now a blank would be wrong,
    // whether the place is taken or free.
    await game.pass(2000);
    for (const place of places) expect(game.read(place).trim()).not.toBe('');
    await game.press('Escape');
  }
});

test('a newcomer is not listed, nor taken for a namesake, and has neither arena nor other servers', async () => {
  const game = await enterGame({ level: 8 });
  await game.open(game.managers.rankentranManager);
  // The whole list is compared, so a ranking that a newcomer must not see would show up here.
  expect(game.rows('listRank').flat()).toEqual(['战力排行', '等级排行', '关卡排行', '试炼之塔']);
  await game.seesNo('跨服');
  await openRanking(game, '等级排行');
  const { name, zone } = game.player!;
  // The answer is made up: somebody with the player's name but another id leads with level 99. The
  // own row has to go by the id, and so stays unlisted with level 8.
  game.player!.send(RankCmd.RET_RANK_INFO, {
    type: RankID.LEVEL,
    info: [{ guid: zone.idOf(77), szName: name, dwValue: 99 }],
  });
  await game.settle();
  expect(game.within('boxMyCommon').texts).toEqual(['未上榜', name, '8级']);
  // The made-up ranking has a single entry, so the second box is free.
  expect(game.within('box1').texts).toEqual(['虚位以待']);
});

test('a ranked hero is asked for by its owner, and other servers stand before their names', async () => {
  const game = await openRanking(await enterAsVeteran(), '火系英雄排行', '阵营英雄');
  await game.row('listCard', 0).tap('card');
  // Index 3 is the fourth place, which is the first row of the list of heroes.
  const { person, score } = rankingOf(game.player!.zone, RankID.FIRE)[3]!;
  expect(game.sentOf(RankCmd.REQ_DEV_RANK)).toMatchObject([{ nType: RankID.FIRE, userOnlyId: person!.id }]);
  // its page says the same as the ranking, which knows all that its owner has
  expect(game.within('boxCP').texts).toContain(String(score.dwValue));
  // A tap on the hero asks for the hero alone and not for the player who owns him.
  expect(game.sentOf(PlayerInterCmd.EQUIP_INOF)).toEqual([]);
  await game.press('Escape');
  // the answer finds him gone
  game.world.game.faults.delay = 500;
  // The answer needs 500 ms, and the window behind it is closed before that. It must not open the
  // hero's page afterwards.
  await game.row('listCard', 0).tap('card');
  await game.press('Escape');
  await game.pass(1000);
  expect(game.managers.cardObServeMain.isOpen).toBe(false);
  // or with another one chosen since
  await openRanking(game, '火系英雄排行', '阵营英雄');
  // Taps the first row and 400 ms later the second, while the first answer is still out. Both have
  // arrived when it returns, and only the later choice may be shown. The target decides whether
  // the hero or his owner is asked for.
  const chooseTwo = async (target?: string) => {
    game.row('listCard', 0).tap(target);
    await game.pass(400);
    game.row('listCard', 1).tap(target);
    await game.pass(1500);
  };
  // The second row of the list holds the fifth place, hence index 4.
  const { person: fifth, score: itsScore } = rankingOf(game.player!.zone, RankID.FIRE)[4]!;
  await chooseTwo('card');
  await game.sees(String(itsScore.dwValue));
  await game.press('Escape');
  await chooseTwo('name');
  expect(game.read('labID')).toBe(String(fifth!.id));
  await game.press('Escape');
  game.world.game.faults.delay = 0;
  await openRanking(game, '跨服战力排行', '跨服');
  // At least one name has to carry the sign of a server whose number ends in .2, such as [S1.2].
  expect(game.rows('listCommon').some((row) => /^\[S\d+\.2\]/.test(row[1]!))).toBe(true);
});

test('a milestone is claimed once by anybody as soon as somebody has reached it', async () => {
  // He begins without diamonds, so the 40 at the end can only come from a single reward.
  const game = await openRanking(await enterGame({ level: 10, items: { [Coin.YB]: 0 } }), '等级排行');
  await game.tap('btnReward');
  expect(game.row('listRwd', '40级').texts).toContain('虚位以待');
  // Goes round the button, which would not offer this. Number 202 is the milestone of level 40,
  // and nobody has reached that yet.
  game.managers.rankRewardManager.claim(202);
  await game.floats('未达到领取条件');

  const bert = await enterGame({ world: game.world, username: 'bert' });
  // Another player in the same world passes 40 with his 45. That opens the milestone for
  // everybody, also for the one who is still at level 10.
  setLevel(bert.player!, 45);
  await game.sees(bert.player!.name);
  const row = game.row('listRwd', '40级');
  // The first tap is not awaited, so the second follows before any answer. The reward must still
  // come once.
  row.tap('boxClaim');
  await row.tap('boxClaim');
  expect(await game.obtained()).toContain('钻石×40');
  expect(game.wealth(Coin.YB)).toBe(40);
  // A claimed milestone moves to the end of the list.
  expect(game.rows('listRwd').at(-1)!.join()).toContain('40级');
  game.managers.rankRewardManager.claim(202);
  await game.floats('奖励已领取');

  await game.row('listRwd', '30级').tap('scaBtnLook');
  // The first five residents are expected among the holders, each with level 30. Others may stand
  // in the list too.
  const firsts = game.player!.zone.residents.slice(0, 5).map(({ name }) => expect.arrayContaining([name, '30']));
  expect(game.rows('listRank')).toEqual(expect.arrayContaining(firsts));
  // on the first day, some have yet to do what they do in it
  const times = game.managers.rankRewardManager.holdersOf(201).map(({ timetick }) => timetick);
  // Nobody may have reached a milestone at a time that is still to come.
  expect(Math.max(...times)).toBeLessThanOrEqual(game.player!.now);
});

test('who duels with the first to reach a level comes back to the milestones of levels', async () => {
  const game = await openRanking(await enterAsVeteran(), '等级排行');
  await game.tap('btnReward');
  // Opens the page of the first resident from the window of milestones, so that the duel starts
  // there and has to lead back there.
  await game.does(() => game.managers.othersManager.reqTargetInfo(game.player!.zone.residents[0]!.id));
  await game.tap('btnCha');
  await game.until(() => game.managers.fightField.combating, 'a battle');
  game.managers.fightField.checkFinishChlg();
  await game.sees('好友切磋');
  await game.tap('btnClose');
  await game.press('Escape');
  await game.sees('首位等级达到 30级');
});

test('all rewards are claimed at a tap, and the dots go out', async () => {
  const game = await enterAsVeteran();
  expect(game.hasDot('btnRank')).toBe(true);
  await game.open(game.managers.rankentranManager);
  // Gives those of the three places that show a dot, in this order, so one comparison covers them
  // all.
  const lit = () => ['本服', '阵营英雄', 'btnAuto'].filter((target) => game.hasDot(target));
  expect(lit()).toEqual(['本服', '阵营英雄', 'btnAuto']);
  await game.tap('btnAuto');
  await game.obtained();
  expect(lit()).toEqual([]);
  // The count is taken before the second tap. With nothing left to claim, the page has to say so
  // by itself and send nothing.
  const sent = game.sentOf(RankCmd.REQ_CHARTACH_QUERY).length;
  await game.tap('btnAuto');
  await game.floats('暂无可领取的奖励');
  expect(game.sentOf(RankCmd.REQ_CHARTACH_QUERY)).toHaveLength(sent);
  await game.press('Escape');
  expect(game.hasDot('btnRank')).toBe(false);
});

test('values read as their ranking says, and rewards cover the places without a gap', async () => {
  await enterGame();
  const { RankType } = await import('#features/rank/RankType');
  // Each case has an entry, its short text and its detailed one. Large values are shortened for
  // some types, so 123,456 becomes 12万, while type 57 keeps 200000 in full. Types 62 and 50 also
  // read `nVal` and `dwValue2`.
  const cases = [
    [{ type: 1, dwValue: 123_456_789 }, '1.2亿', '战力：1.2亿'],
    [{ type: 59, dwValue: 123_456 }, '12万', '战力：12万'],
    [{ type: 47, dwValue: 99_999 }, '99999', '99999'],
    [{ type: 62, dwValue: 0, nVal: 7 }, '击杀：7', '击杀：7'],
    [{ type: 50, dwValue: 12, dwValue2: 3 }, '12层3波', '12层3波'],
    [{ type: 57, dwValue: 200_000 }, '200000', '抽取钻石：200000'],
  ] as const;
  for (const [entry, ...texts] of cases) {
    expect([false, true].map((detailed) => RankType.getValStr({ ...entry, rank: 1 }, detailed))).toEqual(texts);
  }
  const ranges = RankType.getRankRwdByRankType(RankID.CLAN_LEADER_PLAYER);
  // Each range begins one place after the end of the one before, from 1 to 100, so no place in
  // between goes without a reward.
  expect(ranges.map(({ key1, key2 }) => `${key1}-${key2}`).join(' ')).toBe('1-1 2-2 3-3 4-10 11-50 51-100');
  // Place 0 and place 101 lie outside all ranges and give nothing. Place 2 is a range of its own,
  // and 11 is the first place of the one that ends at 50.
  expect([0, 2, 11, 101].map((place) => RankType.rangeOf(ranges, place)?.key2)).toEqual([undefined, 2, 50, undefined]);
});
