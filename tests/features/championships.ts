// What the tests of both championships prove alike.

import { expect } from 'vitest';
import { type ChapionShipCmd, Phase } from '#features/chapionship/ChapionShipCmd';
import type { CsChapionCmd } from '#features/csChapion/CsChapionCmd';
import { BETTING_COIN } from '../../world/server/game/chapionship/bets.ts';
import { featuredOf, rankingOf, type Tournament } from '../../world/server/game/chapionship/Tournament.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { mailsOf, watch } from './series.ts';

export interface Kind {
  tournament: Tournament;
  manager: 'chapionshipManager' | 'csChapionManager';
  field: 'chapionField' | 'csChapionField';
  query: typeof ChapionShipCmd.REQ_OPER | typeof CsChapionCmd.REQ_OPER;
  bet: typeof ChapionShipCmd.REQ_QUIZ | typeof CsChapionCmd.REQ_QUIZ;
  /** As the records call them. */
  rounds: string[];
  finals: { tab: string; look: string; champion: string };
}

export const roundsOf = (stages: Record<string, number>): string[] =>
  Object.entries(stages).flatMap(([stage, count]) => Array.from({ length: count }, (_, i) => `${stage}第${i + 1}轮`));

/** Skips to so many seconds after the next beginning of a phase, or after the end of the season. */
export async function skipTo(game: Game, tournament: Tournament, phase: number | 'end', late = 120): Promise<void> {
  const { zone, now } = game.player!;
  const { season } = tournament.momentOf(zone);
  const starts = [season, season + tournament.rules.weeks * 7 * 86_400].flatMap((one) => {
    const rounds = tournament.calendar.roundsOf(one);
    return phase === 'end' ? rounds.at(-1)!.marks.at(-1)! : rounds.map(({ marks }) => marks[phase - Phase.PREPARE]!);
  });
  await game.skip(1000 * (starts.find((start) => start > now)! + late - now));
  await game.settle();
}

async function openFeed(game: Game, manager: Kind['manager']): Promise<void> {
  await game.open(game.managers[manager]);
  await game.tap('btnInterAct');
}

/** Gives what he is told that he may win or lose. */
async function stakeAll(game: Game, button: string): Promise<number> {
  await game.tap(button);
  for (let i = 0; i < 10; i++) await game.tap('btnAdd');
  const [payout] = game.read('labPayout').match(/\d+/)!;
  await game.tap('btnConfim');
  return Number(payout);
}

/** Bets until one is won and one lost, each of which moves just what his records show; then he replays the final. */
export async function followSeason(kind: Kind): Promise<void> {
  const { tournament, manager, field, rounds, finals } = kind;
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
    const payout = await stakeAll(game, button);
    await game.floats('竞猜成功');
    expect(Number(game.read(popularity))).toBe(before + Math.min(20, coins));
    expect(game.hasDot('btnInterAct')).toBe(false);
    // a bet has no answer of its own, and isn't taken for lost
    await game.pass(11_000);
    expect(game.floated).toEqual([]);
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
    expect(shown).toBe(match.winside === side ? payout : -payout);
    coins = Math.max(0, coins + shown);
    expect(game.bag[BETTING_COIN] ?? 0).toBe(coins);
    seen.add(shown > 0);
    await game.press('Escape');
    game.managers[manager].closeMe();
  }

  // an hour later no auction calls him away from what he watches
  await skipTo(game, tournament, 'end', 3700);
  expect(mailsOf(game.player!)).toContain(`${tournament.rules.title}排名奖励`);
  await game.open(game.managers[manager]);
  const champion = zone.game.personOf(rankingOf(tournament.seasonOf(zone))[0]!.id)!.name;
  expect(game.read('labStage')).toBe('已结束');
  // of another server, whose sign stands before his name, as may be
  expect(game.within('box0').texts.join()).toContain(champion);
  await game.tap('btnInterAct');
  await game.tap('竞猜记录');
  const told = game.rows('listRecord').map((texts) => texts.find((text) => text.endsWith('轮')));
  expect(told.reverse()).toEqual(rounds);
  await game.press('Escape');
  await game.tap('btnGroup');
  await game.tap(finals.tab);
  expect(game.within(finals.champion).texts).toEqual([champion]);
  for (let time = 1; time <= 2; time++) {
    await game.tap(finals.look);
    await game.tap('观战');
    await watch(game, field, 1);
    await game.sees('对战详情');
    await game.press('Escape');
    expect(game.within(finals.champion).texts).toEqual([champion]);
  }
}

/** A bet that comes too late is refused, and so is no longer offered; a closed window asks for nothing. */
export async function betTooLate(kind: Kind): Promise<void> {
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

  await openFeed(game, manager);
  await game.tap('btnQuizLeft');
  await game.sees('0/20');
  await skipTo(game, tournament, Phase.FIGHT);
  await game.floats('当前不在竞猜阶段');
  await game.seesNo('0/20');
}
