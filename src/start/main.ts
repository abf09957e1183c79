import { startEngine } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { Corvane } from './Corvane.ts';

await startEngine({ canvas: document.querySelector('canvas')!, upright: !device.pc });
new Corvane(window as unknown as HostPage);
