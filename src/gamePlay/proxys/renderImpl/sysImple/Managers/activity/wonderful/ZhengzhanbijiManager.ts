/*
 * Shows the tasks of the campaign notes beside the player's stock of the currency they pay in. The
 * currency is read from the event's row at each opening. `afterOpen` binds the label to it and
 * `afterClose` releases the label, so the two have to stay paired.
 */
import { huodongzi4UI } from '#ui/huodongzi4UI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { TasksActivity } from '../base/TasksActivity.ts';

const Text = { INTRO: 1335, RESETS: 1336 };

/** The campaign notes: tasks that pay in a currency, which the event's row names. */
export class ZhengzhanbijiManager extends TasksActivity<huodongzi4UI> {
  protected readonly refreshText = Text.RESETS;

  constructor(id: number, frame: ActFrameManager) {
    super(huodongzi4UI, id, frame);
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.INTRO));
  }

  override afterOpen(): void {
    super.afterOpen();
    // The column must hold a bare number here, though the world boss reads the same column as a
    // list of items.
    const coin = Number(this.actControlTpl.orther);
    this.view.imgIconItem1.getScript(CoinIcon)!.coinType = coin;
    SysRef.othersManager.bindWealth(coin, this.view.labItemNum);
  }

  override afterClose(): void {
    SysRef.othersManager.releaseWealthOff(this.view.labItemNum);
  }
}
