import type { Button } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stRaceListInfo } from '#game/kyr/netconnection/command';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { RankBox } from '../../rank/cells/RankBox.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { askCard } from './ArenaHead.ts';

/** Somebody in a ranking. Place -1 is none. */
export interface ArenaRankEntry extends Partial<stRaceListInfo> {
  rank: number;
  hasWorShip?: boolean;
  /** Of a robot that has no `botid`. */
  head?: number;
  headframeid?: number;
}

/**
 * A row of a ranking with "labRank", "imgRank", "labName" and "imgHead". A layout of its own has those of the others that it
 * wants: "imgPortBorder", "labLev", "labCP", "labScore", "labGood" and "btnGood".
 */
export class ArenaRankInfoItem extends RankBox<ArenaRankEntry> {
  override onAwake(): void {
    this.getChild('imgHead')!.on('tap', this, () => askCard(this.dataSource!.onlyid ?? 0));
    this.getChild('btnGood')?.on('tap', this, this.like);
  }

  protected override showData(entry: ArenaRankEntry): void {
    const { rank, name = '', onlyid = 0, botid, head, headId, hasWorShip } = entry;
    this.showPlace(rank);
    this.write('labName', nameOf(name, onlyid));
    this.write('labGood', entry.worship ?? 0);
    this.write('labCP', String(entry.fightscore ?? 0));
    this.write('labScore', entry.racepoint ?? 0);
    this.write('labLev', entry.lev ?? '');
    this.getChild<IconApe>('imgHead')!.resID = botid ? this.robotIcon(botid) : FeatureTool.getIcon(head || headId);
    FeatureTool.setCosPortBorder(this.getChild<IconApe>('imgPortBorder'), entry.headframeid ?? entry.headframe);
    const button = this.getChild<Button>('btnGood');
    if (button) button.gray = button.disabled = Boolean(hasWorShip) || onlyid === LoginInfo.loginOnlyID;
  }

  protected robotIcon(botid: number): string {
    return SysRef.othersManager.getBotIcon(botid);
  }

  protected like(): void {
    SysRef.arenaManager.like(this.dataSource!);
  }
}
