import { clock, type View } from '#engine';
import type { Heard } from '../../notices.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CardCmd } from './CardCmd.ts';
import { CardTool } from './CardTool.ts';

/** A window about one thing that heroes wear, or about a place for one. */
export abstract class WearableTip<Kind extends View, Info> extends TipsBase<Kind, Info> {
  /** Whether the player may do something with what it shows. */
  protected get mayOperate(): boolean {
    return this._canOper && CardTool.openCardCanOper();
  }

  /**
   * That may be raised, used up or given to another hero while the player looks, also by what he has done before. After these
   * calls, and when a hero has changed, it is shown as it is `now`; if that is nothing, the window closes.
   */
  protected follow(
    calls: keyof Heard | readonly (keyof Heard)[],
    now: (shown: Info) => Info | false | undefined,
  ): void {
    const look = () => {
      const info = now(this._info);
      if (info) this.renew(info);
      else this.closeMe();
    };
    this.listen([CardCmd.BAG_REFRESH, calls].flat(), () => {
      if (this.isOpenOrComing && this.mayOperate) clock.later(this, look);
    });
  }
}
