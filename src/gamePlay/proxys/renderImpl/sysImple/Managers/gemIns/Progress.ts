/*
 * Turns the server's chapter records and the template tables into answers for one difficulty:
 * which stages are won or within reach, what still locks a chapter, and which star rewards can be
 * claimed. Everything goes through one private lookup that picks the normal or the hard half of a
 * record, so the other methods needn't tell the two apart. Nothing is cached or changed: each
 * answer is worked out anew from the records given to the constructor. Lookups by position take
 * the last record or row as the furthest, so both must come in ascending order.
 */
import type { stChapterInfo } from '#game/kyr/netconnection/command';
import { GemInsRwdTpl } from './tpl/GemInsRwdTpl.ts';
import { GemInsTpl } from './tpl/GemInsTpl.ts';

export const Difficulty = { NORMAL: 1, HARD: 2 } as const;
/** Hard stages are numbered from here on. */
const HARD_OFFSET = 100;
/** The stars that a chapter without rewards is said to have. */
const USUAL_STARS = 20;

/**
 * The offset itself still counts as normal: 100 is a normal stage, 101 the first hard one.
 */
const difficultyOf = (pass: number): number => (pass > HARD_OFFSET ? Difficulty.HARD : Difficulty.NORMAL);
/**
 * Brings both difficulties to the same count from 1: 103 gives 3, and 3 stays 3.
 */
export const stageNumber = (pass: number): number => (pass > HARD_OFFSET ? pass - HARD_OFFSET : pass);

export const stageRows = (difficulty: number, chapter: number): readonly GemInsTpl[] =>
  GemInsTpl.where({ difficulty, chapter });

/**
 * The difficulty follows from the pass alone, so callers needn't give it. Undefined if the table
 * has no such stage.
 */
export const stageRow = (chapter: number, pass: number): GemInsTpl | undefined =>
  stageRows(difficultyOf(pass), chapter).find((row) => row.pass === pass);

export interface Stage {
  tpl: GemInsTpl;
  /** Which of its stars are won: the victory, the line-up, the battle. */
  stars: readonly boolean[];
  /**
   * How many of the stars are won; 0 means that the stage isn't beaten.
   */
  cnt: number;
}

export const isPerfect = ({ stars }: Pick<Stage, 'stars'>): boolean => stars.every(Boolean);

export interface StarReward {
  tpl: GemInsRwdTpl;
  /** The stars of its chapter. */
  total: number;
  reachable: boolean;
  claimed: boolean;
}

/**
 * Claimed rewards stay reachable, so both flags are needed to tell whether there is something to
 * fetch.
 */
export const isWaiting = ({ reachable, claimed }: StarReward): boolean => reachable && !claimed;

export interface Standing {
  level: number;
  day: number;
}

/** What a chapter still asks for. */
export type Lack = { of: 'level' | 'day' | 'stars'; needed: number } | { of: 'chapter' | 'normal' };

/** How far somebody has come at one difficulty, read from the records of `MSG_INFO`. The world judges by the same. */
export class Progress {
  readonly difficulty: number;
  private readonly chapters: readonly stChapterInfo[];

  constructor(chapters: readonly stChapterInfo[], difficulty: number) {
    this.chapters = chapters;
    this.difficulty = difficulty;
  }

  /**
   * A chapter without a record reads as one with no stars, claims or stages, so callers need no
   * check of their own.
   */
  private recordOf(chapter: number) {
    const record = this.chapters.find((one) => one.chapter === chapter);
    if (!record) return { total: 0, claimed: [], entries: [] };
    return this.difficulty === Difficulty.HARD
      ? { total: record.allstarhard, claimed: record.prizestatehard, entries: record.stageshard }
      : { total: record.allstar, claimed: record.prizestate, entries: record.stages };
  }

  starsIn(chapter: number): number {
    return this.recordOf(chapter).total;
  }

  get stars(): number {
    return this.chapters.reduce((sum, { chapter }) => sum + this.starsIn(chapter), 0);
  }

  stagesOf(chapter: number): Stage[] {
    const { entries } = this.recordOf(chapter);
    return stageRows(this.difficulty, chapter).map((tpl) => {
      // An entry without its first star is a stage that is named but not won. It counts as no
      // entry, so a stage has either no stars or at least the victory.
      const entry = entries.find(({ stageid, star1 }) => stageid === tpl.pass && star1);
      const stars = entry ? [true, entry.star2, entry.star3] : [false, false, false];
      return { tpl, stars, cnt: stars.filter(Boolean).length };
    });
  }

  /**
   * Judged by the last stage alone, for stages are won in order. A chapter without rows isn't
   * cleared.
   */
  isCleared(chapter: number): boolean {
    return Boolean(this.stagesOf(chapter).at(-1)?.cnt);
  }

  /** The last stage that the server has named: the next one to be won. */
  get front(): { chapter: number; pass: number } {
    // Chapters may have a record with no stages at this difficulty; those are passed over. With
    // none at all the front is chapter 1, pass 0.
    const chapter = this.chapters.findLast((one) => this.recordOf(one.chapter).entries.length)?.chapter ?? 1;
    return { chapter, pass: this.recordOf(chapter).entries.at(-1)?.stageid ?? 0 };
  }

  /** Whether all stages before it are won. */
  hasReached({ chapter, pass }: GemInsTpl): boolean {
    // Pass 0 is raised to 1, so that the very first stage is open before anything is recorded.
    // With the front at chapter 2, pass 103, hard stage 103 is reached and 104 is not.
    const { front } = this;
    return (
      chapter < front.chapter || (chapter === front.chapter && stageNumber(pass) <= (stageNumber(front.pass) || 1))
    );
  }

  /**
   * Gives the first lack only, in the order level, day, stars, normal difficulty; undefined means
   * that the chapter is open. The demands stand in the row of the chapter's first stage.
   */
  lackFor(chapter: number, { level, day }: Standing): Lack | undefined {
    const [first] = stageRows(this.difficulty, chapter);
    if (!first) return { of: 'chapter' };
    if (level < first.challengelev) return { of: 'level', needed: first.challengelev };
    // The day must be past serverday, not equal to it: with serverday 3, day 3 is refused and 4 is
    // named as needed.
    if (day <= first.serverday) return { of: 'day', needed: first.serverday + 1 };
    if (this.starsIn(chapter - 1) < first.challengeStar) return { of: 'stars', needed: first.challengeStar };
    // A hard chapter also wants the same chapter cleared at normal, which a second Progress over
    // the same records tells.
    const isEarly =
      this.difficulty === Difficulty.HARD && !new Progress(this.chapters, Difficulty.NORMAL).isCleared(chapter);
    return isEarly ? { of: 'normal' } : undefined;
  }

  /** The furthest chapter in which he may fight. */
  topChapter(standing: Standing): number {
    const { chapter } = this.front;
    // The front may lie in a chapter that is still locked; then the one before it is the furthest.
    // Chapter 1 is given whatever it lacks.
    return chapter > 1 && this.lackFor(chapter, standing) ? chapter - 1 : chapter;
  }

  rewardsOf(chapter: number): StarReward[] {
    const { total, claimed } = this.recordOf(chapter);
    const rows = GemInsRwdTpl.where({ difficulty: this.difficulty, chapter });
    // Claims are recorded by star count, not by row id. With 12 stars, a row for 10 is reachable
    // and one for 15 is not.
    return rows.map((tpl) => ({ tpl, total, reachable: total >= tpl.star, claimed: claimed.includes(tpl.star) }));
  }

  mostStarsIn(chapter: number): number {
    // The last row is taken for the dearest reward, so the order of the table matters.
    return this.rewardsOf(chapter).at(-1)?.tpl.star ?? USUAL_STARS;
  }

  hasRewardIn(chapter: number): boolean {
    return this.starsIn(chapter) > 0 && this.rewardsOf(chapter).some(isWaiting);
  }

  get hasReward(): boolean {
    return this.chapters.some(({ chapter }) => this.hasRewardIn(chapter));
  }
}
