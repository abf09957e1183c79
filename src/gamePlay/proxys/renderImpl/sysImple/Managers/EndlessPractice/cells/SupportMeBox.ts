import { SupportMeBoxUI } from '#ui/cells/SupportMeBoxUI';
import { CardJob } from '../../card/CardJob.ts';
import type { Card } from '../../card/cardBase/Card.ts';

export interface SupportRow {
  card: Card;
  power: number;
  /** The friend who lends it; none for the player's own. */
  owner?: string;
  isTooStrong?: boolean;
  label: string;
  /** None once the day's choice is made. */
  choose?: () => void;
}

/** A hero to hire, or to lend. */
export class SupportMeBox extends SupportMeBoxUI<SupportRow> {
  override onAwake(): void {
    this.btnChoose.on('tap', this, () => this.dataSource!.choose?.());
  }

  protected override showData({ card, power, owner, isTooStrong = false, label, choose }: SupportRow): void {
    this.boxCard.dataSource = card;
    this.boxCard.mouseEnabled = owner === undefined;
    this.labName.text = card.isKnown ? card.Name : '';
    this.imgJob.skin = card.isKnown ? CardJob.getBaseIcon(card.Job) : '';
    this.labCP.text = power;
    this.labOthersName.text = owner ? `来自 ${owner}` : '';
    this.labOverCP.visible = isTooStrong;
    this.btnChoose.visible = !isTooStrong;
    this.btnChoose.label = label;
    this.btnChoose.disabled = !choose;
  }
}
