/*
 * Shows one floor of the trial tower before the battle. The caller hands the floor to showPanel;
 * draw then compares it with the highest cleared floor to present it as a challenge or a sweep,
 * and lines up each of its battles with the player's own team. Both buttons pass only the floor's
 * index to SysRef.practiceTower.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { shilianzhita2UI } from '#ui/shilianzhita2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { campaignTeamsStand } from '../card/format/campaignTeams.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { monsterGrid, ownSide } from '../card/format/teamSides.ts';
import { monstersOf } from '../combat/monstersOf.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FollowUp } from './PracticeTowerCmd.ts';
import type { PracticeTowerTpl } from './PracticeTowerTpl.ts';
import { showRivals } from './showRivals.ts';

const TEAMS_TEXT = 2049;

/** A floor of the trial tower: who waits there, who will meet them, and for what. */
export class PracticeTowerChaPanel extends ManagerBase<shilianzhita2UI> {
  /**
   * Set by showPanel before the window opens; draw and the buttons read it unchecked, so the
   * window must be opened that way.
   */
  private floor!: PracticeTowerTpl;

  constructor() {
    super(shilianzhita2UI, { free: true });
  }

  override initManager(): void {
    // Changed teams alter both the powers shown and whether the fight button is grey.
    this.listen(CardCmd.FORMAT_REFRESH, this.redraw);
  }

  showPanel(floor: PracticeTowerTpl): void {
    this.floor = floor;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnFight.on('tap', this, () => SysRef.practiceTower.reqChaOrWipe(FollowUp.CHALLENGE, this.floor.index));
    this.view.btnFmt.on('tap', this, () => SysRef.practiceTower.openFormat(this.floor.index));
  }

  override draw(): void {
    const { view } = this;
    const { index, insID, recommandCP, fmtCnt, first4Com, rwd4MopUp } = this.floor;
    const { topFloor, maySweep } = SysRef.practiceTower;
    const isCleared = index <= topFloor;
    showRivals(view, insID.length);
    view.labTitle.text = `第${index}层`;
    // a cleared floor takes an attempt
    const isClosed = isCleared ? !maySweep : index > topFloor + 1;
    view.btnFight.gray = isClosed || !campaignTeamsStand(fmtCnt);
    view.labRwd.text = isCleared ? '扫荡奖励' : '首通奖励';
    view.listItem.array = isCleared ? rwd4MopUp : first4Com;
    view.labTeam.text = `${fmtCnt}${StrTools.toStr(TEAMS_TEXT)}`;
    // Battle k is fought by the team of the k-th HUNT_NORMAL format, so that list must be at least
    // as long as insID. A battle without a recommended power shows 0.
    view.listTeam.array = insID.map((ins, k) => {
      const [type, format] = [FmtType.HUNT_NORMAL[k]!, SysRef.cardFormatManager];
      return {
        other: { index: k + 1, cp: recommandCP[k] ?? 0, fmts: monsterGrid(monstersOf(ins)) },
        my: { ...ownSide(k + 1, format.getFmtByType(type)[0]), cp: format.getCP(type) },
      };
    });
  }

  override afterOpen(): void {
    SysRef.practiceTowerField.open2Combat = true;
    this.view.listTeam.scrollTo(0);
  }
}
