/*
 * Draws one stage of the happy week. The claim comes in as a function only while it is due, so
 * that one field drives the mark, the button and the tap.
 */
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { HappyWeekBoxUI } from '#ui/cells/HappyWeekBoxUI';
import type { HappyWeekTpl } from './HappyWeekTpl.ts';

const Text = { CLAIMED: 20, CLAIM: 457 };

export interface WeekStage {
  tpl: HappyWeekTpl;
  hasGet: boolean;
  /** Is there while it can be claimed. */
  claim?: () => void;
}

export class HappyWeekBox extends HappyWeekBoxUI<WeekStage> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => this.dataSource!.claim?.());
  }

  protected override showData({ tpl, hasGet, claim }: WeekStage): void {
    this.title.html = StrTools.formatHTML(tpl.desc, HTMLColor.NORMAL_LIGHT_WHITE, this.title.fontSize);
    this.listItem.array = tpl.stageRwd;
    this.hot.visible = claim !== undefined;
    this.btnGet.disabled = !claim;
    // A stage that isn't due keeps the claim label on a disabled button; only a taken one says so.
    this.btnGet.label = StrTools.toStr(hasGet ? Text.CLAIMED : Text.CLAIM);
  }
}
