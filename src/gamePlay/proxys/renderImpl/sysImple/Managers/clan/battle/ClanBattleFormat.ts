import type { Partly, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { dutyOf, isDead } from '../../card/format/admission.ts';
import { CardFormatManager } from '../../card/format/CardFormatManager.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import type { FormatOptions } from '../../card/format/FormatOptions.ts';
import { byJob } from '../../card/format/formatRules.ts';
import { type EditedTeam, slotsOf, toFullData } from '../../card/format/teams.ts';
import type { CityEntry } from './city/cityRecords.ts';

const Text = { LOCKED: 1819, FULL: 1820, TOO_FEW: 1821 } as const;

const locked = ({ clanWar }: Card) => Number(Boolean(clanWar?.lock));

/** The order in which the war's heroes are offered. */
export const byReadiness = (a: Card, b: Card): number =>
  locked(a) - locked(b) || b.Star - a.Star || b.Level - a.Level || b.Sign - a.Sign;

/** The editor of one team for the war: for a city, or without one for a convoy or a raid. It always begins empty. */
export class ClanBattleFormat extends CardFormatManager {
  protected override _spePreFmt = [FmtType.NONE];
  protected override benchOrder = byReadiness;
  private _citydata: CityEntry | null = null;

  openFormat(city: CityEntry | null, options: FormatOptions): void {
    this._citydata = city;
    this.openID(FmtType.NONE, { cards: SysRef.clanBattleManager.allCards, ...options });
  }

  /** The strongest who are ready, whatever their jobs. */
  override getCandiArr(): Card[] {
    const most = this._citydata?.tpl.heroNum[1] ?? FmtType.MAX_NUM;
    const rated = this.shownCandidates.map((card) => ({ card, power: card.Cp })).sort((a, b) => b.power - a.power);
    const kinds = new Set(this.saveSign.keys());
    const picks: Card[] = [];
    for (const { card } of rated) {
      const duty = dutyOf(card);
      const isReady = duty && !duty.isBusy && !duty.isSpent && !isDead(card);
      if (!isReady || picks.length >= most || kinds.has(card.Sign) || this.args.autoAddFunc?.(card) === false) continue;
      kinds.add(card.Sign);
      picks.push(card);
    }
    return picks.sort(byJob);
  }

  // ---- for the hooks of those who open it ----

  /** Whether a hero may join a team of so many at most; if not, the player is told why. */
  admits({ clanWar }: Card, most: number): boolean {
    const refusal = clanWar?.lock ? Text.LOCKED : this.teamCnt >= most ? Text.FULL : undefined;
    if (refusal) SendMsgTools.msgByID(refusal);
    return !refusal;
  }

  /** The edited team as it is sent; with too few heroes the player is told so instead. */
  formationOf(teams: readonly EditedTeam[], least: number): Partly<pbSetFullDataFormation> | undefined {
    const team = teams.at(-1);
    if (!team || slotsOf(team).length < least) {
      SendMsgTools.msgByID(Text.TOO_FEW);
      return undefined;
    }
    return toFullData(team);
  }
}
