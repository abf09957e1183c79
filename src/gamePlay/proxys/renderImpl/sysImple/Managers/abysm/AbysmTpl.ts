import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the abyss corridor, at one difficulty. */
export const AbysmTpl = new TplBase('mydb_shenyuanhuilang_tbl', {
  id: 'id|d',
  name: '关卡名|s',
  icon: ['展示图标|s', VCus.addPngExt],
  floor: '层数|d',
  dif: '难度|d',
  /** A `Path`. */
  type: '关卡类型|d',
  /** The stages of which one has to be cleared; 0 is none. */
  con: ['开启条件|s', VCus.split2Int('_')],
  /** The jobs that may fight. */
  job: ['英雄职业限制|s', (jobs: string) => String(jobs).split('|').map(Number)],
  insid: '副本id|d',
  model: '展示模型|d',
  /** For clearing it; of a boss also for his first star, and for each star. */
  rwdArr: ['通关奖励|s', VCus.splitAsItems],
  rwdArr2: ['星级奖励|s', VCus.splitAsItems],
  rwdArr3: ['星级奖励难度加成|s', VCus.splitAsItems],
});
export type AbysmTpl = TplRow<typeof AbysmTpl>;

/** A difficulty. It is reached by beating the boss of floor `con1` and gaining `con2` stars within a season. */
export const AbysmDifTpl = new TplBase(
  'mydb_shenyuannandu_tbl',
  {
    id: 'id|d',
    dif: '难度|d',
    con1: '解锁条件1|d',
    con2: '解锁条件2|d',
    type: '类型|d',
    attr: ['难度属性加成|s', VCus.splitAsDic()],
    buff: ['BUFF|s', VCus.splitAsInts()],
  },
  { force2Arr: true },
);
export type AbysmDifTpl = TplRow<typeof AbysmDifTpl>;
