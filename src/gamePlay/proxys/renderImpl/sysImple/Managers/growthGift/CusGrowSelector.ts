import { yingxiongbeibao2UI } from '#ui/yingxiongbeibao2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCamp } from '../card/CardCamp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GrowthGiftCmd } from './GrowthGiftCmd.ts';

/** Lets the player pick the hero of his own growth pack. */
export class CusGrowSelector extends ManagerBase<yingxiongbeibao2UI> {
  private cards: Card[] = [];

  constructor() {
    super(yingxiongbeibao2UI, { free: true });
  }

  override initManager(): void {
    // who taps on while his choice is being locked has nothing left to choose
    this.listen(GrowthGiftCmd.RET_CUS_HEROPACKS_INFOS, ({ giftInfo }) => giftInfo.length && this.closeMe());
  }

  override initPanel(): void {
    const { listType, listFmt, btnConfirm, btnCancel } = this.view;
    listType.selectedIndex = 0;
    listType.selectHandler = () => this.redraw();
    listFmt.selectHandler = this.showChoice;
    btnCancel.on('tap', this, this.closeMe);
    btnConfirm.on('tap', this, () => {
      SysRef.cusGrowthGiftMan.selectCusCard = this.cards[listFmt.selectedIndex];
      this.closeMe();
    });
  }

  override draw(): void {
    const { listType, listFmt } = this.view;
    const page = SysRef.cusGrowthGiftMan;
    this.cards = page
      .getCardsOfCamp(CardCamp.allCampArr[listType.selectedIndex] ?? CardCamp.ALL)
      .sort((a, b) => b.Star - a.Star || a.Camp - b.Camp || b.CardID - a.CardID);
    listFmt.visible = this.cards.length > 0;
    listFmt.array = this.cards;
    listFmt.selectedIndex = this.cards.findIndex(({ Sign }) => Sign === page.selectCusCard?.Sign);
    this.showChoice();
  }

  /** In a camp without the chosen hero there is nobody to confirm. */
  private readonly showChoice = (): void => {
    this.view.btnConfirm.disabled = this.view.listFmt.selectedIndex < 0;
  };
}
