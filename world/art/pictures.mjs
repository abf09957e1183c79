// Every picture of the game by the address under which the client asks for it, each drawn when it is first needed:
//
//   pictures['ui/baseUI/panel.png']()     { svg, width, height, slice }
import { skins } from './interface/kit.mjs';

/** Recipes of a folder by their file names. */
const folder = (path, recipes) => Object.fromEntries(Object.entries(recipes).map(([name, draw]) => [`${path}/${name}.png`, draw]));

export const pictures = {
  ...folder('ui/baseUI', skins),
};
