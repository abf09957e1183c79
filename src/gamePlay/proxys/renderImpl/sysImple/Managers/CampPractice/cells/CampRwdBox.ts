import { getFullResUrl } from '#game/resource/loader/ResType';
import { CampRwdBoxUI } from '#ui/cells/CampRwdBoxUI';
import { SysRef } from '../../../SysRef.ts';
import type { CampPracticeTpl } from '../CampPracticeTpl.ts';

interface Stop {
  row: CampPracticeTpl;
  canGet: boolean;
  hasGet: boolean;
}

/** A reward on the track of a floor. A tap claims one that is due, and shows the tip of any other. */
export class CampRwdBox extends CampRwdBoxUI<Stop> {
  override onAwake(): void {
    this.boxClaim.on('tap', this, () => SysRef.campPrac.claim(this.dataSource!.row));
  }

  protected override showData({ row, canGet, hasGet }: Stop): void {
    this.imgCtn.dataSource = row.firstRwd[0]!;
    this.labWave.text = `第${row.wave}波`;
    this.imgPoint.skin = getFullResUrl('uiAtlasClip', 'fuben', `img_jieduan (${canGet ? 2 : 1}).png`);
    this.imgMark.visible = canGet;
    this.imgGot.visible = hasGet;
    this.boxClaim.visible = canGet && !hasGet;
  }
}
