/*
 * Shows the ranking that arrives with `MSG_RANK`, with a podium for the leaders and a list below
 * it. The message brings the entries and, separately, the display data of the top places; robots
 * carry neither and are filled in from `getRobot`. `RankWindow` keeps the entries, while the
 * methods here turn one entry into what the podium, the list or the player's own box can draw.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stCrsChampionRank, stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guanjunsai6UI } from '#ui/guanjunsai6UI';
import { SysRef } from '../../SysRef.ts';
import { getRobot } from '../arena/robots.ts';
import { myFace } from '../arena/runtime/ArenaHead.ts';
import type { ArenaRankEntry } from '../arena/runtime/ArenaRankInfoItem.ts';
import type { RankEntry } from '../rank/RankEntry.ts';
import { RankID } from '../rank/RankID.ts';
import type { Championship } from './Championship.ts';
import { ChapionRwdTpl } from './ChapionRwdTpl.ts';
import { ChapionShipCmd } from './ChapionShipCmd.ts';
import { PODIUM, RankWindow } from './RankWindow.ts';

const robotOf = ({ robot, ullOnlyId }: stCrsChampionRank) => (robot ? getRobot(ullOnlyId) : undefined);

/** The ranking of a server's championship. */
export class ChapionRankPanel extends RankWindow<guanjunsai6UI, stCrsChampionRank> {
  protected readonly prizes = ChapionRwdTpl;
  protected readonly rankType = RankID.CHAPION;
  private tops: readonly stSimpleDisplayInfo[] = [];

  constructor() {
    super(guanjunsai6UI, { free: true });
  }

  protected get man(): Championship {
    return SysRef.chapionshipManager;
  }

  override initManager(): void {
    this.listen(ChapionShipCmd.MSG_RANK, ({ rankInfos, tops }) => {
      // `asPodium` reads `tops`, so they are stored before the entries are handed on.
      this.tops = tops;
      this.updateRank(rankInfos);
    });
  }

  /**
   * A robot's `ullOnlyId` is a key for `getRobot`, not a player's id, so it is shown as 0.
   */
  protected idOf({ robot, ullOnlyId }: stCrsChampionRank): Id {
    return robot ? 0 : ullOnlyId;
  }

  /**
   * `rank` counts from 1, so rank 1 reads `tops[0]`. A `bodyId` of 0 counts as none and falls
   * through to the robot's.
   */
  protected asPodium(entry: stCrsChampionRank, rank: number): RankEntry {
    const [robot, top] = [robotOf(entry), this.tops[rank - 1]];
    return {
      type: RankID.CHAPIONSHIP,
      rank,
      onlyid: this.idOf(entry),
      szName: robot?.name ?? top?.myname ?? entry.szName,
      bodyId: top?.bodyId || robot?.bodyId,
      dwValue: entry.nVal,
    };
  }

  protected showRows(own: number): void {
    const rows = this.entries.map((entry, i): ArenaRankEntry => {
      const { szName: name, headId, headframeid, scoreVal: fightscore, nLev: lev, nVal: racepoint } = entry;
      const robot = robotOf(entry);
      const who = robot
        ? { name: robot.name, head: robot.head, lev: robot.lev, fightscore: robot.fightscore }
        : { name, headId, headframeid, lev, fightscore };
      return { ...who, onlyid: this.idOf(entry), racepoint, rank: i + 1 };
    });
    const { id: onlyid, head, border: headframeid } = myFace();
    const me = { onlyid, head, headframeid, name: LoginInfo.loginRole, lev: MyLogicData.getLevel() };
    // Ranks were given before the cut, so the first row of the list has rank `PODIUM + 1`.
    this.view.listRank.array = rows.slice(PODIUM);
    // `own` indexes the uncut rows, so a player on the podium is found too. An index outside them,
    // such as -1, gives a row made of his local data with rank -1.
    this.view.boxInfo.dataSource = rows[own] ?? { ...me, fightscore: MyLogicData.getCP(), rank: -1 };
  }
}
