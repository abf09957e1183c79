import { clock } from '#engine';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Session } from '../notices.ts';
import type { ManagerBase } from './ManagerBase.ts';
import type { PanelSettings } from './PanelSettings.ts';

/** An open window asks the server again so often, as others go on meanwhile. */
const NEWS = 600_000;
const MINUTE = 60_000;
export const NEW_DAY = '新的一天开始了';

/** Keeps a panel true for as long as it stands open: others go on, texts that name a time age, days end, and the player rises. */
export class Upkeep {
  private readonly panel: ManagerBase;
  private readonly settings: PanelSettings;
  /** These end its waiting for midnight, and for a login. */
  private stopDays?: () => void;
  private stopLogins?: () => void;
  private stopRises?: () => void;

  constructor(panel: ManagerBase, settings: PanelSettings) {
    this.panel = panel;
    this.settings = settings;
  }

  /** From when the panel is asked for. Midnight is heard after all those who have been there before, so nothing of yesterday's is left. */
  awaitMidnight(): void {
    this.stopDays ??= this.panel.listen(Session.NEW_DAY, () => this.dayBegan());
  }

  /** The panel has opened. */
  begin(): void {
    clock.loop(NEWS, this, this.askAgain);
    if (this.settings.ages) clock.loop(MINUTE, this, this.timePassed);
    // a line that is lost over a battle's result leads back here, and what it asks before a login is lost, too
    this.stopLogins ??= this.panel.listen(Session.ENTERED, () => this.askAgain());
    // what a level opens or allows may lie in the very window from which it came, or has led to the payment for it
    const { MASTER_LEVEL_CHANGE, VIP_LEV_CHANGE } = UINotice;
    this.stopRises ??= this.panel.listen([MASTER_LEVEL_CHANGE, VIP_LEV_CHANGE], () =>
      clock.later(this, this.timePassed),
    );
  }

  end(): void {
    this.stopDays?.();
    this.stopLogins?.();
    this.stopRises?.();
    this.stopDays = this.stopLogins = this.stopRises = undefined;
    clock.cancelAll(this);
  }

  private askAgain(): void {
    if (this.panel.isOpen) this.panel.askAnew();
  }

  private timePassed(): void {
    this.panel.drawInPlace();
  }

  private dayBegan(): void {
    const { panel } = this;
    if (this.settings.forToday) {
      panel.closeWithAbove(NEW_DAY);
    } else if (panel.isOpen) {
      panel.askAnew();
      clock.later(this, this.timePassed);
    }
  }
}
