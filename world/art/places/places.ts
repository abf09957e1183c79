// The places of Corvane as SVG: everything that a screen needs as its background.
//
//   city()                          the high city, 1800 × 1334, with its buildings
//   cityLayer('near')               one of its parallax layers: sky, far, middle, main (without buildings), near
//   building('forge', { on, part }) a building alone; `on: false` is its locked look, `part: false` leaves out the moving piece
//   buildingPart('forge')           the moving piece; BUILDINGS.forge.part tells where its middle belongs, its size and its motion
//                                   (SITES has the places in the city, from far to near; all measures count from a building's ground)
//   login(), logo()                 the first picture, 750 × 1624, and the name of the game
//   battlefield({ region, time, seed })
//   road('meadow', 'ground')        a layer of the land through which heroes walk; ROAD tells its size and how high it lies
//   chapterMap({ region, stops, reached, seed }), chapterStops(…)
//
// The same input always gives the same picture.

export { battlefield, REGIONS, TIMES } from './battlefields.ts';
export { BUILDINGS, building, buildingPart } from './buildings.ts';
export { CHAPTER, chapterMap, chapterStops, cloudSea, LANDS } from './chapters.ts';
export { CITY, city, cityLayer, LAYERS, SITES } from './city.ts';
export { login } from './login.ts';
export { logo } from './logo.ts';
export { ROAD, road } from './road.ts';
