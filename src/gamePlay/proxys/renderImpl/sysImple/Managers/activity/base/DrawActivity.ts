import type { Label, List, ProgressBar, View } from '#engine';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { SysRef } from '../../../SysRef.ts';
import { CardCmd } from '../../card/CardCmd.ts';
import type { CostBase } from '../../Others/runtime/CostBase.ts';
import { drawState, isCapped, meansFor, showPrice } from '../../summon/drawing.ts';
import { PrizeState } from '../../summon/SummonCmd.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { type Price, priceOf } from '../../summon/summonRules.ts';
import { type DrawRecord, type LoopInfo, loopInfoOf, loopProgress } from '../../summon/summonState.ts';
import { summonRowOf } from '../../summon/summonTables.ts';
import { ANY_ROOM } from '../../summon/thingDraws.ts';
import { SummonLoopprizesTpl } from '../../summon/tpl/SummonLoopprizesTpl.ts';
import type { SummonTpl } from '../../summon/tpl/SummonTpl.ts';
import { ActivityImpl } from './ActivityImpl.ts';

const MILESTONE_WIDTH = 109;

/** An event whose draws are those of the summon hall: one kind, with its prices, its free draws and its loop prizes. */
export abstract class DrawActivity<Kind extends View> extends ActivityImpl<Kind> {
  /** What was drawn, for as long as the page is showing how. */
  #withheld?: OperResult;

  abstract get summonType(): number;

  /** The row of its loop prizes; 0 for none. */
  protected get loopId(): number {
    return 0;
  }

  override get bgInCommon(): boolean {
    return true;
  }

  override initManager(): void {
    this.listen(
      [ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, UINotice.UPDATA_SUMMON_INFO, CardCmd.RET_BUY_BAG],
      () => {
        this.refreshTip();
        this.redraw();
      },
    );
  }

  // ---- how things stand ----

  /** Its row, once the server has said how the player's draws of it stand. */
  get summonTpl(): SummonTpl | undefined {
    const row = summonRowOf(this.summonType);
    return row && drawState().info[row.countType] && row;
  }

  protected get drawRecord(): DrawRecord | undefined {
    const row = this.summonTpl;
    return row && drawState().info[row.countType];
  }

  /** Unless the day's draws are used up: then it isn't given either. */
  get haveFreeCnt(): boolean {
    const row = this.summonTpl;
    return row !== undefined && meansFor(row).free && !isCapped(row, SummonType.ONE);
  }

  protected get loopTpl(): SummonLoopprizesTpl | undefined {
    return this.loopId ? SummonLoopprizesTpl.peek(this.loopId) : undefined;
  }

  protected get loop(): LoopInfo | undefined {
    const { summonTpl, loopTpl } = this;
    return summonTpl && loopTpl && loopInfoOf(drawState(), summonTpl, loopTpl);
  }

  protected get hasLoopPrize(): boolean {
    return this.loop?.loopprize.some(({ state }) => state === PrizeState.CAN) ?? false;
  }

  // ---- what the pages have in common ----

  /** The prices of one draw, unless that is free, and of ten or of the `bulk` in their place. Without a row there are none. */
  protected showCosts(view: Record<'boxCost1' | 'boxCost10', CostBase>, row?: SummonTpl, bulk?: Price): void {
    view.boxCost1.visible = !this.haveFreeCnt;
    view.boxCost10.visible = true;
    const items = row ? meansFor(row).items : 0;
    showPrice(view.boxCost1, row && priceOf(row, 1, items));
    showPrice(view.boxCost10, row && (bulk ?? priceOf(row, 10, items)));
  }

  /** The bar begins where the strip does, and ends beneath the middle of its last cell. */
  protected showMilestones(strip: List, bar: ProgressBar, count: Label): void {
    const { loopprize = [], time = 0 } = this.loop ?? {};
    const levels = loopprize.map(({ level }) => level);
    strip.width = Math.max(0, levels.length * (MILESTONE_WIDTH + strip.spaceX) - strip.spaceX);
    strip.array = loopprize;
    bar.visible = levels.length > 0;
    bar.width = Math.max(1, strip.width - MILESTONE_WIDTH / 2);
    bar.value = loopProgress(levels, time, MILESTONE_WIDTH, strip.spaceX) / bar.width;
    count.text = StrTools.progress(time, levels.at(-1) ?? 0);
  }

  // ---- results that the page plays before it lists them ----

  protected get isWithholding(): boolean {
    return this.#withheld !== undefined;
  }

  /** Keeps a result until `reveal`, or until the page closes. */
  protected withhold(result: OperResult): void {
    this.reveal();
    this.#withheld = result;
  }

  protected reveal(): void {
    const result = this.#withheld;
    this.#withheld = undefined;
    if (result) SysRef.summonMain.openItem(result, ANY_ROOM);
  }

  override afterClose(): void {
    this.reveal();
  }
}
