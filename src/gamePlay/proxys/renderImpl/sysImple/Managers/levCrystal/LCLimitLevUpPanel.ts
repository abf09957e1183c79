/*
 * Lets the player buy one more level beyond the limit and previews the level, power and price. The
 * crystal's state lives in `levCrystalManager`; this panel only reads it and sends the request.
 * Changes to the crystal, wealth or power lead to `checkTips`, which rechecks the red dot and
 * redraws. `isNextOpen` judges progress alone, and `canBreak` adds the price for the dot.
 */
import type { stSingleCardInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jiexiantupoUI } from '#ui/jiexiantupoUI';
import { SysRef } from '../../SysRef.ts';
import { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { CrystalParam, limitRow } from './crystalRules.ts';
import { LCLimitLevDetailPanel } from './LCLimitLevDetailPanel.ts';
import { LevCrystalCmd } from './LevCrystalCmd.ts';

const AT_THE_TOP_TEXT = 35;

/** What one more level would add to the power of the top heroes. */
function gainOfLevel(heroes: readonly stSingleCardInfo[]): number {
  // Sums the power of copies built with `step` levels more, so the heroes themselves stay
  // unchanged.
  const powerAt = (step: number) =>
    heroes.reduce(
      (sum, { cardid, insqua, lev, limitoverlv }) =>
        sum + new Card({ cardid, insqua, lev: lev + limitoverlv + step }).Cp,
      0,
    );
  // Both sums are built in the same way, so what remains is the gain alone. It can then be added
  // to the player's real power, which may hold more than these cards.
  return powerAt(1) - powerAt(0);
}

/** Levels beyond the limit, for all heroes of the crystal at once. */
export class LCLimitLevUpPanel extends ManagerBase<jiexiantupoUI> {
  constructor() {
    super(jiexiantupoUI, { free: true });
  }

  override initManager(): void {
    // The answer only yields a message here; the new level is drawn when the crystal's own refresh
    // arrives.
    this.listen(LevCrystalCmd.RET_LIMIT_LEV, ({ ret }) => SendMsgTools.msgByOper(LevCrystalCmd.RET_LIMIT_LEV, ret));
    this.listen([LevCrystalCmd.CRYSTAL_REFRESH, ItemCmd.UPDATE_WEALTH, UINotice.MASTER_CP_CHANGE], this.checkTips);
    RDBinder.watch(this, RDType.LC_LIMIT_LEV, () => this.canBreak());
    RDBinder.lightAlso(RDType.LC_LIMIT_LEV, RDType.LEV_CRYSTAL_TAB);
  }

  checkTips(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  /** Whether the top heroes are as far as the next of these levels asks, whatever it costs. */
  private get isNextOpen(): boolean {
    // The crystal must have its breach and have reached the level where the limit begins. After
    // that the cap must exceed the levels already taken: with a cap of 10, the step from 9 is open
    // and the one from 10 is not.
    const { crystalLev, limitUpLev, breach } = SysRef.levCrystalManager;
    if (!breach || crystalLev < this.getGpV(CrystalParam.LIMIT_FROM)) return false;
    return LCLimitLevDetailPanel.getMe().checkLimitLev() > limitUpLev;
  }

  private canBreak(): boolean {
    if (!this.isNextOpen) return false;
    // Past the last row the price is an empty list. `every` is true for an empty list, so the test
    // of the length is what keeps the dot dark there.
    const price = limitRow(SysRef.levCrystalManager.limitUpLev + 1)?.item ?? [];
    return price.length > 1 && price.every(({ type, value }) => CoinType.getCoinNum(type) >= value);
  }

  override initPanel(): void {
    this.view.btnConfirm.on('tap', this, () => this.request(LevCrystalCmd.REQ_LIMIT_LEV, {}));
  }

  override draw(): void {
    const { view } = this;
    const { crystalLev, limitUpLev, heros } = SysRef.levCrystalManager;
    const next = limitRow(limitUpLev + 1);
    const power = MyLogicData.getCP();
    const atTheTop = StrTools.toStr(AT_THE_TOP_TEXT);
    // The two levels are kept apart and shown as a sum: 240 with 3 beyond reads 243, and the next
    // 244. Without a next row, both labels of the preview show the text for the top instead.
    view.labCurrLev.text = crystalLev + limitUpLev;
    view.labCurrCp.text = power;
    view.labUpLev.text = next ? crystalLev + limitUpLev + 1 : atTheTop;
    view.labUpCp.text = next ? power + gainOfLevel(heros) : atTheTop;
    // The price plays no part in the gray, so a level that is open but too dear differs from one
    // that is not open yet.
    view.btnConfirm.gray = !next || !this.isNextOpen;
    // There are two cost boxes, and a box without a matching price is hidden.
    [view.boxCost1, view.boxCost2].forEach((box, i) => {
      const price = next?.item[i];
      box.visible = price !== undefined;
      if (price) box.setItem(price, true);
    });
  }
}
