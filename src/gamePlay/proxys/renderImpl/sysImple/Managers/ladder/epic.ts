// What the modes on the second list of the cross-server hub have in common.
import { clock, type Label, type Sprite } from '#engine';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { SysRef } from '../../SysRef.ts';
import { ChapionShipCmd, CountdownType } from '../chapionship/ChapionShipCmd.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';

const OPEN_HUB = 68;
const TIME_LEFT = { days: '[day]天[hh]小时', hours: '[hh]:[mm]:[ss]' };
const DAY = 86_400_000;

export const isAvailable = (funcId: number): boolean => SysRef.funcopenManager.sysAvailable(funcId);

export function leadBackToHub(btnClose: Sprite): void {
  btnClose.on('tap', btnClose, () => GameAction.backTo(OPEN_HUB));
}

/**
 * The server tells the seconds that are left of the week's season at each login, each midnight, and when a season begins.
 * Then an open mode may `ask`, and a closed one as soon as it opens: its red dots need its state before its screen has been
 * seen.
 */
export function onSeasonPush(
  manager: ManagerBase,
  funcId: number,
  ask: () => void,
  take?: (seconds: number) => void,
): void {
  let isPushed = false;
  const askIfOpen = () => isPushed && isAvailable(funcId) && ask();
  manager.listen(ChapionShipCmd.ACT_OPEN, ({ nType, nCoutdownval }) => {
    if (nType !== CountdownType.ET_TIANTI) return;
    take?.(nCoutdownval);
    isPushed = true;
    clock.later(manager, askIfOpen);
  });
  // what is open is known only when a login has told how far the player has come
  manager.listen(UINotice.FUNC_CONDITION_INITED, askIfOpen);
  SysRef.funcopenManager.registerFunOpenListener(funcId, ask);
}

/** Counts down to a moment, in days while there are any; then it says `over` and calls `onEnd`. 0 stops it. */
export function countDownTo(
  end: number,
  label: Label,
  over = '',
  onEnd?: () => void,
  { days, hours } = TIME_LEFT,
): void {
  const show = (_: string, ms: number) => {
    label.text = ms > 0 ? formatByMiniSec(ms >= DAY ? days : hours, ms, true) : over;
  };
  const isAhead = end > serverTime();
  TimerServer.countDown(isAhead ? end : 0, label, null, onEnd, undefined, undefined, show);
  if (!isAhead) label.text = end ? over : '';
}
