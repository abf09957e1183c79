import { advance, loader } from '#engine';
import type { ManagerBase } from '#features/ManagerBase';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { Screen } from '../../src/engine/display/Screen.ts';
import { drawNothing } from './bare-page.ts';
import { closedPanels } from './rowOfPanels.ts';

drawNothing();

const FRAME = 1000 / 60;
/** So many frames after the last file has come a window is complete. */
const QUIET = 12;
const PATIENCE = 200;

function timed(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

let drawing = 0;
const { draw } = Screen.prototype;
Screen.prototype.draw = function () {
  drawing += timed(() => draw.call(this));
};

/** How long a frame takes without its drawing. */
function frame(): number {
  drawing = 0;
  return timed(() => advance(FRAME)) - drawing;
}

/** Gives the longest frame until it is complete, in ms, or nothing if it may not open. */
async function open(panel: ManagerBase): Promise<number | undefined> {
  let longest = timed(() => panel.openMe());
  let hasOpened = false;
  for (let left = PATIENCE, quiet = 0; left && quiet < QUIET; left--) {
    longest = Math.max(longest, frame());
    quiet = loader.pending || panel.isComing ? 0 : quiet + 1;
    hasOpened ||= panel.isOpen;
    await new Promise((next) => setTimeout(next, 2));
  }
  return hasOpened ? longest : undefined;
}

/** Opens every window for the first time; gives the longest frame of each by its manager's name. */
async function openAll(backwards: boolean): Promise<Record<string, number>> {
  const longest: Record<string, number> = {};
  const panels = closedPanels(SysRef);
  for (const panel of backwards ? panels.reverse() : panels) {
    const ms = await open(panel);
    if (ms !== undefined) longest[panel.constructor.name] = ms;
    panel.closeMe();
    await visitor.pass(300);
    await visitor.turnAway();
  }
  return longest;
}

Object.assign(globalThis, { openAll });
