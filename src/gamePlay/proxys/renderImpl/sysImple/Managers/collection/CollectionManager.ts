/*
 * Stores collectibles and lattices as the server reports them and serves them to the museum's
 * pages and windows. Each sync is merged into two maps, the card bonuses are renewed if
 * collectibles came along, and then museumChanged tells the listeners to read again. Requests go
 * out through operate, and their effect shows only with a later sync. As a frame it also hosts the
 * pages that register through addPage.
 */
import type { pbMuseumSync } from '#game/kyr/netconnection/command';
import type { stMuseumQiYuanBox } from '#game/kyr/netconnection/generated/messages';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { bowuguanzhuUI } from '#ui/bowuguanzhuUI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RateType } from '../summon/SummonType.ts';
import { ratesOf } from '../summon/summonTables.ts';
import { CollectionCmd, MuseumCode, Operate } from './CollectionCmd.ts';
import type { CollectionTpl } from './CollectionTpl.ts';
import {
  asOwned,
  type Collectible,
  collectionBonus,
  currentRow,
  museumBonus,
  specialValue,
  totalStars,
  unlockedOf,
} from './collectionRules.ts';
import { MUSEUM_PANEL, MuseumDot } from './museumPanels.ts';
import { PrayTpl } from './Pray/PrayTpl.ts';

/** The museum's frame, and all that the server has said of its collectibles and its prayer. */
export class CollectionManager extends ManagerBase<bowuguanzhuUI> {
  /**
   * Both are overwritten by each sync, unlike the maps, which are merged.
   */
  prayLev = 0;
  prayCount = 0;
  /** Both by id. */
  readonly cangpinInfos = new Map<number, Collectible>();
  private readonly lattices = new Map<number, stMuseumQiYuanBox>();

  constructor() {
    super(bowuguanzhuUI, { ...MUSEUM_PANEL, funcId: FunID.COLLECTION });
  }

  override initManager(): void {
    this.listen(CollectionCmd.MSG_SYNC, this.takeSync);
    this.listen(CollectionCmd.RET_OPERATE, ({ operate, ret }) => {
      // Of the answers only those to raising a star are put into words here, and only codes 0 to
      // 3, from DONE to NO_SUCH. Other operations and codes pass without a message from this
      // listener.
      if (operate === Operate.UPSTAR && ret <= MuseumCode.NO_SUCH)
        SendMsgTools.msgByOper(CollectionCmd.RET_OPERATE, ret);
    });
    // Any of these three dots lights the entrance as well.
    for (const dot of [MuseumDot.MUSEUM_TAB, MuseumDot.PRAY_TAB, MuseumDot.HUNT_BUTTON]) {
      RDBinder.lightAlso(dot, MuseumDot.ENTRANCE);
    }
  }

  /** It names all collectibles and lattices, or only those that have changed. */
  private takeSync({ cangpin, box, qiyuanLv, qiyuanNum }: pbMuseumSync): void {
    // A collectible without a row in the table is left out, so those who read the map can count on
    // finding one.
    for (const one of cangpin) if (currentRow(one)) this.cangpinInfos.set(one.id, one);
    for (const lattice of box) this.lattices.set(lattice.boxID, lattice);
    this.prayLev = qiyuanLv;
    this.prayCount = qiyuanNum;
    // A sync about the prayer alone leaves the bonuses as they are. Otherwise both are computed
    // from the full collection, not just from the part that changed.
    if (cangpin.length) {
      const owned = asOwned(this.collectibles);
      for (const way of [collectionBonus, museumBonus]) CardTool.setOwned(way, owned);
    }
    // Must come last, since listeners read the maps and the prayer's level straight away.
    this.sendCall('museumChanged');
  }

  // ---- what others ask ----

  get collectibles(): Collectible[] {
    // A new array each time, so sorting it or filtering it leaves the map untouched.
    return [...this.cangpinInfos.values()].sort((a, b) => a.id - b.id);
  }

  get prayItems(): stMuseumQiYuanBox[] {
    return [...this.lattices.values()].sort((a, b) => a.boxID - b.boxID);
  }

  get collectNum(): number {
    return unlockedOf(this.collectibles).length;
  }

  /**
   * Counts every collectible that was synced, unlocked or not; collectNum counts the unlocked
   * ones.
   */
  get cotMaxNum(): number {
    return this.cangpinInfos.size;
  }

  /** The sum of all stars. */
  get collectMaxStar(): number {
    return totalStars(this.collectibles);
  }

  getCollectionById(id: number): Collectible | undefined {
    return this.cangpinInfos.get(id);
  }

  /**
   * Works for any star, held or not, because the row is found from the id and star alone.
   */
  getCollectionTplById(id: number, lv: number): CollectionTpl | undefined {
    return currentRow({ id, lv });
  }

  getSpecialValueByType(type: number): number {
    return specialValue(this.collectibles, type);
  }

  // ---- the frame ----

  addPage(page: ManagerBase, tab: number, box: 'boxMuseum' | 'boxPray'): void {
    // Pages call this from their own initManager, as PrayManager does for tab 1, so the frame
    // needn't know them.
    page.setMasterManager(this);
    TabNav.addCoInfo('tabPanel', tab, page, box, () => true, this);
  }

  override initPanel(): void {
    RDBinder.bindRD(this.view.imgTipCollection, MuseumDot.MUSEUM_TAB);
    RDBinder.bindRD(this.view.imgTipPray, MuseumDot.PRAY_TAB);
  }

  override afterOpen(): void {
    // Each opening starts at the first tab, whichever was shown last.
    this.view.tabPanel.selectedIndex = 0;
    this.view.tabPanel.refreshLabel();
  }

  /** What it doesn't keep is found in the ruins or prayed for. */
  override giverOf(itemId: number): ManagerBase | undefined {
    // The ruins are searched first, so an item found both there and among the prayer's rewards
    // leads to the ruins. One found in neither has no giver.
    if ([RateType.RUINS, RateType.RUINS_ADV].some((type) => ratesOf(type).some(({ itemID }) => itemID === itemId)))
      return SysRef.ruinsManager;
    const isPrayedFor = PrayTpl.all.some(({ reward }) => ItemTool.isAmong(itemId, splitAsItems(reward)));
    return isPrayedFor ? SysRef.prayManager : undefined;
  }

  /** Only the ruins take what leads here. */
  override takerOf(): ManagerBase {
    return SysRef.ruinsManager;
  }

  /**
   * Tells the server that the museum is being opened.
   */
  override askServer(): void {
    this.sendRpcNotice(CollectionCmd.REQ_OPERATE, { operate: Operate.OPEN_UI });
  }

  override afterClose(): void {
    // Leaves no tab chosen, so that the next opening moves the index from -1 to 0 and doesn't set
    // 0 over 0.
    this.view.tabPanel.selectedIndex = -1;
  }

  // ---- what it sends ----

  operate(operate: number, what: { id?: number; boxid?: number; itemid?: number } = {}): void {
    // One command serves all operations, and each fills in only the ids that it needs: a star
    // takes id, a lattice's reward takes boxid.
    this.request(CollectionCmd.REQ_OPERATE, { operate, ...what });
  }
}

declare module '../../notices.ts' {
  interface Calls {
    /** The server has told of collectibles or of the prayer. */
    museumChanged: undefined;
  }
}
