/*
 * Draws one row of a packet's tip: who took a share, how much and when. `RedBagTip` prepares the
 * row, including both marks for the largest share, so the cell compares nothing but the player's
 * id.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { RedBagGrabCellUI } from '#ui/cells/RedBagGrabCellUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { CoinType } from '../../shop/CoinType.ts';
import type { Grab } from './packetRules.ts';

interface Share extends Grab {
  resType: number;
  /** The largest so far, and the largest of an empty packet. */
  isBest: boolean;
  isTop: boolean;
}

export class RedBagGrabCell extends RedBagGrabCellUI<Share> {
  protected override showData({ time, amount, head, name, id, resType, isBest, isTop }: Share): void {
    this.best.visible = this.bestBg.visible = this.bestKuang.visible = isBest;
    // The plain background gives way to the highlighted one, so exactly one of them shows.
    this.imgBg.visible = !isBest;
    this.labTop.visible = isTop;
    // Ids in the grab text are strings, so the login id is turned into one before comparing.
    this.me.visible = id === String(LoginInfo.loginOnlyID);
    this.imgIcon.resID = FeatureTool.getIcon(head);
    this.imgCoin.resID = CoinType.getCoinResId(resType);
    this.labName.text = nameOf(name, id);
    this.labAmount.text = amount;
    // `time` is in seconds, while `Date` takes milliseconds.
    this.labTime.text = TimerServer.formatByDate('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', new Date(time * 1000));
  }
}
