import type { Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { FormatModelBoxUI } from '#ui/cells/FormatModelBoxUI';
import { CardCamp } from '../../CardCamp.ts';
import { CardJob } from '../../CardJob.ts';
import type { Card } from '../../cardBase/Card.ts';
import { ModelType } from '../../ModelType.ts';
import { CardFormatType } from '../CardFormatType.ts';
import type { Slot } from '../teams.ts';

/** The cells from the farthest to the nearest. Empty ones lie behind them all. */
const DEPTHS = [7, 4, 1, 6, 3, 0, 8, 5, 2];
const LIFTED = 100;

const editor = () => CardFormatType.getFormatMain()!;

/** The hero on a cell. The player drags him onto another, or sends him back to the bench with a tap. */
export class FormatModelBox extends FormatModelBoxUI<Slot | undefined> {
  private card?: Card;
  private figure?: { of: number; role: ReturnType<typeof ModelType.createUIModel> };
  /** The cell that he would land on, while he is dragged. */
  private aim?: number;

  override onAwake(): void {
    this.boxDragProxy.on('press', this, () => this.startDrag());
    this.boxDragProxy.on('tap', this, () => this.card && editor().delCard(this.card));
    this.on('drag', this, this.dragged);
    this.on('dragend', this, this.dropped);
  }

  protected override showData(slot: Slot | undefined): void {
    const card = slot && editor().getCard(slot.cardonlyid);
    this.visible = card !== undefined;
    this.showFigure(card);
    // whatever makes the grid draw itself again doesn't take a hero out of the player's hand
    if (card !== this.card) this.letGo();
    this.card = card;
    if (this.aim === undefined) this.setDepth();
    if (!card) return;
    this.camp.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(card.Camp));
    this.imgJob.skin = CardJob.getBaseIcon(card.Job);
    this.level.text = card.Level + card.limitoverlv;
  }

  private showFigure(card?: Card): void {
    const isOwn = card?.playerOnlyID === MyLogicData.data?.OnlyId;
    const of = card ? ModelType.getModelID(card.CardID, false, false, true, isOwn, card) : 0;
    if (of === (this.figure?.of ?? 0)) return;
    this.figure?.role.dispose();
    this.figure = of ? { of, role: this.model.addChild(ModelType.createUIModel(of)) } : undefined;
  }

  private setDepth(depth = DEPTHS.indexOf(this.dataSource?.postype ?? -1) + 1): void {
    (this.parent as Sprite).zOrder = depth;
  }

  private dragged(): void {
    if (!this.dataSource) return;
    this.setDepth(LIFTED);
    const middle = this.toGlobal({ x: this.width / 2, y: this.height / 2 });
    this.aim = editor().findCanPutBox(middle, this.dataSource.postype);
  }

  private dropped(): void {
    const { aim } = this;
    const from = this.dataSource?.postype;
    this.letGo();
    this.setDepth();
    if (aim !== undefined && from !== undefined && aim !== from) editor().checkPos(from, aim);
  }

  private letGo(): void {
    if (this.aim === undefined) return;
    this.aim = undefined;
    this.stopDrag();
    editor().backAllPos();
  }
}
