import { startEngine } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { Corvane } from './Corvane.ts';

const page = window as unknown as HostPage;
const mustAsk = Boolean(page.gameArgsUrl);
// who plays is asked while the drawing device is made ready
if (mustAsk) new Corvane(page);
await startEngine({ canvas: document.querySelector('canvas')!, upright: !device.pc });
if (!mustAsk) new Corvane(page);
