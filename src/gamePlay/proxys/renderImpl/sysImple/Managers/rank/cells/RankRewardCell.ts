import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { RankRewardCellUI } from '#ui/cells/RankRewardCellUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { isClaimable, type Milestone } from '../milestones.ts';
import { nameOf } from '../RankEntry.ts';

/** A milestone, with whoever reached it first. A tap on its rewards claims them. */
export class RankRewardCell extends RankRewardCellUI<Milestone> {
  override onAwake(): void {
    this.boxClaim.on('tap', this, () => SysRef.rankRewardManager.claim(this.dataSource!.tpl.id));
    this.scaBtnLook.on('tap', this, () => SysRef.rankRewardManager.showHolders(this.dataSource!.tpl.id));
    this.imgIcon.on('tap', this, () => SysRef.othersManager.reqTargetInfo(this.dataSource!.srvData!.playeronlyid));
  }

  protected override showData(milestone: Milestone): void {
    const { tpl, srvData: first, bit: claimed } = milestone;
    this.htmlRewTips.html = StrTools.formatHTML(tpl.desc, '#f4f4f4', 24);
    this.rwds.array = tpl.reward.map((item) => ({ ...item, hasGet: claimed }));
    // while there is something to claim it lies over the items, which would otherwise open their tips
    this.boxClaim.visible = isClaimable(milestone);
    this.boxHolder.visible = first !== undefined;
    this.labName.text = first ? nameOf(first.playername, first.playeronlyid) : '虚位以待';
    this.labName.gray = !first;
    if (!first) return;
    this.imgIcon.resID = FeatureTool.getIcon(first.headid);
    this.lev.text = first.playerlevel;
  }
}
