import type { RequestId } from '#game/kyr/netconnection/command';
import type { Game } from '../../tests/harness/Game.ts';
import { openWorld, type TestWorld } from '../../tests/harness/World.ts';
import * as features from '../../world/server/game/features.ts';
import { Chance, type Feature } from '../../world/server/game/kit/index.ts';
import { Climber } from './Climber.ts';
import { Fate } from './Fate.ts';
import type { Finding } from './Findings.ts';
import { Growth } from './Growth.ts';
import { HastySeat } from './HastySeat.ts';
import { CITY, CLIMBER, Hints, PUPIL, VETERAN } from './hints.ts';
import { renameNeighbours } from './neighbours.ts';
import { PractisedSeat } from './PractisedSeat.ts';
import type { Repertoire } from './Repertoire.ts';
import { Seat } from './Seat.ts';
import { Tourist } from './Tourist.ts';
import { strike } from './turns.ts';
import type { KnownWays } from './Ways.ts';
import { SPELLS, Weather } from './Weather.ts';

export interface Plan {
  username: string;
  seed: number;
  weather: 'fair' | 'bad';
  /** He taps twice wherever nothing seems to happen, on a weak phone with a slow line. */
  impatient?: boolean;
  /** He knows each place by heart, and taps at once. */
  practised?: boolean;
  /** Fate turns on his way, and he knows by this what might be taken from him. */
  fate?: Repertoire;
  /** About so many: he ends what he has begun, and goes home. */
  steps: number;
  /** He stays around these screens, if he can find one. */
  around?: Destination;
  /** In the place of those of the features. */
  hints?: Hints;
  /** Does something to each client, when it has come to the city. */
  tamper?(game: Game): void;
}

interface Destination {
  screens: string[];
  /** What he remembers of earlier tours. */
  ways?: KnownWays;
}

export interface Report {
  findings: Finding[];
  steps: number;
  reached: string[];
  sent: string[];
  ways: KnownWays;
}

type ToldWay = [screen: string, steps: string[]];

/** All that the world's features answer. */
export const REQUESTS = Object.values<Feature>(features).flatMap(({ requests = {} }) => Object.keys(requests));

/** So many steps he is away from home, and so many lie between two logins. */
const [OUTING, SITTING] = [40, 400];
/** A climber has more levels to see. */
const STROLL = 10;
/** How likely a pupil reloads before a step, and for how many seconds he reads at most. */
const [RELOADS, SLOWEST] = [0.06, 20];
/** How likely the weather turns bad before a step, and for how many steps at most. */
const [STORMS, STORM] = [0.08, 4];
/** How likely fate turns before a step. */
const FATES = 0.02;
/** How long a client may take to come back, in ms. */
const RECOVERY = 60_000;

/** Plays a game. The same plan gives the same game; even seeds play it on a tall phone. */
export async function tour(plan: Plan): Promise<Report> {
  const hints = plan.hints ?? (await Hints.load());
  const { doubted, ...report } = await inNewWorld(plan, hints, (one) => one.run());
  const [reached, sent] = [new Set(report.reached), new Set(report.sent)];
  // ways are told of the veteran as he comes, and he may since have dragged the city's map or stripped his heroes
  for (let left = isQuick(plan) ? [] : doubted; left.length; ) {
    const { seat, done } = await inNewWorld(plan, hints, (one) => one.prove(left));
    left = left.slice(done);
    report.findings.push(...seat.findings.all);
    for (const screen of seat.reached) reached.add(screen);
    for (const cmd of seat.sent) sent.add(cmd);
  }
  return { ...report, reached: [...reached], sent: [...sent] };
}

/** He takes no time to look closely. */
const isQuick = ({ impatient, practised }: Plan) => impatient || practised;

function seatFor(world: TestWorld, { username, seed, impatient, practised }: Plan, hints: Hints): Seat {
  const options = { username, seed, hints, height: seed % 2 ? 1334 : 1624 };
  if (practised) return new PractisedSeat(world, options);
  return impatient ? new HastySeat(world, options) : new Seat(world, options);
}

async function inNewWorld<T>(plan: Plan, hints: Hints, play: (tour: Tour) => Promise<T>): Promise<T> {
  const world = await openWorld({ seed: plan.seed });
  renameNeighbours(world.game);
  try {
    return await play(new Tour(world, plan, hints));
  } finally {
    await world.close();
  }
}

class Tour {
  private readonly plan: Plan;
  private readonly hints: Hints;
  private readonly chance: Chance;
  private readonly seat: Seat;
  private readonly tourist: Tourist;
  private readonly growth: Growth;
  private readonly weather: Weather;
  private readonly climber?: Climber;
  private readonly fate?: Fate;
  private readonly world: TestWorld;
  /** The ways that features have told him, and that he hasn't gone yet. */
  private readonly told: ToldWay[];
  /** Those that he couldn't go to their end. */
  private readonly doubted: ToldWay[] = [];

  /** The client that has last come to the city. */
  private arrived?: Game;

  constructor(world: TestWorld, plan: Plan, hints: Hints) {
    const { username, seed, around } = plan;
    this.world = world;
    this.plan = plan;
    this.hints = hints;
    this.chance = new Chance(username, seed, plan.weather);
    this.seat = seatFor(world, plan, hints);
    this.tourist = new Tourist(this.seat, this.chance, hints);
    this.growth = new Growth(this.seat, this.tourist);
    if (plan.fate) this.fate = new Fate(plan.fate, new Chance(username, seed, 'fate'));
    if (username === CLIMBER) this.climber = new Climber(this.seat, this.tourist);
    this.weather = new Weather(world, REQUESTS as RequestId[]);
    const told = username === VETERAN ? Object.entries(hints.ways) : [];
    this.told = this.chance.some(told.filter(([screen]) => around?.screens.includes(screen) ?? true));
    if (around?.ways) this.seat.ways.learn(around.ways);
  }

  async run(): Promise<Report & { doubted: ToldWay[] }> {
    const { seat, plan, doubted } = this;
    await seat.load();
    // a newcomer looks around before he has entered
    while (!seat.game.player?.entered && seat.steps < Math.min(OUTING, plan.steps)) await this.tourist.wander();
    let isThere = await this.comeHome();
    while (isThere && seat.steps < plan.steps) {
      const end = Math.min(plan.steps, seat.steps + SITTING);
      while (isThere && seat.steps < end) {
        await this.climber?.rise();
        await this.outing(Math.min(end, seat.steps + (this.climber ? STROLL : OUTING)));
        isThere = await this.comeHome();
      }
      await seat.load();
      isThere = await this.comeHome();
    }
    const { findings, silences, ticks, steps, reached, sent, ways, firstWays } = seat;
    for (const finding of silences.dead) findings.add(finding);
    for (const finding of ticks.dead) if (this.tourist.knows(finding.screen)) findings.add(finding);
    ways.learn(firstWays.toJSON());
    return {
      findings: findings.all,
      steps,
      reached: [...reached],
      sent: [...sent],
      ways: ways.toJSON(),
      doubted,
    };
  }

  /**
   * Goes these ways one after the other, from the first login on. Where one ends early, those before it may be to blame: it has
   * to be the first in another world. Gives how many he is done with.
   */
  async prove(ways: ToldWay[]): Promise<{ seat: Seat; done: number }> {
    const { seat } = this;
    await seat.load();
    for (const [i, [screen, steps]] of ways.entries()) {
      const end = (await this.comeHome()) && (await this.follow(steps));
      if (end && i) return { seat, done: i };
      if (end) seat.find('out of reach', end, `the way that he was told to ${screen} ends here`);
    }
    return { seat, done: ways.length };
  }

  private async outing(end: number): Promise<void> {
    const { seat, tourist, chance } = this;
    await this.goAsTold();
    while (seat.steps < end) {
      const before = seat.steps;
      await this.stayAround();
      if (this.plan.username === PUPIL) await this.dawdle();
      if (this.fate && chance.happens(FATES)) await this.tempt(this.fate);
      else if (this.plan.weather === 'bad' && chance.happens(STORMS)) await this.storm();
      else if (!isQuick(this.plan)) await this.growth.weighNext();
      await tourist.wander();
      if (seat.steps === before) await seat.take('wait 100');
    }
  }

  /** Reads for a while, or thinks that a reload may help. */
  private async dawdle(): Promise<void> {
    const { seat, chance } = this;
    if (chance.happens(RELOADS)) await seat.load();
    else if (chance.happens(0.5)) await seat.take(`wait ${chance.between(1, SLOWEST)}000`);
  }

  private async goAsTold(): Promise<void> {
    const way = this.told.shift();
    if (way && (await this.follow(way[1]))) this.doubted.push(way);
  }

  /** Gives the step that he couldn't take, if there is one. */
  private async follow(steps: string[]): Promise<string | undefined> {
    for (const step of steps) if (!(await this.seat.take(step))) return step;
    return undefined;
  }

  /** Around a screen lies what it opens, but for the city. */
  private async stayAround(): Promise<void> {
    const { seat, tourist } = this;
    const screens = this.plan.around?.screens;
    if (!screens) return;
    const isWanted = (screen: string) => screens.includes(screen);
    const isNear = (screen: string) =>
      isWanted(screen) ||
      (screen !== CITY && screens.some((one) => seat.ways.leaving(one).some(({ to }) => to === screen)));
    if (!isNear(seat.place) && !(await tourist.goTo(isWanted)) && !isNear(seat.place)) await this.openUnasked(screens);
    // until he has found it, he looks everywhere
    if (screens.some((one) => seat.reached.has(one))) tourist.cares = isNear;
  }

  /** Where he remembers no way, he takes one that he was told, or else opens a screen as another feature would. */
  private async openUnasked(screens: string[]): Promise<void> {
    const { seat, hints } = this;
    if (!seat.isHome) return;
    const told = screens.map((screen) => hints.ways[screen]).find(Boolean);
    await this.follow(told ?? []);
    if (told) return;
    const shows = (name: string) =>
      screens.includes(seat.game.managers[name as 'gmManager'].uiClass?.name.slice(0, -2) ?? '');
    const name = Object.keys(seat.game.managers).find(shows);
    if (!name) return;
    seat.game.managers[name as 'gmManager'].openMe();
    await seat.witness(`(${name} opens)`);
  }

  private storm(): Promise<void> {
    const { chance, weather } = this;
    const spell = chance.pick(SPELLS);
    return this.endure(spell, async () => {
      await weather.begin(spell);
      return () => weather.clear();
    });
  }

  /** Fate turns for him, and has turned for his twins. */
  private async tempt(fate: Fate): Promise<void> {
    const { seat, world } = this;
    const { player } = seat.game;
    if (!player?.entered) return;
    const turn = fate.pick();
    for (const { about, says } of fate.complaints(player, turn)) seat.find('taken', about, says);
    await this.endure(turn, () => strike(turn, world, seat));
  }

  /** Plays on while something is wrong that `begin` brings and its result ends, and finds back into the game. */
  private async endure(what: string, begin: () => Promise<() => unknown>): Promise<void> {
    const { seat, chance } = this;
    seat.fair = seat.steady = false;
    seat.ticks.doubt(seat.place);
    const end = await begin();
    await seat.witness(what);
    for (let left = chance.between(1, STORM); left > 0; left--) await this.tourist.wander();
    await end();
    await seat.witness('(it clears up)');
    for (let left = RECOVERY; left > 0 && !seat.game.player?.entered; left -= 5000) {
      await seat.take('wait 5000');
      // the game may have given up, and asks him
      if (!seat.game.player?.entered) await this.tourist.goHome();
    }
    if (!seat.game.player?.entered) seat.find('dead end', 'the line', 'he never gets back into the game');
    seat.checkBooks();
    seat.fair = true;
  }

  private async arrive(): Promise<void> {
    const { seat, plan } = this;
    if (!this.arrived) this.hints.prepare(seat.game.player!, plan.username);
    this.arrived = seat.game;
    plan.tamper?.(seat.game);
    await seat.witness();
  }

  /** Out of a dead end only a reload leads. False when not even that does. */
  private async comeHome(): Promise<boolean> {
    const { seat, tourist } = this;
    for (let tries = 2; tries > 0; tries--) {
      if (await tourist.goHome()) {
        if (this.arrived !== seat.game) await this.arrive();
        seat.checkBooks();
        if (seat.fair) await seat.checkDots();
        seat.occasion = 'at rest';
        return true;
      }
      seat.find('dead end', 'the way back', 'no tap leads back to the city');
      await seat.load();
    }
    return false;
  }
}
