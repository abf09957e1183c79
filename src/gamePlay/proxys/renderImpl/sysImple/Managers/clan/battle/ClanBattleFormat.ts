/*
 * Edits a single team from the heroes that the war's manager holds, marks those that are busy or
 * dispatched, and turns the result into the formation that the manager sends. The heroes come in
 * on opening, and the marks are worked out card by card. Saving doesn't close the editor by
 * itself: it waits for the result.
 */
import type { Partly, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import type { Duty } from '../../card/format/admission.ts';
import { DutyFormat } from '../../card/format/DutyFormat.ts';
import type { FormatOptions } from '../../card/format/FormatOptions.ts';
import { type EditedTeam, slotsOf, toFullData } from '../../card/format/teams.ts';
import { ClanBattleCmd, WarCode } from './cmd/ClanBattleCmd.ts';

const TOO_FEW = 1821;

/** The editor of one team for the war. It always begins empty. */
export class ClanBattleFormat extends DutyFormat {
  override initManager(): void {
    super.initManager();
    this.listen([ClanBattleCmd.RET_HERO_BAGS, ClanBattleCmd.RET_CLAN_ALL_CARDS], this.heroesChanged);
    this.closeOnResult(ClanBattleCmd.REQ_GUARD_FORAMTION, WarCode.DONE);
    this.closeOnResult(ClanBattleCmd.REQ_STATR_TRANSPORT_TASK, WarCode.DONE);
    this.listen(ClanBattleCmd.RET_PLUNDER_RESULT, this.closeIfAskedHere);
    // that convoy can't be raided with any team
    this.closeOnResult(ClanBattleCmd.REQ_PLUNDER_TASK, WarCode.TRANS_END);
  }

  openFormat(options: FormatOptions): void {
    // Options are spread last, so a caller's own `cards` replace the war's heroes.
    this.openFor({ cards: SysRef.clanBattleManager.allCards, ...options });
  }

  protected serviceOf({ clanWar }: Card) {
    return clanWar;
  }

  override dutyOf(card: Card): Duty | undefined {
    const duty = super.dutyOf(card);
    // Busy wins: a hero that is both busy and dispatched gets only the first picture.
    const state = (duty?.isBusy && 'img_zhuangtai2.png') || (card.clanWar?.dispatch && 'img_zhuangtai1.png');
    return duty && { ...duty, state: state || undefined };
  }

  /** The edited team as it is sent; with too few heroes the player is told so instead. */
  formationOf(teams: readonly EditedTeam[], least: number): Partly<pbSetFullDataFormation> | undefined {
    const team = teams.at(-1);
    // With `least` at 3, three slots pass and two are refused; an empty list has no last team and
    // is refused too.
    if (team && slotsOf(team).length >= least) return toFullData(team);
    SendMsgTools.msgByID(TOO_FEW);
    return undefined;
  }
}
