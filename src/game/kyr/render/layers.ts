// How panels lie on each other.
import type { Sprite } from '#engine';
import { KYRRender } from './KYRRender.ts';

/** From the back to the front. */
const layers = (): Sprite[] => [KYRRender.myMain, KYRRender.myFloat, KYRRender.myTips, KYRRender.myAlert];

export const isLayer = (node: Sprite): boolean => layers().includes(node);

/** What stands on a layer and holds this: a panel, or the frame of a tab page. */
export function panelOf(node: Sprite): Sprite {
  return node.parent && !isLayer(node.parent) ? panelOf(node.parent) : node;
}

/** A tab page is as high as its frame. */
export function heightOf(view: Sprite): number {
  const panel = panelOf(view);
  const layer = panel.parent;
  return layer ? layers().indexOf(layer) + layer.children.indexOf(panel) / layer.children.length : -1;
}

/** How many others it lies in. */
export const depthOf = ({ parent }: Sprite): number => (parent ? 1 + depthOf(parent) : 0);
