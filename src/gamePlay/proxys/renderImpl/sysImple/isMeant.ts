import { clock, pointer, type Weight } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UIStage } from '#game/kyr/render/UIStage';

const TOO_QUICK = 56;
/** Who still taps in vain after so long insists, in ms: who only goes on with what he does is heard before that. */
const SOON = 600;
let deniedAt = Number.NEGATIVE_INFINITY;
/** Since then each of his taps was in vain, or he was last told. */
let deniedSince = deniedAt;

/**
 * Whether the player means what he is about to do: by default something that can't be taken back. If not, nothing comes of his
 * tap, and no window closes for it; who insists is told to pause. `request` asks by itself. Who plays an effect first or begins a
 * series asks before that, and so does what needs no request but is another thing now, beneath the same finger: a button that
 * led to a reward and now leads elsewhere, or the next in a row that has moved up.
 */
export function isMeant(weight: Weight = 'heavy'): boolean {
  const { now } = clock;
  if (pointer.means(weight) && !(weight === 'heavy' && awaitsNews())) {
    deniedAt = Number.NEGATIVE_INFINITY;
    return true;
  }
  pointer.inVain = true;
  if (now - deniedAt > SOON) deniedSince = now;
  deniedAt = now;
  if (now - deniedSince >= SOON) {
    SendMsgTools.msgByID(TOO_QUICK);
    deniedSince = now;
  }
  return false;
}

/** What he has won, be it after an effect, is still to open. He can't want to pay for more before he has seen it. */
const awaitsNews = () => pointer.tapped !== undefined && UIStage.getInstance().coming?.tellsGain === true;
