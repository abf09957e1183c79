/*
 * Runs the library page and answers questions about the collection for other code. Logs, claim
 * answers and bag refreshes are noted in the shared collection, after which the red dots are
 * rechecked and the page is redrawn. Choosing a camp builds its groups and spreads them over
 * reused cells, with missing cells added one per frame. Claiming just sends a request; a reward
 * counts as claimed when the answer or a new log says so.
 */
import { clock, createView } from '#engine';
import type { stQueryGetHeroTujianPrize, stSyncHeroTujianLog } from '#game/kyr/netconnection/command';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { tujianUI } from '#ui/tujianUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { popIn } from '../../Others/popIn.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { bagCards } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import { CardCmd } from '../CardCmd.ts';
import { CardFrameManager } from '../CardFrameManager.ts';
import { CardTool } from '../CardTool.ts';
import { CardLegendTip } from './CardLegendTip.ts';
import { CardLibraCell } from './CardLibraCell.ts';
import { CardLibraCmd, PrizeCode } from './CardLibraCmd.ts';
import { type CardLibraTpl, libraRowOf } from './CardLibraTpl.ts';
import { campPage, type LibraGroup, shownHeroOf } from './campPage.ts';
import { collection } from './collection.ts';
import { LibraCardPanel } from './LibraCardPanel.ts';

const NOTHING_TO_CLAIM_TEXT = 1772;
const GROUPS_TO_CAMPS = 16;

/** The library: every hero there is, which of them the player has found, and the diamonds for each first find. */
export class CardLibraryManager extends ManagerBase<tujianUI> {
  private groups: LibraGroup[] = [];
  /** Made as they are needed, and used for every camp. */
  private readonly cells: CardLibraCell[] = [];

  constructor() {
    super(tujianUI, { atlas: 'peiyang.json' });
  }

  override initManager(): void {
    const hub = CardFrameManager.getMe();
    this.setMasterManager(hub);
    TabNav.addCoInfo('tabCardFunc', 1, this, 'boxContent', undefined, hub);
    this.listen(CardLibraCmd.LOG, this.takeLog);
    this.listen(CardLibraCmd.PRIZE, this.takePrize);
    this.listen(CardCmd.BAG_REFRESH, this.onBagRefresh);
    // Both dots follow the same condition: at least one reward can be claimed.
    for (const type of [RDType.CARD_LIBRA, RDType.LIBRARY_AUTO])
      RDBinder.watch(this, type, () => collection.claimable.length > 0);
  }

  // ---- what others ask ----

  /** The highest star that a hero of this kind has ever had; 0 if the player never had one. */
  getMaxStar(sign: number): number {
    return collection.maxStarOf(sign);
  }

  readonly getTplBySign = libraRowOf;

  /** The row that shows this very card. */
  getTpl1(id: number): CardLibraTpl | undefined {
    // Finding a row isn't enough here: its id must be the one asked for, or the row shows another
    // card.
    const row = CardTool.getLibTpl(id);
    return row?.id === id ? row : undefined;
  }

  getSign(id: number): number {
    return this.getTpl1(id)?.sign ?? 0;
  }

  getRes(sign: number): string {
    return libraRowOf(sign)?.icon || '';
  }

  /** Whether the hero of a row is collected, its reward claimed, and its reward to be claimed. */
  readonly getState = this.asking((row) => collection.has(row));
  readonly hasGet = this.asking((row) => collection.isClaimed(row));
  readonly isTip = this.asking((row) => collection.isClaimable(row));

  private asking(question: (row: CardLibraTpl) => boolean): (id: number) => boolean {
    return (id) => {
      const row = CardTool.getLibTpl(id);
      return row !== undefined && question(row);
    };
  }

  openCardBySign(sign: number): void {
    const row = libraRowOf(sign);
    if (row) LibraCardPanel.getMe().open(shownHeroOf(row));
  }

  // ---- what it hears ----

  onBagRefresh(): void {
    // Must come before changed(), since the dots and the page read the collection.
    collection.noteHeld(bagCards());
    this.changed();
  }

  private takeLog({ log }: stSyncHeroTujianLog): void {
    collection.takeLog(log);
    SysRef.headSetManager.unlocksChanged();
    this.changed();
  }

  /** After a claim of all, a new log says which were meant. */
  private takePrize({ retcode, heroId, ball }: stQueryGetHeroTujianPrize): void {
    SendMsgTools.msgByOper(CardLibraCmd.PRIZE, retcode);
    if (retcode !== PrizeCode.CLAIMED) return;
    if (!ball) collection.noteClaimed(heroId);
    // changed() covers the dots and this page, so the tip and the hero panel are told separately.
    // Both read the claimed state, so this has to follow noteClaimed.
    CardLegendTip.getMe().redraw();
    LibraCardPanel.getMe().refreshLegendTip();
    this.changed();
  }

  private changed(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    UITools.setList(Camp.campArr, view.listType, null, (index: number) => index >= 0 && this.showCamp());
    RDBinder.bindRD(view.imgAutoTip, RDType.LIBRARY_AUTO);
    view.btnHot.on('tap', this, () => SysRef.openMe('HotPanel'));
    view.suming.on('tap', this, () => SysRef.openMe('foreordinationManager'));
    view.btnAuto.on('tap', this, this.claimAll);
    CardFrameManager.getMe().view.on('resize', this, this.redraw);
  }

  override afterOpen(): void {
    this.view.listType.selectedIndex = 0;
  }

  override afterClose(): void {
    // The list's handler ignores -1, and draw returns early because campArr has no such entry.
    this.view.listType.selectedIndex = -1;
  }

  override draw(): void {
    const { view, cells } = this;
    const camp = Camp.campArr[view.listType.selectedIndex];
    if (camp === undefined) return;
    this.fit();
    view.suming.visible = SysRef.funcopenManager.sysAvailable(FunID.SUMING);
    const { claimable } = collection;
    view.btnAuto.gray = !claimable.length;
    view.listType.cells.forEach((cell, i) => {
      cell.getChild('tip')!.visible = claimable.some((row) => row.camp === Camp.campArr[i]);
    });

    // Cells are kept from camp to camp. With 5 cells and 3 groups, the first 3 get new data and
    // the other 2 are hidden; with 2 cells and 4 groups, makeMissing adds the third now and the
    // fourth a frame later.
    this.groups = campPage(camp);
    cells.forEach((cell, i) => {
      cell.visible = i < this.groups.length;
      if (cell.visible) cell.dataSource = this.groups[i]!;
    });
    this.makeMissing();
  }

  /** A cell holds many heroes, and all but the first are further down: they come over the next frames. */
  private makeMissing(): void {
    // The number of cells is also the index of the next group, so a cell is pushed after its data
    // is set. The groups are read afresh at each step: if the camp changes in between, the work
    // goes on with the new camp's groups, or ends if there are cells enough.
    const { cells, groups, view } = this;
    if (cells.length >= groups.length) return;
    const cell = view.boxCard.addChild(createView(CardLibraCell));
    cell.dataSource = groups[cells.length]!;
    popIn(cell.cards);
    cells.push(cell);
    clock.frameOnce(1, this, this.makeMissing);
  }

  /**
   * The hub adapts the camp box before its position is measured. With the box at 900 and the list
   * at 100, the list becomes 900 - 100 - 16 = 784 high.
   */
  private fit(): void {
    const { view } = this;
    const hub = CardFrameManager.getMe();
    view.height = hub.view.height;
    hub.adaptCampTab(view.boxType);
    view.pCards.height = view.boxType.y - view.pCards.y - GROUPS_TO_CAMPS;
  }

  private showCamp(): void {
    // Drawing comes first because it decides which cells are visible, and those are the ones that
    // pop in.
    this.draw();
    this.view.pCards.vertical.value = 0;
    for (const { visible, cards } of this.cells) if (visible) popIn(cards);
  }

  // ---- what it sends ----

  claim({ sign }: CardLibraTpl): void {
    this.request(CardLibraCmd.PRIZE, { heroId: sign });
  }

  private claimAll(): void {
    // A claim of all carries the flag ball in place of a heroId.
    if (collection.claimable.length) this.request(CardLibraCmd.PRIZE, { ball: true });
    else SendMsgTools.msgByID(NOTHING_TO_CLAIM_TEXT);
  }
}
