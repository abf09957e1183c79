/*
 * Draws one activity chest and decides what a tap on it does. The data comes from ClanTaskManager,
 * and a claim goes back to it through openChest; a chest that can't be claimed opens the preview
 * window instead.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { ClanActBoxUI } from '#ui/cells/ClanActBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { ClanActRwdTips } from './ClanActRwdTips.ts';

const PREVIEW_TEXT = 990;

export interface ActivityChest {
  /** From 1. */
  idx: number;
  /** The activity at which it opens. */
  aliveVal: number;
  tpl: readonly TableItem[];
  canGet: boolean;
  hasGet: boolean;
}

export class ClanActBox extends ClanActBoxUI<ActivityChest> {
  override onAwake(): void {
    this.btnBox.on('tap', this, () => {
      const { idx, tpl, canGet, hasGet } = this.dataSource!;
      // The preview's canGet means that the prize has been claimed, so it is given hasGet and not
      // this chest's own canGet.
      if (canGet && !hasGet) SysRef.clanTaskManager.openChest(idx);
      else ClanActRwdTips.getMe().open({ desc: StrTools.formatHTMLById(PREVIEW_TEXT), tpl, canGet: hasGet });
    });
  }

  protected override showData({ aliveVal, canGet, hasGet }: ActivityChest): void {
    this.btnBox.skin = getFullResUrl('uiACBase', hasGet ? 'img_box1.png' : 'img_box.png');
    this.imgTipRwd.visible = canGet && !hasGet;
    this.labCnt.text = aliveVal;
  }
}
