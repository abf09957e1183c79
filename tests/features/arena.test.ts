/*
 * Plays the arena through the client, alone or with two players in one world, and looks into the
 * server's standings where the screen doesn't tell enough. Most tests go in by openArena. A battle
 * that is shown is ended early by watch, while a skipped one goes straight to its result. Several
 * tests slow the server down and act before its answer is there, since fights, tickets and player
 * cards must not then appear twice or in the wrong place.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { ArenaCmd } from '#features/arena/ArenaCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { VideoCmd } from '#features/video/VideoCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { arenaStandings } from '../../world/server/game/arena/index.ts';
import { give, type Player } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const TICKET = 320010;
const HERO = 2101050;
const DAY = 86_400_000;

const withHero = (player: Player) => void give(player, [HERO, 1]);

async function openArena(game: Game): Promise<void> {
  await game.tap('btnCross');
  await game.row('listRifts', 0).tap();
}

/** Ends the battle that is about to be shown. */
async function watch(game: Game, field: 'arenaField' | 'fightField' = 'arenaField'): Promise<void> {
  // Only once the battle is on can it be ended, so a caller may use this right after the tap that
  // asks for it.
  await game.until(() => game.managers[field].combating, 'the battle');
  game.managers[field].checkFinishChlg();
  await game.settle();
}

test('an attack stands in the defender’s record, is the same battle there, and plays from the chat once it is shared', async () => {
  const anna = await enterGame({
    level: 45,
    // Four heroes against bert's single one, so that anna wins, as the points below require.
    before: (player) => void give(player, '2101050_1|2201050_1|2301050_1|2401050_1'),
  });
  const { world } = anna;
  const bert = await enterGame({ world, username: 'bert', level: 45, before: withHero });
  const points = [1400, 1600];
  // Fixed points make the outcome predictable: the win moves 30 from bert to anna, from 1400 and
  // 1600 to 1430 and 1570.
  for (const [i, { player }] of [anna, bert].entries()) arenaStandings.join(player!).points = points[i]!;
  await openArena(bert);
  await bert.tap('btnRank');
  const standing = () => bert.within('boxMyInfo').texts.join();
  // Bert keeps the ranking open during the attack. His own row has to change without his opening
  // it again.
  const before = standing();
  await openArena(anna);
  await anna.row('listChaPlayer', bert.player!.name).tap('btnCha');
  await anna.sees('返回竞技场');
  expect([anna, bert].map(({ player }) => arenaStandings.join(player!).points)).toEqual([1430, 1570]);
  expect([anna, bert].map((game) => game.wealth(Coin.ARENA_SCORE))).toEqual([10, 0]);
  expect(bert.managers.arenaManager.arenaInfo!.racepoint).toBe(1570);
  // Kept for the comparison with bert's replay, which has to show this very battle and not a new
  // one.
  const fought = anna.managers.arenaField.lastChlgInfo;

  await bert.settle();
  expect(standing()).not.toBe(before);
  await bert.tap('btnWorship');
  expect(bert.hasDot('btnRecord')).toBe(true);
  await bert.tap('btnRecord');
  await bert.pass(600);
  expect(bert.rows('listRecord')[0]).toEqual(expect.arrayContaining(['积分+30', '积分-30']));
  await bert.row('listRecord', 0).tap('btnLook');
  await watch(bert);
  expect(bert.managers.arenaField.lastChlgInfo).toEqual(fought);
  // the records stand over their button again
  await bert.press('Escape');
  expect(bert.hasDot('btnRecord')).toBe(false);
  // Watching a record must not report a result to the server, or the battle would be counted
  // again.
  expect(bert.sentOf(CombatCmd.REQ_CHLG_RET)).toEqual([]);

  await bert.open(bert.managers.videoManager);
  await bert.tap('我的录像');
  await bert.row('listVideo', 0).tap('btnShare');
  await bert.tap('世界频道');

  await anna.tap('返回竞技场');
  await anna.open(anna.managers.chatManager);
  // a link is named after where it leads
  await anna.tap(`82?${bert.sentOf(VideoCmd.REQ_OPER).at(-1)!.recordindex}_2`);
  await watch(anna);
  expect(anna.managers.arenaField.isReplay).toBe(true);
  // the chat stands over the arena again
  expect([anna.managers.arenaManager.isOpen, anna.managers.chatManager.isOpen]).toEqual([true, true]);
});

test('who takes his time to choose keeps the rivals that he has been shown', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  const rivals = game.rows('listChaPlayer');
  // Half an hour, in milliseconds.
  await game.skip(DAY / 48);
  await game.settle();
  expect(game.rows('listChaPlayer')).toEqual(rivals);

  // after a battle the next ones are there as soon as he has read the result
  game.world.game.faults.delay = 500;
  await game.row('listChaPlayer', 0).tap('btnCha');
  await game.sees('战利品');
  await game.pass(1000);
  await game.tap('btnExit');
  // Read as soon as he has left the result, and again later. The list has to be new at once and
  // must not change under his fingers when a late answer comes in.
  const next = game.rows('listChaPlayer');
  await game.pass(1500);
  expect(next).not.toEqual(rivals);
  expect(game.rows('listChaPlayer')).toEqual(next);

  // who has asked for others doesn't fight one of those whom he has given up
  const { FightTime } = game.managers.arenaManager;
  game.tap('btnRefresh');
  await game.pass(300);
  // Comes 300 after the refresh, while the answer takes 500, so the old rivals are still on the
  // screen. The unchanged FightTime shows that no battle came of it.
  game.row('listChaPlayer', 0).tap('btnCha');
  await game.pass(1500);
  expect(game.managers.arenaManager.FightTime).toBe(FightTime);
  await game.seesNo('战利品');
});

test('on the first day of a zone all rivals have the level of the arena', async () => {
  const game = await enterGame({ level: 18 });
  await openArena(game);
  const levels = game
    .rows('listChaPlayer')
    .map((texts) => Number.parseInt(texts.find((text) => text.endsWith('级'))!, 10));
  // Has to be checked too, since Math.min of an empty list is Infinity and would pass the next
  // line.
  expect(levels).toHaveLength(5);
  expect(Math.min(...levels)).toBeGreaterThanOrEqual(18);
});

test('on the first day of a zone nobody has more points than its free fights can bring', async () => {
  const { player } = await enterGame({ level: 18 });
  // This clock counts seconds, so 13 hours go by within the first day.
  player!.game.clock.skip(13 * 3600);
  const [best] = arenaStandings.ranking(player!.zone);
  expect(best!.points).toBeGreaterThan(1100);
  // Five fights at no more than 40 points each, on top of 1000, give a limit of 1200.
  expect(best!.points).toBeLessThanOrEqual(1000 + 5 * 40);
});

test('two of five rivals stand behind a player, as long as there are so many', async () => {
  const { player } = await enterGame({ level: 18 });
  const points = 1021;
  arenaStandings.putAt(player!, points);
  const behind = Array.from({ length: 20 }, () => {
    return arenaStandings.rivalsOf(player!, 5).filter((rival) => rival.points < points).length;
  });
  // The rivals are drawn twenty times because they may differ. A minimum of exactly 2 means that
  // no draw had fewer behind him, and that at least one had just two.
  expect(Math.min(...behind)).toBe(2);
});

test('a beginner may not skip, and comes back to the arena from the battle, also over a lost line', async () => {
  const game = await enterGame({ level: 20, before: withHero });
  await openArena(game);
  await game.tap('checkSkip');
  await game.floats('后可跳过战斗');
  await game.row('listChaPlayer', 4).tap('btnCha');
  await game.until(() => game.managers.arenaField.combating, 'the battle');
  // The line goes while the battle is being shown. It still has to end in the arena and to count
  // once: four free fights are left and one is done.
  await game.loseLine();
  game.managers.arenaField.checkFinishChlg();
  await game.sees('返回竞技场');
  await game.tap('btnExit');
  expect(game.read('labFree')).toBe('4');
  expect(game.read('labProgress')).toBe('1/3');
});

test('after the free challenges each takes one ticket, down to the last; then one is offered and used at once', async () => {
  const game = await enterGame({ level: 45, items: { [TICKET]: 2, [Coin.YB]: 100 }, before: withHero });
  await openArena(game);
  for (let i = 0; i < 7; i++) {
    // Every rival is tapped twice in a row. Seven rounds must still make seven fights, five of
    // them free and two paid with the tickets.
    game.row('listChaPlayer', 0).tap('btnCha');
    await game.row('listChaPlayer', 0).tap('btnCha');
    await game.tap('btnExit');
  }
  expect([game.read('labFree'), game.read('labItemCnt'), game.managers.arenaManager.FightTime]).toEqual(['0', '0', 7]);
  await game.row('listChaPlayer', 0).tap('btnCha');
  const { faults } = game.world.game;
  faults.delay = 500;
  game.tap('btnBuy');
  await game.pass(400);
  // he is impatient, and isn't offered another one
  game.row('listChaPlayer', 0).tap('btnCha');
  await game.until(() => game.managers.arenaManager.FightTime === 8, 'the eighth fight');
  expect(game.wealth(Coin.YB)).toBe(80);
  faults.delay = 0;
  await game.tap('btnExit');
  expect(game.read('labItemCnt')).toBe('0');

  await game.row('listChaPlayer', 0).tap('btnCha');
  faults.delay = 500;
  game.tap('btnBuy');
  await game.pass(100);
  // He goes to his mail before the ticket has come. The ticket is handed over, but the fight it
  // was bought for is dropped: FightTime stays at 8 and the mail stays open.
  await game.open(game.managers.mailManager);
  expect(await game.obtained()).toEqual(['竞技场门票']);
  await game.pass(2000);
  expect([game.managers.arenaManager.FightTime, game.managers.mailManager.isOpen]).toEqual([8, true]);
});

test('until a skipped battle is told no other takes its place, however slow the line', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  const { FightTime } = game.managers.arenaManager;
  game.world.game.faults.delay = 100;
  // With taps 60 apart and answers that take 100, some taps can come after the server has answered
  // but before the result is on the screen. They too must not begin a battle.
  for (const rival of [0, 1, 0, 1, 0]) {
    game.row('listChaPlayer', rival).tap('btnCha');
    await game.pass(60);
  }
  await game.sees('返回竞技场');
  await game.pass(1000);
  expect(game.managers.arenaManager.FightTime).toBe(FightTime + 1);
  await game.tap('返回竞技场');
  // Once the result has been told, the next battle must be possible again.
  await game.row('listChaPlayer', 1).tap('btnCha');
  await game.sees('返回竞技场');
});

test('how a skipped battle went is told after the duel that was asked for just before it', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  await game.row('listChaPlayer', 0).tap('boxHead');
  await game.sees('切 磋');
  game.world.game.faults.delay = 1000;
  game.tap('btnCha');
  await game.pass(150);
  game.press('Escape');
  await game.pass(150);
  // The duel was asked for 300 earlier, and neither answer can be there yet. The duel has to be
  // shown to its end before the result of this battle appears.
  game.row('listChaPlayer', 1).tap('btnCha');
  await watch(game, 'fightField');
  await game.sees('好友切磋');
  await game.tap('btnClose');
  await game.sees('返回竞技场');
});

test('who wants to watch his battles says so once', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  await game.tap('checkSkip');
  await game.row('listChaPlayer', 0).tap('btnCha');
  await watch(game);
  await game.tap('返回竞技场');
  // The box was cleared before the battle and is not touched afterwards, so the choice has
  // outlasted the way there and back.
  expect(game.find('checkSkip')).toMatchObject({ selected: false });
});

test('chests open in their order, and a skipped season is paid by mail and begins anew', async () => {
  const game = await enterAsVeteran({
    // Twelve fights are entered before the login, so that chests are ready without fighting for
    // them.
    before: (player) => void Object.assign(arenaStandings.join(player), { fights: 12 }),
  });
  await openArena(game);
  await game.row('listRwd', 1).tap('btnBox');
  expect(await game.obtained()).toContain('钻石×30');
  // The second chest was tapped, and yet the first counts as claimed: whichever is tapped, they
  // are opened from the first on.
  await game.row('listRwd', 0).tap('btnBox');
  await game.floats('已领取该奖励');
  await game.row('listRwd', 4).tap('btnBox');
  // The last chest isn't reached yet and shows what it holds instead of opening.
  expect(game.rows('listPreview')).toHaveLength(3);

  await game.skip(20 * DAY);
  await game.open(game.managers.arenaManager);
  expect(game.read('labProgress')).toBe('0/3');
  await game.open(game.managers.mailManager);
  const mails = game.rows('listMail').flat();
  // Wednesday to Sunday; he hasn't fought in the new season
  expect(mails.filter((text) => text === '竞技场每日奖励')).toHaveLength(5);
  expect(mails.filter((text) => text === '竞技场赛季奖励')).toHaveLength(1);
  expect(mails.filter((text) => text === '竞技场宝箱补发')).toHaveLength(1);
});

test('the ranking counts likes, three a day, and tells what the own place gets', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  expect(game.hasDot('btnRank')).toBe(true);
  await game.tap('btnRank');
  await game.pass(800);
  expect(game.hasDot('btnRank')).toBe(false);
  await game.within('box0').tap('btn');
  expect(game.within('box0').read('labGood')).toBe('61');
  // Together with the like given in box0 these use up the three of the day, so the next row has to
  // refuse.
  for (const row of [0, 1]) await game.row('listRank', row).tap('btnGood');
  expect(game.read('labCount')).toBe('3/3');
  expect(game.row('listRank', 2).find('btnGood')).toMatchObject({ disabled: true, gray: true });
  await game.tap('btnRwd');
  await game.tap('赛季奖励');
  expect(game.rows('listMyRwd')[0]).toContain('800');
  await game.press('Escape');
  await game.nextDay();
  // The ranking is still open at midnight, and the count has to start over without its being
  // opened again.
  expect(game.read('labCount')).toBe('0/3');
});

test('a head opens the card, from which one befriends, duels and reports', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  await game.tap('btnRank');
  await game.row('listRank', 30).tap('imgHead');
  const { scrollBar } = game.find('listRank') as List;
  const scrolled = scrollBar.value;
  // A list that was never scrolled would pass the comparison at the end with 0 on both sides, so
  // the position is checked here first.
  expect(scrolled).toBeGreaterThan(0);
  expect(game.find('boxButton').visible).toBe(true);
  await game.tap('btnReport');
  await game.tap('btnConfirm');
  await game.floats('请选择举报原因');
  await game.tap('cb1');
  game.world.faults.set('/api/getInfo/getInform.php', 'refuse');
  await game.tap('btnConfirm');
  await game.floats('举报失败');
  game.world.faults.clear();
  // The reason isn't chosen again: after a failure the window keeps it, so a second try needs only
  // this tap.
  await game.tap('btnConfirm');
  await game.floats('举报成功');
  expect(game.read('btnConfirm')).toMatch(/分\d+秒/);
  await game.press('Escape');

  await game.tap('btnCha');
  await watch(game, 'fightField');
  await game.sees('好友切磋');
  await game.tap('btnClose');
  expect(game.managers.fightField.isOpen).toBe(false);
  // The duel was asked for on the card, so closing its result leads back there and not to the
  // arena.
  await game.sees('切 磋');
  await game.press('Escape');
  // he is where he has met him
  expect(scrollBar.value).toBe(scrolled);
  await game.row('listRank', 2).tap('imgHead');
  await game.tap('btnReport');
  // The reason chosen for the player before must not be carried over to this one.
  expect(game.find('cb1')).toMatchObject({ selected: false });
});

test('what was tapped to ask the server stays darker until the window with its answer is there', async () => {
  const game = await enterGame({ level: 45, before: withHero });
  await openArena(game);
  const button = game.find('btnRecord');
  const isDark = () => button.filters.length > 0;
  game.world.game.faults.delay = 2000;
  game.tap('btnRecord');
  await game.frame();
  // Waits frame by frame to catch the moment when the button brightens, as the window has to be
  // there in that same frame. A button that never darkens ends the loop too early, and the text
  // below is missing. One that stays dark fails at the limit of 150 frames.
  for (let waited = 0; isDark(); waited++) {
    expect(waited).toBeLessThan(150);
    await game.frame();
  }
  expect(game.texts).toContain('还没有交过手');
});

test('a card that comes late finds him where he has asked for it, or stays away', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  game.world.game.faults.delay = 500;
  for (const away of ['', 'btnIntro', 'btnClose']) {
    game.row('listChaPlayer', 0).tap('boxHead');
    await game.frame();
    if (away) game.tap(away);
    await game.pass(1500);
    // The card may appear only where no button was tapped in between. The name of the button is
    // compared along with it, so that a failure tells which way broke.
    expect([away, game.texts.includes('切 磋')]).toEqual([away, !away]);
    await game.press('Escape');
  }
  await game.open(game.managers.chatManager);
  await game.tap('btnFriend');
  game.row('listFriends', 0).tap('boxHead');
  await game.frame();
  // the chat lies beneath his friends, and comes forth
  game.row('listFriends', 0).tap('btnPM');
  await game.pass(1500);
  expect(game.texts).not.toContain('切 磋');
});

test('a card names the relics of its own player, and none of the one before him', async () => {
  const game = await enterAsVeteran();
  const { residents } = game.player!.zone;
  const relicsOf = async (id: Id) => {
    await game.does(() => game.managers.othersManager.reqTargetInfo(id));
    await game.sees('玩家信息');
    const relics = game.rows('listSkill').flat();
    await game.press('Escape');
    return relics.length;
  };
  const weaker = residents.find(({ level }) => level < 90)!;
  // The player with three relics is asked for first, so a row left over from his card would turn
  // the second result into 3.
  expect([await relicsOf(residents[0]!.id), await relicsOf(weaker.id)]).toEqual([3, 2]);
});

test('a robot in the leaderboard has a card of its own, with its heroes and nothing to ask of it', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.rankentranManager);
  await game.row('listRank', 4).tap();
  const infos = [1, 2, 3, 4].map((botid) => ({ botid, name: `陪练${botid}`, racepoint: 1000 }));
  // The ranking is sent by hand, so that it consists of robots alone.
  game.player!.send(ArenaCmd.RET_ARENE_RANK, { infos });
  await game.pass(800);
  await game.row('listCommon', 0).tap();
  // The first row of listCommon is the fourth robot, so the three before it are shown elsewhere.
  // The empty clan must read as 暂无.
  expect(['labName', 'labVip', 'labClan'].map((label) => game.read(label))).toEqual(['陪练4', 'V 0', '暂无']);
  for (const text of ['编号', '切磋', '加为好友']) expect(game.texts).not.toContain(text);
  await game.row('listCard', '50').tap();
  expect(game.managers.cardObServeMain.isOpen).toBe(true);
});
