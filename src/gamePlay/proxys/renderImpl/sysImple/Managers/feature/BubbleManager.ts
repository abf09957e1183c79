/*
 * Keeps which chat bubbles the player has, until when, and which one is chosen, and fills the
 * bubble page from that. Server messages bring the end times and the choice; both are stored and
 * the page is drawn again. Ownership is worked out from the server's clock whenever it is asked
 * for, so a bubble that runs out gives way to the plain one without a message. A tap only sends
 * the wish to wear a bubble: the choice here changes when the settings come back.
 */
import type { pbHeadFrameSync } from '#game/kyr/netconnection/command';
import { dayOf } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { changeappearance5UI } from '#ui/changeappearance5UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CardTool } from '../card/CardTool.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDType } from '../redDot/RDType.ts';
import { SetingCmd } from '../Seting/SetingCmd.ts';
import { BubbleTpl } from './BubbleTpl.ts';
import { FeaturePage, FeatureTab } from './FeaturePage.ts';
import { bubbleBonus, lasts, PLAIN } from './featureRules.ts';

export interface BubbleEntry {
  tpl: BubbleTpl;
  /** When it ends, in seconds: 0 never, and nothing if the player doesn't have it. */
  end?: number;
  inUse: boolean;
}

const NARROWEST = 36;

/** The event that gives it has yet to begin. */
const isAhead = ({ time }: BubbleTpl) => time > dayOf(serverTime());

/** The bubble around what the player says in the chat, and how anybody's bubble looks. */
export class BubbleManager extends FeaturePage<changeappearance5UI, BubbleEntry> {
  /**
   * The plain bubble is there from the start with 0, which means that it never ends, so there is
   * something to wear before the server has named any.
   */
  private readonly ends = new Map([[PLAIN, 0]]);
  private chosen = PLAIN;
  /** How many the server has last named. */
  private _oldLength = -1;

  constructor() {
    super(changeappearance5UI, FeatureTab.BUBBLE, 'talk.json');
  }

  override initManager(): void {
    super.initManager();
    this.listen(CardCmd.UPDATE_PORT_BORDER, this.takeOwned);
    this.listen(SetingCmd.MSG_CFG, ({ chatframeid }) => {
      this.chosen = chatframeid;
      this.redraw();
    });
  }

  private takeOwned({ chats }: pbHeadFrameSync): void {
    for (const { itemid, itemcount } of chats) this.ends.set(itemid, itemcount);
    // The first message only sets the count, since -1 stands for none yet. After that a longer
    // list, say 3 after 2, lights the dot, unless the player is already looking at the page.
    if (this._oldLength >= 0 && chats.length > this._oldLength && !this.isOpen) this.showNews(RDType.BUBBLE, true);
    this._oldLength = chats.length;
    // Bubbles whose time is over stay in the map, so they are filtered out before the bonuses are
    // counted.
    const owned = [...this.ends].filter(([id]) => this.owns(id));
    CardTool.setOwned(bubbleBonus, { chatframes: owned.map(([itemid, itemcount]) => ({ itemid, itemcount })) });
    this.redraw();
  }

  /**
   * An end equal to the present second counts as over, and an id that was never named isn't owned.
   */
  private owns(id: number): boolean {
    return lasts(this.ends.get(id), serverTime());
  }

  /** The one that the player wears. */
  get PlayerBubble(): number {
    return this.owns(this.chosen) ? this.chosen : PLAIN;
  }

  getBubblePicById(id: number): string {
    // An empty picture name falls back to '0' as well, not just an unknown id.
    return BubbleTpl.peek(id)?.namePic || '0';
  }

  getBubbleEffById(id: number): string {
    return BubbleTpl.peek(id)?.eff ?? '0';
  }

  getBubbleEffMinWidthById(id: number): number {
    return BubbleTpl.peek(id)?.minWidth ?? NARROWEST;
  }

  getBBFontColor(id: number): string {
    return BubbleTpl.peek(id)?.fontColor ?? '0';
  }

  override initPanel(): void {
    this.view.btnChange.on('tap', this, this.reqWearBubble);
  }

  override afterOpen(): void {
    this.showNews(RDType.BUBBLE, false);
  }

  protected get list() {
    return this.view.listTitle;
  }

  /**
   * A bubble that has run out gets no end, just like one never had. The worn one comes first, then
   * the owned ones, then the rest, each group by id: with 3 worn, 2 owned and 1 missing the order
   * is 3, 2, 1.
   */
  protected entries(): BubbleEntry[] {
    const has = ({ end }: BubbleEntry) => Number(end !== undefined);
    return BubbleTpl.all
      .map((tpl) => ({
        tpl,
        end: this.owns(tpl.id) ? this.ends.get(tpl.id) : undefined,
        inUse: tpl.id === this.PlayerBubble,
      }))
      .sort((a, b) => Number(b.inUse) - Number(a.inUse) || has(b) - has(a) || a.tpl.id - b.tpl.id);
  }

  protected showSelected(entry: BubbleEntry | undefined): void {
    const { btnChange } = this.view;
    const isOwned = entry?.end !== undefined;
    const hasWay = Boolean(entry?.tpl.action);
    btnChange.label = entry?.inUse ? '使用中' : isOwned ? '替换' : hasWay ? '前往获取' : '未获得';
    btnChange.disabled = !entry || entry.inUse || !(isOwned || hasWay);
    // Gray is only a look here: the button stays enabled, so that a tap can still tell why the
    // bubble can't be got yet. An entry surely exists once hasWay is true.
    btnChange.gray = !isOwned && hasWay && (isAhead(entry!.tpl) || GameAction.isClosed(entry!.tpl.action));
  }

  private reqWearBubble(): void {
    const tpl = this.selected?.tpl;
    if (!tpl) return;
    // Ownership is asked for anew, because the bubble may have run out since the page was drawn.
    // In that case the tap leads to where it can be got.
    if (this.owns(tpl.id)) SysRef.roleInfoManager.changeSetting('chatframeid', tpl.id);
    else if (isAhead(tpl)) SendMsgTools.message('活动未开启');
    else GameAction.doAction(tpl.action, { itemId: tpl.item });
  }
}
