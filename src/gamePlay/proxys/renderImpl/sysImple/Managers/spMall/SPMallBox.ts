/*
 * Draws one cell of the mall's list. `showData` fills name, rewards, flag, price, purchase count
 * and remaining time from an `Offer`, and starts or stops the cell's one countdown. That timer
 * reports milliseconds, which `showTime` turns into a line of text. A tap on the button hands the
 * gift's row to the mall's manager, which does the buying.
 */
import { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SPMallBoxUI } from '#ui/cells/SPMallBoxUI';
import { SysRef } from '../../SysRef.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { FOREVER } from './SPMallCmd.ts';
import { isAffordable, type Offer, priceOf } from './spMallRules.ts';

const Text = { MINUTES: 18, UNITS: 1051, PRIVILEGE: 1166, LEFT: 1256, OVER: 1259 };
/** What the flag says, by its kind. */
const FLAGS = [943, 1257, 1258];
const UNCOUNTED = [0, 9999];

/** A gift of the mall, with how long its privileges last. */
export class SPMallBox extends SPMallBoxUI<Offer> {
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '');

  override onAwake(): void {
    // Reads `dataSource` at the moment of the tap, since `showData` can give the same cell another
    // offer after `onAwake`.
    this.btnBuy.on('tap', this, () => SysRef.spMallManager.buy(this.dataSource!.tpl));
    this.on('undisplay', this, () => this.countdown.stopCount());
    this.countdown.timerListener = (ms) => this.showTime(Number(ms) / 1000);
  }

  protected override showData(offer: Offer): void {
    const { tpl, actCnt, group, act } = offer;
    this.labName.text = `【${tpl.name}】`;
    this.desc.html = StrTools.formatHTML(tpl.desc);
    this.rwds.array = tpl.rwd;
    // Kind 0 is red, the others green; the same number picks the words from `FLAGS`.
    this.forever.skin = getFullResUrl('uiACBase', tpl.tabType ? 'flag-green.png' : 'flag-red.png');
    this.foreverLab.text = StrTools.toStr(FLAGS[tpl.tabType]!);

    this.acted.visible = act;
    this.btnBuy.visible = !act;
    this.tip.visible = isAffordable(offer, CoinType.getCoinNum);
    const price = RechargeCoinIcon.of(this.btnBuy);
    // A gift sold as a recharge tier has no price in `costRes`. Without a tier `priceOf` can't
    // return null, which is why the other branch may assert it.
    if (tpl.rechargeid) price.giftID = tpl.rechargeid;
    else price.show(priceOf(tpl)!);

    const count = group?.count ?? 0;
    // With `actCnt` 3 the count shows at 2/3 and hides at 3/3.
    this.labBuy.visible = !UNCOUNTED.includes(actCnt) && count < actCnt;
    this.labBuyCnt.text = `${count}/${actCnt}`;

    const end = group?.end ?? FOREVER;
    this.time.visible = end !== FOREVER;
    // A cell that showed a limited group before must stop its old count. Otherwise `end` is in
    // seconds and the timer wants milliseconds; a moment already past counts from 0.
    if (end === FOREVER) this.countdown.stopCount();
    else this.countdown.startCount(Math.max(0, end - serverTime()) * 1000);
  }

  /** In its largest unit. */
  private showTime(seconds: number): void {
    const [days, hours, , secs] = StrTools.toStr(Text.UNITS).split('_');
    const units = [
      [DAY, days],
      [HOUR, hours],
      [MINUTE, StrTools.toStr(Text.MINUTES)],
    ] as const;
    // Takes the first unit that fits, so the order from days down matters. Under a minute the
    // divisor is 1 and seconds are shown; 150 seconds come out as 2 minutes, as the rest is
    // dropped.
    const [unit, name] = units.find(([length]) => seconds >= length) ?? [1, secs];
    const left = `${StrTools.toStr(Text.PRIVILEGE)}${StrTools.toStr(Text.LEFT)}${Math.floor(seconds / unit)}${name}`;
    this.time.text = seconds > 0 ? left : StrTools.toStr(Text.OVER);
    this.time.state = seconds >= DAY;
  }
}
