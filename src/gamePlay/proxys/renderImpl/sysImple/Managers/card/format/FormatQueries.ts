import type { View } from '#engine';
import type { pbFormationTeam } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { ManagerBase } from '../../ManagerBase.ts';
import { getCard } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { FmtType } from './FmtType.ts';
import { FormatStore } from './FormatStore.ts';
import { RELIC_SLOTS } from './formatRules.ts';
import { DEFAULT_TACTIC } from './tactical/tacticRules.ts';
import type { StoredTeam } from './teams.ts';

/** What features ask about the saved line-ups, usually of `SysRef.cardFormatManager`. A type has one team at most. */
export abstract class FormatQueries<Kind extends View> extends ManagerBase<Kind> {
  readonly relicCnt = RELIC_SLOTS.length;
  protected readonly store = FormatStore.getMe();

  getFmtByType(type: number): StoredTeam[] {
    const team = this.store.teams.get(type);
    return team ? [team] : [];
  }

  /** Those of its heroes that are in the bag. */
  getCardsByFmt(type: number): Card[] {
    return this.store.teams.get(type)?.infos.flatMap(({ cardonlyid }) => getCard(cardonlyid) ?? []) ?? [];
  }

  /** Those of `cards` that stand in it, perhaps each at the index of its cell. They are told their hit points. */
  getAdvCardsByAdvFmt(type: number, cards: readonly Card[], byCell = false): (Card | undefined)[] {
    const found: Card[] = [];
    for (const { cardonlyid, postype, curhp } of this.store.teams.get(type)?.infos ?? []) {
      const card = cards.find(({ OnlyID }) => OnlyID === cardonlyid);
      if (!card) continue;
      (card.ext ?? card).hprate = curhp;
      found[byCell ? postype : found.length] = card;
    }
    return found;
  }

  getCP(type: number): number {
    return this.store.powers.get(type) ?? 0;
  }

  isInTeam(onlyId: Id): boolean {
    for (const members of this.store.members.values()) if (members.has(onlyId)) return true;
    return false;
  }

  isInTeamType(onlyId: Id, type: number): boolean {
    return this.store.members.get(type)?.has(onlyId) ?? false;
  }

  /** The line-ups that a hero would have to leave to be used up, the lowest type first. */
  getFmtsByID(onlyId: Id): number[] {
    return [...this.store.teams]
      .sort(([a], [b]) => a - b)
      .flatMap(([, { infos }]) => infos)
      .filter(({ cardonlyid, belongtype }) => cardonlyid === onlyId && !FmtType.ADVFMTS.includes(belongtype))
      .map(({ belongtype }) => belongtype);
  }

  getZhenxingByFmtType(type: number, team = 0): number {
    return this.getFmtByType(type)[team]?.zhenfatype ?? DEFAULT_TACTIC;
  }

  handleData(record: pbFormationTeam): StoredTeam {
    return this.store.handleData(record);
  }
}
