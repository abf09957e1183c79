import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MessageBox } from '../../Others/MessageBox.ts';
import { CardFormatManager } from './CardFormatManager.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { type FullDataTeam, type PlainTeam, type StoredTeam, toStoredTeam } from './teams.ts';

const TAKE_FROM_OTHERS = 2062;

type Teams = readonly (PlainTeam | FullDataTeam)[];

/** The editor for teams that a feature keeps itself, one or several. It hands them over, and gets them back to save. */
export class SpecialFormatManager extends CardFormatManager {
  protected _formatInfos: readonly StoredTeam[] = [];
  private several = false;
  /** The team that the opener has turned to while the editor was only coming. */
  private wantedTeam?: number;

  openFormat(teams: Teams, multiTeam = false, options: FormatOptions = {}, type: number = FmtType.NONE): void {
    this.several = multiTeam;
    this.wantedTeam = undefined;
    this._fmtType = type;
    this.refresInfos(teams);
    this.openID(type, options);
  }

  /** Turns to one of its teams, also while the editor is only coming. */
  turnTo(team: number): void {
    if (this.isOpen) this.view.tabTeams.selectedIndex = team;
    else this.wantedTeam = team;
  }

  protected override get firstTeam(): number {
    return this.wantedTeam ?? super.firstTeam;
  }

  /** Other teams are saved now. They are shown when the editor next begins anew. */
  refresInfos(teams: Teams): void {
    this._formatInfos = teams.map((team) => toStoredTeam(team, this.fmtType));
  }

  override get isMultiTeam(): boolean {
    return this.several;
  }

  /** How many teams there are to fill. */
  get teamCnt1(): number {
    return this.args.teamCnt || this.args.teamMax?.length || this.copyOfSaved().teams.length;
  }

  /** That of the last team that was handed over. */
  override getCP(): number {
    return this._formatInfos.at(-1)?.fightscore ?? 0;
  }

  protected override savedTeams(): readonly StoredTeam[] {
    return this._formatInfos;
  }

  protected override teamsChanged(): void {
    if (this.isOpen && this.args.reload) this.refresInfos(this.args.reload());
    super.teamsChanged();
  }

  protected override changeType(type: number): void {
    const { tabTeams } = this.view;
    tabTeams.selectedIndex = -1;
    const labels = Array.from({ length: this.teamCnt1 }, (_, i) => `队伍${i + 1}`).join();
    if (tabTeams.labels !== labels) tabTeams.labels = labels;
    super.changeType(type);
  }

  override showTip(preset: StoredTeam): void {
    this.handlePreAuto(preset);
  }

  override handlePreAuto(preset: StoredTeam): void {
    const takesFromOthers =
      preset.infos.some(({ cardonlyid }) => this.exitOtherTeam(cardonlyid)) ||
      preset.godweapon.some((relic) => this.wepExitOther(relic));
    if (!takesFromOthers) super.handlePreAuto(preset);
    else
      MessageBox.showMsg(StrTools.formatHTMLById(TAKE_FROM_OTHERS), () => this.isOpen && this.takeFromOthers(preset));
  }

  /** Who finds no place here stays where he was. */
  private takeFromOthers(preset: StoredTeam): void {
    const before = this.copy.teams.map(({ infos, godweapon }) => ({ infos: [...infos], godweapon }));
    for (const team of this.copy.teams.keys()) {
      for (const { cardonlyid } of preset.infos) this.copy.takeOut(team, cardonlyid);
      for (const relic of preset.godweapon) this.copy.dropRelic(team, relic);
    }
    super.handlePreAuto(preset);
    for (const [team, { infos, godweapon }] of before.entries()) {
      if (team === this.teamIndex) continue;
      for (const slot of infos) {
        if (slot && !this.copy.placed.has(slot.cardonlyid)) this.copy.put(team, slot.postype, slot);
      }
      for (const [slot, relic] of godweapon.entries()) {
        if (relic && this.getOpenFmtRelicTeamBySign(relic) < 0) this.setRelic(relic, slot, team);
      }
    }
    this.refreshBox();
    this.renderPreFmtGray();
  }
}
