import type { Chance } from '../../world/server/game/kit/index.ts';
import { CHAT, CITY, type Hints } from './hints.ts';
import { Look } from './Look.ts';
import { type Option, optionsOf } from './options.ts';
import type { Seat } from './Seat.ts';
import type { Target } from './Sight.ts';
import { type Leg, type Step, walk } from './steps.ts';
import type { Way } from './Ways.ts';
import { Words } from './Words.ts';

/** A battle is over after so many waits of so many ms. */
const [WAITS, WAIT] = [12, 15_000];
/** Who isn't home after so many steps won't get there. */
const LONGEST_WAY_HOME = 400;
/** How likely a fidget is the same tap again, and how often at most. */
const [INSISTS, MOST_AGAIN] = [0.2, 8];
/** Decides what to do next. He knows no feature: only what he has seen, and what he has tried. */
export class Tourist {
  /** The screens that he cares for. */
  cares: (screen: string) => boolean = () => true;
  private readonly seat: Seat;
  private readonly chance: Chance;
  private readonly hints: Hints;
  private readonly tried = new Map<string, number>();
  /** What he has seen and not tried, by the place from which he saw it. */
  private readonly untried = new Map<string, Map<string, Leg>>();
  /** Where he has stayed overnight. */
  private readonly stayed = new Set<string>();

  constructor(seat: Seat, chance: Chance, hints: Hints) {
    this.seat = seat;
    this.chance = chance;
    this.hints = hints;
  }

  /** Does one thing, which may take several steps. */
  async wander(): Promise<void> {
    const { seat, chance } = this;
    const errand = seat.asked ?? seat.promises.errandAt(seat.place);
    if (errand && (await seat.take(errand))) return;
    const options = this.options();
    const fresh = options.filter((one) => this.cares(one.screen) && (!this.tried.has(one.key) || this.doubts(one)));
    const staying = fresh.filter(({ leaves }) => !leaves);
    if (!options.length) await seat.take(`wait ${WAIT / 3}`);
    else if (chance.happens(0.08)) await this.fidget(options);
    else if (staying.length) await this.choose(chance.pick(staying));
    else if (await this.seekHere()) return;
    else if (fresh.length) await this.choose(chance.pick(fresh));
    else if (!(await this.seekElsewhere())) {
      await this.choose(chance.pick(options, ({ key }) => 1 / (1 + (this.tried.get(key) ?? 0)) ** 2));
    }
  }

  /** He has tried everything that he has seen there. */
  knows(place: string): boolean {
    return this.leftAt(place) === undefined;
  }

  /** By taps alone, as a phone has no Escape. Tells whether he got there. */
  async goHome(): Promise<boolean> {
    const { seat } = this;
    const end = seat.steps + LONGEST_WAY_HOME;
    const tapped = new Set<string>();
    let waitedAt: string | undefined;
    for (let waits = 0; !seat.isHome && waits <= WAITS && seat.steps < end; ) {
      const [known] = seat.ways.route(seat.place, (screen) => screen === CITY) ?? [];
      const isNew = (step: Step) => !tapped.has(`${seat.place} ${step}`);
      const taps = this.options().filter(({ step, unticks }) => step.startsWith('tap ') && !unticks && isNew(step));
      // what sounds like a way out comes first; where that hasn't helped, it takes several taps in the right order
      // but a battle that he has had to wait out is no reason to pass over the bar's own way to the city
      const isPromising = ({ leaves, control }: Option) => (seat.place === waitedAt ? control === 'btnHome' : leaves);
      const exit = known && isNew(known.step) ? known : taps.find(isPromising);
      const next = exit ?? (taps.length ? this.chance.pick(taps) : undefined);
      if (next) {
        const { place, sight } = seat;
        const isWayOut = taps.some(({ step, leaves }) => leaves && step === next.step);
        tapped.add(`${place} ${next.step}`);
        await ('key' in next ? this.choose(next) : this.walk(next));
        // the same tip opens over many windows, and is left in the same way each time; what only sounds like a way out is not
        const hasLeft = !seat.sight.screens.some(({ node }) => node.name === place);
        if (isWayOut && hasLeft) tapped.delete(`${place} ${next.step}`);
        // a sheet that this has opened is closed as the one before it was
        const isGone = ({ name }: Target) => !seat.sight.find(name);
        if (seat.place === place && !('leaves' in next && next.leaves) && sight.targets.some(isGone)) {
          for (const { leaves, step } of this.options()) if (leaves) tapped.delete(`${place} ${step}`);
        }
      } else {
        waits++;
        waitedAt = seat.place;
        await seat.take(`wait ${WAIT}`);
        // what refused may have changed its mind
        tapped.clear();
      }
    }
    return seat.isHome;
  }

  /** Follows what he remembers, for as long as it is true. */
  async goTo(isWanted: (screen: string) => boolean): Promise<boolean> {
    const route = this.seat.ways.route(this.seat.place, isWanted);
    return route !== undefined && this.follow(route);
  }

  private options(): Option[] {
    const { sight, place, trail } = this.seat;
    const options = optionsOf(sight, this.chance).filter(({ screen, control }) => !this.hints.avoids(screen, control));
    const untried = this.untried.get(place) ?? new Map<string, Leg>();
    for (const { key, step, screen, leaves } of options) {
      if (this.tried.has(key) || untried.has(key) || leaves || !this.cares(screen)) continue;
      untried.set(key, { via: trail.via(sight, step), step });
    }
    this.untried.set(place, untried);
    return options;
  }

  /** Nothing has come of it yet, and by now something may. */
  private doubts({ step, control }: Option): boolean {
    const { silences, place, sight } = this.seat;
    return step.startsWith('tap ') && silences.wantsMore({ screen: place, about: control }, () => new Look(sight));
  }

  private choose({ key, step }: Option): Promise<boolean> {
    this.tried.set(key, (this.tried.get(key) ?? 0) + 1);
    return this.seat.take(step);
  }

  /** What nobody needs to do, and everybody does. */
  private async fidget(options: Option[]): Promise<void> {
    const { seat, chance } = this;
    const { step } = chance.pick(options);
    const [verb, name] = step.split(' ');
    if (verb === 'tap' && chance.happens(INSISTS)) {
      await this.insist(step);
      return;
    }
    const whims: Step[] = ['wait 5000', `skip ${chance.between(1, 9)}`, 'midnight'];
    if (verb === 'tap') whims.push(`twice ${name}`, `twice ${name}`, `hold ${name}`);
    // he would never learn that only Escape leads out of here
    if (seat.ways.route(seat.place, (screen) => screen === CITY)) whims.push('key Escape');
    const whim = chance.pick(whims);
    if (whim === 'midnight') await this.stayOvernight();
    else await seat.take(whim);
  }

  /** A window that midnight finds open says what it says when it is opened anew, unless that is another thing each time. */
  async stayOvernight(): Promise<void> {
    const { seat } = this;
    const { place } = seat;
    const way = this.wayToStay(place);
    this.stayed.add(place);
    const visit = async () => (seat.isHome || (await this.goTo((one) => one === CITY))) && (await this.follow(way!));
    const isThere = way !== undefined && (await visit());
    await seat.take('midnight');
    if (!isThere || seat.place !== place) return;
    const words: Words[] = [new Words(seat.sight)];
    while (words.length < 3 && (await visit()) && (await seat.take('wait 3000'))) words.push(new Words(seat.sight));
    const [open, first, second] = words;
    const old = second && !second.differsFrom(first!) && open!.differsFrom(second);
    if (old) seat.find('stale', old.about, old.says, place);
  }

  /**
   * By a row of a list he may come to another thing on the next day, what a storm has swallowed is missed everywhere, and a
   * battle says something else in each moment, as others do in the chat.
   */
  private wayToStay(place: string): Way[] | undefined {
    const { seat } = this;
    if ([CITY, CHAT].includes(place) || this.stayed.has(place) || !this.cares(place)) return undefined;
    if (seat.isFighting || !seat.steady) return undefined;
    const way = seat.ways.route(CITY, (screen) => screen === place);
    return way?.some(({ step }) => /list/.test(step)) ? undefined : way;
  }

  /** What could be done once may be done until nothing is left. */
  private async insist(step: Step): Promise<void> {
    const { place } = this.seat;
    for (let left = MOST_AGAIN; left > 0 && this.seat.place === place; left--)
      if (!(await this.seat.take(step))) return;
  }

  /** Goes for something of this screen that is out of sight now: on another tab, further down. */
  private async seekHere(): Promise<boolean> {
    const [key, leg] = this.leftAt(this.seat.place) ?? [];
    if (!key || !leg) return false;
    this.tried.set(key, 1);
    await walk(this.seat, leg);
    return true;
  }

  private async seekElsewhere(): Promise<boolean> {
    const { steps, place } = this.seat;
    await this.goTo((screen) => screen !== place && this.leftAt(screen) !== undefined);
    return this.seat.steps > steps;
  }

  private leftAt(place: string): [key: string, leg: Leg] | undefined {
    const untried = this.untried.get(place);
    for (const entry of untried ?? []) {
      if (!this.tried.has(entry[0])) return entry;
      untried!.delete(entry[0]);
    }
    return undefined;
  }

  async follow(route: Way[]): Promise<boolean> {
    for (const way of route) if (!(await this.walk(way))) return false;
    return true;
  }

  async walk(way: Way): Promise<boolean> {
    const { seat } = this;
    const from = seat.place;
    const went = await walk(seat, way, true);
    if (!went && seat.fair) seat.ways.note(from, way, from);
    return went && seat.place === way.to;
  }
}
