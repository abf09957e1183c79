import type { Leg } from './steps.ts';

/** A leg that leads to another screen. */
export interface Way extends Leg {
  to: string;
}

export type KnownWays = Record<string, Way[]>;

/** What leads where, as it last did. */
export class Ways {
  private readonly from: Map<string, Way[]>;

  constructor(known: KnownWays = {}) {
    this.from = new Map(Object.entries(known));
  }

  /** A step that has led nowhere is forgotten. */
  note(from: string, leg: Leg, to: string): void {
    const others = (this.from.get(from) ?? []).filter(({ step }) => step !== leg.step);
    this.from.set(from, to === from ? others : [...others, { via: leg.via, step: leg.step, to }]);
  }

  /** Takes over what somebody else has found out. */
  learn(known: KnownWays): void {
    for (const [from, ways] of Object.entries(known)) for (const way of ways) this.note(from, way, way.to);
  }

  leaving(screen: string): readonly Way[] {
    return this.from.get(screen) ?? [];
  }

  leadTo(screen: string): boolean {
    return [...this.from.values()].some((ways) => ways.some(({ to }) => to === screen));
  }

  /** The shortest route of at least one leg to a screen that is wanted; it may end where it began. */
  route(from: string, isWanted: (screen: string) => boolean): Way[] | undefined {
    const routes = new Map<string, Way[]>([[from, []]]);
    // grows while it is walked
    for (const [screen, route] of routes) {
      for (const way of this.leaving(screen).toSorted((a, b) => a.via.length - b.via.length)) {
        if (isWanted(way.to)) return [...route, way];
        if (!routes.has(way.to)) routes.set(way.to, [...route, way]);
      }
    }
    return undefined;
  }

  toJSON(): KnownWays {
    return Object.fromEntries(this.from);
  }
}
