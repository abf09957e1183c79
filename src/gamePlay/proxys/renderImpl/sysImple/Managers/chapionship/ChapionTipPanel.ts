import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guanjunsai8UI } from '#ui/guanjunsai8UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ChapionRwdTpl } from './ChapionRwdTpl.ts';
import { ChapionEvent } from './ChapionShipCmd.ts';

/** It closes by itself after so many seconds. */
const STAYS = 10;

/** Calls the player to a championship, with what its champion gets. */
export class ChapionTipPanel extends ManagerBase<guanjunsai8UI> {
  protected readonly prizes = ChapionRwdTpl;
  protected readonly texts = { opened: 1399, goesOn: 1400 };
  private event = 0;

  constructor() {
    super(guanjunsai8UI, { atlas: 'pk.json', free: true, single: false });
  }

  /** For a `ChapionEvent`. */
  showMe(event: number): void {
    this.event = event;
    this.openMe();
  }

  protected openMan(): void {
    SysRef.chapionshipManager.openMe();
  }

  override initPanel(): void {
    const { listItems, btnCancel, btnGo } = this.view;
    listItems.array = this.prizes.all[0]?.rwd ?? [];
    btnCancel.on('tap', this, this.closeMe);
    btnGo.on('tap', this, () => {
      this.closeMe();
      this.openMan();
    });
  }

  override draw(): void {
    const { opened, goesOn } = this.texts;
    this.view.labTip.text = StrTools.toStr(this.event === ChapionEvent.ET_OPEN ? opened : goesOn);
  }

  override afterOpen(): void {
    TimerServer.countDown(STAYS, this, this.view.btnCancel.title, this.closeMe, '[ss]秒');
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }
}
