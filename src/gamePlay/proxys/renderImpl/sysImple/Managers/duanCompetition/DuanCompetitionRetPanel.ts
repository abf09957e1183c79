/*
 * Shows the outcome of a division match: the verdict, the rewards and the player's standing after
 * it. openPanel stores the fight before opening, beforeOpen refuses to open without one, and
 * afterOpen fills the title, the rewards and the boxes of the standing. afterClose drops the fight
 * again, so each opening has to come through openPanel.
 */
import type {
  pbDuanCompetitionOperate,
  stDuanCompetitionFightResult,
  stDuanCompetitionPlayerInfo,
} from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { rank1UI } from '#ui/rank1UI';
import { SysRef } from '../../SysRef.ts';
import { timeoutIn } from '../combat/result/course.ts';
import { ResultPanel } from '../combat/result/ResultPanel.ts';
import { Unveiling } from '../combat/result/Unveiling.ts';
import { VerdictTitle } from '../combat/result/VerdictTitle.ts';
import { MapActType } from '../map/MapActType.ts';
import { Special } from './DuanCompetitionCmd.ts';
import { ATLAS, divisionOf, showDivision, showProgress } from './duanView.ts';

const Colour = { WON: '#dec580', LOST: '#d93c3c' };
/** From the new division to the one that he came from. */
const CAME_FROM: Readonly<Record<number, number>> = { [Special.PROMOTED]: -1, [Special.DEMOTED]: 1 };

/** What a fight has made of the player's division and score, and what it has brought. */
export class DuanCompetitionRetPanel extends ResultPanel<rank1UI> {
  private fight?: pbDuanCompetitionOperate;
  private title!: VerdictTitle;
  private unveiling!: Unveiling;

  constructor() {
    super(rank1UI, { atlas: ATLAS });
  }

  openPanel(fight: pbDuanCompetitionOperate): void {
    this.fight = fight;
    this.mapActType = MapActType.DUAN_COMPETITION;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.fight !== undefined;
  }

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    this.title = new VerdictTitle(view);
    this.unveiling = new Unveiling(view.boxInfo, view.listRwd);
    view.btnBack.on('tap', this, this.closeMe);
    // btnBack merely closes the panel, while this button closes it, leaves the battle and then
    // brings up the hall.
    view.btnConfirm.on('tap', this, () => {
      this.closeMe();
      SysRef.funEntranceManager.leaveBattle(true);
      SysRef.duanCompetitionHallMan.openMe();
    });
  }

  override afterOpen(): void {
    const { boxLev, boxUpLev, boxPoint } = this.view;
    const { fightresult, myinfo, reward } = this.fight!;
    const won = Boolean(fightresult?.fightdata?.win);
    // A new array is built here, so the timeout entries are not added to the course that the base
    // class holds.
    const course = [...this.course, ...timeoutIn(fightresult?.fightdata)];
    this.title.show(won, course);
    this.unveiling.begin(ItemTool.querySrvItems(reward));
    // The boxes may still be visible from the last fight, so all three are hidden first. If the
    // result or the player's info is missing, they stay hidden and the verdict and rewards stand
    // alone.
    boxLev.visible = boxUpLev.visible = boxPoint.visible = false;
    if (fightresult && myinfo) this.showStanding(fightresult, myinfo, won);
  }

  private showStanding(
    { special, changescore }: stDuanCompetitionFightResult,
    me: stDuanCompetitionPlayerInfo,
    won: boolean,
  ): void {
    const { view } = this;
    const row = divisionOf(me.division);
    // me.division is already the new one. After a promotion to division 5 the step is -1 and the
    // old one is 4; after a demotion to 5 it is 1 and the old one is 6. Any other `special` finds
    // no step, and the progress within the division is shown instead.
    const step = CAME_FROM[special];
    if (step) {
      showDivision(divisionOf(me.division + step) ?? row, view.imgLastIcon, view.labLastName);
      showDivision(row, view.imgNewIcon, view.labNewName);
    } else {
      showDivision(row, view.imgIcon, view.labName);
      showProgress(me, view.progVal, view.labVal);
    }
    (step ? view.boxUpLev : view.boxLev).visible = view.boxPoint.visible = true;
    view.labPoint.text = me.divisionScore;
    view.imgArrow.visible = view.labChangePoint.visible = changescore !== 0;
    view.imgArrow.skin = getFullResUrl('uiACBase', won ? 'upjiantou.png' : 'downjiantou.png');
    view.labChangePoint.text = won ? `+${changescore}` : changescore;
    view.labChangePoint.color = won ? Colour.WON : Colour.LOST;
  }

  /**
   * When hurry() returns true the wish to leave is spent on the unveiling and the panel stays;
   * otherwise it closes as the base class does it.
   */
  override leaveMe(): void {
    if (!this.unveiling.hurry()) super.leaveMe();
  }

  override afterClose(): void {
    this.fight = undefined;
    this.title.hide();
    this.unveiling.stop();
    super.afterClose();
  }
}
