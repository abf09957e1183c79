import type { pbAmulet, pbAmuletBag, pbAmuletChanged, pbQueryAmuletOperateRet } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { Session } from '../../notices.ts';
import { getCard } from '../card/bagQueries.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Rune } from './Rune.ts';
import { refreshRune, runesOn } from './Rune.ts';
import { RuneCmd, WearCode } from './RuneCmd.ts';
import { RuneEquipTip } from './RuneEquipTip.ts';
import { RuneTips } from './RuneTips.ts';

/** The runes that no hero wears, and how often those of each quality have been recast. It has no window of its own. */
export class RuneManager extends ManagerBase {
  private readonly bag = new Map<number, Rune>();
  private readonly casts = new Map<number, number>();
  private sorted?: readonly Rune[];

  override initManager(): void {
    this.listen(Session.ENTERED, () => {
      this.bag.clear();
      this.casts.clear();
      this.sorted = undefined;
    });
    this.listen(RuneCmd.MSG_BAG, this.refreshBag);
    this.listen(RuneCmd.CHANGE_BAG, this.changeBag);
    this.listen(RuneCmd.RET_OPER, this.handleRet);
    this.listen(RuneCmd.RET_WEAR, ({ thecode }) => {
      SendMsgTools.msgByOper(RuneCmd.RET_WEAR, thecode);
      if (thecode === WearCode.DONE) this.closeSocket();
    });
    this.listen(RuneCmd.RET_DROP, ({ thecode }) => {
      SendMsgTools.msgByOper(RuneCmd.RET_DROP, thecode);
      this.closeSocket();
    });
  }

  private refreshBag({ amulets, modifyNumbers }: pbAmuletBag): void {
    for (const { itemid, itemcount } of modifyNumbers) this.casts.set(itemid, itemcount);
    this.store(amulets.filter(({ onlyid }) => !this.bag.has(onlyid)));
  }

  private changeBag({ changed, isadd }: pbAmuletChanged): void {
    for (const { onlyid } of changed) this.bag.delete(onlyid);
    this.store(isadd ? changed : []);
  }

  private handleRet({ target, inbag, cardonlyid, rebornnum }: pbQueryAmuletOperateRet): void {
    const rune = target && refreshRune(target, inbag ? 0 : cardonlyid);
    if (!rune) return;
    this.casts.set(rune.runeTpl.quality, rebornnum);
    getCard(rune.cardOnlyId)?.refreshRune({ data: target });
    this.store(this.bag.has(rune.onlyid) ? [target] : []);
  }

  private store(records: readonly pbAmulet[]): void {
    for (const rune of records.flatMap((record) => refreshRune(record) ?? [])) this.bag.set(rune.onlyid, rune);
    this.sorted = undefined;
    this.sendCall(RuneCmd.BAG_REFRESH);
  }

  private closeSocket(): void {
    RuneEquipTip.getMe().closeIfAskedHere();
    RuneTips.getMe().closeIfAskedHere();
  }

  /** The best first. */
  get allRune(): readonly Rune[] {
    this.sorted ??= [...this.bag.values()].sort((a, b) => b.runeTpl.score - a.runeTpl.score || a.onlyid - b.onlyid);
    return this.sorted;
  }

  /** Whether the bag holds a better one than that, or any at all. */
  hasBetter(than?: Rune): boolean {
    return (this.allRune[0]?.runeTpl.score ?? 0) > (than?.runeTpl.score ?? 0);
  }

  /** A rune as it is now, if it still is where it was. */
  latest({ onlyid, cardOnlyId }: Rune): Rune | undefined {
    const wearer = getCard(cardOnlyId);
    return wearer ? runesOn(wearer).find((worn) => worn.onlyid === onlyid) : this.bag.get(onlyid);
  }

  inBag(onlyid: number): Rune | undefined {
    return this.bag.get(onlyid);
  }

  /** Of some that were chosen those that are still there, as they are now: none that was melted, worn or refined meanwhile. */
  stillThere(runes: readonly Rune[]): Rune[] {
    return runes.flatMap(({ onlyid, dwBaseId }) => {
      const now = this.inBag(onlyid);
      return now?.dwBaseId === dwBaseId ? now : [];
    });
  }

  getCastCnt(quality: number): number {
    return this.casts.get(quality) ?? 0;
  }
}
