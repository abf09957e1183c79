import { startEngine } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { Corvane } from './Corvane.ts';

// who plays is asked while the drawing device is made ready
new Corvane(window as unknown as HostPage);
await startEngine({ canvas: document.querySelector('canvas')!, upright: !device.pc });
