/*
 * Offers two ways to declare war on a city: a contract at the full price, or a bid above the last
 * one. The subject holds the highest bidder, his bid and the guild's writs, and keepUp renews it
 * from the stored city entry when the server reports a change. Both buttons end in offer, which
 * checks the stage, the attacker and the writs before it sends an order.
 */
import type { pbClanWarReturnBiddingInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK18UI } from '#ui/guildPK18UI';
import { SysRef } from '../../../../SysRef.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBOptType, ClanBattleCmd, WarCode } from '../cmd/ClanBattleCmd.ts';
import { bidPrice, Stage } from '../warRules.ts';
import { CityPanel } from './CityPanel.ts';
import { showPrice } from './cityHead.ts';
import type { CityEntry } from './cityRecords.ts';

const TOO_FEW_WRITS_TEXT = 839;

/** War is declared on a city: by the highest bid at noon, or at once for the full price. */
export class CBCityContractPanel extends CityPanel<guildPK18UI, pbClanWarReturnBiddingInfo> {
  constructor() {
    super(guildPK18UI);
  }

  protected get cityId(): number {
    return this.subject.cityId;
  }

  override initManager(): void {
    super.initManager();
    this.closeOnceOrdered();
    this.listen(ClanBattleCmd.RET_CLAN_OPT, () => this.keepUp());
    // This message also brings the guild's writs; the one above doesn't, so there keepUp falls
    // back on the amount it knew.
    this.listen(ClanBattleCmd.RET_MAINUI, ({ myClanBidRes }) => this.keepUp(myClanBidRes));
  }

  /** Others bid too: what he sees is what he would pay. */
  private keepUp(myClanRes = this.subject?.myClanRes): void {
    if (!this.isOpenOrComing || !this.city) return;
    // A city without a bid gives clanId 0, which nextBid takes as nobody having bid. A log of key
    // 8 and val 20 gives clanId 8 and nVal 20, and the next bid is reckoned from 20.
    const { key = 0, val = 0 } = this.city.info.biddinglog ?? {};
    this.subject = { ...this.subject, clanId: Number(key), nVal: val, myClanRes };
    this.redraw();
  }

  override initPanel(): void {
    const { btnContract, btnBidding } = this.view;
    // The price is a function because the city may have changed since this handler was set; offer
    // works it out at the tap.
    btnContract.on('tap', this, () => this.offer(CBOptType.ET_CONTRACT, ({ tpl }) => tpl.declareWarTotal[1]!));
    btnBidding.on('tap', this, () => this.offer(CBOptType.ET_BIDDING, (city) => this.nextBid(city)));
  }

  private nextBid({ tpl }: CityEntry): number {
    const { clanId, nVal } = this.subject;
    return bidPrice(tpl, clanId ? nVal : undefined);
  }

  protected drawCity(city: CityEntry): void {
    const { view } = this;
    const { name, declareWarStart, declareWarTotal } = city.tpl;
    view.labCityName.text = name;
    showPrice(view.imgIcon1, view.labCost1, declareWarTotal);
    showPrice(view.imgIcon2, view.labCost2, [declareWarStart[0]!, this.nextBid(city)]);
    showPrice(view.imgBidRes, view.labBidRes, [declareWarTotal[0]!, Number(this.subject.myClanRes)]);
    // A guild that already has the highest bid can't outbid itself.
    view.btnBidding.disabled = this.subject.clanId === MyClanData.CalnId;
    view.btnBidding.gray = view.btnContract.gray = !this.isOnOffer(city);
  }

  /** Until noon, unless another guild pays the full price. */
  private isOnOffer({ info }: CityEntry): boolean {
    return SysRef.clanBattleManager.stage === Stage.DECLARE && !info.left;
  }

  private offer(etype: number, priceOf: (city: CityEntry) => number): void {
    const { city } = this;
    if (!city) return;
    // An attacker already in place is reported as a wrong city, a wrong stage as a wrong time.
    if (!this.isOnOffer(city))
      SendMsgTools.msgByOper(ClanBattleCmd.REQ_CLAN_WAN_OPT, city.info.left ? WarCode.TAR_CITY_ERR : WarCode.ERR_SEC);
    else if (Number(this.subject.myClanRes) < priceOf(city)) SendMsgTools.msgByID(TOO_FEW_WRITS_TEXT);
    else SysRef.clanBattleManager.order(etype, { parm1: city.cityid });
  }
}
