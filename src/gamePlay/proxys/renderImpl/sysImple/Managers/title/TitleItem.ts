/*
 * Draws one title with its picture, attributes, description and remaining time. `showData` fills
 * the cell from its entry, and the name is shown as text for as long as the picture has no
 * texture. `timeLeft` turns the end of the title into words, with cases of their own for a locked
 * title and for one that never ends.
 */
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TitleItemUI } from '#ui/cells/TitleItemUI';
import { setTitleRes } from './setTitleRes.ts';
import type { TitleEntry } from './TitleManager.ts';
import { FOR_EVER } from './titleRules.ts';

/**
 * Ids of texts that `StrTools.toStr` looks up.
 */
const Text = { DAYS_AND_HOURS: 386, HOURS_LEFT: 456, LOCKED: 1293 };

export class TitleItem extends TitleItemUI<TitleEntry> {
  override onAwake(): void {
    this.imgTitle.on('loaded', this, this.showName);
  }

  /** It lies in the picture, which may take a while to come. */
  private showName(): void {
    this.labName.visible = !this.imgTitle.texture;
  }

  protected override showData({ tpl, time, wear }: TitleEntry): void {
    // Both an empty string and '0' mean that there is no further effect.
    const hasMore = tpl.appendDesc !== '' && tpl.appendDesc !== '0';
    setTitleRes(this.imgTitle, tpl.id);
    this.labName.text = tpl.name;
    // Called at once as well as on loading: a cell that is reused may have to show its name again
    // for a new picture.
    this.showName();
    this.listAttr.array = splitAsPair(tpl.attr);
    this.htmlAct.html = StrTools.formatHTML(tpl.desc, undefined, 20);
    this.labTime.text = timeLeft(time);
    this.imgWear.visible = wear;
    this.additionEffDesc.visible = hasMore;
    this.additionEffVal.html = hasMore ? StrTools.formatHTML(tpl.appendDesc, '#6fce6c', 20) : '';
  }
}

/**
 * The special values are handled before the subtraction, as neither is a time. From one hour
 * downwards, and even past the end, the text says 1 hour; 7200 seconds are formatted as 7200000
 * ms.
 */
function timeLeft(end?: number): string {
  if (end === undefined) return StrTools.toStr(Text.LOCKED);
  if (end === FOR_EVER) return '';
  const left = end - serverTime();
  if (left <= HOUR) return StrTools.toStr(Text.HOURS_LEFT, [1]);
  return formatByMiniSec(StrTools.toStr(Text.DAYS_AND_HOURS), left * 1000, true);
}
