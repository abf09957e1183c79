/*
 * Keeps the server's latest share info and joins it with the daily rows of the table into prizes,
 * worked out anew at each read. A new message is stored first; then the page is redrawn and the
 * frame is told, which asks its modules again whether they call.
 */
import type { stSyncWechatShare } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { huodongzi12UI } from '#ui/huodongzi12UI';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import type { ShareModule, WechatShareActManager } from './WechatShareActManager.ts';
import { ShareCode, WechatShareCmd, WechatShareType } from './WechatShareCmd.ts';
import { WechatShareTpl } from './WechatShareTpl.ts';

const HELP = 1666;

export interface SharePrize {
  tpl: WechatShareTpl;
  shares: number;
  isClaimed: boolean;
}

export const isEarned = ({ tpl, shares }: SharePrize): boolean => shares >= tpl.shareNum;
/**
 * Claimable prizes come first (0), then those short of shares (1), then claimed ones (2). With 3
 * shares, a row that needs 5 ranks 1; at 5 shares it moves up to 0.
 */
const rankOf = (prize: SharePrize) => (prize.isClaimed ? 2 : isEarned(prize) ? 0 : 1);

/** The rewards for the shares of a day. */
export class WechatShareDaily extends ManagerBase<huodongzi12UI> implements ShareModule {
  private info: stSyncWechatShare = { daynum: 0, prize: [] };

  constructor(private readonly frame: WechatShareActManager) {
    super(huodongzi12UI, { fixUI: true, dock: () => frame.view.boxContent });
  }

  override initManager(): void {
    this.listen(WechatShareCmd.INFO, (info) => {
      this.info = info;
      this.redraw();
      this.frame.setWechatTabGot();
    });
    this.listen(WechatShareCmd.OPER, ({ errcode }) => {
      if (errcode !== ShareCode.SILENT) SendMsgTools.msgByOper(WechatShareCmd.OPER, errcode);
    });
  }

  private get prizes(): SharePrize[] {
    const { daynum: shares, prize } = this.info;
    return WechatShareTpl.all
      .filter(({ type }) => type === WechatShareType.shareDaily)
      .map((tpl) => ({ tpl, shares, isClaimed: prize.some(({ index, getprize }) => index === tpl.id && getprize) }));
  }

  get tab(): WechatShareTpl | undefined {
    return this.prizes[0]?.tpl;
  }

  /**
   * An unclaimed prize counts even before it is earned, as there is still something to share for.
   */
  get isCalling(): boolean {
    return this.prizes.some(({ isClaimed }) => !isClaimed);
  }

  override initPanel(): void {
    const { imgAD, btnIntro, btnShop } = this.view;
    imgAD.skin = getFullResUrl('uiCommon', this.tab!.bg);
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    btnShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.WECHAT_SHARE, true));
  }

  override draw(): void {
    // `prizes` builds a new array at each read, so sorting in place here doesn't change which row
    // `tab` takes as the first.
    this.view.listRwd.array = this.prizes.sort((a, b) => rankOf(a) - rankOf(b) || a.tpl.id - b.tpl.id);
  }
}
