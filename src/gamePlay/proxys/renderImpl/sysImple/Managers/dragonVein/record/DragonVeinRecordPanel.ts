/*
 * Shows either a list of fights or a list of enemies, depending on the chosen tab. A tab change
 * sends the matching entry of `TABS` through the mine manager, and the answer comes back as one of
 * two commands, each with its own show method. Both end in `showList`, which makes one list
 * visible and shows its empty notice if it has no rows.
 */
import type { pbDragonVeinReturnFightRecords, pbDragonVeinReturnTheEmenys } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { longmai3UI } from '#ui/longmai3UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { DragonVeinCmd, DragonVeinCode, DragonVeinQueryType as Query, RecordType } from '../DragonVeinCmd.ts';
import { ATLAS, type Mine } from '../mineView.ts';

/** What each tab asks for. */
const TABS = [
  { querytype: Query.QT_COMPETE, parm1: RecordType.DEFENCE },
  { querytype: Query.QT_THEEMENYS },
  { querytype: Query.QT_COMPETE, parm1: RecordType.ATTACK },
];

/** The player's defences, his enemies, and his attacks. */
export class DragonVeinRecordPanel extends ManagerBase<longmai3UI> {
  constructor() {
    super(longmai3UI, { atlas: ATLAS, free: true });
  }

  override initManager(): void {
    this.listen(DragonVeinCmd.RET_FIGHT_RECORDS, (reply) => this.isOpen && this.showRecords(reply));
    this.listen(DragonVeinCmd.RET_THE_EMENYS, (reply) => this.isOpen && this.showEnemies(reply));
    // the page behind it marks enemies too
    this.onResult(DragonVeinCmd.REQ_DRAGON_VEIN, DragonVeinCode.DEL_SUCC, () => SysRef.dragonVeinManager.reqMainUI());
  }

  override initPanel(): void {
    // Index -1 finds no entry in `TABS`, so clearing the selection asks for nothing.
    this.view.tabRecord.on('change', this, (tab: number) => TABS[tab] && SysRef.dragonVeinManager.ask(TABS[tab]));
  }

  override afterOpen(): void {
    const { tabRecord, boxGuard, boxTheEmeny, boxEmptyTip, boxNoEnemies } = this.view;
    boxGuard.visible = boxTheEmeny.visible = boxEmptyTip.visible = boxNoEnemies.visible = false;
    // Cleared first so that choosing 0 is a change, and sends its request, even if that tab was
    // still selected.
    tabRecord.selectedIndex = -1;
    tabRecord.selectedIndex = 0;
  }

  private showRecords({ retType, records }: pbDragonVeinReturnFightRecords): void {
    const { listTheEmeny } = this.view;
    // `sort` works in place, so it gets a copy and the reply keeps its order. The newest fight
    // comes first, and each row carries `retType`, which its box needs to tell the sides apart.
    listTheEmeny.array = [...records].sort((a, b) => b.thetime - a.thetime).map((record) => ({ record, retType }));
    listTheEmeny.scrollTo(0);
    this.showList(false, records.length);
  }

  private showEnemies({ mineinfos }: pbDragonVeinReturnTheEmenys): void {
    const byEnemy = new Map<Id, Mine[]>();
    for (const mine of mineinfos) {
      const enemy = mine.guard?.guardinfo?.onlyId;
      // One row for each enemy, in order of first appearance: mines of A, B and A again give the
      // rows [A, A] and [B].
      if (enemy) byEnemy.set(enemy, [...(byEnemy.get(enemy) ?? []), mine]);
    }
    this.view.listGuard.array = [...byEnemy.values()];
    this.showList(true, byEnemy.size);
  }

  private showList(ofEnemies: boolean, rows: number): void {
    const { boxGuard, boxTheEmeny, boxEmptyTip, boxNoEnemies } = this.view;
    boxGuard.visible = ofEnemies;
    boxTheEmeny.visible = !ofEnemies;
    boxEmptyTip.visible = rows === 0 && !ofEnemies;
    boxNoEnemies.visible = rows === 0 && ofEnemies;
  }
}
