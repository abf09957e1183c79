// The places of Corvane as SVG: everything that a screen needs as its background.
//
//   cityLayer('near')               a parallax layer of the high city, which is 1800 × 1334: LAYERS has them all, without the buildings
//   building('forge', { on, part }) a building alone; `on: false` is its locked look, `part: false` leaves out the moving piece
//   buildingPart('forge')           the moving piece; BUILDINGS.forge.part tells where its middle belongs, its size and its motion
//                                   (SITES has the places in the city, from far to near; all measures count from a building's ground)
//   login(), logo()                 the first picture, 750 × 1624, and the name of the game
//   battlefield({ region, time, seed })
//   road('meadow', 'ground')        a layer of the land through which heroes walk
//   chapterMap({ region, stops, reached, seed })
//
// The same input always gives the same picture.

export { battlefield, REGIONS, TIMES } from './battlefields.ts';
export { BUILDINGS, building, buildingPart } from './buildings.ts';
export { CHAPTER, chapterMap, cloudSea, LANDS } from './chapters.ts';
export { cityLayer, LAYERS, SITES } from './city.ts';
export { login } from './login.ts';
export { logo } from './logo.ts';
export type { Hour, RegionName } from './place.ts';
export { type RoadLayer, road } from './road.ts';
