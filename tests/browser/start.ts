import { stage, startEngine } from '#engine';

// all files share one page: a canvas is slow to open without a graphics card
if (!document.querySelector('canvas')) {
  const canvas = document.body.appendChild(document.createElement('canvas'));
  canvas.style.cssText = 'position: fixed; width: 75px; height: 133.4px';
  await startEngine({ canvas, byHand: true });
}
// what the file before has left there
stage.removeChildren();
