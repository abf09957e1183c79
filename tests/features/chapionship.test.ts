import { expect, test } from 'vitest';
import { Phase } from '#gamePlay/proxys/renderImpl/sysImple/Managers/chapionship/ChapionShipCmd';
import { robots } from '../../world/server/game/arena/robots.ts';
import { BETTING_COIN } from '../../world/server/game/chapionship/bets.ts';
import { championship } from '../../world/server/game/chapionship/index.ts';
import { featuredOf, rankingOf, type Tournament } from '../../world/server/game/chapionship/Tournament.ts';
import { csChampionship } from '../../world/server/game/csChapion.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { mailsOf, openMode } from './series.ts';

const BOTH = [
  {
    tournament: championship,
    manager: 'chapionshipManager',
    field: 'chapionField',
    query: '31.95',
    bet: '31.103',
    finals: { tab: '4强', look: 'btnTop4_2', champion: 'boxTop4Chapion' },
  },
  {
    tournament: csChampionship,
    manager: 'csChapionManager',
    field: 'csChapionField',
    query: '31.133',
    bet: '31.143',
    finals: { tab: '8强', look: 'btnLook7', champion: 'boxChapion' },
  },
] as const;

/** Skips to so many seconds after the next beginning of a phase, or after the end of the season. */
async function skipTo(game: Game, tournament: Tournament, phase: number | 'end', late = 120): Promise<void> {
  const { zone, now } = game.player!;
  const { season } = tournament.momentOf(zone);
  const starts = [season, season + tournament.rules.weeks * 7 * 86_400].flatMap((one) => {
    const rounds = tournament.calendar.roundsOf(one);
    return phase === 'end' ? rounds.at(-1)!.marks.at(-1)! : rounds.map(({ marks }) => marks[phase - Phase.PREPARE]!);
  });
  await game.skip(1000 * (starts.find((start) => start > now)! + late - now));
  await game.settle();
}

async function openFeed(game: Game, manager: (typeof BOTH)[number]['manager']): Promise<void> {
  await game.open(game.managers[manager]);
  await game.tap('btnInterAct');
}

async function stakeAll(game: Game, button: string): Promise<void> {
  await game.tap(button);
  for (let i = 0; i < 10; i++) await game.tap('btnAdd');
  await game.tap('btnConfim');
}

async function skipBattle(game: Game, name: (typeof BOTH)[number]['field']): Promise<void> {
  const field = game.managers[name];
  await game.until(() => field.combating && field.isOpen, 'a battle');
  field.checkFinishChlg();
  await game.settle();
}

test.each(BOTH)(
  '$manager: bets move just what their records show, and the final is replayed from the bracket',
  async (kind) => {
    const { tournament, manager, field, finals } = kind;
    const game = await enterAsVeteran();
    const { zone } = game.player!;
    await skipTo(game, tournament, 'end');
    const seen = new Set<boolean>();
    let coins = 60;

    while (seen.size < 2) {
      await skipTo(game, tournament, Phase.BET);
      const { index } = tournament.momentOf(zone);
      await game.open(game.managers[manager]);
      expect(game.hasDot('btnInterAct')).toBe(true);
      await game.tap('btnInterAct');
      expect(game.read('labCost')).toBe(String(coins));
      const match = featuredOf(tournament.seasonOf(zone).rounds[index])!;
      // the stronger side until a bet has been won, then the weaker
      const side = Number(match.backing![1]! > match.backing![0]! !== seen.has(true));
      const [button, popularity] = side ? ['btnQuizRight', 'labRight'] : ['btnQuizLeft', 'labLeft'];
      const before = Number(game.read(popularity));
      await stakeAll(game, button);
      await game.floats('竞猜成功');
      expect(Number(game.read(popularity))).toBe(before + Math.min(20, coins));
      expect(game.hasDot('btnInterAct')).toBe(false);
      game.managers[manager].closeMe();

      await skipTo(game, tournament, Phase.FIGHT, 300);
      await game.open(game.managers[manager]);
      await game.pass(6000);
      await game.tap('btnInterAct');
      await game.tap('btnRecord');
      const shown = Number(
        game
          .rows('listRecord')[0]!
          .find((text) => text.startsWith('竞猜币'))!
          .slice(3),
      );
      expect(shown > 0).toBe(match.winside === side);
      coins = Math.max(0, coins + shown);
      expect(game.bag[BETTING_COIN] ?? 0).toBe(coins);
      seen.add(shown > 0);
      await game.press('Escape');
      game.managers[manager].closeMe();
    }

    await skipTo(game, tournament, 'end');
    expect(mailsOf(game.player!)).toContain(`${tournament.rules.title}排名奖励`);
    await game.open(game.managers[manager]);
    const champion = zone.game.personOf(rankingOf(tournament.seasonOf(zone))[0]!.id)!.name;
    expect(game.read('labStage')).toBe('已结束');
    expect(game.within('box0').texts).toContain(champion);
    await game.tap('btnGroup');
    await game.tap(finals.tab);
    expect(game.within(finals.champion).texts).toEqual([champion]);
    await game.tap(finals.look);
    await game.tap('观战');
    await skipBattle(game, field);
    await game.sees('距离开赛');
  },
);

test.each(BOTH)(
  '$manager: a bet that comes too late is refused, and a closed window asks for nothing',
  async (kind) => {
    const { tournament, manager, query, bet } = kind;
    const game = await enterAsVeteran();
    await skipTo(game, tournament, Phase.BET);
    await openFeed(game, manager);
    await game.floats('获得60冠军竞猜币');
    await game.tap('btnQuizLeft');
    await game.tap('btnConfim');
    await game.floats('请选择竞猜的数量');
    await game.tap('btnAdd');
    const { zone, now } = game.player!;
    zone.game.clock.skip(tournament.momentOf(zone).until - now + 400);
    game.tap('btnConfim');
    game.managers[manager].closeMe();
    await game.floats('当前不在竞猜阶段');
    expect(game.sentOf(bet)).toHaveLength(1);
    expect(game.floated).not.toContain('竞猜成功');
    expect(game.bag[BETTING_COIN]).toBe(60);

    const asked = game.sentOf(query).length;
    await skipTo(game, tournament, Phase.BET);
    await game.pass(10_000);
    expect(game.sentOf(query)).toHaveLength(asked);
    expect(game.managers[manager].panels.feed.isOpen).toBe(false);
  },
);

test('the opening is announced, the feed plays the featured match once, and its talk goes to its own channel', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, championship, Phase.PREPARE, -3);
  await game.sees('冠军赛已开启');
  await game.tap('btnGo');
  expect(game.read('labStage')).toBe('选拔赛');
  await game.tap('btnInterAct');
  await game.sees('选手正在调整阵容');
  await game.write('inputWords', '<b>加油');
  await game.tap('btnSend');
  await game.sees('<b>加油');
  expect(game.sentOf('2.9')).toMatchObject([{ btChatType: 6 }]);

  await skipTo(game, championship, Phase.FIGHT, -2);
  await skipBattle(game, 'chapionField');
  await game.sees('战斗阶段');
  await game.pass(6000);
  expect(game.sentOf('2.70')).toHaveLength(1);
  await game.tap('btnChapion');
  expect(game.find('btnFormat')).toMatchObject({ disabled: true });
  await game.tap('btnRace');
  expect(game.rows('listRecord')).toEqual([expect.arrayContaining(['选拔赛第1轮', game.player!.name])]);
});

test('the three teams are saved in a preparation, and not while the bets are on', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await skipTo(game, csChampionship, Phase.PREPARE);
  await openMode(game, '各城的冠军再比一次');
  await game.tap('btnFormat');
  const editor = game.managers.specialFormat;
  expect(game.read('labFmtCnt')).toBe('2/2');
  editor.reqSave();
  await game.floats('阵容保存成功');
  await skipTo(game, csChampionship, Phase.BET);
  editor.reqSave();
  await game.floats('竞猜与战斗阶段不能调整阵容');
});

test('the ranking across the servers shows no cards of those in its list', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.csChapionManager);
  await game.tap('btnRank');
  await game.row('listRank', 0).tap('imgHead');
  await game.floats('无法查看该玩家的信息');
});

test('seasons that nobody has watched are played all the same, and pay once', async () => {
  const game = await enterAsVeteran();
  const prizes = () =>
    BOTH.map(({ tournament }) => `${tournament.rules.title}排名奖励`).map(
      (title) => mailsOf(game.player!).filter((one) => one === title).length,
    );
  expect(prizes()).toEqual([0, 0]);
  await game.skip(28 * 86_400_000);
  await game.pass(90_000);
  expect(prizes()).toEqual([4, 2]);
  await game.open(game.managers.chapionshipManager);
  expect(prizes()).toEqual([4, 2]);
});

test('each of the first three is worshipped once a day', async () => {
  const game = await enterAsVeteran();
  const manager = game.managers.chapionshipManager;
  await skipTo(game, championship, 'end');
  await game.open(manager);
  const { worShip } = manager.view.box1;
  const before = Number(worShip.label);
  for (const tarIndex of [1, 1, 3]) manager.sendRpcNotice('31.97', { tarIndex });
  await game.floats('今天已经膜拜过了');
  await game.floats('该名次尚未决出');
  expect([Number(worShip.label), worShip.disabled]).toEqual([before + 1, true]);
  await game.nextDay();
  manager.closeMe();
  await game.open(manager);
  expect([Number(worShip.label), worShip.disabled]).toEqual([before + 1, false]);
});

test('a robot, of whom only the number is told, shows as his row describes him', async () => {
  const game = await enterAsVeteran();
  const { id, name, fightscore } = robots.all[0]!;
  await game.open(game.managers.chapionshipManager);
  await game.tap('btnGroup');
  const match = { winside: 0, leftSide: { robot: true, ullOnlyId: id }, rightSide: { name: '半盏' } };
  game.player!.send('31.94', { stage: 2, group: 1, infos: [match] });
  await game.sees(name);
  const players = { leftPlayer: { robot: true, playerinfo: { onlyid: id } }, rightPlayer: { playerinfo: {} } };
  game.player!.send('31.99', { winside: 2, briefinginfo: { stage: 2, round: 1, ...players } });
  await game.sees(`战力：${fightscore}`);
});
