// Where the player was when he asked for something. An answer that opens a window mustn't call him away from anywhere else.
import { clock } from '#engine';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { PanelManager } from '#game/kyr/render/PanelManager';
import { UIStage } from '#game/kyr/render/UIStage';
import { tabsIn } from './Managers/tabsAndBars.ts';

/**
 * What tells, from now on, whether the player is still here, on the same tab and with nothing else before him. What closes or
 * opens with his tap doesn't count, nor does what he only has to read, or what comes with the answer to an earlier question.
 */
export function watchPlace(): () => boolean {
  const stage = UIStage.getInstance();
  let isHere = () => true;
  const look = () => {
    const { topPage, coming } = stage;
    // what he calls forth from beneath covers the place as a new window does
    const before = stage.panelsAbove(topPage);
    const counts = (panel: PanelManager) =>
      stage.wasTappedFor(panel) && !before.includes(panel) && panel !== coming && !stage.isSpecial(panel);
    const tabs = (topPage ? tabsIn(topPage) : []).map((tab) => ({ tab, index: tab.selectedIndex }));
    isHere = () =>
      topPage?.displayed !== false &&
      tabs.every(({ tab, index }) => tab.selectedIndex === index) &&
      !stage.panelsAbove(topPage).some(counts);
  };
  clock.later(look, look);
  return () => isHere();
}

const questions = new Map<RequestId, () => boolean>();
let isOpening = false;

/** Notes where the player is as a command is sent. */
export function noteQuestion(cmd: RequestId): void {
  if (!isOpening) questions.set(cmd, watchPlace());
}

/** `opened` asks for what the window shows. That isn't what the player waits for, though many questions share a command. */
export function askOnOpening(opened: () => void): void {
  isOpening = true;
  try {
    opened();
  } finally {
    isOpening = false;
  }
}

/** Whether he is still where he was when he last sent this command. */
export const isWhereAsked = (cmd: RequestId): boolean => questions.get(cmd)?.() ?? false;
