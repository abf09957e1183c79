import type { View } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { pbFightTarget, stQueryRaceInfoRet } from '#game/kyr/netconnection/command';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { Framework } from '#vesk/framework/Framework';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { type ArenaChest, chestsAt } from './arenaRules.ts';
import { chestRows } from './ChestStrip.ts';

/** An arena in which some challenges a day are free, the others cost a ticket each, and a season's fights open chests. */
export abstract class TicketArena<UI extends View> extends ManagerBase<UI> {
  arenaInfo?: stQueryRaceInfoRet;

  /** The global parameter that names its ticket. */
  protected abstract readonly ticketGp: number;
  /** Its `ArenaBoxType`. */
  protected abstract readonly boxType: number;
  protected abstract get freeADay(): number;

  /** Each opening brings other rivals, and nobody should choose among the last ones until these are there. */
  override preOpen(): void {
    if (this.arenaInfo) this.arenaInfo = { ...this.arenaInfo, targets: [] };
  }

  /** Tells developers of rivals whose looks the server has left out. */
  protected checkRivals(rivals: readonly pbFightTarget[]): void {
    const ids = rivals.filter((one) => one.onlyid && !one.simpledisplayinfo).map(({ onlyid }) => onlyid);
    if (ids.length && Framework.getInstance().isDebug) AlertBox.show('提示', `玩家displayinfo没有 ??onlyid${ids}`);
  }

  get myrank(): number {
    return this.arenaInfo?.rankindex ?? 0;
  }

  get sucCount(): number {
    return this.arenaInfo?.querywin ?? 0;
  }

  get FightTime(): number {
    return this.arenaInfo?.fighttime ?? 0;
  }

  get freeLeft(): number {
    return Math.max(0, this.freeADay - (this.arenaInfo?.dayfreetime ?? 0));
  }

  get enough(): boolean {
    return this.freeLeft + this.tickets > 0;
  }

  get ticketIcon(): string {
    return String(ItemTpl.get(this.getGpV(this.ticketGp))!.icon);
  }

  protected get tickets(): number {
    return CoinType.getItemNum(this.getGpV(this.ticketGp));
  }

  protected get chests(): ArenaChest[] {
    return chestsAt(chestRows(this.boxType), this.FightTime, this.arenaInfo?.weekprizeindex ?? 0);
  }
}
