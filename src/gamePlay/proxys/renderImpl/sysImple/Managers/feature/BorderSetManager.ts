/*
 * Lists the head frames, tells how long each lasts, and puts on the selected one or leads to where
 * it is got. Each sync of owned frames updates `ends`, from which the bonus, the list and the
 * timer for the next frame to run out all follow. When that timer fires, a notice goes out that
 * redraws this page too, and the timer is set for the frame after.
 */
import { clock } from '#engine';
import type { pbHeadFrameSync } from '#game/kyr/netconnection/command';
import { DAY, MINUTE } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { changeappearance3UI } from '#ui/changeappearance3UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CardTool } from '../card/CardTool.ts';
import { GameAction } from '../Others/GameAction.ts';
import { FeaturePage, FeatureTab } from './FeaturePage.ts';
import { FeatureTool } from './FeatureTool.ts';
import { borderBonus, PLAIN } from './featureRules.ts';
import { showBonus } from './lookEntries.ts';
import { PortBorderTpl } from './PortBorderTpl.ts';

export interface BorderEntry {
  tpl: PortBorderTpl;
  active: boolean;
  inUse: boolean;
}

/** The frame around the player's head. */
export class BorderSetManager extends FeaturePage<changeappearance3UI, BorderEntry> {
  /** When each frame that the player has had ends, in seconds. */
  private readonly ends = new Map<number, number>();

  constructor() {
    super(changeappearance3UI, FeatureTab.BORDER);
  }

  override initManager(): void {
    super.initManager();
    // FeatureTool asks here for the end of a frame, as only this class holds the ends.
    FeatureTool.worn.borderEnd = (id) => this.getExpreT(id);
    this.listen(CardCmd.UPDATE_PORT_BORDER, this.takeOwned);
    this.listen(UINotice.AVATAR_FEATURE_CHANGE, this.redraw);
  }

  private takeOwned({ infos }: pbHeadFrameSync): void {
    // Ids that aren't frames are passed over. Entries are added or overwritten but never removed,
    // so a sync that names only some frames leaves the others, and the whole map is passed on
    // below.
    for (const { itemid, itemcount } of infos) if (PortBorderTpl.peek(itemid)) this.ends.set(itemid, itemcount);
    const headframes = [...this.ends].map(([itemid, itemcount]) => ({ itemid, itemcount }));
    CardTool.setOwned(borderBonus, { headframes });
    this.redraw();
    this.awaitEnd();
  }

  /** A frame that ends disappears from the player's head at once, wherever that is shown. */
  private awaitEnd(): void {
    // Frames that have ended, and those with an end of 0, are left out, as they would make the
    // timer fire at once, again and again.
    const waits = [...this.ends.values()].map((end) => end - serverTime()).filter((left) => left > 0);
    // The ends are in seconds and the clock takes milliseconds: with 60 and 300 seconds left it
    // waits 60000, and awaitEnd then finds the other 240.
    if (waits.length) clock.once(Math.min(...waits) * 1000, this, this.frameEnded);
  }

  private frameEnded(): void {
    this.sendCall(UINotice.AVATAR_FEATURE_CHANGE);
    this.awaitEnd();
  }

  /**
   * The plain frame is always active. Any other must have been received, and its end counts only
   * if its row has an `expireT`.
   */
  isActive(id: number): boolean {
    if (id === PLAIN) return true;
    return this.ends.has(id) && (!PortBorderTpl.peek(id)?.expireT || this.getExpreT(id) > serverTime());
  }

  /**
   * 0 for a frame that the player never had, which counts as long past.
   */
  getExpreT(id: number): number {
    return this.ends.get(id) ?? 0;
  }

  override initPanel(): void {
    this.view.btnChange.on('tap', this, this.change);
  }

  protected get list() {
    return this.view.listBorder;
  }

  protected entries(): BorderEntry[] {
    const worn = FeatureTool.getMyCosBorderID();
    // The frame in use comes first, then the active ones, then the rest, each group by
    // `sortIndex`.
    return PortBorderTpl.all
      .map((tpl) => ({ tpl, active: this.isActive(tpl.id), inUse: tpl.id === worn }))
      .sort(
        (a, b) =>
          Number(b.inUse) - Number(a.inUse) || Number(b.active) - Number(a.active) || a.tpl.sortIndex - b.tpl.sortIndex,
      );
  }

  protected showSelected(entry: BorderEntry | undefined): void {
    const { view } = this;
    view.boxTips.visible = view.btnChange.visible = entry !== undefined;
    // With nothing selected there is no row to read, so the tips and the button are hidden and the
    // rest is skipped.
    if (!entry) return;
    const { tpl, active, inUse } = entry;
    view.imgHead.resID = FeatureTool.getMyIcon();
    FeatureTool.setCosPortBorder(view.imgBorder, tpl.id);
    view.imgName.resID = String(tpl.namePic);
    view.labDesc.html = StrTools.formatHTML(tpl.desc);
    view.labRestT.text = this.timeLeft(tpl);
    showBonus(view, tpl.attrs);
    view.btnChange.label = inUse ? '已穿戴' : active ? '更换' : '前往';
    view.btnChange.disabled = inUse;
    // Grey only if the frame isn't active and the way to it is closed; the tap still reaches
    // change.
    view.btnChange.gray = !active && GameAction.isClosed(tpl.action);
  }

  /**
   * Whether it was ever received is asked first, since getExpreT gives 0 for a missing frame and
   * it would pass for expired.
   */
  private timeLeft({ id, expireT }: PortBorderTpl): string {
    if (id !== PLAIN && !this.ends.has(id)) return '（未获得）';
    if (id === PLAIN || !expireT) return '（永久）';
    const left = this.getExpreT(id) - serverTime();
    if (left <= 0) return '（已过期）';
    const format = left > DAY ? '[day]天[h]小时' : '[hour]小时[m]分';
    // At least a minute is shown: 20 seconds left reads as one minute, not as none.
    return formatByMiniSec(format, Math.max(MINUTE, left) * 1000, true);
  }

  /**
   * A frame that has run out is treated like one never received: the button leads to its action
   * instead of putting it on.
   */
  private change(): void {
    const tpl = this.selected?.tpl;
    if (!tpl) SendMsgTools.message('未选择头像框');
    else if (this.isActive(tpl.id)) SysRef.roleInfoManager.changeSetting('headframeid', tpl.id);
    else GameAction.doAction(tpl.action, { itemId: tpl.item });
  }
}
