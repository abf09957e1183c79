/*
 * Shows a guild with the number of its raidable convoys. A tap hands their indexes to
 * `CBTransportPlunderListPanel`, which asks the server for the details and opens when they arrive.
 */
import type { stClanTask } from '#game/kyr/netconnection/command';
import { CBTransportPlunderBoxUI } from '#ui/cells/CBTransportPlunderBoxUI';
import { nameOf } from '../../../rank/RankEntry.ts';
import { CBTransportPlunderListPanel } from './CBTransportPlunderListPanel.ts';

/** A guild with convoys on the road. */
export class CBTransportPlunderBox extends CBTransportPlunderBoxUI<stClanTask> {
  override onAwake(): void {
    this.plunder.on('tap', this, () => CBTransportPlunderListPanel.getMe().askToSee(this.dataSource!.taskIndexs));
  }

  protected override showData({ clanId, clanName, taskIndexs }: stClanTask): void {
    this.labName.text = nameOf(clanName, clanId, true);
    this.num.text = taskIndexs.length;
  }
}
