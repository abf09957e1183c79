import type { Button } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { onceFor } from '#game/resource/pattern/onceFor';
import { CityOption } from './city/cityOptions.ts';
import { CBCityTpl } from './tpl/CBCityTpl.ts';
import { CBRobotTpl } from './tpl/CBRobotTpl.ts';

export const WAR_ATLAS = 'guildPK.json';

const OPTIONS = Object.keys(CityOption).length;
const MARKS = 6;

type Place = readonly [x: number, y: number];

/** The arc below a city, by the number of buttons on it. */
// biome-ignore format: a row for each arc
const ARCS: Readonly<Record<number, readonly Place[]>> = {
  2: [[151, 116], [241, 116]],
  3: [[87, 97], [191, 116], [291, 97]],
  4: [[78, 83], [151, 116], [241, 116], [321, 83]],
  5: [[18, 33], [87, 97], [191, 116], [291, 97], [356, 33]],
  6: [[18, 26], [78, 83], [151, 116], [241, 116], [321, 83], [375, 26]],
};

const byId = onceFor((rows: readonly CBCityTpl[]) => new Map(rows.map((row) => [row.id, row])));

/** The rows and the pictures of the guild war. */
export const CBTools = {
  ...CityOption,

  /** All cities by their ids. */
  get cityTpl(): ReadonlyMap<number, CBCityTpl> {
    return byId(CBCityTpl.all);
  },

  getCityTplById: (cityId: number): CBCityTpl | null => CBTools.cityTpl.get(cityId) ?? null,

  getRobotTpl: (index: number): CBRobotTpl | undefined => CBRobotTpl.peek(index),

  /** A picture of the war's atlas, by its name with its ending. */
  getSkin: (name: string | 0): string => (name ? getFullResUrl('uiAtlasClip', 'guildPK', name) : ''),

  getFlagSkin: (flag: number): string => CBTools.getSkin(`img_qi1${flag}.png`),

  getOptSkinById: (type: number): string =>
    type >= 1 && type <= OPTIONS ? CBTools.getSkin(`img_anniu (${type}).png`) : '',

  getMarkSkinById: (mark: number): string =>
    mark >= 1 && mark <= MARKS ? CBTools.getSkin(`sbtn_anniu (${mark}).png`) : '',

  getPosArrByLen: (count: number): readonly Place[] => ARCS[count] ?? ARCS[2]!,

  /** Shows buttons as these options, on their arc. */
  setNodeAttr(list: readonly { node: Button; type: number }[]): void {
    const places = CBTools.getPosArrByLen(list.length);
    for (const [i, { node, type }] of list.entries()) {
      node.skin = CBTools.getOptSkinById(type);
      node.pos(...places[i]!);
      node.visible = true;
    }
  },
};
