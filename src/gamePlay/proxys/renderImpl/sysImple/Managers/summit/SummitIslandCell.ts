import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SummitIslandCellUI } from '#ui/cells/SummitIslandCellUI';
import { SysRef } from '../../SysRef.ts';
import { ClanActRwdTips } from '../clan/task/ClanActRwdTips.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { pictureOf } from './summitView.ts';
import type { SummitTpl } from './tpl/SummitTpl.ts';

const FIRST_REACH = 1757;

export interface Island {
  tpl: SummitTpl;
  /** The score at which it ends; the highest has none. */
  upTo?: number;
  isMine: boolean;
  /** Its reward waits, or has been claimed. */
  canGet: boolean;
  hasGet: boolean;
}

/** The island of a division, with the reward for reaching it. */
export class SummitIslandCell extends SummitIslandCellUI<Island> {
  private figure?: PlayerUIRole;

  override onAwake(): void {
    this.btnRwd.on('tap', this, this.showReward);
  }

  protected override showData({ tpl, upTo, isMine, canGet, hasGet }: Island): void {
    this.imgStage.skin = pictureOf(tpl.stagePic);
    this.imgTitle.skin = pictureOf(tpl.islandPic);
    this.imgIcon.skin = pictureOf(tpl.icon);
    this.labName.text = tpl.divisionName;
    this.labScore.text = upTo ? `${tpl.needScore}-${upTo}` : `${tpl.needScore}以上`;
    this.btnRwd.visible = !hasGet;
    this.imgTip.visible = canGet;
    this.boxModel.visible = isMine;
    if (isMine) this.figure ??= this.boxModel.addChild(FeatureTool.getMyUIModel(true, false, true));
  }

  private showReward(): void {
    const { tpl, canGet } = this.dataSource!;
    ClanActRwdTips.getMe().open({
      tpl: tpl.fpReward,
      desc: StrTools.formatHTMLById(FIRST_REACH, [tpl.divisionName]),
      showBg: true,
      nonVisible: true,
      // to the tip this means that there is nothing to claim
      canGet: !canGet,
      sureCallBack: () => SysRef.summitManager.reqReward(tpl.division),
    });
  }
}
