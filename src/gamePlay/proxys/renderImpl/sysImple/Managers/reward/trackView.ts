// What the panels of all tracks draw alike.
import type { Button, Label, List } from '#engine';
import type { pbWarHornfo } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { Countdown } from '../activity/base/Countdown.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import type { TrackPanel, TrackRow } from './RewardBox.ts';
import { rowsOfTrack, scrollIndexOf, type TrackLevel } from './trackRules.ts';

/** The player's points on a track that counts them in a currency. */
export function pointsOf(type: number): number {
  const coin = rowsOfTrack(type)[0]?.resType;
  return coin ? CoinType.getCoinNum(coin) : 0;
}

/** Fills a list of `<RewardBox/>`, and scrolls to where the player stands. */
export function showLevels(list: List, levels: readonly TrackLevel[], man: TrackPanel, isBlank = false): void {
  const rows = levels.map((level, zOrder): TrackRow => ({ ...level, man, zOrder, isBlank }));
  list.showFrom(rows, scrollIndexOf(levels));
}

/** Lets a `<TrackPrice/>` say what the paid part costs, or that it was bought. Without a level it is off. */
export function showActivation(btnAct: Button, first?: TrackLevel): void {
  const price = RechargeCoinIcon.of(btnAct);
  price.hasGet = Boolean(first?.pay);
  if (first) price.giftID = first.tpl.rechargeid;
  else price.show('暂未开放');
  btnAct.mouseEnabled = first !== undefined;
  btnAct.gray = !first || first.pay;
  btnAct.getChild('imgLock')!.visible = first?.pay === false;
}

/** The time until a track begins anew, beside its caption. */
export class ResetCountdown {
  private readonly caption: Label;
  private readonly label: Label;
  private readonly countdown: Countdown;

  constructor(caption: Label, label: Label, onTick?: (secondsLeft: number) => void) {
    this.caption = caption;
    this.label = label;
    this.countdown = new Countdown((ms) => {
      label.text = TimerServer.getDownStrBySec2(ms);
      onTick?.(ms / 1000);
    });
    label.on('undisplay', this, () => this.countdown.stop());
  }

  show(state?: pbWarHornfo, end = state?.nresettime): void {
    this.caption.visible = Boolean(state?.nresettime);
    this.label.text = '';
    if (end) this.countdown.start(end);
    else this.countdown.stop();
  }
}
