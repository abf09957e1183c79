import { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { RDType } from '../redDot/RDType.ts';
import { ForeverCardPanel } from './ForeverCardPanel.ts';
import { HappyWeekManager } from './HappyWeekManager.ts';
import { OneYuanManager } from './OneYuanManager.ts';

/** The frame of three offers that are always there, and pay day by day once they are bought. */
export class WelfareForeverManager extends ActFrameManager {
  foreverGift!: OneYuanManager;
  foreverCard!: ForeverCardPanel;

  override initManager(): void {
    this.foreverGift = new OneYuanManager(this).setUp();
    this.foreverCard = new ForeverCardPanel(this).setUp();
    new HappyWeekManager(this).setUp();
  }

  override get buttonID(): number {
    return 37;
  }

  override get rdType(): number {
    return RDType.WELFARE_FOREVER;
  }
}
