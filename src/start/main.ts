import { startEngine } from '#engine';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { Corvane } from './Corvane.ts';

await startEngine({ canvas: document.querySelector('canvas')! });
new Corvane(window as unknown as HostPage);
