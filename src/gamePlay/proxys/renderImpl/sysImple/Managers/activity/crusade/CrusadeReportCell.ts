/*
 * Fills one record of a fallen boss: the time, and two players with their deeds and prizes.
 */
import type { stTaofaRecordDetail } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { CrusadeReportCellUI } from '#ui/cells/CrusadeReportCellUI';

/**
 * Both deeds are worded with the boss's name, so whoever fills the list must add it to the record.
 */
type Kill = stTaofaRecordDetail & { boss: string };

/** The end of one boss. */
export class CrusadeReportCell extends CrusadeReportCellUI<Kill> {
  protected override showData({ nTime, boss, luckyer, luckyerPrize, killer, killerPrize }: Kill): void {
    // `nTime` is in seconds, and is turned into milliseconds here.
    this.time.text = TimerServer.formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', nTime * 1000);
    this.boxTakePart.dataSource = { who: luckyer, deed: `挑战${boss}`, prize: luckyerPrize };
    this.boxFinal.dataSource = { who: killer, deed: `终结${boss}`, prize: killerPrize };
  }
}
