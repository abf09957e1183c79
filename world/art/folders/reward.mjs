// The banners of the reward tracks, by the column 背景资源图.
import { banner } from './activity.mjs';

const TRACKS = [
  ['meadow', 'day', 'target'],
  ['desert', 'dusk', 'flag'],
  ['sky', 'day', 'rise'],
  ['city', 'dusk', 'command'],
  ['ice', 'dusk', 'crown'],
  ['city', 'night', 'gate'],
  ['lava', 'dusk', 'medal'],
  ['abyss', 'night', 'void'],
  ['forest', 'night', 'light'],
];

export default {
  icon: Object.fromEntries(TRACKS.map((track, i) => [`${9501471 + i}.jpg`, banner(...track, 236)])),
};
