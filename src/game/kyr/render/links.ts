// How a link leads to a panel that may be open already, beneath others.
import { frameOf, type PanelManager } from './PanelManager.ts';
import { UIStage } from './UIStage.ts';

/** Whom a deed asks to open, also those who are open already or still to be loaded. */
export function askedBy(deed: () => void): PanelManager[] {
  const stage = UIStage.getInstance();
  const asked: PanelManager[] = [];
  const note = (panel: PanelManager) => asked.push(panel);
  stage.on('ask', asked, note);
  try {
    deed();
  } finally {
    stage.off('ask', asked, note);
  }
  return asked;
}

/**
 * Follows a link, and gives what that gives. The player is back where he was when he closes the panels that it asks for. Only if
 * these or their frames were open already, whatever else lay above them closes.
 */
export function followLink<Result>(link: () => Result): Result {
  let result!: Result;
  const stage = UIStage.getInstance();
  const before = stage.panelsAbove();
  const frames = askedBy(() => {
    result = stage.origins.leadOn(link, stage.whereabouts);
  }).map(frameOf);
  const lowest = Math.max(0, ...frames.map((frame) => before.indexOf(frame)));
  for (const panel of before.slice(0, lowest)) if (!frames.includes(frameOf(panel))) panel.closeMe();
  return result;
}
