/*
 * The refinement tab: it lists the relic's entries and lets the player open, lock and reroll them.
 * Taps are checked here against level, order, locks and cost, and then become requests of one kind
 * that differ in their grade type. Nothing is changed locally; the answer reaches the tab as
 * `relicsChanged`. While certain requests are under way, further taps are ignored.
 */
import type { stGodWeaponAttr } from '#game/kyr/netconnection/generated/messages';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { shenqicuilianUI } from '#ui/shenqicuilianUI';
import { SysRef } from '../../SysRef.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { RelicCmd, RelicParam, RelicTab } from './RelicCmd.ts';
import { RelicPage } from './RelicPage.ts';
import { RelicRefinementActPanel } from './RelicRefinementActPanel.ts';
import {
  canOpenSlot,
  isLastUnlocked,
  isLocked,
  isNextToOpen,
  isPerfect,
  isReadyToOpen,
  type RefinementSlot,
  refinementCost,
  refinementSlots,
} from './relicRules.ts';

const Text = { LEVEL_TOO_LOW: 2057, OUT_OF_ORDER: 2059, KEEP_ONE_FREE: 2058, RISKS_PERFECT: 2060, HELP: 2061 } as const;

/** A relic's rolled entries: opened one by one, locked, and rolled again. */
export class RelicRefinementManager extends RelicPage<shenqicuilianUI> {
  constructor() {
    super(shenqicuilianUI, RelicTab.REFINEMENT, 'boxRefinement');
  }

  get COST_ITEM_ID(): number {
    return this.getGpV(RelicParam.OPENING_ITEM);
  }
  get REFINEMENT_ITEM_ID(): number {
    return this.getGpV(RelicParam.REFINING_ITEM);
  }

  override initPanel(): void {
    this.view.btnRefine.on('tap', this, this.clickButtonRefinement);
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override draw(): void {
    const { view } = this;
    const { info } = this.relic;
    // A relic that isn't owned has no `info`, and so no entries or price to work out.
    if (!info) return;
    const keys = CoinType.getItemNum(this.COST_ITEM_ID);
    view.listAttrLev.array = refinementSlots(info).map((slot) => ({
      ...slot,
      isReady: isReadyToOpen(info, slot),
      canOpen: canOpenSlot(info, slot, keys),
    }));
    view.boxRefine.visible = info.attrs.length > 0;
    view.labNone.visible = !view.boxRefine.visible;
    view.boxCost.setItem({ dwBaseId: this.REFINEMENT_ITEM_ID, dwCount: refinementCost(info) });
  }

  openSlot({ index, level, openCost }: RefinementSlot): void {
    const relicInfo = this.relic.info!;
    // Level comes before order: an entry for level 30 on a relic at 20 gives the level message
    // with 30, even if an earlier entry is still closed as well.
    if (relicInfo.lev < level) SendMsgTools.msgByID(Text.LEVEL_TOO_LOW, [level]);
    else if (!isNextToOpen(relicInfo, index)) SendMsgTools.msgByID(Text.OUT_OF_ORDER);
    else RelicRefinementActPanel.getMe().open({ relicInfo, index, needCout: openCost });
  }

  toggleLock(entry: stGodWeaponAttr): void {
    // what he wants to keep is being rolled anew, and he hasn't seen what comes
    if (this.isOnItsWay(RelicCmd.REQ_UP_RELIC, { gradetype: RelicCmd.ACTIVE_TYPE_REFINEMENT })) return;
    // One entry has to stay free. The last unlocked one can't be locked, and the player gets a
    // message instead of a request.
    if (isLastUnlocked(this.relic.info!, entry)) SendMsgTools.msgByID(Text.KEEP_ONE_FREE);
    else this.ask(RelicCmd.ACTIVE_TYPE_LOCK, entry.index);
  }

  private clickButtonRefinement(): void {
    // with a lock that is on its way the price is another, and so may be the question
    if (this.isOnItsWay(RelicCmd.REQ_UP_RELIC)) return;
    // Taken before the question is asked, so that a late answer still concerns the relic it was
    // asked about, even if the window shows another by then.
    const info = this.relic.info!;
    const refine = () => SysRef.relicmanager.reqUpRelic(info.index, RelicCmd.ACTIVE_TYPE_REFINEMENT);
    // Comes before the warning, so the player is only asked about a roll that he can pay for.
    if (tellShortage([{ type: this.REFINEMENT_ITEM_ID, value: refinementCost(info) }])) return;
    // Only a perfect entry without a lock is at stake. With two perfect entries and one of them
    // locked the question appears; with both locked the roll goes out at once.
    if (info.attrs.some((entry) => isPerfect(entry) && !isLocked(entry))) {
      MessageBox.showMsg(StrTools.toStr(Text.RISKS_PERFECT), refine);
    } else refine();
  }
}
