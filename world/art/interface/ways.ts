// Ways: the bottom bar and the entrances into features.
import { features, places } from './emblems.ts';
import { down, flat, form, oval, plate, round, tint } from './paint.ts';
import { group, type Layer, margins, night, skin } from './skin.ts';

const dock = () =>
  skin(96, 120, margins(40, 8), [
    flat(plate(0, 0, 96, 120), '#0c0f20'),
    flat(plate(0, 3, 96, 117), down('#3a4273', [0.25, '#2b3159'], '#1b203c')),
    flat(plate(0, 0, 96, 3), down('#f4dfa6', '#a87a3c')),
    flat(plate(0, 4.5, 96, 1.2), '#d5deff', 0.25),
  ]);

/** The light under the bottom bar's open tab. */
const dockLight = () =>
  skin(128, 120, margins(8, 56), [
    flat(plate(0, 3, 128, 117), round(0.5, 0.86, 0.5, [0, '#ffcf7a', 0.7], [0.5, '#ffcf7a', 0.28], [1, '#ffcf7a', 0])),
    flat(plate(24, 0, 80, 4, 2), '#fff3c9'),
  ]);

/** A tab of the bottom bar; those not open stand in the evening. */
function dockTab(of: keyof typeof places, selected: boolean) {
  const evening = '0.62 0.12 0.04 0 0.02 0.05 0.66 0.05 0 0.03 0.05 0.1 0.72 0 0.07 0 0 0 1 0';
  const filter = selected ? '' : ` filter="${tint(evening)}"`;
  return skin(80, 80, null, [`<g transform="translate(5 5) scale(0.7)"${filter}>`, places[of], '</g>']);
}

/** The layers of a way into a feature: a drawing of 100 by 100 before a lamp of dark glass. */
export const entranceWith = (drawing: Layer): Layer => [
  flat(oval(48, 49, 44), night, 0.9),
  form(oval(48, 48, 41.5), '#d9b067', { depth: 2.5, line: 1 }),
  flat(oval(48, 48, 37.5), night) + flat(oval(48, 48, 36), round(0.5, 0.85, 0.9, '#6f7fc4', '#3d4780', '#262d57')),
  ['<g transform="translate(14.5 11) scale(0.67)">', drawing, '</g>'],
];

export const ways = {
  dock,
  'dock-light': dockLight,
  ...group('dock', places, (of) => dockTab(of, false)),
  ...Object.fromEntries(
    Object.entries(group('dock', places, (of) => dockTab(of, true))).map(([name, draw]) => [`${name}-on`, draw]),
  ),
  ...group('go', features, (to) => skin(96, 96, null, entranceWith(features[to]))),
};
