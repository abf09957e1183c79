import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A chapter of the campaign. */
export const AutoMapTpl = new TplBase('mydb_map_tbl', {
  mapIndex: '地图编号|d',
  mapName: '地图名称|s',
  mapIcon: '地图图标|s',
  mapAreaRes: '地图资源|s',
  showRes: '展示图片|s',
  mapDesc: '区域说明|s',
  rwd: ['新增奖励|s', VCus.splitAsItems],
  visible: '显示控件名|s',
  /** The layers of its road: the picture as `type`, how far down it lies as `value`. */
  mapRes: ['挂机地图资源|s', (text: string) => splitAsPair(text)],
});
export type AutoMapTpl = TplRow<typeof AutoMapTpl>;
