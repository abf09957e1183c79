// The developers' tools. Only a start in debug mode fetches this, before the managers are made.

import { KeyboardManager } from '#features/KeyboardManager';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { DevCmder } from './DevCmder.ts';
import { debugKey } from './debugKey.ts';
import { printErrors } from './errorDigest.ts';
import { showVideo } from './pageOverlays.ts';

import './gameTool/GameTool.ts';

KeyboardManager.debugKey = debugKey;

// what is run by name from the console
Object.assign(globalThis, {
  DevCmder,
  showVideo,
  /** The type errors of the day that the launch arguments name, each to the end of its line. */
  filterError: () => printErrors(LaunchConfig.text('errorLogDay'), 0, '--->TypeError:', (line, at) => line.slice(at)),
});
