/*
 * Shows one stage of a path and opens its window on a tap.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AbysmCellUI } from '#ui/cells/AbysmCellUI';
import { AbysmMonPanel } from './AbysmMonPanel.ts';
import type { AbysmTpl } from './AbysmTpl.ts';

interface Stage {
  tpl: AbysmTpl;
  clear: boolean;
  /** The way to it is free. */
  cur: boolean;
}

/** A stage on one of the two paths. */
export class AbysmCell extends AbysmCellUI<Stage> {
  override onAwake(): void {
    // The stage is read at the tap, so it is the one that the cell holds then.
    this.on('tap', this, () => AbysmMonPanel.getMe().showMe(this.dataSource!.tpl));
  }

  protected override showData({ tpl, clear, cur }: Stage): void {
    this.labName.text = tpl.name;
    // The sign goes once the stage is cleared; until then it is gray while the way there is
    // closed.
    this.sign.visible = !clear;
    this.sign.gray = !cur;
    if (tpl.icon) this.sign.skin = getFullResUrl('uiAtlasClip', 'shengyuanhuilang', tpl.icon);
  }
}
