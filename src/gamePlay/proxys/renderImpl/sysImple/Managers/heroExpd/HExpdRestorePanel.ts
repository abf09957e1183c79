import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { yuanzheng6UI } from '#ui/yuanzheng6UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Spot } from './expdRules.ts';
import { getEventRes, HExpdStageType } from './HExpdStageType.ts';
import { HeroExpdCmd } from './HeroExpdCmd.ts';

const Text = { FOUNTAIN: 439, REVIVAL: 440 };

/** A fountain, which heals the living, or a place that brings the fallen back. */
export class HExpdRestorePanel extends TipsBase<yuanzheng6UI, Spot & { isRevive: boolean }> {
  constructor() {
    super(yuanzheng6UI, { atlas: 'yuanzheng.json' });
  }

  /** A quick finger is here before the answer to the last step. */
  override initManager(): void {
    this.listen([HeroExpdCmd.UPDATE_INFO, HeroExpdCmd.UPDATE_HEROS], this.follow);
  }

  /** Nobody rests twice in one place, where he may have come back to before he heard that he had. */
  private follow(): void {
    if (this.isOpenOrComing && this._info.lev <= SysRef.heroExpdManager.curLev) this.closeMe();
    else this.renew(this._info);
  }

  showRestore(lev: number, pos: number, isRevive: boolean): void {
    this.open({ lev, pos, isRevive });
  }

  override initPanel(): void {
    this.view.btnUse.on('tap', this, () => {
      const { lev, pos } = this._info;
      if (!SysRef.heroExpdManager.leadsTo(lev, pos)) return;
      SysRef.heroExpdManager.sendMove2(lev, pos);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { htmlDesc, imgDesc, listHeros, btnUse } = this.view;
    const { lev, pos, isRevive } = this._info;
    const kind = isRevive ? HExpdStageType.REVIVE : HExpdStageType.FUNTAIN;
    imgDesc.skin = getFullResUrl('uiAtlasClip', 'yuanzheng', getEventRes(kind, 0));
    htmlDesc.html = StrTools.formatHTMLById(isRevive ? Text.REVIVAL : Text.FOUNTAIN);
    listHeros.array = SysRef.heroExpdManager.cardVec;
    btnUse.gray = !SysRef.heroExpdManager.checkCanMove2(lev, pos);
  }

  override afterOpen(): void {
    super.afterOpen();
    this.view.ani1.play({ loop: true });
  }

  override afterClose(): void {
    this.view.ani1.stop();
  }
}
