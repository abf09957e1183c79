/*
 * Shows one chapter's picture, text and rewards, with a button back to the hunt. The chapter and
 * the callback are kept by open, then read by draw and by the button.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { zhandou10UI } from '#ui/zhandou10UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { AutoMapTpl } from './AutoMapTpl.ts';

const Text = { GO: 21, BEHIND: 22, AHEAD: 23 };

/** A chapter: what it is like, and what is found there. */
export class AFKMapTips extends ManagerBase<zhandou10UI> {
  private chapter?: AutoMapTpl;
  private closeMap?: () => void;

  constructor() {
    super(zhandou10UI);
  }

  open(chapter: AutoMapTpl, closeMap?: () => void): void {
    this.chapter = chapter;
    // Overwritten on each call, so a callback from an earlier opening can't linger.
    this.closeMap = closeMap;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnFreeCombat.on('tap', this, this.backToHunt);
  }

  override draw(): void {
    const { view, chapter } = this;
    if (!chapter) return;
    // Chapter 5 seen from chapter 3 gives 2, which disables the button and labels it as ahead;
    // only 0 enables it. Without a stage the current chapter counts as 0.
    const ahead = chapter.mapIndex - (SysRef.campaign.stageTpl?.mapID ?? 0);
    view.imgMapRes.skin = getFullResUrl('uiClip', 'zhengzhan', chapter.showRes);
    view.labMapIndex.text = `${chapter.mapIndex}.`;
    view.labMapName.text = chapter.mapName;
    view.labRestT.html = StrTools.formatHTML(chapter.mapDesc);
    view.listItems.array = chapter.rwd;
    view.btnFreeCombat.disabled = ahead !== 0;
    view.btnFreeCombat.label = StrTools.toStr(ahead === 0 ? Text.GO : ahead < 0 ? Text.BEHIND : Text.AHEAD);
  }

  private backToHunt(): void {
    this.closeMap?.();
    this.closeMe();
    SysRef.combatInfoManager.renderStageInfo(false);
  }
}
