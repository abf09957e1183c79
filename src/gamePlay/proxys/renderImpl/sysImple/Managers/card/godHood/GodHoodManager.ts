/*
 * Holds the loose godhoods as the server's messages tell them, and answers what panels and the
 * hero view ask about them. Worn ones are not looked up here but on the hero's card. A message
 * first changes the bag, then refreshes the item bag and the hero view, and last sends the call
 * that panels listen to. reqChange only sends a request and leaves the bag as it is.
 */
import type { stMagicCrystal } from '#game/kyr/netconnection/command';
import type { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { getCard } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import type { HeroSlot } from '../cardMain/slots.ts';
import { LooseBag } from '../devour/LooseBag.ts';
import type { GodHood } from './GodHood.ts';
import { godHoodOn, initGodHood } from './GodHood.ts';
import { GodHoodChangePanel } from './GodHoodChangePanel.ts';
import { GodHoodCmd } from './GodHoodCmd.ts';
import { GodHoodTips } from './GodHoodTips.ts';
import { creatNewGodHood } from './godHoodRules.ts';

/**
 * Type 0 or no template at all makes a godhood material, which is stacked in showBag and left out
 * of wearable.
 */
const isMaterial = ({ godHoodTpl }: GodHood) => !godHoodTpl?.type;
/**
 * The type decides only between equal levels: level 3 of type 1 comes before level 2 of type 5.
 */
const bestFirst = (a: GodHood, b: GodHood) =>
  b.level - a.level || (b.godHoodTpl?.type ?? 0) - (a.godHoodTpl?.type ?? 0);

/** Keeps the godhoods that no hero wears, and fills the place for one beside a hero. */
export class GodHoodManager extends ManagerBase implements HeroSlot {
  private readonly loose = new LooseBag<GodHood>();

  override initManager(): void {
    this.listen(Session.ENTERED, () => this.loose.expectWhole());
    this.listen(GodHoodCmd.MSG_GODHOOD_BAG, ({ infos }) => this.updateGodHoodBag(infos, true));
    this.listen(GodHoodCmd.MSG_GODHOOD_UPDATE, ({ infos }) => this.updateGodHoodBag(infos, false));
    this.listen(GodHoodCmd.MSG_GODHOOD_BAG_DEL, this.deleteGodHoodByBag);
  }

  private updateGodHoodBag(infos: readonly stMagicCrystal[], isSync: boolean): void {
    // Records with the id 0 are dropped here, so they reach neither the bag nor the ids in the
    // call.
    const godHoods = infos.filter(({ onlyId }) => onlyId).map((record) => initGodHood(record));
    const anyNew = this.loose.merge(godHoods, isSync);
    const arr = godHoods.map(({ onlyId }) => onlyId);
    // This must come after the merge and before the call, or listeners would draw from the old
    // state.
    this.updateBag();
    if (isSync) this.sendCall(GodHoodCmd.GODHOOD_BAG_INIT, { arr });
    else this.sendCall(GodHoodCmd.GODHOOD_UPDATE, { arr, type: Number(anyNew) });
  }

  private deleteGodHoodByBag({ onlyIds }: { onlyIds: number[] }): void {
    this.loose.remove(onlyIds);
    this.updateBag();
    this.sendCall(GodHoodCmd.GODHOOD_BAG_DEL, { arr: onlyIds });
  }

  private updateBag(): void {
    SysRef.bagManager.refreshItems();
    SysRef.cardMain.refresh();
  }

  // ---- what others ask ----

  get bag(): GodHood[] {
    // toSorted makes a copy, so the order in the loose bag itself stays as it was.
    return this.loose.all.toSorted(bestFirst);
  }

  get showBag(): GodHood[] {
    return this.loose
      .stacked(isMaterial, ({ baseId, onlyId }) => initGodHood(creatNewGodHood(baseId, onlyId)))
      .sort(bestFirst);
  }

  get wearable(): GodHood[] {
    return this.bag.filter((one) => !isMaterial(one));
  }

  /** A godhood as it is now, if it still is where it was. */
  find({ onlyId, curCard }: GodHood): GodHood | undefined {
    // A worn godhood is sought on its hero, a loose one in the bag. If hero 12 wore godhood 7 and
    // now wears 9, the ids differ and the answer is undefined.
    const now = curCard ? godHoodOn(getCard(curCard)) : this.loose.byId.get(onlyId);
    return now?.onlyId === onlyId ? now : undefined;
  }

  /** `wanted` in the place of `worn`; either may be none. One that leaves its hero has nothing more to offer. */
  reqChange(worn?: GodHood, wanted?: GodHood): void {
    // A curCard of 0 means the bag, so it too falls back to the hero on show.
    const cardOnlyId = worn?.curCard || Number(SysRef.cardMain.curId);
    // An id of 0 stands for none: without a wanted one this takes off, without a worn one it puts
    // on.
    const body = { oldOnlyId: worn?.onlyId ?? 0, newOnlyId: wanted?.onlyId ?? 0, cardOnlyId };
    this.request(GodHoodCmd.REQ_GODHOOD_CHANGE, body);
    GodHoodTips.getMe().closeMe();
  }

  // ---- beside a hero ----

  private get isAvailable(): boolean {
    return SysRef.funcopenManager.sysAvailable(FunID.CARD_GODHOOD);
  }

  show(view: yingxiongxinxiUI, card: Card): boolean {
    view.boxGodHoodIcon.dataSource = godHoodOn(card);
    view.imgGoHoodTip.visible = this.hasTip(card);
    return this.isAvailable;
  }

  hasTip({ godHood }: Card): boolean {
    // An empty bag gives no tip either, as every is true for an empty list.
    return !godHood && this.isAvailable && !this.loose.all.every(isMaterial);
  }

  tap(card: Card): void {
    const worn = godHoodOn(card);
    if (worn) GodHoodTips.getMe().open(worn);
    else GodHoodChangePanel.getMe().open(undefined);
  }
}
