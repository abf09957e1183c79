// The banners of the reward tracks, by the column 背景资源图.
import type { Shelf } from '../drawing.ts';
import { night, skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { banner } from './activity.ts';

const TRACKS: [region: RegionName, time: Hour, word?: string][] = [
  ['meadow', 'day', 'target'],
  ['desert', 'dusk', 'flag'],
  ['sky', 'day', 'rise'],
  ['city', 'dusk', 'command'],
  ['ice', 'dusk', 'crown'],
  ['city', 'night', 'gate'],
  ['lava', 'dusk', 'medal'],
  ['abyss', 'night', 'void'],
  ['forest', 'night'],
];

/** A piece of the line of progress. It has no ends, so that the pieces of two levels meet without a seam. */
const rail = (colour: string) => () =>
  skin(
    16,
    8,
    null,
    `<rect width="16" height="8" fill="${night}"/><rect x="3" width="10" height="8" fill="${colour}"/>`,
  );

export default {
  'ui/baseUI': { 'track-rail': rail('#2a3058'), 'track-rail-on': rail('#f1d183') },
  icon: Object.fromEntries(
    TRACKS.map(([region, time, word], i) => [`${9501471 + i}.jpg`, banner(region, time, word, 236)]),
  ),
} satisfies Shelf;
