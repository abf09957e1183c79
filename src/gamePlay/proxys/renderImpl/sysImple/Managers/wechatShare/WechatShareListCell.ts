/*
 * Shows one share prize with its progress, and gives its single button two jobs. Once enough
 * shares are counted, a tap claims the row through the frame; before that it starts a share on the
 * host, whose callback reports it. Tap and label use the same `isEarned` test, so they agree.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { PfApi } from '#pf/PfApi';
import { WechatShareListCellUI } from '#ui/cells/WechatShareListCellUI';
import { isMeant } from '../../isMeant.ts';
import { SysRef } from '../../SysRef.ts';
import { ShareOper } from './WechatShareCmd.ts';
import type { SharePrize } from './WechatShareDaily.ts';
import { isEarned } from './WechatShareDaily.ts';

/** More shares than these aren't counted out. */
const MOST_SHOWN = 24;

/** A reward for so many shares. */
export class WechatShareListCell extends WechatShareListCellUI<SharePrize> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => {
      const frame = SysRef.wechatShareManager;
      // Read at the tap, so it is the prize the cell holds by then.
      const prize = this.dataSource!;
      if (isEarned(prize)) frame.onChick(ShareOper.OP_GETPRIZE, prize.tpl);
      else if (isMeant('chosen')) PfApi.getMe().shareGame('Corvane', '', () => frame.reportShare());
    });
  }

  protected override showData(prize: SharePrize): void {
    const { tpl, shares, isClaimed } = prize;
    // Surplus shares aren't shown: 7 shares for a row that needs 5 read 5/5.
    const count = Math.min(shares, tpl.shareNum, MOST_SHOWN);
    this.desc.html = StrTools.formatHTML(tpl.desc.replace('分享', '邀请'));
    this.labPro.html = StrTools.formatHTML(`({c:dec580 ${count}}/{c:dec580 ${tpl.shareNum}})`);
    this.listItem.array = tpl.items;
    this.btnGet.label = isClaimed ? '已领取' : isEarned(prize) ? '领取' : '邀请';
    this.btnGet.disabled = isClaimed;
    this.imgTips.visible = isEarned(prize) && !isClaimed;
  }
}
