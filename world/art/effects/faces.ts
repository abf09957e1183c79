// The big emoji of the chat: the lanterns of the small ones, each moving as its mood is. They keep within 80 × 80.

import { emojis } from '../interface/emoji.ts';
import type { EffectRecipe, Key, Size } from './effect.ts';
import { solid } from './moves.ts';

/**
 * A key without its time and opacity, which face adds.
 */
type Step = [x: number, y: number, size: Size, turn: number];

/** The steps of a motion are spread evenly over its time. */
const face = (mood: string, time: number, steps: Step[]): EffectRecipe => ({
  time,
  loop: true,
  // Four steps make five keys, at 0, 0.25, 0.5, 0.75 and 1, the last one repeating the first to
  // close the loop. The picture is only fetched here, so a mood without an emoji fails when the
  // effect is made, not when the module loads. X and y of -32 centre it on the anchor.
  parts() {
    const svg = emojis[`emoji-${mood}`]().svg.replace('<svg ', '<svg x="-32" y="-32" ');
    const keys = [...steps, steps[0]].map((step, i): Key => [i / steps.length, ...step, 1]);
    return [solid({ id: `fx-face-${mood}`, box: [-32, -32, 64, 64], svg }, keys, { smooth: 'both' })];
  },
});

/**
 * More steps in the same time mean a quicker motion. Where the last step equals the first, as in
 * faceLove, the face rests for one step before the loop begins again, here 200 ms.
 */
export const faces = {
  faceLaugh: face('laugh', 600, [
    [0, 3, [1.08, 0.92], 0],
    [0, -5, [0.96, 1.04], -6],
    [0, 3, [1.08, 0.92], 0],
    [0, -5, [0.96, 1.04], 6],
  ]),
  faceLove: face('love', 1000, [
    [0, 0, 0.94, 0],
    [0, 0, 1.1, 0],
    [0, 0, 0.98, 0],
    [0, 0, 1.1, 0],
    [0, 0, 0.94, 0],
  ]),
  faceStar: face('star', 1200, [
    [-3, 0, 1, -14],
    [0, -4, 1.08, 0],
    [3, 0, 1, 14],
    [0, -4, 1.08, 0],
  ]),
  faceCry: face('cry', 1100, [
    [0, 2, 1, -4],
    [0, -3, [0.97, 1.05], -4],
    [0, 2, 1, 4],
    [0, -3, [0.97, 1.05], 4],
    [0, 4, [1.05, 0.94], 0],
  ]),
  faceAngry: face('angry', 400, [
    [-3, 0, 1.04, -5],
    [3, 0, 1.08, 5],
    [-2, 0, 1.08, -3],
    [2, 0, 1.04, 3],
  ]),
  faceShock: face('shock', 1300, [
    [0, 2, 0.92, 0],
    [0, -3, [1, 1.12], 0],
    [0, 0, 1.06, -3],
    [0, 0, 1.06, 3],
    [0, 2, 0.92, 0],
  ]),
  faceSleep: face('sleep', 2600, [
    [0, 2, 0.98, 4],
    [1, 4, 1.03, 16],
  ]),
} satisfies Record<string, EffectRecipe>;
