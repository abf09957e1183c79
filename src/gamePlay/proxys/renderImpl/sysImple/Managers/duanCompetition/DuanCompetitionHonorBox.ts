import type { stHonourPlayer } from '#game/kyr/netconnection/command';
import { DuanCompetitionHonorBoxUI } from '#ui/cells/DuanCompetitionHonorBoxUI';
import { SysRef } from '../../SysRef.ts';
import { FigureSpot } from '../ladder/rivals.ts';

interface Honour {
  /** Null for nobody, undefined until that is known. */
  info?: stHonourPlayer | null;
}

/** A place of honour, which may be empty. */
export class DuanCompetitionHonorBox extends DuanCompetitionHonorBoxUI<Honour> {
  private spot!: FigureSpot;

  override onAwake(): void {
    this.spot = new FigureSpot(this.boxModel);
  }

  protected override showData({ info }: Honour): void {
    this.labName.text = info ? SysRef.othersManager.getPlatformName(info.myname, info.onlyId) : '';
    this.labNoTip.visible = info === null;
    this.spot.show(info?.bodyId);
  }
}
