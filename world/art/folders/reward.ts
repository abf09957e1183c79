// @ts-nocheck
// The banners of the reward tracks, by the column 背景资源图.
import type { Shelf } from '../drawing.ts';
import { night, skin } from '../interface/skin.ts';
import { banner } from './activity.ts';

const TRACKS = [
  ['meadow', 'day', 'target'],
  ['desert', 'dusk', 'flag'],
  ['sky', 'day', 'rise'],
  ['city', 'dusk', 'command'],
  ['ice', 'dusk', 'crown'],
  ['city', 'night', 'gate'],
  ['lava', 'dusk', 'medal'],
  ['abyss', 'night', 'void'],
  ['forest', 'night', undefined],
];

/** A piece of the line of progress. It has no ends, so that the pieces of two levels meet without a seam. */
const rail = (colour) => () =>
  skin(
    16,
    8,
    null,
    `<rect width="16" height="8" fill="${night}"/><rect x="3" width="10" height="8" fill="${colour}"/>`,
  );

export default {
  'ui/baseUI': { 'track-rail': rail('#2a3058'), 'track-rail-on': rail('#f1d183') },
  icon: Object.fromEntries(TRACKS.map((track, i) => [`${9501471 + i}.jpg`, banner(...track, 236)])),
} satisfies Shelf;
