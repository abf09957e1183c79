/*
 * Keeps the player's titles as the server reports them and lists them by kind on a page where one
 * can be put on. Updates are merged into `ends`, which feeds the list, the idle-hunt bonus and the
 * attributes handed to `CardTool`. A tap on the button only sends a request: `usedTitle` changes
 * when the answer reaches `takeWorn`, which then redraws the page, the player's model and the role
 * info.
 */
import type { stOPCretsTitleShow, stUpdatePlayerTitleInfos } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { changeappearance4UI } from '#ui/changeappearance4UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { HuntBonus } from '../campaign/campaignRules.ts';
import { CardTool } from '../card/CardTool.ts';
import { FeaturePage, FeatureTab } from '../feature/FeaturePage.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDType } from '../redDot/RDType.ts';
import { TitleCmd } from './TitleCmd.ts';
import { TitleTpl } from './TitleTpl.ts';
import { huntBonusOf, TITLE_ITEMS, TitleType, titleBonus } from './titleRules.ts';

export interface TitleEntry {
  tpl: TitleTpl;
  /** When it ends, in seconds, or `FOR_EVER`; nothing if the player doesn't have it. */
  time?: number;
  wear: boolean;
}

const Text = { TAKE_OFF: 1294, WEAR: 1295, GO: 1296 };

/** The event that gives it runs on another day. */
const isOffToday = ({ openDay }: TitleTpl) => openDay !== 0 && openDay !== MyLogicData.data?.openSrvDay;

/** The honours that the player has. All make his heroes stronger; one stands above his head. */
export class TitleManager extends FeaturePage<changeappearance4UI, TitleEntry> {
  usedTitle = 0;
  /** By the item that stands for it, each title that the player has had since the game began. */
  readonly hasTitle = new Map<number, TitleTpl>();
  /**
   * The end of each title by its id. A title counts as owned exactly while it has an entry here,
   * so the keys double as the set of owned titles.
   */
  private readonly ends = new Map<number, number>();
  /**
   * Ids of titles added while the page was closed. They light the red dot until the page is opened
   * or the title is deleted.
   */
  private readonly unseen = new Set<number>();

  constructor() {
    super(changeappearance4UI, FeatureTab.TITLE);
  }

  // ---- what it hears ----

  override initManager(): void {
    super.initManager();
    // Handed over as a function, so that whoever reads it gets the current title and not the 0 of
    // this moment.
    FeatureTool.worn.title = () => this.usedTitle;
    // Updates are merged one by one, so the entries of an earlier session would otherwise stay
    // beside the new ones.
    this.listen(Session.ENTERED, () => this.ends.clear());
    this.listen(TitleCmd.MSG_TITLE_INFO, this.takeTitles);
    this.listen(TitleCmd.REQ_WEAR_TITLE, this.takeWorn);
  }

  private takeTitles({ _Infos }: stUpdatePlayerTitleInfos): void {
    for (const { _uType, _ptInfo } of _Infos) {
      // An update without info, or with an id that the table lacks, is skipped as a whole.
      const row = _ptInfo && TitleTpl.peek(_ptInfo.nPlayerTitleID);
      if (!row) continue;
      if (_uType === TitleType.NUL || _uType === TitleType.DEL) {
        this.ends.delete(row.id);
        this.unseen.delete(row.id);
      } else {
        this.ends.set(row.id, _ptInfo.nPlayerTitleTime);
        // Title 5 is filed under item 701109. A deletion leaves this entry in place, unlike the
        // one in `ends`.
        this.hasTitle.set(TITLE_ITEMS + row.id, row);
        // `INIT` and `MOD` are no news, and neither is a title that arrives before the player's
        // eyes.
        if (_uType === TitleType.ADD && !this.isOpen) this.unseen.add(row.id);
      }
    }
    this.showNews(RDType.TITLE, this.unseen.size > 0);
    // The end time travels as `itemcount`; `titleBonus` reads only `itemid`.
    CardTool.setOwned(titleBonus, { titles: [...this.ends].map(([itemid, itemcount]) => ({ itemid, itemcount })) });
    this.redraw();
  }

  /**
   * The answer comes under the same command as the request.
   */
  private takeWorn({ titleId }: stOPCretsTitleShow): void {
    this.usedTitle = titleId;
    this.redraw();
    FeatureTool.updateMyUIModel();
    SysRef.roleInfoManager.refreshTitle();
  }

  getTitleTpl(id: number): TitleTpl | null {
    return TitleTpl.peek(id) ?? null;
  }

  /** What the player's titles add to the idle hunt, in ten-thousandths. */
  getExtraValByType(kind: number = HuntBonus.GOLD): number {
    return huntBonusOf(this.ends.keys(), kind);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { tabBnt, btnChange } = this.view;
    const kinds: string[] = [];
    // Types count from 1 and tabs from 0, so type 3 names the tab at index 2. The first row of a
    // type gives the name.
    for (const { type, typeName } of TitleTpl.all) kinds[type - 1] ??= typeName;
    tabBnt.labels = kinds.join(',');
    tabBnt.selectedIndex = 0;
    tabBnt.on('change', this, this.showOtherKind);
    btnChange.on('tap', this, this.reqWearTitle);
  }

  override afterOpen(): void {
    this.unseen.clear();
    this.showNews(RDType.TITLE, false);
  }

  protected get list() {
    return this.view.listTitle;
  }

  protected entries(): TitleEntry[] {
    const has = ({ time }: TitleEntry) => Number(time !== undefined);
    // The worn title comes first, then the owned ones, then the rest, each group in the table's
    // order. `filter` makes a new array, so sorting doesn't disturb the table.
    return TitleTpl.all
      .filter(({ type }) => type === this.view.tabBnt.selectedIndex + 1)
      .map((tpl) => ({ tpl, time: this.ends.get(tpl.id), wear: tpl.id === this.usedTitle }))
      .sort((a, b) => Number(b.wear) - Number(a.wear) || has(b) - has(a) || a.tpl.order - b.tpl.order);
  }

  protected showSelected(entry: TitleEntry | undefined): void {
    const text = entry?.time === undefined ? Text.GO : entry.wear ? Text.TAKE_OFF : Text.WEAR;
    const { btnChange } = this.view;
    btnChange.label = StrTools.toStr(text);
    btnChange.gray =
      text === Text.GO && entry !== undefined && (isOffToday(entry.tpl) || GameAction.isClosed(entry.tpl.gameActionID));
  }

  // ---- what it sends ----

  private reqWearTitle(): void {
    const tpl = this.selected?.tpl;
    if (!tpl) return;
    // The worn title sends the same request with its own id, though the button then offers to take
    // it off.
    if (this.ends.has(tpl.id)) this.request(TitleCmd.REQ_WEAR_TITLE, { titleId: tpl.id });
    else if (isOffToday(tpl)) SendMsgTools.message('活动未开启');
    else GameAction.doAction(tpl.gameActionID);
  }
}
