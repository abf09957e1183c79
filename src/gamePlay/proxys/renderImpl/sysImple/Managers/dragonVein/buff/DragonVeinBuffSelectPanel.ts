/*
 * Lets the player fill a buff's slots with heroes and works out the level they give. `renderInfo`
 * builds the slots from earlier picks, taps change them through `addCard` and `delCard`, and
 * `draw` rebuilds both lists from them. `confirm` then parts the two uses: assistants go into
 * `applied`, which holds picks for several buffs and is handed to the line-up, while defenders go
 * out in a request. `slots` is a working copy, so `applied` changes only on confirming or through
 * `clearBuff`.
 */
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { longmai5UI } from '#ui/longmai5UI';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { DragonVeinBuffType, DragonVeinCmd, DragonVeinQueryType } from '../DragonVeinCmd.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import { demandOf } from '../mineRules.ts';
import { ATLAS } from '../mineView.ts';
import type { DragonVeinBuffTpl } from '../tpl/DragonVeinBuffTpl.ts';
import { lookOfStatus } from './buffLooks.ts';
import type { Hindrance } from './DragonVeinBuffCardBox.ts';

const Text = { NONE_FITS: 565, ACTIVE: 1805, INACTIVE: 1806, TOO_FEW_ASSIST: 1807, TOO_FEW_DEFEND: 1808 };
const SLOTS = 10;

type Slots = (Card | undefined)[];

/**
 * Empty slots drop out, so the length of the result is also the number of chosen heroes.
 */
const idsIn = (slots: Slots) => slots.flatMap((card) => (card ? Number(card.OnlyID) : []));
const actionsOf = ({ draVein }: Card) => (draVein?.maxVal ?? 0) - (draVein?.resVal ?? 0);
const byRank = (a: Card, b: Card) => b.Star - a.Star || b.Level - a.Level || b.Sign - a.Sign;

/** Picks the heroes who bring a buff. Assistants are kept for the attack that is being lined up; co-defenders are sent at once. */
export class DragonVeinBuffSelectPanel extends TipsBase<longmai5UI, DragonVeinBuffTpl> {
  /** The assistants by their buffs. */
  private readonly applied = new Map<number, Slots>();
  private slots: Slots = [];

  constructor() {
    super(longmai5UI, { atlas: ATLAS, strict4Close: true });
  }

  /** What goes along with the attack. */
  get buffIdArr(): stDragonVeinBuff[] {
    return [...this.applied].map(([buffId, slots]) => ({ buffId, lockhero: idsIn(slots) }));
  }

  /**
   * Kept picks outlive the closing of the panel. This drops those of all buffs, but doesn't tell
   * the line-up.
   */
  clearBuff(): void {
    this.applied.clear();
  }

  private get assists(): boolean {
    return this._info.buffType === DragonVeinBuffType.ASSIST;
  }

  private get heroes(): Card[] {
    // `sort` works in place, so a copy is sorted and the manager's list keeps its order.
    return [...SysRef.dragonVeinManager.cards].sort(byRank);
  }

  /** The first reason why a hero can't be picked. */
  private hindranceOf(card: Card): Hindrance | undefined {
    const { _info: buff, assists } = this;
    if (card.draVein?.lock) return 'lock';
    if (assists && SysRef.dragonVeinFormat.saveCard.has(card.OnlyID)) return 'battle';
    if (!demandOf(buff).admits(card.Job, card.Tpl.tx)) return 'forbid';
    // The buff's own entry is left out; otherwise the heroes kept for it would count as busy when
    // its panel is opened again.
    if ([...this.applied].some(([buffId, slots]) => buffId !== buff.buffId && slots.includes(card))) return 'assist';
    // With a mine that costs 2 actions, a hero with `maxVal` 5 and `resVal` 4 has 1 left and is
    // refused.
    return actionsOf(card) < (DragonVeinData.getMineTpl()?.heroAction ?? 1) ? 'forbid' : undefined;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { btnClose, btnSure, btnAddAll, listSlot } = this.view;
    // The plain closing has to go first: for assistants this button confirms, and too small a
    // choice must keep the panel open.
    btnClose.off('tap', this, this.closeMe);
    btnClose.on('tap', this, () => (this.assists ? this.confirm() : this.closeMe()));
    btnSure.on('tap', this, this.confirm);
    btnAddAll.on('tap', this, this.addAll);
    listSlot.selectHandler = (slot) => {
      const card = this.slots[slot];
      if (card) this.delCard(card);
      // No slot stays selected. Should the handler run for -1, `slots[-1]` is undefined and
      // nothing is removed.
      listSlot.selectedIndex = -1;
    };
  }

  override renderInfo(): void {
    const kept = this.applied.get(this._info.buffId);
    // `Array.from` writes a real `undefined` into each empty place. `addCard` relies on that, as
    // `indexOf` skips the holes of a sparse array.
    this.slots = Array.from({ length: Math.min(SLOTS, demandOf(this._info).most) }, (_, i) => kept?.[i]);
    this.draw();
  }

  override draw(): void {
    // those whom he has sent elsewhere just before are gone by now
    this.slots = this.slots.map((card) => (card?.draVein?.lock ? undefined : card));
    const { view, slots, _info: buff } = this;
    // For a job the level is the number of heroes. For a rarity, `actHeroNum` '4_3' gives level 0
    // with two heroes and 1 with three.
    const level = demandOf(buff).levelWith(idsIn(slots).length);
    const { icon, name, desc } = lookOfStatus(buff.buffId, level);
    view.imgIcon.resID = icon || '';
    view.labName.text = name;
    view.htmlDesc.html = StrTools.formatHTML(desc);
    view.labBuffLev.text = `Lv.${level}`;
    view.labState.text = StrTools.toStr(level ? Text.ACTIVE : Text.INACTIVE);
    view.labState.color = level ? '#6fce6c' : '#b4b9cc';
    view.labAction.text = String(DragonVeinData.getMineTpl()?.heroAction ?? '');
    // The list has ten cells whatever the buff takes: if it takes three heroes, cells 3 to 9 are
    // locked.
    view.listSlot.array = Array.from({ length: SLOTS }, (_, i) => ({ card: slots[i], lock: i >= slots.length }));
    view.listCard.array = this.heroes.map((card) => ({
      card,
      actions: Math.max(0, actionsOf(card)),
      hindrance: this.hindranceOf(card),
      isChosen: slots.includes(card),
      toggle: () => (slots.includes(card) ? this.delCard(card) : this.addCard(card)),
    }));
  }

  // ---- choosing ----

  addCard(card: Card): void {
    const empty = this.slots.indexOf(undefined);
    // Full slots, a hero already chosen and any hindrance end here silently, so `addAll` can offer
    // every hero in turn.
    if (empty < 0 || this.slots.includes(card) || this.hindranceOf(card)) return;
    this.slots[empty] = card;
    this.redraw();
  }

  private addAll(): void {
    const chosen = idsIn(this.slots).length;
    for (const card of this.heroes) this.addCard(card);
    // The message is for the case that slots are free and nobody fits. With full slots nothing is
    // said.
    if (idsIn(this.slots).length === chosen && this.slots.includes(undefined)) SendMsgTools.msgByID(Text.NONE_FITS);
  }

  delCard(card: Card): void {
    // The card must be in a slot, which the callers here check first: for any other, `indexOf`
    // gives -1 and no slot would be emptied.
    this.slots[this.slots.indexOf(card)] = undefined;
    this.redraw();
  }

  private confirm(): void {
    const count = idsIn(this.slots).length;
    // An empty choice passes, since that is how assistants are taken back. A job has a level from
    // one hero on, so this stops a rarity buff with too few.
    if (count && !demandOf(this._info).levelWith(count)) {
      SendMsgTools.msgByID(this.assists ? Text.TOO_FEW_ASSIST : Text.TOO_FEW_DEFEND);
      return;
    }
    if (this.assists) this.keepAssistants();
    else if (count) this.sendDefenders();
    // After sending defenders the panel stays open until the answer comes; see `sendDefenders`.
    if (this.assists || !count) this.closeMe();
  }

  private keepAssistants(): void {
    const { slots, _info: buff } = this;
    if (slots.some(Boolean)) this.applied.set(buff.buffId, slots);
    else this.applied.delete(buff.buffId);
    // The line-up gets the whole state, not the change: the buffs with their heroes, and the ids
    // of all assistants in one list.
    SysRef.dragonVeinFormat.refreshDragonVeinBuff(this.buffIdArr, [...this.applied.values()].flatMap(idsIn));
  }

  private sendDefenders(): void {
    const query = {
      querytype: DragonVeinQueryType.QT_HERO_BUFF,
      parm1: DragonVeinData.getMineData()!.mineId,
      parm2: this._info.buffId,
      parm4: idsIn(this.slots),
    };
    this.request(
      DragonVeinCmd.REQ_DRAGON_VEIN,
      query,
      DragonVeinCmd.RET_DETAIL,
      this.closeUpon(DragonVeinCmd.RET_DETAIL),
    );
  }
}
