/*
 * Runs a dungeon of stages in two difficulties, each stage worth up to three stars. Requests are
 * judged by a `Progress` built from the same chapter list that the player is sent. A fight goes
 * through `digging`, whose `settle` stores the stars by the index of the stage's row. Those stars
 * open the next stage, count towards the chapter rewards and decide what a sweep pays, while
 * `claimed` keeps a reward from being given twice.
 */
import { FmtType } from '#features/card/format/FmtType';
import { isCond, meetsConditions } from '#features/gemIns/conditions';
import { GemInsCode as Code, GemInfoType, GemInsCmd } from '#features/gemIns/GemInsCmd';
import { Difficulty, isWaiting, Progress, stageRow } from '#features/gemIns/Progress';
import { GemInsRwdTpl } from '#features/gemIns/tpl/GemInsRwdTpl';
import { GemInsTpl } from '#features/gemIns/tpl/GemInsTpl';
import { ShopGate } from '#features/shop/ShopCmd';
import type { stChapterInfo, stStageInfo } from '#game/kyr/netconnection/command';
import { Mode, type Outcome, packSide, type Side, teamSide } from './combat/index.ts';
import { teamOf } from './format/index.ts';
import {
  Counter,
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  type Player,
  reward,
  standingOf,
  table,
} from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    wonGemStars: Plain;
    sweptGemDungeon: Plain;
  }
}

const stages = table(GemInsTpl, { monsters: '#怪物|s' });
const prizes = table(GemInsRwdTpl);

const SWEEPS_A_DAY = 1;

/** What the kinds of the third star measure: rounds, fallen heroes, and the percent of hit points that are left. */
const MEASURES: Record<number, (outcome: Outcome) => number> = {
  1: ({ rounds }) => rounds,
  2: ({ left }) => left.fallen,
  // The mean of the shares, so every entry weighs the same however many hit points stand behind
  // it. Shares of 1, 0.5 and 0 give 100 * 1.5 / 3 = 50.
  3: ({ left }) => (100 * Object.values(left.hp).reduce((sum, share) => sum + share, 0)) / Object.keys(left.hp).length,
};

/** The stars of the stages that are won and the rewards that are claimed, by the keys of their rows. */
const dungeonOf = kept('gemIns', () => ({ stars: {} as Record<number, boolean[]>, claimed: [] as number[] }));
const swept = new Counter('gemIns.swept', DAILY);

export const gemDungeonPrizes = (): Goods => [
  stages.all.map(({ firstRwd, sweepRwd }) => [firstRwd, sweepRwd]),
  prizes.all.map(({ rwd }) => rwd),
];

/**
 * Keeps the order of the table. `reached`, `bestPerfect` and `advance` all take that order to be
 * the one in which stages are played.
 */
const rowsAt = (difficulty: number) => stages.all.filter((row) => row.difficulty === difficulty);

/** Those that are won, and the next. */
function reached(player: Player, difficulty: number): GemInsTpl[] {
  const rows = rowsAt(difficulty);
  const { stars } = dungeonOf(player);
  // If the last stage won is at index 4, the slice ends before 6 and holds six stages: five up to
  // that one, and the next. With none won, `findLastIndex` gives -1 and only the first stage is
  // left. With all won, the slice simply stops at the end.
  return rows.slice(0, rows.findLastIndex(({ index }) => stars[index]) + 2);
}

function chaptersOf(player: Player): stChapterInfo[] {
  const { stars, claimed } = dungeonOf(player);
  const [normal, hard] = [reached(player, Difficulty.NORMAL), reached(player, Difficulty.HARD)];
  const entryOf = ({ index, pass }: GemInsTpl): stStageInfo => {
    // A stage that is open but not yet won has no entry, and so shows three missing stars.
    const [star1 = false, star2 = false, star3 = false] = stars[index] ?? [];
    return { stageid: pass, isopen: true, star1, star2, star3 };
  };
  // The difficulty is read off the first row of `all`. `reached` always yields at least one row if
  // the table has any of that difficulty.
  const sideOf = (all: GemInsTpl[], chapter: number) => {
    const rows = all.filter((row) => row.chapter === chapter);
    const taken = claimed.map((id) => prizes.row(id));
    return {
      entries: rows.map(entryOf),
      total: rows.flatMap(({ index }) => stars[index] ?? []).filter(Boolean).length,
      taken: taken
        .filter((row) => row.chapter === chapter && row.difficulty === all[0]!.difficulty)
        .map(({ star }) => star),
    };
  };
  // A chapter is listed once if either difficulty has reached it. One that is open only in normal
  // gets an empty hard half with a total of 0.
  return [...new Set([...normal, ...hard].map(({ chapter }) => chapter))].map((chapter) => {
    const [easier, harder] = [sideOf(normal, chapter), sideOf(hard, chapter)];
    return {
      chapter,
      stages: easier.entries,
      allstar: easier.total,
      prizestate: easier.taken,
      stageshard: harder.entries,
      allstarhard: harder.total,
      prizestatehard: harder.taken,
    };
  });
}

const progressOf = (player: Player, difficulty: number) => new Progress(chaptersOf(player), difficulty);

const isPerfect = (player: Player, { index }: GemInsTpl) => dungeonOf(player).stars[index]?.every(Boolean) ?? false;

/**
 * The furthest stage with all three stars, even if earlier ones lack some. With stages 1 and 4
 * perfect and stage 3 at two stars, it is stage 4.
 */
const bestPerfect = (player: Player, difficulty: number) =>
  rowsAt(difficulty).findLast((row) => isPerfect(player, row));

function tell(player: Player): void {
  // Either is undefined while no stage of that difficulty is perfect, and its chapter and stage
  // then go out as undefined.
  const [normal, hard] = [bestPerfect(player, Difficulty.NORMAL), bestPerfect(player, Difficulty.HARD)];
  player.send(GemInsCmd.MSG_INFO, {
    wipecount: SWEEPS_A_DAY - swept.of(player),
    threestarchapter: normal?.chapter,
    threestarstage: normal?.pass,
    threestarchapterhard: hard?.chapter,
    threestarstagehard: hard?.pass,
    chapters: chaptersOf(player),
  });
}

/** Stars that are won stay, so the three may be won in different battles. */
const digging = new Mode<{ index: number; linedUp: boolean }>('gemIns', {
  busy: Code.FIGHTING,
  settle(player, ending) {
    if (!ending.win) return;
    const { index, con2, con2Type, con2Parm, firstRwd } = stages.row(ending.ticket.index);
    const { stars } = dungeonOf(player);
    const before = stars[index];
    // The win itself is the first star. The second was settled when the fight began, and the third
    // is measured on how it ended.
    const won = [true, ending.ticket.linedUp, isCond(con2Type, MEASURES[con2]!(ending), con2Parm)];
    // Only stars that are new count for the deed. If the first and third were held and this win
    // brings the first and second, the count is 1 and the stage then has all three.
    const count = won.filter((is, i) => is && !before?.[i]).length;
    stars[index] = won.map((is, i) => is || Boolean(before?.[i]));
    if (count) did(player, 'wonGemStars', { count });
    tell(player);
    // No earlier entry means that this is the first win, the only one that pays `firstRwd`. Later
    // wins can add stars but bring no prize.
    return before ? undefined : { prize: firstRwd };
  },
});

function foesOf({ index, insID, passName, recCP }: GemInsTpl): Side {
  const pack = packSide(insID, stages.row(index).monsters, recCP);
  return { ...pack, who: { ...pack.who, szName: passName } };
}

function fight(player: Player, chapter: number, pass: number): void {
  const row = need(stageRow(chapter, pass), Code.OTHER);
  const progress = progressOf(player, row.difficulty);
  const lack = progress.lackFor(chapter, { level: standingOf(player, 'level'), day: player.zone.day });
  need(progress.hasReached(row) && !lack, Code.NOT_REACHED);
  // A stage with fewer stars may be fought again for the rest, but a perfect one has nothing more
  // to give.
  need(!isPerfect(player, row), Code.PERFECT);
  const team = teamOf(player, FmtType.CARD_FT_GEMSTONE);
  need(team.members.length, Code.NO_TEAM);
  const heroes = team.members.map(({ hero }) => hero);
  // The line-up is judged at the start and travels in the ticket, where `settle` picks it up along
  // with the index of the row.
  const ticket = { index: row.index, linedUp: meetsConditions(row, heroes) };
  digging.needIdle(player);
  digging.fight(player, { ins: row.insID, left: teamSide(team), right: foesOf(row) }, ticket);
}

function sweep(player: Player): void {
  // A perfect normal stage is the condition for any sweep. A perfect hard one only adds its own
  // reward, and without one the second list is empty.
  const normal = need(bestPerfect(player, Difficulty.NORMAL), Code.NOTHING_PERFECT);
  need(swept.of(player) < SWEEPS_A_DAY, Code.NO_SWEEPS);
  swept.add(player, 1);
  reward(player, [normal.sweepRwd, bestPerfect(player, Difficulty.HARD)?.sweepRwd ?? []]);
  did(player, 'sweptGemDungeon');
  tell(player);
}

/** All that waits in the chapter. */
function claim(player: Player, chapter: number, difficulty: number): void {
  const rewards = progressOf(player, difficulty).rewardsOf(chapter);
  const due = rewards.filter(isWaiting).map(({ tpl }) => tpl);
  // If nothing waits, the refusal depends on the chapter's other rewards: once one of them is
  // claimed the answer is ALREADY_CLAIMED, even if the rest still lack stars.
  need(due.length, rewards.some(({ claimed }) => claimed) ? Code.ALREADY_CLAIMED : Code.TOO_FEW_STARS);
  // Row ids are noted, so the next `Progress` is built with these rewards as taken.
  dungeonOf(player).claimed.push(...due.map(({ id }) => id));
  reward(
    player,
    due.map(({ rwd }) => rwd),
  );
  tell(player);
}

/** Counts so many stages from the first as won, with all stars unless they are among the last `flawed`. */
function advance(player: Player, difficulty: number, count: number, flawed = 0): void {
  for (const [i, { index }] of rowsAt(difficulty).slice(0, count).entries()) {
    // With a count of 24 and 1 flawed, i runs from 0 to 23 and the test is i < 23, so only the
    // last stage misses its second star. Stars stored earlier for these rows are replaced.
    dungeonOf(player).stars[index] = [true, i < count - flawed, true];
  }
}

export const gemIns: Feature = {
  funcId: FunID.GEM_INS,
  closed: Code.CLOSED,
  enter: tell,
  newDay: tell,
  shopGates: { [ShopGate.GEM_STARS]: (player) => progressOf(player, Difficulty.NORMAL).stars },

  requests: {
    [GemInsCmd.REQ_OPER](player, { opttype, param1, param2 }) {
      // The parameters change their meaning with the operation: chapter and pass for a fight,
      // chapter and difficulty for a claim. A sweep ignores both.
      if (opttype === GemInfoType.FIGHT) fight(player, param1, param2);
      else if (opttype === GemInfoType.WIPE) sweep(player);
      else {
        need(opttype === GemInfoType.STARSPRIZE, Code.OTHER);
        claim(player, param1, param2);
      }
      player.result(GemInsCmd.RET_OPER, opttype === GemInfoType.FIGHT ? Code.DONE : Code.CLAIMED, { parm1: opttype });
    },
  },
  refused: (player, code) => player.result(GemInsCmd.RET_OPER, code),

  wishes: {
    '水晶矿洞/通关数': {
      hint: '普通关卡数 困难关卡数',
      grant(player, normal = 0, hard = 0) {
        advance(player, Difficulty.NORMAL, normal);
        // Hard stages never outnumber the normal ones granted with them: a wish for 5 and 8 gives
        // 5 and 5.
        advance(player, Difficulty.HARD, Math.min(hard, normal));
        tell(player);
      },
    },
  },

  veteran(player) {
    advance(player, Difficulty.NORMAL, 24, 1);
    advance(player, Difficulty.HARD, 3);
    // Normal rewards of chapters below 3 are marked as claimed without being paid out. The others
    // are left unclaimed.
    dungeonOf(player).claimed = prizes.all.flatMap(({ id, difficulty, chapter }) =>
      difficulty === Difficulty.NORMAL && chapter < 3 ? id : [],
    );
  },
};
