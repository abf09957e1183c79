import { tween } from '#engine';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { TrackPrizeUI } from '#ui/cells/TrackPrizeUI';

const PULSE = { scale: 1.2, ms: 500 };

/** A reward of a track's level. */
interface Prize {
  item: TableItem;
  got: boolean;
  locked?: boolean;
  /** Is there while it can be claimed. Otherwise a tap shows the item's tip. */
  claim?: () => void;
}

export class TrackPrize extends TrackPrizeUI<Prize> {
  private pulses = false;

  protected override showData({ item, got, locked = false, claim }: Prize): void {
    this.ctn.dataSource = item;
    this.ctn.alpha = got ? 0.5 : 1;
    this.ctn.icon!.clickFunc = claim ?? null;
    this.labName.text = item.baseInfo.name;
    this.act.visible = got;
    this.lock.visible = locked;
    this.tip.visible = claim !== undefined;
    this.pulse();
  }

  override onAwake(): void {
    // beside the picture, which hears its own taps
    this.on('tap', this, () => this.dataSource?.claim?.());
    this.on('display', this, this.pulse);
  }

  /** The mark of what can be claimed beats for as long as it is seen. */
  private pulse(): void {
    const { tip } = this;
    if (this.pulses || !tip.visible || !this.displayed) return;
    this.pulses = true;
    const onDone = () => {
      this.pulses = false;
      if (!this.destroyed) this.pulse();
    };
    tween(tip, { scale: tip.scale > 1 ? 1 : PULSE.scale }, PULSE.ms, { onDone });
  }
}
