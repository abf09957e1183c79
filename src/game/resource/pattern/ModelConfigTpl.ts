import { TplBase, type TplRow } from './TplBase.ts';

/** A model: where its feet and its middle are, and how long its motions take in ms. */
export const ModelConfigTpl = new TplBase('mydb_moxingshuju_tbl', {
  id: 'id|d',
  beatenAnchorX: '锚点x轴心点|d',
  beatenAnchorY: '锚点y轴心点|d',
  pivotX: '脚底x轴心点|d',
  pivotY: '脚底y轴心点|d',
  bodyHeight: '模型身高|d',
  hitAreaW: '点击矩形宽|d',
  hitAreaH: '点击矩形高|d',
  attack: 'attack|d',
  attack1_1: 'attack1_1|d',
  attack1_2: 'attack1_2|d',
  attack1_3: 'attack1_3|d',
  attack2: 'attack2|d',
  hit: 'hit|d',
  idle: 'idle|d',
  skill: 'skill|d',
  beaten: 'beaten|d',
  bored: 'bored|d',
  die: 'die|d',
  cast1: 'cast1|d',
  cast2: 'cast2|d',
  cast3: 'cast3|d',
  cast4: 'cast4|d',
  run: 'run|d',
});
export type ModelConfigTpl = TplRow<typeof ModelConfigTpl>;
