import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { ChlgBookPanel } from './ChlgBookPanel.ts';

/** Where the bosses of the challenge book are fought. */
export class ChlgBossField extends CombatFieldBase {
  /** It is made with its field, so that it hears its messages from the start. */
  book!: ChlgBookPanel;

  override initManager(): void {
    this.register(MapActType.CHLG_BOOK);
    this.book = ChlgBookPanel.getMe();
    this.endOpenPanel = this.book;
  }

  protected override handleChlgStart(): void {
    SysRef.cardFormatManager.closeMe();
    this.book.closeMe();
  }
}
