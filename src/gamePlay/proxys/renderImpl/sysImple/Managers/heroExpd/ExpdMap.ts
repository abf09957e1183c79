import { ease, stopTweens, tween } from '#engine';
import type { stSyncExpeditionData } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { PfApi } from '#pf/PfApi';
import type { yuanzheng1UI } from '#ui/yuanzheng1UI';
import { SysRef } from '../../SysRef.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { HExpdBuffPanel } from './HExpdBuffPanel.ts';
import { HExpdRelivePanel } from './HExpdRelivePanel.ts';
import type { HeroExpdManager } from './HeroExpdManager.ts';
import { ROW, STEP_MS } from './runtime/mapMeasures.ts';

const Text = { FLOOR: 384, RESET_IN: 389, CLOCK: 555, RULES: 762 };

/** The screen of the expedition: the levels of a floor, the lowest at the bottom, and the buttons around them. */
export class ExpdMap {
  /** The floor and level that the list was last brought to. */
  private centred = '';
  /** That of the player's level. */
  private row = 0;

  constructor(
    private readonly view: yuanzheng1UI,
    private readonly expedition: HeroExpdManager,
  ) {
    SysRef.trainingManager.leadBack(view.btnClose);
    view.btnRevive.on('tap', this, () => HExpdRelivePanel.getMe().openMe());
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.EXPD));
    view.btnSkills.on('tap', this, () => HExpdBuffPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
    view.btnReset.on('tap', this, () => expedition.reqReset());
    view.btnSweep.on('tap', this, () => expedition.reqSweep());
    view.listStages.on('resize', this, () => {
      view.listStages.scrollBar.value = this.wayTo(this.row);
    });
    if (PfApi.getMe().wxApp) view.btnIntro.top! += 2 * view.btnIntro.height; // beneath the host's own buttons
  }

  draw({ nIndex, nSubID, nModel, nresetcount }: stSyncExpeditionData, resetAt: number): void {
    const { view, expedition } = this;
    const { floor } = expedition;
    const lastFoe = expedition.getdifTpls(nModel).at(-2);
    view.labFloor.text = nModel ? StrTools.toStr(Text.FLOOR, [nIndex]) : '';
    view.listLev.array = Array.from({ length: nIndex }, () => ({}));
    const rows = floor.map((row, i) => row.map((stage, pos) => ({ ...stage, lev: i + 1, pos })));
    // above the last level is open sky, so that it can be brought out from under the head of the screen
    view.listStages.array = [...rows, []].reverse();
    // the map may open before it hears of its first floor
    if (rows.length) this.centre(`${nIndex} ${nSubID}`, rows.length - nSubID + 1);

    const isThrough = lastFoe?.floor === nIndex && nSubID >= lastFoe.lev;
    view.btnReset.visible = isThrough && SysRef.vipManager.getSPValueByType(VipPrivilegeType.HERO_EXPD) > 0;
    view.imgResetTip.visible = nresetcount > 0;
    view.btnReset.gray = nresetcount === 0;
    view.btnSweep.visible = expedition.maySweep;
    view.btnSweep.gray = expedition.disposeEff || expedition.isHeldUp;
    const format = StrTools.toStr(Text.RESET_IN) + StrTools.toStr(Text.CLOCK);
    TimerServer.countDown(resetAt, this, view.labResetCD, () => expedition.closeWithAbove('远征已重置'), format);
  }

  rest(): void {
    TimerServer.stopDown(this);
    this.view.ani1.stop();
    this.centred = '';
  }

  private centre(place: string, row: number): void {
    if (place === this.centred) return;
    const { scrollBar } = this.view.listStages;
    this.row = row;
    const value = this.wayTo(row);
    stopTweens(scrollBar);
    if (this.centred) tween(scrollBar, { value }, STEP_MS, { ease: ease.quadOut });
    else scrollBar.value = value;
    this.centred = place;
  }

  /** The player stands below the middle, so that he sees what lies ahead. */
  private wayTo(row: number): number {
    const { scrollBar, height } = this.view.listStages;
    return Math.max(0, Math.min(scrollBar.max, (row + 1.4) * ROW - height));
  }
}
