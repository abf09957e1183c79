import { Box, type CheckBox, type Label } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { statusRow } from '../combat/skillRows.ts';
import { BuffTips } from '../godCast/BuffTips.ts';

interface Buff {
  id: number;
  level: number;
  /** Of one that the player may grant the boss. */
  chosen?: boolean;
  toggle?(): void;
}

/** A status of the enemies, in "icon" and "labName"; with "checkSel" where it is the player's choice. */
export class AbysmBuffCell extends Box<Buff> {
  override onAwake(): void {
    this.getChild('icon')!.on('tap', this, () => {
      const { id, level } = this.dataSource!;
      BuffTips.getMe().showMe({ dwBaseId: id, dwLevel: level });
    });
    this.getChild('checkSel')?.on('tap', this, () => this.dataSource!.toggle?.());
  }

  protected override showData({ id, level, chosen = false }: Buff): void {
    const status = statusRow(id, level);
    this.getChild<IconApe>('icon')!.resID = String(status?.icon ?? '');
    this.getChild<Label>('labName')!.text = status?.name ?? '';
    const check = this.getChild<CheckBox>('checkSel');
    if (check) check.selected = chosen;
  }
}
