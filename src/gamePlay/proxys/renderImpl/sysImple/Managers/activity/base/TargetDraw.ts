import type { Box, Control, Label, Sprite, View } from '#engine';
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import type { Drawn } from '../../summon/drawing.ts';
import { SummonCmd, SummonCode } from '../../summon/SummonCmd.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { ANY_ROOM } from '../../summon/thingDraws.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActTool } from '../ActTool.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { OptionSummonTpl } from '../tpl/OptionSummonTpl.ts';
import { DrawActivity } from './DrawActivity.ts';
import { WorldRwdSelectPanel } from './WorldRwdSelectPanel.ts';

const Text = { CHOOSE_FIRST: 1764, OVER: 2066 } as const;

/** The controls around the target. */
interface TargetView extends View {
  boxEff: Box;
  imgItem: Sprite;
  boxTarget: ItemBox;
  btnSelect: Sprite;
  labChoose: Label;
  boxName: Sprite;
  labItemName: Label;
  boxCnt: Sprite;
  labCnt: Label;
  btn1: Control;
  btn10: Control;
}

const itemOf = ({ cardId, preview }: OptionSummonTpl): Drawn => ({ dwBaseId: cardId, dwCount: preview });

/** An event whose draws are made towards a hero of the player's choice, and play an effect before they show what came. */
export abstract class TargetDraw<Kind extends TargetView> extends DrawActivity<Kind> {
  /** His choice. The server learns of it with the next draw. */
  private chosen = 0;
  private effect: SkEffect | null = null;

  /** `drawnAs` is the kind of draw that results name. */
  constructor(
    uiClass: ViewClass<Kind>,
    id: number,
    private readonly drawnAs: number,
    private readonly effectId: number,
  ) {
    super(uiClass, id);
  }

  override initManager(): void {
    super.initManager();
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.takeResult);
  }

  private get targets(): readonly OptionSummonTpl[] {
    return ActTool.getOptionTpls(this.actType);
  }

  protected get target(): OptionSummonTpl | undefined {
    const id = this.chosen || this.drawRecord?.heroid;
    return this.targets.find(({ cardId }) => cardId === id);
  }

  /** Buttons are gray without, and call nobody. */
  protected get mayDraw(): boolean {
    return !this.isOver && this.target !== undefined;
  }

  override initPanel(): void {
    this.view.imgItem.on('tap', this, () => this.openItem());
    this.view.btnSelect.on('tap', this, () => this.openItem(true));
  }

  protected renderTarget(): void {
    const { view, target } = this;
    if (!this.effect) {
      this.effect = ResGetTools.playSkEffect(view.boxEff, this.effectId, 'loop', true);
      if (this.effect) this.effect.stopCb = () => this.endShow();
    }
    view.boxTarget.dataSource = target && itemOf(target);
    view.labItemName.text = (target && ItemTpl.get(target.cardId)?.name) ?? '';
    view.btnSelect.visible = view.boxName.visible = view.boxCnt.visible = target !== undefined;
    view.labChoose.visible = !target;
    view.btn1.gray = view.btn10.gray = !this.mayDraw;
    view.labCnt.text = target ? Math.max(1, target.inevtime - (this.drawRecord?.inevtime ?? 0)) : '';
  }

  /** Tells of the target, or lets the player choose one. */
  openItem(force = false): void {
    const { target } = this;
    if (target && !force) SItemTips.showTips(itemOf(target));
    else {
      WorldRwdSelectPanel.getMe().showMe(target?.cardId ?? 0, this.targets.map(itemOf), (id) => {
        this.chosen = id;
        this.redraw();
      });
    }
  }

  /** On the last days these only say that the event is over, and look so. */
  protected closeWhenOver(...buttons: Control[]): void {
    for (const button of buttons) button.gray = this.isOver;
  }

  protected showGifts(row?: ActivityDetailTpl): void {
    if (this.isOver) SendMsgTools.msgByID(Text.OVER);
    else if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2);
  }

  /** `mayPay` is asked once there is a target, and says itself what is missing. `whenShort` leads to where it can be had. */
  protected drawTowards(count: 1 | 10, mayPay = () => true, whenShort?: () => void): void {
    const { target } = this;
    if (this.isOver) SendMsgTools.msgByID(Text.OVER);
    else if (!target) SendMsgTools.msgByID(Text.CHOOSE_FIRST);
    else if (mayPay() && !this.isWithholding) {
      const many = count === 1 ? SummonType.ONE : SummonType.TEN;
      SysRef.summonMain.reqSummon(many, this.summonType, target.cardId, whenShort, ANY_ROOM);
    }
  }

  private takeResult(result: OperResult): void {
    if (Number(result.p1) !== this.drawnAs) return;
    this.withhold(result);
    if (this.isOpen && this.effect) this.effect.changeMotion('show', false, true);
    else this.reveal();
  }

  private endShow(): void {
    this.effect?.changeMotion('loop', true, true);
    this.reveal();
  }

  override afterClose(): void {
    this.endShow();
  }
}
