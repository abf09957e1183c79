/*
 * Shows the ranking as three podium boxes and a list below them, with a row for the player himself
 * and the state of his likes. `showPanel` stores the ranking and the arena's info before it opens
 * or redraws, since `draw` works from both and `beforeOpen` declines without a ranking. A
 * successful like needs no new query: `liked` enters it into a copy of the stored ranking and
 * draws that.
 */
import type { View } from '#engine';
import type {
  pbRaceWorshipRet,
  stQueryRaceInfoRet,
  stRaceListInfo,
  stRaceRankList,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jingjichang2UI } from '#ui/jingjichang2UI';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PanelSettings } from '../PanelSettings.ts';
import { type TopThreeBox, topThree } from '../rank/cells/TopThreeBox.ts';
import { ArenaCmd, ArenaGp, QueryType } from './ArenaCmd.ts';
import { ArenaRwdPanel } from './ArenaRwdPanel.ts';
import { seasonEndOf } from './arenaRules.ts';
import { myFace } from './runtime/ArenaHead.ts';

const PODIUM = 3;

/** What another layout of this ranking has to have. */
type ArenaRankView = View &
  Record<'box0' | 'box1' | 'box2', TopThreeBox> &
  Pick<jingjichang2UI, 'boxMyInfo' | 'btnRwd' | 'listRank'> &
  Partial<Pick<jingjichang2UI, 'labCount' | 'labTime'>>;

/** The ranking with its likes, as a page of the arena. Another arena's derives from it, with a layout and a place of its own. */
export class ArenaRankPanel extends ManagerBase<ArenaRankView> {
  private ranking?: stRaceRankList;
  private arenaInfo?: stQueryRaceInfoRet;

  constructor(
    uiClass: ViewClass<ArenaRankView> = jingjichang2UI,
    settings: PanelSettings = {
      dock: () => SysRef.arenaManager.view.boxRank,
      free: true,
      noShield: true,
      strict4Close: true,
    },
  ) {
    super(uiClass, settings);
  }

  /** What its button of rewards opens. */
  protected get man(): ManagerBase {
    return ArenaRwdPanel.getMe();
  }

  showPanel(ranking: stRaceRankList, arenaInfo?: stQueryRaceInfoRet): void {
    this.ranking = ranking;
    this.arenaInfo = arenaInfo;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override initManager(): void {
    this.listen(ArenaCmd.RET_WORSHIP, this.liked);
    this.listen(UINotice.MASTER_CP_CHANGE, this.redraw);
  }

  protected liked({ thecode, targetonlyid, worshiptime }: pbRaceWorshipRet): void {
    const { ranking } = this;
    // With the page closed, or before any ranking, the answer is dropped together with its
    // message.
    if (!ranking || !this.isOpen) return;
    SendMsgTools.msgByOper(ArenaCmd.RET_WORSHIP, thecode);
    if (thecode) return;
    // Works on copies, because the arena hands the same ranking to the rank manager too. The liked
    // row gains one, and its id joins `onlyids`, by which `draw` marks it as liked.
    const infos = ranking.infos.map((one) => (idOf(one) === targetonlyid ? { ...one, worship: one.worship + 1 } : one));
    this.ranking = { ...ranking, infos, worshiptime, onlyids: [...ranking.onlyids, targetonlyid] };
    this.redraw();
  }

  override askAnew(): void {
    SysRef.arenaManager.query(QueryType.REQ_RANK_INFO);
  }

  override beforeOpen(): boolean {
    return this.ranking !== undefined;
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, () => this.man.openMe());
  }

  override preOpen(): void {
    this.view.listRank.scrollTo(0);
  }

  override draw(): void {
    const { view } = this;
    const { infos, onlyids, mytimes, worshiptime } = this.ranking!;
    const likes = this.getGpV(ArenaGp.LIKES);
    // Once the likes are used up every row counts as liked: with a limit of 5, a `worshiptime` of
    // 5 marks even those he has never liked.
    const spent = worshiptime >= likes;
    const entries = infos.map((one, i) => ({ ...one, rank: i + 1, hasWorShip: spent || onlyids.includes(idOf(one)) }));
    for (const [i, box] of [view.box0, view.box1, view.box2].entries()) box.dataSource = topThree(entries)[i];
    // The first three stand on the podium, so with three entries or fewer the list is empty.
    view.listRank.array = entries.slice(PODIUM);
    const { id: onlyid, head: headId, border: headframe } = myFace();
    // Undefined if he isn't among the listed. His power then comes from his own data and his place
    // from the arena's info.
    const listed = entries.find((one) => one.onlyid === onlyid);
    view.boxMyInfo.dataSource = {
      onlyid,
      headId,
      headframe,
      name: MyLogicData.name,
      lev: MyLogicData.getLevel(),
      fightscore: listed?.fightscore ?? MyLogicData.getCP(),
      racepoint: this.arenaInfo?.racepoint,
      worship: mytimes,
      // the list ends long before the last place
      rank: listed?.rank ?? (this.arenaInfo?.rankindex || -1),
    };
    // Another layout may do without this label.
    if (view.labCount) view.labCount.text = `${worshiptime}/${likes}`;
    TimerServer.countDown(seasonEndOf(this.arenaInfo), this, view.labTime, null, '[hour]:[mm]:[ss]');
  }

  override afterOpen(): void {
    this.view.listRank.getScript(ListSlideUpComp)?.exe();
  }

  override afterClose(): void {
    const { box0, box1, box2 } = this.view;
    // The countdown is started anew by each `draw`, which also fills the podium boxes again after
    // they are emptied here.
    TimerServer.stopDown(this);
    for (const box of [box0, box1, box2]) box.dataSource = null;
  }
}

/**
 * Players go by `onlyid`, robots by `botid`. `liked` compares this with the id in the answer, so
 * it has to match what the arena's `like` sends.
 */
const idOf = ({ onlyid, botid }: stRaceListInfo): Id => onlyid || botid;
