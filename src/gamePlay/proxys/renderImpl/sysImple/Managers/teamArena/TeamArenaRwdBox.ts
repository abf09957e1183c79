/*
 * Shows one chest and gives its button two uses: a chest that is due is claimed through the team
 * arena manager, and for another one the preview is refreshed. The same isDue check drives the tap
 * and the tip mark, so the two agree.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TeamArenaRwdBoxUI } from '#ui/cells/TeamArenaRwdBoxUI';
import { SysRef } from '../../SysRef.ts';
import { type ArenaChest, isDue } from '../arena/arenaRules.ts';

/** A chest for so many matches. */
export class TeamArenaRwdBox extends TeamArenaRwdBoxUI<ArenaChest> {
  override onAwake(): void {
    this.btnRwd.on('tap', this, () => {
      if (isDue(this.dataSource!)) SysRef.teamArenaMan.reqRwd();
      else SysRef.teamArenaMan.refreshBoxRwdPreview(this);
    });
  }

  protected override showData(chest: ArenaChest): void {
    this.btnRwd.skin = getFullResUrl('uiACBase', chest.hasGet ? 'img_box1.png' : 'img_box.png');
    this.imgTipRwd.visible = isDue(chest);
    this.labCnt.text = chest.tpl.cnt;
  }
}
