import type { View } from '#engine';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { PanelSettings } from '../../PanelSettings.ts';

/** A window over an event that shows what it is handed. It doesn't outlast the day. */
export abstract class EventWindow<Kind extends View, Data> extends ManagerBase<Kind> {
  /** It is there whenever the window is open. */
  protected shown!: Data;

  constructor(uiClass: ViewClass<Kind>, settings?: PanelSettings) {
    super(uiClass, { free: true, forToday: true, ...settings });
  }

  override beforeOpen(): boolean {
    return this.shown !== undefined;
  }

  protected show(data: Data): void {
    this.shown = data;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }
}
