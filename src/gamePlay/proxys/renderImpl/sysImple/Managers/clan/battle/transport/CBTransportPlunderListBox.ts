/*
 * Draws one convoy as a target, with its guild supplies and what a raid would take of them: half,
 * rounded down, so 50 of 101. A tap goes to the list panel's `raid`.
 */
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { CBTransportPlunderListBoxUI } from '#ui/cells/CBTransportPlunderListBoxUI';
import { CBTransportPlunderListPanel } from './CBTransportPlunderListPanel.ts';
import { CBTransportPlunderPanel } from './CBTransportPlunderPanel.ts';
import { lootOf, sumOf } from './convoyRules.ts';
import { type Convoy, showConvoy } from './convoyViews.ts';

/** A convoy that can be raided. */
export class CBTransportPlunderListBox extends CBTransportPlunderListBoxUI<Convoy> {
  override onAwake(): void {
    this.plunder.on('tap', this, () => CBTransportPlunderListPanel.getMe().raid(this.dataSource!));
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData(convoy: Convoy): void {
    const supplies = sumOf(convoy.task.prizeForClan);
    showConvoy(this, convoy);
    this.rwd1.text = supplies;
    this.rwd2.text = lootOf(supplies);
    // Gray is a look and no lock: `raid` checks the number again and tells the player.
    this.plunder.gray = !CBTransportPlunderPanel.getMe().plunderNum;
  }
}
