import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { CBTransportBoxUI } from '#ui/cells/CBTransportBoxUI';
import { showMyHead } from '../../../rank/rankViews.ts';
import { CBTools } from '../CBTools.ts';
import { CBTransportPanel } from './CBTransportPanel.ts';
import { sumOf } from './convoyRules.ts';
import { type Convoy, showConvoy } from './convoyViews.ts';

/** A convoy of the player's: waiting for its escort, on its way, or back. */
export class CBTransportBox extends CBTransportBoxUI<Convoy> {
  override onAwake(): void {
    this.click.on('tap', this, () => CBTransportPanel.getMe().start(this.dataSource!));
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData(convoy: Convoy): void {
    const { task, tpl } = convoy;
    const { level, nLeftsec } = task;
    const hasLeft = nLeftsec > 0 || level.length > 0;
    showConvoy(this, convoy);
    this.click.visible = !hasLeft;
    this.boxCP.visible = hasLeft;
    this.time.visible = nLeftsec > 0;
    this.finish.visible = hasLeft && nLeftsec === 0;
    this.rwd1.text = hasLeft ? sumOf(task.prizeForPlayer) : (tpl?.playerRwd[0]?.dwCount ?? 0);
    this.rwd2.text = hasLeft ? sumOf(task.prizeForClan) : (tpl?.clanRwd[0]?.dwCount ?? 0);

    for (const [passed, n] of ([1, 2, 3] as const).entries()) {
      const result = level[passed];
      this[`win${n}`].visible = result !== undefined;
      if (result) this[`win${n}`].skin = CBTools.getSkin(result.val ? 'img_win.png' : 'img_lose.png');
      this[`boxHead${n}`].visible = hasLeft && passed === level.length;
      showMyHead(this[`head${n}`], this[`border${n}`]);
    }
  }
}
