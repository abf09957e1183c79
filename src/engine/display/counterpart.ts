import { AlphaMask, type BLEND_MODES, type Container, Graphics, StencilMask } from 'pixi.js';
import type { Blend, Drawn } from './Drawn.ts';

// What a sprite needs to be drawn by a node of the renderer.

interface Counterpart extends Container {
  owner: Drawn;
}

/** The renderer asks the sprite where it is, instead of keeping points of its own that watch each other. */
export function placeBy(owner: Drawn, node: Container): void {
  (node as Counterpart).owner = owner;
  node.updateLocalTransform = place;
}

function place(this: Container): void {
  (this as Counterpart).owner.writeTransform(this.localTransform);
}

/** Takes back what a view had from being a node. */
export function plain(view: Container): Container {
  view.updateLocalTransform = stay;
  view.visible = true;
  view.alpha = 1;
  view.blendMode = 'inherit';
  return view;
}

function stay(this: Container): void {
  this.localTransform.identity();
}

export function blendOf(blend: Blend): BLEND_MODES {
  return blend === 'normal' ? 'inherit' : blend;
}

/** The nodes on the stage that are blended in a way for which the renderer has to keep what lies behind. */
const overlays = new Set<Drawn>();

export function noteOverlay(node: Drawn): void {
  if (node.blend === 'overlay' && node.displayed) overlays.add(node);
  else overlays.delete(node);
}

/** Keeping it takes time, so nobody does it for what is hidden. */
export function showsOverlay(): boolean {
  for (const node of overlays) if (isToDraw(node)) return true;
  return false;
}

/** The masks on the stage. */
const masks = new Map<Drawn, Drawn>();

export function noteMask(mask: Drawn, masked: Drawn | undefined): void {
  if (masked && mask.displayed) masks.set(mask, masked);
  else masks.delete(mask);
}

/** Before a frame is drawn: the renderer mustn't look for a mask whose work isn't to be seen, as it hasn't prepared it. */
export function settleMasks(): void {
  for (const [mask, masked] of masks) mask.node.renderable = isToDraw(masked);
}

function isToDraw(node: Drawn): boolean {
  for (let one: Drawn | null = node; one; one = one.parent) if (one.buried) return false;
  return node.seen;
}

/** A drawn figure masks by its outline, which is cheap; a picture by how opaque it is. */
export function maskBy(node: Container): StencilMask | AlphaMask {
  return node instanceof Graphics ? new StencilMask({ mask: node }) : new AlphaMask({ mask: node });
}

/** Ends a mask. The renderer would leave the node unseen that did it. */
export function unmask(effect: StencilMask | AlphaMask): void {
  const { mask } = effect;
  effect.destroy();
  mask.renderable = true;
  mask.includeInBuild = true;
}
