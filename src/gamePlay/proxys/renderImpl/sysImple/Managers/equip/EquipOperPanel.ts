/*
 * Previews the next step of a piece beside its present state and requests it on a tap. draw() and
 * raise() both fetch the latest piece and work out the step through stepOf(), so the request rests
 * on current data and not on what was last drawn. The panel isn't closed after a request; updates
 * of equipment, bag items or wealth redraw it with the new values.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhuangbei6UI } from '#ui/zhuangbei6UI';
import { TipsBase } from '../Others/TipsBase.ts';
import { nameOf } from '../shop/money.ts';
import { risesOf, showNamed } from './display.ts';
import { EquipSynCmd, Forging } from './EquipSynCmd.ts';
import { awakenAttrs, intensifyAttrs } from './gearRules.ts';
import { awakening, intensifying, type Step } from './growthRules.ts';
import type { Piece } from './pieces.ts';
import { canPay, costsOf } from './prices.ts';
import { Wardrobe } from './Wardrobe.ts';

const Short = { COINS: 33, ITEMS: 34, LEVEL: 37 } as const;

/** Intensifies or awakens a normal piece. It stays open from level to level, and closes at the top. */
export class EquipOperPanel extends TipsBase<zhuangbei6UI, { info: Piece; isInten: boolean }> {
  constructor() {
    super(zhuangbei6UI);
  }

  override initManager(): void {
    this.listen([ItemCmd.EQUIP_UPDATE, ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  override initPanel(): void {
    this.view.checkSkip.on('change', this, this.redraw);
    this.view.btnUp.on('tap', this, this.raise);
  }

  private stepOf(piece: Piece): Step | undefined {
    // With checkSkip selected the step is asked for with 10 instead of 1, and raise() must then
    // send ET_QIANGHUA_10 to match.
    return this._info.isInten
      ? intensifying(piece, this.view.checkSkip.selected ? 10 : 1, MyLogicData.getLevel())
      : awakening(piece);
  }

  override renderInfo(): void {
    const { view } = this;
    const { isInten } = this._info;
    view.labTitle.text = isInten ? '装备强化' : '装备觉醒';
    view.btnUp.label = isInten ? '强化' : '觉醒';
    view.checkSkip.visible = isInten;
  }

  override draw(): void {
    const { view } = this;
    const piece = Wardrobe.latest(this._info.info);
    const step = piece && this.stepOf(piece);
    // No step means that the piece is gone or can't be raised further, so there is nothing left to
    // preview.
    if (!step) {
      this.closeMe();
      return;
    }
    // The step's grown fields overwrite those of a copy, so the piece itself keeps its present
    // levels.
    const raised = { ...piece, ...step.grown };
    const attrsOf = this._info.isInten ? intensifyAttrs : awakenAttrs;
    showNamed(view.boxNow, view.labNowName, piece);
    showNamed(view.boxNext, view.labNextName, raised);
    view.listAttr.array = risesOf(attrsOf(piece), attrsOf(raised));
    view.listCost.array = costsOf(step);
    // Graying is only a hint here: raise() checks the level itself and answers with a message.
    view.btnUp.gray = step.level > MyLogicData.getLevel();
  }

  private raise(): void {
    const piece = Wardrobe.latest(this._info.info);
    const step = piece && this.stepOf(piece);
    if (!step) return;
    const intensify = this.view.checkSkip.selected ? Forging.ET_QIANGHUA_10 : Forging.ET_QIANGHUA;
    const short = costsOf(step).find(({ held, count }) => held < count);
    if (step.level > MyLogicData.getLevel()) SendMsgTools.msgByID(Short.LEVEL, [step.level]);
    else if (short)
      SendMsgTools.msgByID(canPay({ items: step.items }) ? Short.COINS : Short.ITEMS, [nameOf(short.dwBaseId)]);
    else
      this.request(EquipSynCmd.REQ_INTEN, {
        etype: this._info.isInten ? intensify : Forging.ET_JUEXING,
        oldItemOnlyId: piece.i64ItemID,
      });
  }
}
