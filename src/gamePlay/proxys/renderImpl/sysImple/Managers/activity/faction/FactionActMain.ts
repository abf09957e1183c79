/*
 * Sets up the three pages of the faction match window. The match and the exchange are kept in
 * fields, and FactionField and FactionFormatManager reach the match through the first of them; the
 * page for paying is set up without being kept.
 */
import type { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { FactionExchangeManager } from '../exchange/FactionExchangeManager.ts';
import { NewSerSuperCharge } from '../newSer/NewSerSuperCharge.ts';
import { FactionManager } from './FactionManager.ts';

/** The window of the faction match, its exchange, and the rewards for paying meanwhile. */
export class FactionActMain extends ActFrameManager<jingcaihuodongzhuUI> {
  /**
   * Assigned in initManager, like factionExchange, so neither may be read before that has run.
   */
  faction!: FactionManager;
  factionExchange!: FactionExchangeManager;

  override initManager(): void {
    this.faction = new FactionManager(FunID.FACTION, this).setUp();
    this.factionExchange = new FactionExchangeManager(FunID.FACTION_EXCHAGNGE, this).setUp();
    new NewSerSuperCharge(FunID.SUPERCHARGE_FACTION, this).setUp();
  }

  override get rdType(): number {
    return RDType.genType(FunID.FACTION, 0, 1);
  }

  override get buttonID(): number {
    return 18;
  }
}
