/*
 * Shows the milestones that the player's points reach, and opens the ranking and its prizes. The
 * table gives the rows and `taskInfo` tells which of them count. `milestones` joins the two, and
 * the dot, the list and the claim button all follow from it. One request claims all the milestones
 * that are reached.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { taqing3UI } from '#ui/taqing3UI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { RankID } from '../../rank/RankID.ts';
import type { Goal } from '../activityRules.ts';
import { ActOperate } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { thresholdsOf } from '../newSer/thresholds.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import { ActivityRankRwd } from '../rank/ActivityRankRwd.ts';
import { sendActOperate } from '../sendActOperate.ts';

const Text = { NOTHING_TO_CLAIM: 1261, HELP: 1635 } as const;
/** The `subType` of its rows: milestones, and the prizes of places. */
const Row = { HERO: 1, RANK: 2 } as const;

/** Points that are gathered for an event's hero. They reach milestones, and rank the player. */
export class TaQingHeroManager extends ActivityImpl<taqing3UI> {
  private figure!: ShownFigure;

  constructor(id: number, frame: ActFrameManager) {
    super(taqing3UI, id, frame, { atlas: 'huodong.json' });
  }

  get rankType(): number {
    return RankID.TAQING_HERO;
  }

  get introId(): number {
    return Text.HELP;
  }

  /**
   * The record's value is turned into a number here, so that the panel and both ranking windows
   * work with the same points.
   */
  private get points(): number {
    return Number(this.info.value);
  }

  /** Those that the server counts, in the order of the table. */
  private get milestones(): Goal[] {
    const rows = this.rowsOf(Row.HERO);
    // A row without a task is left out before `goalOf` is asked about it.
    return rows.filter(({ subID }) => this.taskInfo.has(subID)).map((row) => this.goalOf(row));
  }

  override checkTip(): boolean {
    return this.milestones.some(({ canGet }) => canGet);
  }

  override initPanel(): void {
    const { btnDropAll, btnRank, btnRwd, btnIntro } = this.view;
    this.figure = new ShownFigure(this.view.boxModel);
    btnDropAll.on('tap', this, this.claimAll);
    // The type and the help text are read through getters at the time of the tap, so a subclass
    // can put its own in their place.
    btnRank.on('tap', this, () => ActivityRankPanel.getMe().openByType(this.rankType, this.points));
    btnRwd.on('tap', this, () => ActivityRankRwd.getMe().openByType(this.rankType, this.points, this.rowsOf(Row.RANK)));
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.introId));
  }

  override renderPanel(): void {
    // The getter builds a new list on each read. It is taken once here, so that `rows` and the
    // lookup by place below go over the same list.
    const { view, milestones, points } = this;
    const rows = milestones.map(({ tpl }) => ({ dmg: tpl.key1, rwd: tpl.rwd, desc: tpl.desc, title: '战力：' }));
    // The hero comes from `key4` of the last milestone. With no milestones, `show` gets undefined.
    this.figure.show(milestones.at(-1)?.tpl.key4);
    view.labTitle.text = this.actControlTpl.name;
    view.labVal.text = StrTools.getCurrencyStr(points);
    view.imgAutoTip.visible = this.checkTip();
    view.btnDropAll.gray = !view.imgAutoTip.visible;
    // Places count from 1 and the list from 0: place 1 is `milestones[0]`. `rows` must keep the
    // order of `milestones`, or the marks for claimed rewards move to other rows.
    view.listTask.array = thresholdsOf(rows, points, (place) => milestones[place - 1]!.hasGet);
  }

  private claimAll(): void {
    // The request names the kind of row and no single milestone, so it is sent once however many
    // are reached.
    if (this.checkTip()) sendActOperate(this.actType, ActOperate.AUTO, Row.HERO);
    else SendMsgTools.msgByID(Text.NOTHING_TO_CLAIM);
  }
}
