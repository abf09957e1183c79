import type { Answers } from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { qunxing1UI } from '#gamePlay/ui/generated/qunxing1UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RankCmd } from '../../rank/RankCmd.ts';
import { entriesOf, isOwn, type RankEntry } from '../../rank/RankEntry.ts';
import { showOwnRow } from '../../rank/rankViews.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { genType } from '../../redDot/RDType.ts';
import { type Drawn, meansFor } from '../../summon/drawing.ts';
import { SummonCmd, SummonCode } from '../../summon/SummonCmd.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { itemPrice } from '../../summon/summonRules.ts';
import { ANY_ROOM } from '../../summon/thingDraws.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActTool } from '../ActTool.ts';
import { ActStatus } from '../activityRules.ts';
import { DrawActivity } from '../base/DrawActivity.ts';
import { showContestPrizes } from '../fateRace/contestPrizes.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { OptionSummonTpl } from '../tpl/OptionSummonTpl.ts';
import { WorldRwdSelectPanel } from '../worldBoss/WorldRwdSelectPanel.ts';

const Text = { YUAN: 1055, CHOOSE_FIRST: 1764, OVER: 2066 } as const;
const Page = { DRAW: 0, RANKS: 1, PRIZES: 2 } as const;
const EFFECT = 1133;

const itemOf = ({ cardId, preview }: OptionSummonTpl): Drawn => ({ dwBaseId: cardId, dwCount: preview });

/** Draws towards a hero of the player's choice, and a ranking by their number. */
export class StarryPavilionManager extends DrawActivity<qunxing1UI> {
  /** His choice. The server learns of it with the next draw. */
  private _itemId = 0;
  private _rankList: readonly RankEntry[] = [];
  private _eff: SkEffect | null = null;

  constructor(id: number = FunID.STARRY_PAVILION) {
    super(qunxing1UI, id);
  }

  override initManager(): void {
    super.initManager();
    this.listen(RankCmd.RET_RANK_INFO, this.takeRanks);
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.handleRet);
  }

  // ---- how things stand ----

  private get _tpl(): ActivityDetailTpl | undefined {
    return this._tpls.at(-1);
  }

  override get summonType(): number {
    return this._tpl?.key1 || -1;
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0), genType(this.actType, 1)];
  }

  private get isOver(): boolean {
    return this.info.status === ActStatus.FUND_CLOSE;
  }

  private get targets(): readonly OptionSummonTpl[] {
    return ActTool.getOptionTpls(this.actType);
  }

  private get target(): OptionSummonTpl | undefined {
    const id = this._itemId || this.drawRecord?.heroid;
    return this.targets.find(({ cardId }) => cardId === id);
  }

  private hasItemsFor(draws: number): boolean {
    const row = this.summonTpl;
    const price = row && itemPrice(row, draws);
    return price !== undefined && !this.isOver && meansFor(row!).items >= price.amount;
  }

  override checkTip(): boolean {
    return this.hasItemsFor(1);
  }

  private takeRanks(answer: Answers['16.2']): void {
    if (!this.isOpen || answer.type !== this._tpl?.rankType) return;
    this._rankList = entriesOf(answer);
    this.redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipStarry, genType(this.actType, 1));
    view.tabType.on('change', this, this.renderListByType);
    view.btn1.on('tap', this, () => this.reqStarry());
    view.btn10.on('tap', this, () => this.reqStarry(10));
    view.imgItem.on('tap', this, () => this.openItem());
    view.btnSelect.on('tap', this, () => this.openItem(true));
    view.btnGift.on('tap', this, this.openGiftPanel);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
  }

  override preOpen(): void {
    this._rankList = [];
    this.view.tabType.selectedIndex = Page.DRAW;
    this._eff ??= ResGetTools.playSkEffect(this.view.boxEff, EFFECT, 'loop', true);
    this._eff!.stopCb = () => this.endShow();
  }

  private renderListByType(): void {
    if (this._tpl && this.view.tabType.selectedIndex !== Page.DRAW) SysRef.rankManager!.reqRankInfo(this._tpl.rankType);
    this.redraw();
  }

  override renderPanel(): void {
    const { box0, box1, box2, tabType } = this.view;
    const page = tabType.selectedIndex;
    for (const [i, box] of [box0, box1, box2].entries()) box.visible = i === page;
    if (page === Page.DRAW) this.renderStarry();
    else if (page === Page.RANKS) this.renderRankInfo();
    else this.renderRankRwd();
  }

  private renderStarry(): void {
    const { view, target, summonTpl } = this;
    view.boxTarget.dataSource = target && itemOf(target);
    view.labItemName.text = (target && ItemTpl.queryByID(target.cardId)?.name) ?? '';
    view.btnSelect.visible = view.boxName.visible = view.boxCnt.visible = target !== undefined;
    view.labChoose.visible = !target;
    view.labCnt.text = target ? Math.max(1, target.inevtime - (this.drawRecord?.inevtime ?? 0)) : '';
    view.btn1.disabled = view.btn10.disabled = !summonTpl;
    view.btn1.label = this.haveFreeCnt ? '免费一次' : '抽1次';
    view.imgTip1.visible = this.hasItemsFor(1);
    view.imgTip10.visible = this.hasItemsFor(10);
    this.showCosts(view, summonTpl);
  }

  private renderRankInfo(): void {
    const { view } = this;
    const [first] = this._tpls;
    view.listCommon.array = this._rankList;
    showOwnRow(view, this._tpl?.rankType ?? 0, this._rankList);
    view.labVal.text = first ? this.countOf(first) : 0;
  }

  private renderRankRwd(): void {
    const { totalrecharge } = this.info;
    showContestPrizes(this.view, this._tpl?.rankType ?? 0, this._rankList.find(isOwn)?.rank ?? -1, totalrecharge);
    this.view.labTotalYb.text = `${totalrecharge / 100}${StrTools.toStr(Text.YUAN)}`;
  }

  /** Tells of the target, or lets the player choose one. */
  openItem(force = false): void {
    const { target } = this;
    if (target && !force) SItemTips.showTips(itemOf(target));
    else {
      WorldRwdSelectPanel.getMe().showMe(target?.cardId ?? 0, this.targets.map(itemOf), (id) => {
        this._itemId = id;
        this.redraw();
      });
    }
  }

  openGiftPanel(): void {
    if (this.isOver) SendMsgTools.msgByID(Text.OVER);
    else if (this._tpl) ActGiftManager.getMe().open(this._tpl.rmbGift, this._tpl.key2);
  }

  // ---- drawing ----

  reqStarry(k = 0): void {
    const { target } = this;
    if (!target) SendMsgTools.msgByID(Text.CHOOSE_FIRST);
    else if (!this.isWithholding) {
      SysRef.summonMain!.reqSummon(k ? SummonType.TEN : SummonType.ONE, this.summonType, target.cardId, null, ANY_ROOM);
    }
  }

  private handleRet(result: OperResult): void {
    if (Number(result.p1) !== SummonType.STARRY_PAVILION) return;
    this.withhold(result);
    if (this.isOpen && this._eff) this._eff.changeMotion('show', false, true);
    else this.reveal();
  }

  private endShow(): void {
    this._eff?.changeMotion('loop', true, true);
    this.reveal();
  }

  override afterClose(): void {
    this.endShow();
  }
}
