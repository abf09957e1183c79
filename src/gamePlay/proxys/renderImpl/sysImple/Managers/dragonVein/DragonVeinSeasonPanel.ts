/*
 * Shows the server's time as text and marks it on a chart of the day, both worked out anew at each
 * draw.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { longmai11UI } from '#ui/longmai11UI';
import { ManagerBase } from '../ManagerBase.ts';
import { hourOf, Stage, stageAt } from './mineRules.ts';
import { ATLAS, param } from './mineView.ts';

/** Where the marker stands on the chart. */
const Row = { NIGHT: 151, DAWN: 252, FIRST: 460, SECOND: 790, LATE: 1012 };
const Hour = { DAWN: 6, DAY: 8 };

/**
 * The stage counts before the hour: outside the truce it alone picks 460 or 790. During the truce,
 * hour 5 gives 151, hours 6 and 7 give 252, and 8 or later gives 1012.
 */
function rowAt(sec: number): number {
  const [stage, hour] = [stageAt(sec, param), hourOf(sec)];
  if (stage !== Stage.TRUCE) return stage === Stage.FIRST ? Row.FIRST : Row.SECOND;
  if (hour < Hour.DAWN) return Row.NIGHT;
  return hour < Hour.DAY ? Row.DAWN : Row.LATE;
}

/** The stages of a day, and where in it the player is. */
export class DragonVeinSeasonPanel extends ManagerBase<longmai11UI> {
  constructor() {
    super(longmai11UI, { atlas: ATLAS, free: true, ages: true });
  }

  override draw(): void {
    this.view.imgTime.y = rowAt(serverTime());
    this.view.labTime.text = TimerServer.formatByMiniSec('[hh]时[mm]分', serverTime() * 1000);
  }
}
