import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

const FULL = 10_000;

/** Something on the main screen that moves: a control, and the effect in it. */
export const EntranSpineTpl = new TplBase(
  'mydb_zhujiemianspine_tbl',
  {
    id: '序号|d',
    fun: '名称|s',
    name: '控件名称|s',
    /** "1201_palace": the effect, and which of its motions. */
    eff: '特效编号|s',
    scale: ['大小缩放|d', (scale: number) => (scale || FULL) / FULL],
  },
  {
    postCus({ eff }) {
      const [effID = '', effMotion = ''] = eff.split('_');
      return { effID, effMotion };
    },
  },
);
export type EntranSpineTpl = TplRow<typeof EntranSpineTpl>;
