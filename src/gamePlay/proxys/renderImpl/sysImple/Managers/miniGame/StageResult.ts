import type { Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { jiesuan4UI } from '#ui/jiesuan4UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';

const Words = { NEXT: 1911, LAST: 584, AGAIN: 1912 };
const Light = { WON: 1028, LOST: 1029 };

/** Lets the light behind a result unfold in a box and then stay, in place of the former one. */
export function lightUp(box: Sprite, id: number, opening: string): void {
  for (const former of [...box.children]) former.destroy();
  ResGetTools.playSkEffect(box, id, opening)!.stopCb = (light) => light.changeMotion('loop', true);
}

/** How a stage of the tower or of the puzzles has ended, and the way on. */
export abstract class StageResult extends ManagerBase<jiesuan4UI> {
  protected abstract readonly won: boolean;
  protected abstract readonly hasNext: boolean;

  constructor() {
    super(jiesuan4UI, { free: true, single: false, strict4Close: true });
  }

  override afterOpen(): void {
    const { view, won } = this;
    view.boxWon.visible = won;
    view.boxLost.visible = !won;
    view.btnConfirm.label = StrTools.toStr(won ? (this.hasNext ? Words.NEXT : Words.LAST) : Words.AGAIN);
    SysRef.soundCtrl.playEffectSound(won ? EventSoundRes.SUCCESS : EventSoundRes.FAILED);
    lightUp(view.boxEff, won ? Light.WON : Light.LOST, 'show');
  }
}
