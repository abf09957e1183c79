// Where the player was when he asked for something. An answer that opens a window mustn't call him away from anywhere else.
import { clock } from '#engine';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { PanelManager } from '#game/kyr/render/PanelManager';
import { UIStage } from '#game/kyr/render/UIStage';

/**
 * What tells, from now on, whether the player is still here, with nothing else before him. What closes or opens with his tap
 * doesn't count, nor does what he only has to read.
 */
export function watchPlace(): () => boolean {
  const stage = UIStage.getInstance();
  let isHere = () => true;
  const look = () => {
    const { topPanel, coming } = stage;
    const counts = (panel: PanelManager) => panel !== coming && !stage.isSpecial(panel);
    isHere = () => topPanel?.displayed !== false && !stage.panelsAbove(topPanel).some(counts);
  };
  clock.later(look, look);
  return () => isHere();
}

const questions = new Map<RequestId, () => boolean>();

/** Notes where the player is as a command is sent. */
export function noteQuestion(cmd: RequestId): void {
  questions.set(cmd, watchPlace());
}

/** Whether he is still where he was when this command was last sent. */
export const isWhereAsked = (cmd: RequestId): boolean => questions.get(cmd)?.() ?? false;
