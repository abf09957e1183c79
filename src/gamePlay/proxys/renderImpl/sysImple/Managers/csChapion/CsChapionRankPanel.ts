/*
 * Shows the championship's ranking in the shared RankWindow, which gets each new list through
 * updateRank. asPodium shapes an entry for the podium, while showRows fills the list below it and
 * the player's own row. Robots have the id 0 in both, as do entries without `cretinfo`.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stSvrChampionLeagueRank } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { kuafuguanjunsai6UI } from '#ui/kuafuguanjunsai6UI';
import { SysRef } from '../../SysRef.ts';
import { myFace } from '../arena/runtime/ArenaHead.ts';
import type { ArenaRankEntry } from '../arena/runtime/ArenaRankInfoItem.ts';
import type { Championship } from '../chapionship/Championship.ts';
import { CsChapionRwdTpl } from '../chapionship/ChapionRwdTpl.ts';
import { PODIUM, RankWindow } from '../chapionship/RankWindow.ts';
import { nameOf, type RankEntry } from '../rank/RankEntry.ts';
import { RankID } from '../rank/RankID.ts';
import { CsChapionCmd } from './CsChapionCmd.ts';

/** The ranking of the championship across the servers. */
export class CsChapionRankPanel extends RankWindow<kuafuguanjunsai6UI, stSvrChampionLeagueRank> {
  protected readonly prizes = CsChapionRwdTpl;
  protected readonly rankType = RankID.CS_CHAPION;

  constructor() {
    super(kuafuguanjunsai6UI, { free: true });
  }

  protected get man(): Championship {
    return SysRef.csChapionManager;
  }

  override initManager(): void {
    this.listen(CsChapionCmd.MSG_RANK, ({ rankInfos }) => this.updateRank(rankInfos));
  }

  /**
   * A robot gets 0 even if its entry carries an id, so that it is not taken for a player.
   */
  protected idOf({ robot, cretinfo }: stSvrChampionLeagueRank): Id {
    return robot ? 0 : (cretinfo?.onlyId ?? 0);
  }

  protected asPodium(entry: stSvrChampionLeagueRank, rank: number): RankEntry {
    const { cretinfo, nVal, scoreVal, robot } = entry;
    const { szName, bodyId } = cretinfo ?? {};
    return { type: RankID.CS_CHAPION, rank, onlyid: this.idOf(entry), robot, szName, bodyId, nVal, dwValue: scoreVal };
  }

  protected showRows(own: number): void {
    // Rows are made for all entries, the podium's included, before the list is cut. That keeps
    // `rank` equal to the place in the whole ranking, and lets `own` point at a player on the
    // podium: an `own` of 1 finds the row of rank 2.
    const rows = this.entries.map((entry, i): ArenaRankEntry => {
      const { szName = '', onlyId, headId, headFrameId: headframeid } = entry.cretinfo ?? {};
      const name = nameOf(szName, entry.robot ? 0 : (onlyId ?? 0));
      const { scoreVal: fightscore, nVal: racepoint } = entry;
      // without an id, a tap on the head says that there is no card to see
      return { name, headId, headframeid, fightscore, racepoint, rank: i + 1 };
    });
    const { id: onlyid, head, border: headframeid } = myFace();
    this.view.listRank.array = rows.slice(PODIUM);
    // Without a row at `own` the player counts as unranked, with rank -1 and his present power.
    // The spread comes first so that the id, face and name from the login replace those in the
    // ranking entry, which may be older.
    this.view.boxInfo.dataSource = {
      ...(rows[own] ?? { fightscore: MyLogicData.getCP(), rank: -1 }),
      onlyid,
      head,
      headframeid,
      name: LoginInfo.loginRole,
    };
  }
}
