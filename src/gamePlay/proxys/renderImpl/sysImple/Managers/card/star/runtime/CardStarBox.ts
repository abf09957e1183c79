/*
 * Shows one slot of a price with its picture, its count and its marks, and decides where a tap
 * leads. A slot that is only counted leads to the tips of its item while it is short. Any other
 * opens CardStarBag if hasChoice finds something to put in, and else the tips on where to get it.
 * Subclasses can change that choice by overriding hasChoice.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { CardStarBoxUI } from '#ui/cells/CardStarBoxUI';
import { CardTips } from '../../../tips/CardTips.ts';
import { ItemTips } from '../../../tips/ItemTips.ts';
import { itemOf } from '../../backItems.ts';
import { CardCamp } from '../../CardCamp.ts';
import { StarUp } from '../../StarUp.ts';
import { CardStarBag } from '../CardStarBag.ts';
import { type CostSlot, countHeld, heroesFor, isFull } from '../costSlots.ts';

const BagName = { ITEMS: '道具背包', HEROES: '英雄背包' } as const;
const Colour = { FULL: '#6fce6c', SHORT: '#d93c3c' } as const;

const rowOf = (item: number) => itemOf(item, 1).baseInfo!;

/** One place of a price. A tap opens the picker on it, or says where that which it lacks is had. */
export class CardStarBox extends CardStarBoxUI<CostSlot> {
  override onAwake(): void {
    // The slot is read at the tap and not here, so a box that is given new data acts on its
    // current slot.
    this.on('tap', this, () => this.onClick(this.dataSource!));
  }

  protected override showData(slot: CostSlot): void {
    this.imgQua.visible = Boolean(slot.isitem);
    this.imgBg.visible = this.imgRim.visible = this.imgCamp.visible = !slot.isitem;
    this.listStar.Star = slot.star;
    if (slot.isitem) this.showItem(slot);
    else this.showHero(slot);
    this.labCnt.text = StrTools.heldOf(slot.curCount, slot.count);
    this.labCnt.color = isFull(slot) ? Colour.FULL : Colour.SHORT;
    this.imgAdd.visible = !slot.noClick && !isFull(slot);
    this.imgTip.visible = !slot.noClick && slot.tip && !isFull(slot);
  }

  private showItem({ id }: CostSlot): void {
    const { name, quality, icon } = rowOf(id);
    this.imgQua.skin = QualityType.getFullGridBg(quality);
    this.imgIcon.resID = icon || '';
    this.labName.text = name;
  }

  private showHero({ id, camp, star, standIn }: CostSlot): void {
    // Slots for a camp have id 0, so they have no hero and fall back to the star's icon and a name
    // such as 5星英雄.
    const hero = id ? StarUp.getCardTpl(id) : undefined;
    this.imgBg.skin = getFullResUrl('uiACBase', QualityType.getHeadBg(star));
    this.imgRim.skin = getFullResUrl('uiACBase', QualityType.getHeadIcon(star));
    this.imgCamp.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(camp));
    this.imgIcon.resID = standIn ? rowOf(standIn).icon || '' : hero?.icon || QualityType.getStarIcon(star);
    this.labName.text = hero?.name ?? `${star}星英雄`;
  }

  protected onClick(slot: CostSlot): void {
    if (slot.noClick) {
      if (!isFull(slot)) ItemTips.getMe().openId(slot.id);
    } else if (this.hasChoice(slot)) CardStarBag.getMe().showMe(slot);
    else this.showSources(slot);
  }

  /**
   * Heroes that are busy count too, as heroesFor doesn't leave them out, so the picker may open on
   * heroes that can't be taken.
   */
  protected hasChoice(slot: CostSlot): boolean {
    // An item slot needs the whole amount here: with 3 held of 5 the tap leads to the sources.
    if (slot.isitem) return countHeld(slot.items) >= slot.count;
    const isOffered = (id: number) => slot.isCard || CardStarBag.getMe().exitOthers(slot.index, id);
    return countHeld(slot.items) > 0 || heroesFor(slot).some(({ OnlyID }) => isOffered(Number(OnlyID)));
  }

  private showSources({ isitem, isCard, isCamp, id, camp, star }: CostSlot): void {
    const ofHero = () => (isCard ? StarUp.getBaseTpl(id)?.actID : StarUp.getItem(camp, star)?.id);
    const item = isitem ? id : ofHero();
    // Without a known source the tap does nothing.
    if (item) CardTips.getMe().openID(item, isitem ? BagName.ITEMS : BagName.HEROES, isCamp);
  }
}
