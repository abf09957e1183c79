/*
 * Edits the two line-ups of the faction match and offers the lent heroes beside those of the bag.
 * openFormat sets the camp and the lent cards that everything else here reads. In the editor a
 * lent hero belongs to STRANGER, but in saved teams to AID_LENDER, so savedTeams translates in one
 * direction and sendTeam in the other.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { SysRef } from '../../../SysRef.ts';
import { bagCards } from '../../card/bagQueries.ts';
import { type Card, STRANGER } from '../../card/cardBase/Card.ts';
import { CardFormatCmd } from '../../card/format/CardFormatCmd.ts';
import { CardFormatManager } from '../../card/format/CardFormatManager.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import type { FormatOptions } from '../../card/format/FormatOptions.ts';
import { type EditedTeam, type Slot, type StoredTeam, toFullData } from '../../card/format/teams.ts';
import { getSrcOnlyID } from '../../card/hiredHeroes.ts';
import { showCampFlag } from './campFlag.ts';
import { AID_LENDER } from './FactionCmd.ts';
import { FactionTpl } from './FactionTpl.ts';

/** The editor of the faction match: a team to attack and one to defend, both of which may hold lent heroes. */
export class FactionFormatManager extends CardFormatManager {
  protected override _index2Type = [FmtType.FACTION_ATK, FmtType.FACTIONEX_DEF];
  private camp = -1;
  private lent: readonly Card[] = [];

  openFormat(camp: number, type: number = FmtType.FACTION_ATK, options: FormatOptions = {}): void {
    this.camp = camp;
    // aidCards makes new Card objects at each call. Taking them once lets candidates and getCard
    // work with the same objects, and doing so before openID means the editor doesn't open with
    // those of an earlier call.
    this.lent = SysRef.factionMain.faction.aidCards;
    this.openID(type, options);
  }

  /** The bag is asked each time, so whoever joins or leaves it meanwhile does so here too. */
  protected override get candidates(): readonly Card[] {
    return [...this.lent, ...bagCards()];
  }

  override getCard(onlyId: Id): Card | undefined {
    // Lent heroes are looked up first; the inherited search serves the others.
    return this.lent.find(({ OnlyID }) => OnlyID === onlyId) ?? super.getCard(onlyId);
  }

  override get isChlg(): boolean {
    return this.fmtType === FmtType.FACTION_ATK;
  }

  /** Lent heroes go with the day. */
  override staysAlone(): boolean {
    return false;
  }

  protected override savedTeams(): readonly StoredTeam[] {
    // Gives a lent hero's slot the owner and the card id used in the editor. It returns a copy, so
    // the stored team isn't altered, and slots of other owners pass through as they are.
    const asHere = (slot: Slot): Slot =>
      slot.playeronlyid === AID_LENDER
        ? { ...slot, playeronlyid: STRANGER, cardonlyid: getSrcOnlyID(slot.cardonlyid) }
        : slot;
    return super.savedTeams().map((team) => ({ ...team, infos: team.infos.map(asHere) }));
  }

  override initPanel(): void {
    super.initPanel();
    this.view.boxFaction.visible = true;
    this.view.btnFactionIntro.on('tap', this, () => SysRef.factionMain.faction.showCampIntro());
  }

  override refreshBox(cell?: number, withEffect?: boolean): void {
    super.refreshBox(cell, withEffect);
    const { view, teamCnt } = this;
    const row = FactionTpl.peek(this.camp);
    const [dwBaseId, each = 0] = row?.item ?? [];
    showCampFlag(view.imgFactionCamp, this.camp);
    view.labFactionName.text = row?.desc ?? '';
    const pays = SysRef.factionMain.faction.nowRewardCnt > 0;
    view.labFactionPrize.text = pays ? '获胜可得' : '今日奖励已领完';
    // With 20 for each, a teamCnt of 3 shows 60. A teamCnt of 0 shows 20 under a mask rather than
    // an amount of 0. The list is empty if the camp has no item or today's rewards are used up.
    view.listFactionItem.array =
      dwBaseId && pays
        ? [{ item: { dwBaseId, dwCount: each * Math.max(1, teamCnt) }, imgMask: { visible: teamCnt === 0 } }]
        : [];
  }

  protected override sendTeam(team: EditedTeam, type: number): void {
    // Undoes the change of owner made by asHere. Both must use the same two constants, or a lent
    // hero wouldn't be recognised when the team is loaded again.
    const asOnWire = (owner: Id) => (owner === STRANGER ? AID_LENDER : owner);
    this.request(CardFormatCmd.REQ_ADVFORMAT, toFullData(team, type - FmtType.FULL_DATA, asOnWire));
  }
}
