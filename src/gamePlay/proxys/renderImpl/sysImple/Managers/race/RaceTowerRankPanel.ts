/*
 * Shows who has climbed highest in one element tower. Opening stores the camp and drops the
 * previous answer, the request carries that camp, and a reply is kept only if its type still
 * matches. Each draw rebuilds the rows from the kept reply, so drawing before it has come gives an
 * empty list.
 */
import type { etower_rank_single } from '#game/kyr/netconnection/command';
import { shilianzhita7UI } from '#ui/shilianzhita7UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { showClimbers } from '../practice/showClimbers.ts';
import { asEntries } from '../rank/RankEntry.ts';
import { RankID } from '../rank/RankID.ts';
import { RaceTowerCmd } from './RaceTowerCmd.ts';

/** Who has come highest in an element tower. */
export class RaceTowerRankPanel extends ManagerBase<shilianzhita7UI> {
  private camp = 0;
  private info?: etower_rank_single | null;

  constructor() {
    super(shilianzhita7UI, { free: true });
  }

  override initManager(): void {
    this.listen(RaceTowerCmd.RET_TOWER_RANK, ({ type, info }) => {
      // A reply for a tower opened earlier may arrive after the camp has changed; without this
      // test its rows would replace the right ones.
      if (type !== this.camp) return;
      this.info = info;
      this.redraw();
    });
  }

  showPanel(camp: number): void {
    this.camp = camp;
    this.info = undefined;
    this.openMe();
  }

  override draw(): void {
    const { view, info } = this;
    const tower = SysRef.raceTower;
    const records = (info?.rank ?? []).map(({ onlyid, name, special, head_id, head_fream, body_id, title_id }) => ({
      onlyid,
      name,
      record: special,
      headId: head_id,
      headframe: head_fream,
      bodyId: body_id,
      titleId: title_id,
    }));
    view.labTowerName.text = tower.towerName;
    // The player's floor comes from the reply if it names one, otherwise from the tower's own top
    // floor.
    showClimbers(view, asEntries(RankID.RACETOWER, records), info?.self?.special ?? tower.topFloor);
  }

  override afterOpen(): void {
    this.view.listRank.scrollTo(0);
  }

  override askServer(): void {
    this.sendRpcNotice(RaceTowerCmd.REQ_TOWER_RANK, { type: this.camp });
  }
}
