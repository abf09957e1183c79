/*
 * Draws one rank on the ladder of ranks, framed by whether it has been reached.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { JueweiBoxUI } from '#ui/cells/JueweiBoxUI';
import type { JueweiTpl } from './JueweiTpl.ts';

/** A rank on the way up, with what reaching it gives. */
export class JueweiBox extends JueweiBoxUI<{ tpl: JueweiTpl; got: boolean }> {
  protected override showData({ tpl, got }: { tpl: JueweiTpl; got: boolean }): void {
    // Only the first item is shown; a rank without one has a grey frame, even when reached.
    const [reward] = tpl.rwd;
    this.imgFrame.skin = getFullResUrl('uiClip', 'juewei', got ? 'img_jh1.png' : 'img_jh0.png');
    this.imgFrame.gray = !reward;
    this.boxRwd.dataSource = reward;
    this.got.visible = got;
    this.labName.text = tpl.name;
  }
}
