/*
 * Draws one floor in the list of the elemental realm and answers taps on it. showData fills the
 * box from a step, and the button hands the current step to the manager, which decides between a
 * fight, a sweep and a purchase. A tap on the box of a floor that is too strong brings a message
 * with the recommended power.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { EleInsBoxUI } from '#ui/cells/EleInsBoxUI';
import { SysRef } from '../../SysRef.ts';
import type { Step } from '../training/dungeonSteps.ts';
import { showStep } from '../training/showStep.ts';
import type { EleInsTpl } from './EleInsTpl.ts';

const TOO_WEAK_TEXT = 336;

/** A floor of the elemental realm. */
export class EleInsBox extends EleInsBoxUI<Step<EleInsTpl>> {
  override onAwake(): void {
    this.btnChlg.on('tap', this, () => SysRef.eleInsManager.enter(this.dataSource!));
    // a greyed button lets taps through, the items have their own
    this.on('tap', this, ({ target }) => {
      if (target === this && this.dataSource?.state === 'tooStrong')
        SendMsgTools.msgByID(TOO_WEAK_TEXT, [this.dataSource.tpl.recCp]);
    });
  }

  protected override showData(step: Step<EleInsTpl>): void {
    const { res, name, firstRwd, wipeRwd, recCp } = step.tpl;
    this.diffLab.skin = getFullResUrl('uiAtlasClip', 'yuansumijing', `${res}.png`);
    this.labTitle.html = StrTools.formatHTML(name);
    // A passed floor shows what a sweep brings, any other what its first clearing brings.
    this.listRwd.array = step.state === 'passed' ? wipeRwd : firstRwd;
    showStep(this, step, recCp, SysRef.eleInsManager.maySweep);
  }
}
