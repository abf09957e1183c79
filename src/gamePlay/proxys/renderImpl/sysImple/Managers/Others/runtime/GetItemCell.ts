import { Box, type Label } from '#engine';
import { PfApi } from '#pf/PfApi';
import { SysRef } from '../../../SysRef.ts';
import type { GetItemTpl } from '../../item/tpl/GetItemTpl.ts';
import { GameAction } from '../GameAction.ts';

/** One way to get an item. A tap goes there, unless that is still closed: then it says why. */
export class GetItemCell extends Box {
  private way?: GetItemTpl;

  override set dataSource(way: GetItemTpl | null) {
    this.visible = Boolean(way);
    if (!way) return;
    this.way = way;
    this.on('tap', this, this.go);
    const reason = SysRef.funcopenManager?.sysAvailable(way.funid, false, true) ?? '';
    this.getChild<Label>('textWay')!.text = way.desc;
    const openDesc = this.getChild<Label>('openDesc')!;
    openDesc.visible = reason !== '';
    openDesc.text = reason;
    this.getChild('btnGoto')!.visible = !reason && PfApi.getMe().canPay();
  }

  private go(): void {
    if (this.getChild('btnGoto')!.visible) GameAction.doAction(this.way!.id);
  }
}
