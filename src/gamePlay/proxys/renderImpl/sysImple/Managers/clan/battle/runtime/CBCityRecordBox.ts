/*
 * Shows a war log in which day headings and events share one row class, told apart by whether the
 * row has a time. As events differ in height, showLog gives the list a function that measures each
 * row in a spare cell.
 */
import type { stClanWarClanEvents } from '#game/kyr/netconnection/command';
import type { ASCellList } from '#game/kyr/render/sysTools/comp/ASCellList';
import { CBCityRecordBoxUI } from '#ui/cells/CBCityRecordBoxUI';
import { asDate } from '../city/cityWords.ts';
import { byDay, type LogRow } from '../city/warLog.ts';

const HEADING = 24;

/** A row of a log: a day, or an event. */
export class CBCityRecordBox extends CBCityRecordBoxUI<LogRow> {
  protected override showData(row: LogRow): void {
    const isDay = 'time' in row;
    this.time.visible = isDay;
    this.records.visible = !isDay;
    if (isDay) this.time.text = asDate('-[yy]-[momo]-[dd]-', row.time);
    else this.records.dataSource = row;
    // Comes last, because the height of an event is only known once its record has been filled in.
    this.height = isDay ? HEADING : this.records.height;
  }
}

/** Fills a list of such rows, day by day. */
export function showLog(list: ASCellList, events: readonly stClanWarClanEvents[]): void {
  // Set up once for each list, so later calls reuse the same spare cell.
  if (!list.asFun) {
    const spare = list.createCell() as CBCityRecordBox;
    list.asFun = (row: LogRow) => {
      spare.dataSource = row;
      return spare.height;
    };
  }
  list.array = byDay(events);
}
