import type { Id } from '#game/kyr/netconnection/Id';
import { CELLS, RELIC_SLOTS } from './formatRules.ts';
import { type EditedTeam, type Slot, type StoredTeam, slotsOf } from './teams.ts';

/** What tells one arrangement from another. */
const printOf = (teams: readonly EditedTeam[]) =>
  JSON.stringify(
    teams.map(({ infos, godweapon, zhenfatype }) => [infos.map((slot) => slot?.cardonlyid), godweapon, zhenfatype]),
  );

/** The teams under the player's hands. It knows no rule of any mode, and shows nothing. */
export class EditCopy {
  readonly teams: EditedTeam[];
  private saved: string;
  /** What the player has asked to be saved, until the server tells just that. */
  private sent?: string;

  /**
   * `signOf` gives the kind of a hero, or nothing for one that isn't to be had: such a one is left out. Teams after the first
   * so many `asked` ones rest: the player doesn't see them, and may use their heroes and relics.
   */
  constructor(
    stored: readonly StoredTeam[],
    private readonly signOf: (onlyId: Id) => number | undefined,
    private readonly asked = stored.length,
  ) {
    this.teams = stored.map((team) => ({
      ...team,
      infos: CELLS.map((cell) => team.infos.findLast(({ postype }) => postype === cell)),
      godweapon: RELIC_SLOTS.map((slot) => team.godweapon[slot] ?? 0),
    }));
    this.dropMissing();
    this.saved = printOf(this.teams);
  }

  get isUnsaved(): boolean {
    const print = printOf(this.teams);
    return print !== this.saved || print !== (this.sent ?? print);
  }

  /** A move that follows counts as unsaved, also one back to how the teams stood. */
  noteSent(): void {
    this.relieve();
    this.sent = printOf(this.teams);
  }

  /** Something else is saved now. The moves stay, and count as saved if they are just that. */
  compareWith(saved: EditCopy): void {
    this.saved = saved.saved;
    if (this.sent === this.saved) this.sent = undefined;
  }

  /** Those that the player arranges. */
  get fielded(): readonly EditedTeam[] {
    return this.teams.slice(0, this.asked);
  }

  /** Whoever and whatever is in one of them now leaves the teams that rest. */
  private relieve(): void {
    const { fielded, signs } = this;
    const relics = new Set(fielded.flatMap(({ godweapon }) => godweapon));
    for (const team of this.teams.slice(this.asked)) {
      team.infos = team.infos.map((slot) => (slot && signs.has(this.signOf(slot.cardonlyid) ?? 0) ? undefined : slot));
      team.godweapon = team.godweapon.map((relic) => (relics.has(relic) ? 0 : relic));
    }
  }

  /** The team that each hero stands in. */
  get placed(): Map<Id, number> {
    return new Map(this.fielded.flatMap((team, i) => slotsOf(team).map(({ cardonlyid }) => [cardonlyid, i] as const)));
  }

  /** How many of each kind stand in any of them. */
  get signs(): Map<number, number> {
    const counts = new Map<number, number>();
    for (const id of this.placed.keys()) {
      const sign = this.signOf(id) ?? 0;
      counts.set(sign, (counts.get(sign) ?? 0) + 1);
    }
    return counts;
  }

  dropMissing(): void {
    for (const team of this.teams) {
      team.infos = team.infos.map((slot) => (slot && this.signOf(slot.cardonlyid) !== undefined ? slot : undefined));
    }
  }

  put(team: number, cell: number, slot: Omit<Slot, 'postype'> | undefined): void {
    this.teams[team]!.infos[cell] = slot && { ...slot, postype: cell };
  }

  /** Gives the cell that it stood on, or -1. */
  takeOut(team: number, onlyId: Id): number {
    const cell = this.teams[team]?.infos.findIndex((slot) => slot?.cardonlyid === onlyId) ?? -1;
    if (cell >= 0) this.put(team, cell, undefined);
    return cell;
  }

  clear(team: number): void {
    this.teams[team]!.infos.fill(undefined);
  }

  swap(team: number, a: number, b: number): void {
    const [onA, onB] = [a, b].map((cell) => this.teams[team]!.infos[cell]);
    this.put(team, a, onB);
    this.put(team, b, onA);
  }

  /** Moves a team's heroes onto these cells, one after the other. Those for whom there is none leave it. */
  layOnto(team: number, cells: readonly number[]): void {
    const slots = slotsOf(this.teams[team]!);
    this.clear(team);
    for (const [i, cell] of cells.entries()) this.put(team, cell, slots[i]);
  }

  /** Takes a relic out of whichever slot of a team holds it. */
  dropRelic(team: number, relic: number): void {
    this.teams[team]!.godweapon = this.teams[team]!.godweapon.map((one) => (one === relic ? 0 : one));
  }
}
