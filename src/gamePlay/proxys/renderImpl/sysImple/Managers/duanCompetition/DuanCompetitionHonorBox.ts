import type { stHonourPlayer } from '#game/kyr/netconnection/command';
import { DuanCompetitionHonorBoxUI } from '#ui/cells/DuanCompetitionHonorBoxUI';
import { SysRef } from '../../SysRef.ts';
import { FigureSpot } from '../ladder/rivals.ts';

/** A place of honour, which may be empty. */
export class DuanCompetitionHonorBox extends DuanCompetitionHonorBoxUI<{ info?: stHonourPlayer }> {
  private spot!: FigureSpot;

  override onAwake(): void {
    this.spot = new FigureSpot(this.boxModel);
  }

  protected override showData({ info }: { info?: stHonourPlayer }): void {
    this.labName.text = info ? SysRef.othersManager.getPlatformName(info.myname, info.onlyId) : '';
    this.labNoTip.visible = !info;
    this.spot.show(info?.bodyId);
  }
}
