// The interface kit: every skin of the game by name, each a small SVG picture that stretches as its slices allow.
//
//   skins.window()     { svg, width, height, slice }, see skin.ts
//
// Night is calm, light is where one taps: panels stay indigo and quiet, and gold is kept for what can be pressed, what is
// selected and what is a title.
import type { Recipe } from '../drawing.ts';
import { buttons } from './buttons.ts';
import { controls } from './controls.ts';
import { emojis } from './emoji.ts';
import { frames } from './frames.ts';
import { honours } from './honours.ts';
import { marks } from './marks.ts';
import { panels } from './panels.ts';
import { stands } from './stands.ts';
import { things } from './things.ts';
import { ways } from './ways.ts';

export const skins: Record<string, Recipe> = {
  ...panels,
  ...buttons,
  ...controls,
  ...marks,
  ...frames,
  ...stands,
  ...honours,
  ...things,
  ...emojis,
  ...ways,
};
