import type { Sight, Target } from './Sight.ts';
import { parse, type Step } from './steps.ts';

/** What he has learned of one screen. */
interface Room {
  /** The steps that have first brought a control within reach, by its name. */
  leadsTo: Map<string, Step[]>;
  /** Whether each check box was ticked when he first saw it. */
  ticks: Map<string, boolean>;
  /** What he has last typed, by field. */
  typed: Map<string, Step>;
}

interface Footprint {
  place: string;
  steps: Step[];
  /** He had no hand in it. */
  befell?: boolean;
}

/** So much of what has befallen him on one screen is told. */
const TOLD = 3;

/** How he has come to where he is, without the rounds that he has made on the way. */
export class Trail {
  private readonly rooms = new Map<string, Room>();
  private footprints: Footprint[] = [];

  get steps(): Step[] {
    return this.footprints.flatMap(({ steps }) => steps);
  }

  clear(): void {
    this.footprints = [];
  }

  /** What has to be done on a screen before a step: ticks and texts as they are now, the tab or drag that shows its control. */
  via(sight: Sight, step: Step): Step[] {
    const { leadsTo, ticks, typed } = this.roomOf(sight);
    const ticked = sight.targets.filter((one) => ticks.has(one.name) && ticks.get(one.name) !== isTicked(sight, one));
    const before = [...ticked.map(({ name }) => `tap ${name}`), ...typed.values()];
    const wayTo = (one: Step) => leadsTo.get(parse(one).name) ?? [];
    const others = before.filter((one) => parse(one).name !== parse(step).name);
    const prepared = [...new Set(others.flatMap((one) => [...wayTo(one), one]))];
    return [...prepared, ...wayTo(step).filter((one) => !prepared.includes(one))];
  }

  /** Before a step, so that whatever goes wrong in it has it among its steps. */
  begin(sight: Sight, step: Step): void {
    const { place } = sight;
    const here = this.footprints.splice(this.footprints.findLastIndex((one) => one.place !== place) + 1);
    this.footprints.push(...here.filter(({ befell }) => befell).slice(-TOLD));
    this.footprints.push({ place, steps: [...this.via(sight, step), step] });
  }

  befall({ place }: Sight, what: string): void {
    this.footprints.push({ place, steps: [what], befell: true });
  }

  /** After a step, with the screen before and after it. */
  end(before: Sight, step: Step, now: Sight): void {
    const { leadsTo, typed } = this.roomOf(before);
    const { verb, name } = parse(step);
    if (verb === 'type') typed.set(name, step);
    if (now.place === before.place) this.roomOf(now, [...(leadsTo.get(name) ?? []), step]);
    else {
      const former = this.footprints.findIndex(({ place }) => place === now.place);
      if (former >= 0) this.footprints.length = former;
    }
  }

  /** What he hasn't seen there before has come by the steps `by`. */
  private roomOf(sight: Sight, by: Step[] = []): Room {
    const room: Room = this.rooms.get(sight.place) ?? { leadsTo: new Map(), ticks: new Map(), typed: new Map() };
    this.rooms.set(sight.place, room);
    for (const target of sight.targets) {
      if (room.leadsTo.has(target.name)) continue;
      room.leadsTo.set(target.name, by);
      if (target.node instanceof sight.client.engine.CheckBox) room.ticks.set(target.name, target.node.selected);
    }
    return room;
  }
}

const isTicked = ({ client }: Sight, { node }: Target) => node instanceof client.engine.CheckBox && node.selected;
