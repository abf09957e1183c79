/*
 * Draws one of the player's convoys in its three states and passes a tap on its start button to
 * `CBTransportPanel`. What it shows hangs on whether the convoy has left and how many seconds it
 * had left when last told.
 */
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { CBTransportBoxUI } from '#ui/cells/CBTransportBoxUI';
import { showMyHead } from '../../../rank/rankViews.ts';
import { CBTools } from '../CBTools.ts';
import { CBTransportPanel } from './CBTransportPanel.ts';
import { sumOf } from './convoyRules.ts';
import { type Convoy, hasLeft, showConvoy } from './convoyViews.ts';

/** A convoy of the player's: waiting for its escort, on its way, or back. */
export class CBTransportBox extends CBTransportBoxUI<Convoy> {
  override onAwake(): void {
    this.click.on('tap', this, () => CBTransportPanel.getMe().start(this.dataSource!));
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData(convoy: Convoy): void {
    const { task, tpl } = convoy;
    const { level, nLeftsec } = task;
    const isOut = hasLeft(task);
    showConvoy(this, convoy);
    this.click.visible = !isOut;
    this.boxCP.visible = isOut;
    this.time.visible = nLeftsec > 0;
    this.finish.visible = isOut && nLeftsec === 0;
    // Before departure the template's promised reward is shown, afterwards the sum of what the
    // task really carries.
    this.rwd1.text = isOut ? sumOf(task.prizeForPlayer) : (tpl?.playerRwd[0]?.dwCount ?? 0);
    this.rwd2.text = isOut ? sumOf(task.prizeForClan) : (tpl?.clanRwd[0]?.dwCount ?? 0);

    // `level` holds one result for each station passed. With one result, box 1 shows win or loss
    // and the player's head stands at 2; with three, no head is left to show.
    for (const [passed, n] of ([1, 2, 3] as const).entries()) {
      const result = level[passed];
      this[`win${n}`].visible = result !== undefined;
      if (result) this[`win${n}`].skin = CBTools.getSkin(result.val ? 'img_win.png' : 'img_lose.png');
      this[`boxHead${n}`].visible = isOut && passed === level.length;
      showMyHead(this[`head${n}`], this[`border${n}`]);
    }
  }
}
