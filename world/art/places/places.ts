// The places of Corvane as SVG: everything that a screen needs as its background.
//
//   cityLayer('near')               a layer of the high city, without the buildings; LAYERS has them all
//   building('forge', { on, part }) a building; `on: false` is its locked look, `part: false` leaves out the moving piece
//   buildingPart('forge')           the moving piece
//                                   (SITES has their places in the city, BUILDINGS all that is to be known of one)
//   login(), logo()                 the first picture, 750 × 1624, and the name of the game
//   battlefield({ region, time, seed })
//   road('meadow', 'ground')        a layer of the land through which heroes walk
//   chapterMap({ region, stops, seed })
//
// The same input always gives the same picture.

export { battlefield, type Field } from './battlefields.ts';
export { BUILDINGS, building, buildingPart } from './buildings.ts';
export { chapterMap, cloudSea } from './chapters.ts';
export { cityLayer, LAYERS, SITES } from './city.ts';
export { login } from './login.ts';
export { logo } from './logo.ts';
export { type RoadLayer, road } from './road.ts';
