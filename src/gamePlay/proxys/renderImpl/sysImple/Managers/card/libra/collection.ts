import type { stHeroTujianInfo } from '#game/kyr/netconnection/command';
import { type CardLibraTpl, libraRowOf } from './CardLibraTpl.ts';

/** The groups up to this one are shown to everybody. */
const OPEN_GROUPS = 8;

/** Which kinds of heroes the player has ever had, by their signs. */
class Collection {
  /** Those that the server has in its log, and whether their reward was claimed. */
  private readonly logged = new Map<number, boolean>();
  /** Also knows what is in the bag and not yet in the log. */
  private readonly maxStars = new Map<number, number>();

  takeLog(log: readonly stHeroTujianInfo[]): void {
    this.logged.clear();
    for (const { cardBelongType, prize, maxStarLv } of log) {
      this.logged.set(cardBelongType, prize === 1);
      this.maxStars.set(cardBelongType, maxStarLv);
    }
  }

  noteHeld(heroes: readonly { Sign: number; Star: number }[]): void {
    for (const { Sign, Star } of heroes) this.maxStars.set(Sign, Math.max(Star, this.maxStarOf(Sign)));
  }

  noteClaimed(sign: number): void {
    this.logged.set(sign, true);
  }

  /** 0 if the player never had one. */
  maxStarOf(sign: number): number {
    return this.maxStars.get(sign) ?? 0;
  }

  has({ sign }: CardLibraTpl): boolean {
    return this.maxStars.has(sign);
  }

  isLogged({ sign }: CardLibraTpl): boolean {
    return this.logged.has(sign);
  }

  isClaimed({ sign }: CardLibraTpl): boolean {
    return this.logged.get(sign) === true;
  }

  isClaimable(row: CardLibraTpl): boolean {
    return this.has(row) && row.yb !== 0 && !this.isClaimed(row);
  }

  get claimable(): CardLibraTpl[] {
    return this.rows.filter((row) => this.isClaimable(row));
  }

  /** The last group that is shown: one beyond the best that the player has found. */
  get maxGroup(): number {
    return Math.max(OPEN_GROUPS, ...this.rows.map(({ group }) => group + 1));
  }

  private get rows(): CardLibraTpl[] {
    return [...this.maxStars.keys()].flatMap((sign) => libraRowOf(sign) ?? []);
  }
}

export const collection = new Collection();
