/*
 * Keeps what the player has lent, whom he has hired from and what friends offer, and shows it on
 * two pages. Picking a tab asks the server for that page; takePage replaces the stored lists,
 * while takeEntry adds a single loan or hire to them. Both end in changed, which redraws and tells
 * the owner. Lending and hiring send a request and leave the lists alone until the server's
 * message arrives.
 */
import type {
  stDispatchAndHireSimpleData,
  stReturnAllMyDispatchAndHireSimpleData,
  stSyncSingleDispatchInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fubenshilian3UI } from '#ui/fubenshilian3UI';
import { Session } from '../../notices.ts';
import { bagCards } from '../card/bagQueries.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { nameOf } from '../rank/RankEntry.ts';
import type { SupportRow } from './cells/SupportMeBox.ts';
import { hireLimit, hirePercent, SupportCmd, SupportFuncType, SupportType } from './SupportCmd.ts';

type Entry = stDispatchAndHireSimpleData;

const Text = { LENT: 790, LEND: 791, HIRED: 792, HIRE: 793, HAS_LENT: 794, PICK_ONE: 795 };
const ANSWERS = [SupportCmd.MSG_ENTRY, SupportCmd.RESULT] as const;

/**
 * The power is turned into a number here because the rows are sorted by subtraction.
 */
const shown = ({ cardid, cardLev, scoreVal }: Entry) => ({
  card: new Card({ cardid, lev: cardLev, insqua: 1 }),
  power: Number(scoreVal),
});

/** Each day the player may lend one hero to his friends for the endless trial, and hire one of theirs. */
export class SupportPanel extends ManagerBase<fubenshilian3UI> {
  /**
   * Sent along with requests and compared with fromType in what arrives, so a panel for another
   * trial must override it.
   */
  readonly type: number = SupportFuncType.ENDLESS_PRACTICE;
  /** By whom a hired hero is measured. */
  protected readonly yardstick: string = '自己最强英雄';
  /** What he has lent, and the friends from whom he has hired. */
  meSupport: readonly Entry[] = [];
  /**
   * These are ids of friends, not of heroes: drawOffers marks an offer as hired by its owner.
   */
  meHire: readonly Id[] = [];
  /** Is called when what he has lent may have changed. */
  onChange?: () => void;
  /** Unknown until the server has told them. */
  private offered?: readonly Entry[];
  /**
   * Stays as last set, so opening without openByIndex returns to that tab.
   */
  private firstTab: number = SupportType.SUPPORT_ME;

  constructor() {
    super(fubenshilian3UI, { atlas: 'fuben.json', free: true, single: false, forToday: true });
  }

  /** Those of the player's heroes that count in this trial. */
  protected get heroes(): readonly Card[] {
    return bagCards();
  }

  /** Whether he could still lend one today. */
  get mayLend(): boolean {
    return this.meSupport.length === 0 && this.heroes.length > 0;
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(SupportCmd.PAGE, this.takePage);
    this.listen(SupportCmd.MSG_ENTRY, this.takeEntry);
    this.listen(Session.NEW_DAY, () => {
      // Back to unknown, not to an empty list: an empty one would show the tip that nobody offers
      // anything.
      this.offered = undefined;
    });
    // a tap on one of his heroes leads to where they are raised
    this.listen([CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH, CardCmd.FORMAT_REFRESH], this.redraw);
  }

  private takePage({ fromType, pageId, infos, hireLog }: stReturnAllMyDispatchAndHireSimpleData): void {
    if (fromType !== this.type) return;
    if (pageId === SupportType.MYSUPPORT) this.meSupport = infos;
    else {
      this.offered = infos;
      this.meHire = hireLog.map(({ onlyId }) => onlyId);
    }
    this.changed();
  }

  private takeEntry({ fromType, pageId, info }: stSyncSingleDispatchInfo): void {
    if (fromType !== this.type || !info) return;
    if (pageId === SupportType.MYSUPPORT) this.meSupport = [...this.meSupport, info];
    else {
      // the id of a hero is its owner's alone
      const isOther = ({ onlyId, cardonlyid }: Entry) => onlyId !== info.onlyId || cardonlyid !== info.cardonlyid;
      // Adds the hero unless he is already listed. While offered is undefined the test fails too,
      // so one entry can't pass for the whole page; an empty but known list does take him.
      if (this.offered?.every(isOther)) this.offered = [...this.offered, info];
      this.meHire = [...this.meHire, info.onlyId];
    }
    this.changed();
  }

  private changed(): void {
    this.redraw();
    this.onChange?.();
  }

  // ---- what it shows ----

  openByIndex(tab: number): void {
    // Must come before openMe, since preOpen reads it to select the tab.
    this.firstTab = tab;
    this.openMe();
  }

  override initPanel(): void {
    this.view.labHireRule.text = `每日可雇佣一名英雄，战力不能超过${this.yardstick}的${hirePercent(this.getGpV)}%`;
    this.view.tabSupport.on('change', this, (pageId: number) => {
      // Closing sets the index to -1, which is no page to ask for.
      if (pageId < 0) return;
      // The redraw shows what is known so far, and the answer draws the page again through
      // takePage.
      this.sendRpcNotice(SupportCmd.PAGE, { fromType: this.type, pageId });
      this.redraw();
    });
  }

  override preOpen(): void {
    this.view.tabSupport.selectedIndex = this.firstTab;
  }

  override afterClose(): void {
    // Leaves no tab selected, so that choosing the same one at the next opening is a change again
    // and asks the server anew.
    this.view.tabSupport.selectedIndex = -1;
  }

  override draw(): void {
    const { view } = this;
    const lends = view.tabSupport.selectedIndex === SupportType.MYSUPPORT;
    view.imgTipSupport.visible = this.mayLend;
    view.boxMySupport.visible = lends;
    view.boxSupportMe.visible = !lends;
    if (lends) this.drawOwn();
    else this.drawOffers();
  }

  private drawOffers(): void {
    const { view, offered = [], meHire } = this;
    const own = this.heroes.map(({ Level, Cp }) => ({ level: Level, power: Cp }));
    // If the strongest raised hero has 20000 and the percentage is 80, the limit is 16000: an
    // offer of exactly 16000 passes, 16001 is too strong. With no hero above level 1 the limit is
    // 0.
    const limit = hireLimit(own, this.getGpV);
    const rows = offered.map(
      (entry): SupportRow => ({
        ...shown(entry),
        owner: nameOf(entry.szName, entry.onlyId),
        isTooStrong: Number(entry.scoreVal) > limit,
        label: StrTools.toStr(meHire.includes(entry.onlyId) ? Text.HIRED : Text.HIRE),
        choose: meHire.length ? undefined : () => this.hire(entry),
      }),
    );
    // Sorting changes the array in place, which is harmless to offered because map has made a new
    // one.
    view.listSupportMe.array = rows.sort((a, b) => b.power - a.power);
    // True for a known empty list, false while the offers are still unknown.
    view.boxEmptyTip.visible = this.offered?.length === 0;
  }

  private drawOwn(): void {
    const { view } = this;
    // With nothing lent this is undefined, and then the rows can be chosen, the hint asks him to
    // pick one and boxSupport is hidden.
    const [lent] = this.meSupport;
    const rows = this.heroes.map(
      (card): SupportRow => ({
        card,
        power: card.Cp,
        label: StrTools.toStr(card.OnlyID === lent?.cardonlyid ? Text.LENT : Text.LEND),
        choose: lent ? undefined : () => this.lend(card),
      }),
    );
    view.listMySupport.array = rows.sort((a, b) => b.power - a.power);
    view.boxNoHero.visible = !rows.length;
    view.labState.text = StrTools.toStr(lent ? Text.HAS_LENT : Text.PICK_ONE);
    view.labNoLoan.visible = !lent;
    view.boxSupport.visible = lent !== undefined;
    if (lent) view.boxSupport.dataSource = { ...shown(lent), label: StrTools.toStr(Text.LENT) };
  }

  // ---- what it sends ----

  private hire({ onlyId, cardonlyid }: Entry): void {
    // The friend's id goes with the hero's, as a hero's id means nothing without its owner.
    this.request(SupportCmd.REQ_HIRE, { onlyId, cardonlyId: cardonlyid, fromType: this.type }, ANSWERS);
  }

  private lend({ OnlyID }: Card): void {
    this.request(SupportCmd.REQ_DISPATCH, { cardonlyId: Number(OnlyID), fromType: this.type }, ANSWERS);
  }
}
