/*
 * Measures what managers cost: the time in which the render leader handles 'gamePlayLoaded', and
 * the heap and waiting clock calls that a manager adds when it is only set up. The first row
 * starts the bundles before its clock runs; the second sets up thousands of small managers and
 * divides the growth among them.
 */
import { clock, startHeadless } from '#engine';
import { ManagerBase } from '#features/ManagerBase';
import { MailCmd } from '#features/mail/MailCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { gamePlay } from '#gamePlay/gamePlay';
import { activators } from '#start/activators';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import type { BenchRow } from './row.ts';
import { inTime, timed } from './rowInTime.ts';

const START_GOAL = 150;
const SIZE_GOAL = 2;
const MANY = 5_000;

/** Listens to as much as most features do. */
class Idle extends ManagerBase {
  override initManager(): void {
    this.listen(
      [
        LogicCmd.INFO_GAME_SERVER_ENTERED,
        LogicCmd.NEW_DAY,
        'baseLoadingOk',
        MailCmd.RET_MAIL_LIST,
        MailCmd.MSG_NEW_MAIL,
      ],
      this.redraw,
    );
    this.listen(['updateBagWealth', 'masterLevelChange', 'funcConditionInited'], this.redraw);
  }
}

/** Starts the bundles, but not the game: nothing is loaded. */
function startBundles(): void {
  startHeadless();
  Logger.getMe().level = 'warn';
  const framework = Framework.getInstance();
  framework.setProperty('system.log', 'warn');
  const { 'game.kyr.demo.Activator': _demo, ...others } = activators;
  framework.start(others);
}

export const rows: BenchRow[] = [
  inTime({
    name: 'the start of all managers',
    most: START_GOAL,
    async measure() {
      // Done outside `timed`, so that starting the bundles does not count towards the figure.
      startBundles();
      return timed(() => KYRRender._this.execute(new TotemNotice('gamePlayLoaded', gamePlay)));
    },
  }),
  {
    name: 'a manager whose panel was never opened',
    goal: `at most ${SIZE_GOAL} kB, and nothing that runs`,
    async run() {
      // Collecting first leaves only what is still reachable. The process has to expose `gc`, or
      // this call throws.
      const used = () => {
        globalThis.gc!();
        return process.memoryUsage().heapUsed;
      };
      const { pending } = clock;
      const before = used();
      const all = Array.from({ length: MANY }, () => new Idle().setUp());
      // `all` is read after `used()`, so the array is still held while the heap is measured. A
      // growth of 10,000,000 bytes over 5,000 managers gives 2 kB each, which just passes.
      const value = (used() - before) / all.length / 1000;
      // The row passes only if this is exactly 0, however small the managers are.
      const running = clock.pending - pending;
      return { value, text: `${value.toFixed(2)} kB, ${running} calls that wait`, ok: value <= SIZE_GOAL && !running };
    },
  },
];
