import type { pbTowerEmengFightRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../../SysRef.ts';
import { getInsTpl } from '../../combat/CombatChlgManager.ts';
import { SeriesField } from '../../combat/SeriesField.ts';
import { MapActType } from '../../map/MapActType.ts';

/** The row of the tower's battles, for a floor on which none was fought. */
const USUAL_BATTLE = 2030;

/** Plays the battles of a nightmare floor. How it has ended comes with them, so no result is asked for. */
export class EmengTowerField extends SeriesField {
  private ending = { win: false, downIndex: 0, insid: USUAL_BATTLE };

  override initManager(): void {
    this.register(MapActType.EMENG_TOWER);
    this.endOpenPanel = this.tower = SysRef.emengTowerMan;
  }

  playerRec({ results, win, downIndex }: pbTowerEmengFightRet): void {
    const insid = results.find(({ fightresult }) => fightresult)?.fightresult?.insid ?? USUAL_BATTLE;
    const insTpl = getInsTpl(insid);
    this.ending = { win, downIndex, insid };
    if (insTpl) this.setFights(results, insTpl, true);
  }

  /** All floors share the name of the tower. */
  override get outcome(): string[] {
    return [`第${this.ending.downIndex}层`, ...super.outcome];
  }

  protected override handleSeriesFinish(): void {
    const { win, downIndex, insid } = this.ending;
    this.showOutcome(win, { rwds: SysRef.emengTowerMan.getTplByFloor(downIndex)?.firstRwd }, insid);
  }

  /** Who has left the battle for something else is not fetched back. */
  override checkCloseFieldRelative(): void {
    super.checkCloseFieldRelative(false);
  }
}
