// Runs in the page before anybody asks for a picture: the engine with what every picture needs.
import * as engine from '#engine';
import { settle } from './settle.ts';

const { loader, startEngine } = engine;

async function open(): Promise<void> {
  loader.base = '/res/';
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  for (const face of ['text', 'title']) loader.load(`font/${face}.woff2`, { kind: 'font' });
  loader.load('res/atlas/ui/baseUI.json', { kind: 'atlas' });
  await settle();
}

Object.assign(globalThis, { engine, opened: open() });
