/*
 * Holds the state of the month cards and offers them as a page of the welfare panel. Every info
 * message replaces all that is known, announces cards that have just opened, redraws the page and
 * has the red dot checked again. Others ask here whether a card is active, and the boxes send
 * their claims through here.
 */
import type { pbMonthCardInfo, pbMonthCardInfos } from '#game/kyr/netconnection/command';
import { yueka1UI } from '#ui/yueka1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { MonCardActTip } from './MonCardActTip.ts';
import { LARGE_CARD, MonCardCmd, SMALL_CARD } from './MonCardCmd.ts';
import { MonCardTpl } from './MonCardTpl.ts';

const HELP = 1144;

/**
 * A card that is no longer open still counts while its last day's reward flag is set.
 */
const isActive = (card?: pbMonthCardInfo) => Boolean(card?.isopen || card?.islastdayreward);

/** The two month cards. They become active when enough has been paid for anything, and then give something each day. */
export class MonCardManager extends ManagerBase<yueka1UI> {
  private cards = new Map<number, pbMonthCardInfo>();

  constructor() {
    super(yueka1UI, { free: true });
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('monCard', this);
    this.listen(MonCardCmd.INFO, this.takeCards);
    RDBinder.watch(this, RDType.TAB_WELFARE_MONCARD, () =>
      [...this.cards.values()].some((card) => isActive(card) && card.accumulate > 0),
    );
  }

  /** A card counts until the end of its last day. */
  getMonCardActByType(type: number): boolean {
    return isActive(this.cards.get(type));
  }

  private takeCards({ info }: pbMonthCardInfos): void {
    // Compared with the old cards, so this must come before they are replaced. Only a known 0 that
    // turns open counts: the first message finds no old cards and announces nothing, even if both
    // are open.
    const begun = info.filter(({ monthcardtype, isopen }) => isopen && this.cards.get(monthcardtype)?.isopen === 0);
    this.cards = new Map(info.map((card) => [card.monthcardtype, card]));
    if (begun.length) MonCardActTip.getMe().announce(begun.map(({ monthcardtype }) => monthcardtype));
    this.redraw();
    RDBinder.recheck(this);
  }

  override initPanel(): void {
    this.view.btnTip.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override draw(): void {
    const { box1, box2 } = this.view;
    for (const [box, type] of [
      [box1, SMALL_CARD],
      [box2, LARGE_CARD],
    ] as const) {
      // A type without a row in the table hides its box.
      const tpl = MonCardTpl.get(type);
      box.visible = tpl !== null;
      if (tpl) box.dataSource = { tpl, info: this.cards.get(type) };
    }
  }

  claim(type: number): void {
    this.request(MonCardCmd.CLAIM, { type, from: 0 }, MonCardCmd.INFO);
  }
}
