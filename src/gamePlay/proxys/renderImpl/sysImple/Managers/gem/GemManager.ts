import type { stSyncGemstoneBag } from '#game/kyr/netconnection/command';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { awakenedGem, type Gem, gemOf } from './Gem.ts';
import { GemAllUpPanel } from './GemAllUpPanel.ts';
import { GemCmd } from './GemCmd.ts';
import { GemEquipPanel } from './GemEquipPanel.ts';
import { besides, type Stock } from './growthRules.ts';
import { awakenedOn, gemIn, gemRow } from './socketRules.ts';

declare module '../../notices.ts' {
  interface Calls {
    /** The bag of gems holds something else now. */
    gemsChanged: undefined;
  }
}

/** The gems that no hero wears, and the gem that the windows are about. */
export class GemManager extends ManagerBase {
  /** The socket that was tapped last; for an awakened gem its position. */
  curPos = 0;
  private readonly stacks = new Map<number, Gem>();
  private awakened: ReadonlyMap<number, Gem> = new Map();

  override initManager(): void {
    this.listen(Session.ENTERED, () => this.stacks.clear());
    this.listen(GemCmd.MSG_BAG, this.takeBag);
    GemEquipPanel.getMe();
  }

  /** It names the stacks that have changed, and all awakened gems. */
  private takeBag({ infos, awakenstone }: stSyncGemstoneBag): void {
    for (const { itemid, itemcount } of infos) {
      if (itemcount > 0 && gemRow(itemid)) {
        const stack = this.stacks.get(itemid) ?? gemOf(itemid);
        // an icon is drawn anew only for another record
        stack.data = { ...stack.data, dwCount: itemcount };
        this.stacks.set(itemid, stack);
      } else this.stacks.delete(itemid);
    }
    const known = awakenstone.filter(({ stoneid }) => gemRow(stoneid)).sort((a, b) => a.onlyid - b.onlyid);
    this.awakened = new Map(known.map((entry) => [entry.onlyid, awakenedGem(entry)]));
    SysRef.bagManager.refreshItems();
    this.sendCall('gemsChanged');
  }

  // ---- the bag ----

  getTpl(id: number): GemTpl | undefined {
    return gemRow(id);
  }

  /** The stacks of ordinary gems, in the order in which they came. */
  getGemBag(): Gem[] {
    return [...this.stacks.values()];
  }

  readonly getGemCount: Stock = (id) => this.stacks.get(id)?.data.dwCount ?? 0;

  get awkGemBag(): Gem[] {
    return [...this.awakened.values()];
  }

  get awkDic(): ReadonlyMap<number, Gem> {
    return this.awakened;
  }

  /** What can be spent on a gem that this hero wears or, without one, that lies in the bag. */
  stockFor(gem: GemTpl, wearer: Card | undefined): Stock {
    return wearer ? this.getGemCount : besides(this.getGemCount, gem);
  }

  /** Where gems are merged, at those of one position if it is about a gem. */
  openAllUp(gemId?: number): boolean {
    return GemAllUpPanel.getMe().leadHere(gemId);
  }

  // ---- the gem in hand ----

  /** While a hero's frame is open the windows are about the gem in his socket `curPos`, otherwise about one in the bag. */
  get wearer(): Card | undefined {
    return SysRef.cardMain.isOpen ? SysRef.cardMain.Card : undefined;
  }

  /** The gem that a window is about as it is now. An ordinary one that was raised is another one. */
  latest(gem: Gem): Gem | undefined {
    const { wearer, curPos } = this;
    const { tpl, data } = gem;
    if (!wearer) return tpl.awakening ? this.awakened.get(data.onlyid!) : this.stacks.get(tpl.id);
    if (!tpl.awakening) return gemIn(wearer.hero, curPos) === tpl ? gem : undefined;
    const worn = awakenedOn(wearer.hero, curPos);
    return worn && worn.onlyid === data.onlyid ? awakenedGem(worn) : undefined;
  }

  /** How requests name that gem. */
  addressOf({ tpl, data }: Gem): { stoneId: number; gemstonePos: number; cardonlyId: number } {
    const { wearer } = this;
    if (wearer) return { stoneId: 0, gemstonePos: this.curPos, cardonlyId: Number(wearer.OnlyID) };
    return { stoneId: tpl.awakening ? data.onlyid! : tpl.id, gemstonePos: 0, cardonlyId: 0 };
  }
}
