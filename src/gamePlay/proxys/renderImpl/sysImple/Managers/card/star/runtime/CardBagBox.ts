/*
 * Draws one candidate of the picker, a hero if it has a card and otherwise a unit of an item, and
 * passes taps on. It keeps no selection of its own: CardStarBag is asked by pick id on each
 * showData, and told of a tap through changeState.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { CardBagBoxUI } from '#ui/cells/CardBagBoxUI';
import { itemOf } from '../../backItems.ts';
import { CardCamp } from '../../CardCamp.ts';
import { CardStarItemTpl } from '../../tpl/CardStarItemTpl.ts';
import { CardStarBag } from '../CardStarBag.ts';
import type { Candidate } from '../Filling.ts';
import { itemOfPick } from '../picks.ts';

/** A hero in the picker, or one unit of an item. */
export class CardBagBox extends CardBagBoxUI<Candidate> {
  override onAwake(): void {
    this.on('tap', this, this.onClick);
  }

  protected override showData(candidate: Candidate): void {
    const { id, card } = candidate;
    this.imgSelect.visible = this.imgMask.visible = CardStarBag.getMe().getTmpSelectInfo(id);
    this.imgLock.visible = card?.locked ?? false;
    this.boxHero.dataSource = card;
    this.boxItem.visible = !card;
    if (!card) {
      this.showUnit(candidate);
      return;
    }
    this.boxHero.gray = card.disOper() !== 0;
    this.labName.text = card.Name;
  }

  private showUnit({ id, slot }: Candidate): void {
    // The pick id holds item and unit: 50010003 is unit 3 of item 5001.
    const item = itemOfPick(id);
    const { name, quality, icon } = itemOf(item, 1).baseInfo!;
    const flag = CardCamp.getGridFlagRes(CardStarItemTpl.peek(item)?.camp ?? CardCamp.ALL);
    this.imgQua.skin = QualityType.getFullGridBg(quality);
    this.imgHead.resID = icon || '';
    this.imgType.visible = flag !== '';
    if (flag) this.imgType.skin = getFullResUrl('uiACBase', flag);
    this.listStar.Star = slot.isCamp ? slot.star : 0;
    this.labName.text = name;
  }

  onClick(): void {
    const candidate = this.dataSource!;
    // A unit of an item has no card, so its tap always goes through; a hero's does only if disOper
    // gives 0.
    if (!candidate.card?.disOper(true)) CardStarBag.getMe().changeState(candidate);
  }
}
