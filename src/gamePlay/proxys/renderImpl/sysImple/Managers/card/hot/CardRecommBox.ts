/*
 * Draws one recommended line-up and folds its explanation in and out. `unfold` alone sets the
 * positions and the height, so it has to run again after the text or the heroes change.
 */
import { CardRecommBoxUI } from '#ui/cells/CardRecommBoxUI';
import { CardTool } from '../CardTool.ts';
import { Card } from '../cardBase/Card.ts';
import type { CardRecommTpl } from './CardRecommTpl.ts';

const Gap = { BELOW_TEXT: 7, FOOT: 18 } as const;

const heroAt = (cardid: number, level: number) => new Card({ cardid, level, insqua: CardTool.getQuaLev(level) });

/** A recommended line-up, with an explanation that unfolds. */
export class CardRecommBox extends CardRecommBoxUI<CardRecommTpl> {
  override onAwake(): void {
    this.btnDetailed.on('tap', this, () => this.unfold(!this.labDesc.visible));
  }

  protected override showData({ name, desc, cards }: CardRecommTpl): void {
    this.labName.text = name;
    this.labDesc.text = desc;
    this.listCard.array = cards.map(([cardid, level, core]) => ({ card: heroAt(cardid!, level!), core: !!core }));
    // Comes last because the height depends on the list just filled; it also folds a box that was
    // left open.
    this.unfold(false);
  }

  private unfold(open: boolean): void {
    const { labDesc, listCard, btnDetailed } = this;
    labDesc.visible = btnDetailed.selected = open;
    btnDetailed.label = open ? '收起' : '详情';
    // With the text at 40 and 60 high, the heroes start at 40 + 60 + 7 = 107 when open and at 40
    // when folded. The height below builds on this position, so it must follow.
    listCard.y = labDesc.y + (open ? labDesc.textHeight + Gap.BELOW_TEXT : 0);
    this.height = listCard.y + listCard.shownHeight + Gap.FOOT;
  }
}
