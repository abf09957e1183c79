import { Phase, Stage } from '#features/chapionship/ChapionShipCmd';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { DAY, type Zone } from '../kit/index.ts';

/** All times are in seconds from the Monday on which a season begins, as clocks show them. */
export interface Timetable {
  weeks: number;
  opens: number;
  /** When the rounds of the selection, of the groups and of the finals are fought. */
  stages: readonly (readonly number[])[];
  /** How long before that the betting begins. The preparation has the time since the round before. */
  betting: number;
  /** How long the phases last from the fighting on. */
  afterwards: readonly number[];
}

export interface Round {
  stage: number;
  /** Within its stage, from 1. */
  round: number;
  /** When each phase begins, from the preparation on, and when the last one ends. */
  marks: number[];
}

/** How a championship stands at some moment. */
export interface Moment {
  /** When the season that the calendar shows began, which also names it. */
  season: number;
  /** The same for the latest one that has opened. */
  latest: number;
  stage: number;
  round: number;
  /** Of that round among all of its season. */
  index: number;
  phase: number;
  /** When this phase began and when it ends; 0 between the seasons. */
  since: number;
  until: number;
  /** The opening of the season that runs, or else of the next. */
  opening: number;
}

/** When the teams of a round are settled: as its preparation ends. */
const lockOf = ({ marks }: Round): number => marks[Phase.BET - Phase.PREPARE]!;

/** When the rounds of a championship take place, by the days of the zone that hosts it. */
export class Calendar {
  constructor(private readonly timetable: Timetable) {}

  private get days(): number {
    return 7 * this.timetable.weeks;
  }

  private before(season: number): number {
    return onClock(season, -this.days * DAY);
  }

  openingOf(season: number): number {
    return onClock(season, this.timetable.opens);
  }

  endOf(season: number): number {
    return this.roundsOf(season).at(-1)!.marks.at(-1)!;
  }

  /** The seasons that have opened since some moment, the earliest first. */
  openedSince(host: Zone, since: number): number[] {
    const seasons: number[] = [];
    for (let season = this.momentOf(host).latest; this.openingOf(season) > since; season = this.before(season)) {
      seasons.unshift(season);
    }
    return seasons;
  }

  /** When a preparation has last ended. */
  lockedAt(host: Zone): number {
    const { latest } = this.momentOf(host);
    const locks = [this.before(latest), latest].flatMap((season) => this.roundsOf(season)).map(lockOf);
    return locks.findLast((lock) => lock <= host.game.clock.seconds)!;
  }

  roundsOf(season: number): Round[] {
    const { stages, betting, afterwards } = this.timetable;
    let end = this.openingOf(season);
    return stages.flatMap((fights, stage) =>
      fights.map((fight, i) => {
        const marks = [end, onClock(season, fight - betting), onClock(season, fight)];
        for (const length of afterwards) marks.push(marks.at(-1)! + length);
        end = marks.at(-1)!;
        return { stage: stage + Stage.SELECTION, round: i + 1, marks };
      }),
    );
  }

  momentOf(host: Zone): Moment {
    const now = host.game.clock.seconds;
    const { days } = this;
    const firstMonday = ((host.day - host.weekday) % 7) + 1;
    const season = host.startOf(host.day - ((host.day - firstMonday + 2 * days) % days));
    const opening = this.openingOf(season);
    const resting = { season, latest: season, round: 0, index: -1, since: 0, until: 0, opening };
    if (now < opening) return { ...resting, latest: this.before(season), stage: Stage.WAIT, phase: Phase.WAIT };

    const rounds = this.roundsOf(season);
    const index = rounds.findIndex(({ marks }) => now < marks.at(-1)!);
    const lastPhase = rounds[0]!.marks.length - 1;
    if (index < 0) {
      return {
        ...resting,
        stage: Stage.OVER,
        phase: Math.max(lastPhase, Phase.FOUGHT),
        opening: onClock(opening, days * DAY),
      };
    }
    const { stage, round, marks } = rounds[index]!;
    const phase = marks.findIndex((mark) => now < mark);
    return { ...resting, stage, round, index, phase, since: marks[phase - 1]!, until: marks[phase]! };
  }
}
