import { EventPacksUI } from '#ui/EventPacksUI';
import type { ViewClass } from '../../../UIApe.ts';
import { RDType } from '../../redDot/RDType.ts';
import { isFreeNow, type PackOffer } from '../ActGiftBox.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import type { ActFrameManager } from './ActFrameManager.ts';
import { ActivityImpl, type Around } from './ActivityImpl.ts';

/** An event that is a banner and the packs of its rows. A free one that can still be had lights its dot. */
export class PacksActivity<Kind extends Around<EventPacksUI> = EventPacksUI> extends ActivityImpl<Kind> {
  constructor(id: number, frame?: ActFrameManager, uiClass = EventPacksUI as ViewClass as ViewClass<Kind>) {
    super(uiClass, id, frame);
  }

  override setUp(): this {
    this.listen(ActivityCmd.PACKS_BOUGHT, this.refresh);
    return super.setUp();
  }

  /** The packs that it sells now. */
  protected get gifts(): readonly number[] {
    return this._tpls.flatMap(({ rmbGift }) => rmbGift);
  }

  protected get offers(): PackOffer[] {
    return ActGiftManager.getMe().offersOf(this.gifts);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.offers.some(isFreeNow);
  }

  override renderPanel(): void {
    const { view, offers } = this;
    this.renderBanner(view);
    view.listRwd.array = offers;
    view.boxEmptyTip.visible = offers.length === 0;
  }
}
