/*
 * Fills half a tab from its event's module and control row, and a tap asks the frame to show that
 * event. The countdown outlives single draws, so each one restarts or stops it, and leaving the
 * display stops it too.
 */
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { ActTabHalfUI } from '#ui/cells/ActTabHalfUI';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import type { ActivityImpl } from './ActivityImpl.ts';
import { Countdown } from './Countdown.ts';

const CURRENCY = 1;
const NAME = { size: 19, margins: 8 };

/** One event on a tab: its picture, its dot, the time that it has left, and what the player has for it. */
export class ActTabHalf extends ActTabHalfUI<ActivityImpl> {
  private readonly countdown = new Countdown((ms) => {
    this.labTime.state = ms >= HOUR * 1000;
    this.labTime.text = TimerServer.getDownStrBySec2(ms);
  });

  override onAwake(): void {
    this.on('undisplay', this, () => this.countdown.stop());
    this.on('tap', this, () => this.dataSource!.Master?.show(this.dataSource!));
  }

  protected override showData(module: ActivityImpl): void {
    const { name, tabRes, tabTime, costTime } = module.actControlTpl;
    const isShown = module.Master?.openManager === module;
    this.imgShown.visible = isShown;
    this.icon.skin = tabRes ? getFullResUrl('uiAtlasClip', 'zhujieperson', tabRes) : '';
    this.labName.text = name;
    // Shrinks long names to one line's width: six characters on a width of 98 get (98 - 8) / 6 =
    // 15, while short ones stay at 19.
    this.labName.fontSize = Math.min(NAME.size, Math.floor((this.width - NAME.margins) / name.length));
    this.labName.state = isShown;
    this.tip.visible = module.callsPlayer;

    this.boxTime.visible = Boolean(tabTime);
    if (tabTime) this.countdown.start(module.tabEnd);
    else this.countdown.stop();

    // A cost of "1_5" means coin type 5; with another first number, 5 is an item's ID. Without an
    // ID the cost is hidden and the rest skipped.
    const [kind, id] = splitAsInt(costTime, '_');
    this.costItem.visible = Boolean(id);
    if (!id) return;
    const icon = this.costIcon.getScript(CoinIcon)!;
    if (kind === CURRENCY) icon.coinType = id;
    else icon.itemID = id;
    this.labCost.text = StrTools.getCurrencyStr(icon.held);
  }
}
