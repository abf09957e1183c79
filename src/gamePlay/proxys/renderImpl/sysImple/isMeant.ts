import { clock, pointer } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';

const TOO_QUICK = 56;
/** Who taps in vain once more within so long insists, in ms. */
const SOON = 600;
let deniedAt = Number.NEGATIVE_INFINITY;

/**
 * Whether the player means what can't be taken back. If not, nothing comes of his tap, and no window closes for it; who insists
 * is told to pause. `request` asks by itself. Who plays an effect first, or begins a series, asks before that.
 */
export const isMeant = (): boolean => pointer.isMeant || deny();

/**
 * Whether he has chosen what he taps: who taps twice for a choice of gems hasn't chosen the one that lies there. `request` asks
 * this by itself, too. Who leads elsewhere asks, so that one who claims one goal after the other stays when the way to the next
 * comes beneath his finger.
 */
export const isChosen = (): boolean => !pointer.strays || deny();

function deny(): false {
  pointer.inVain = true;
  const since = clock.now - deniedAt;
  if (since > 0 && since <= SOON) SendMsgTools.msgByID(TOO_QUICK);
  deniedAt = clock.now;
  return false;
}
