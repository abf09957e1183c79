import { TplBase, type TplRow } from './TplBase.ts';

/** How an effect is placed and timed, for each of its motions. */
export const EffectConfigTpl = new TplBase(
  'mydb_texiaocanshu_tbl',
  {
    id: '特效编号|d',
    motion: '特效子名称|s',
    pivotX: 'x轴心点|d',
    pivotY: 'y轴心点|d',
    scale: '缩放|f',
    cycleTime: '周期|d',
    addBlend: '使用叠加效果|d',
    fullEff: '全屏特效|d',
  },
  { viceKey: 'motion' },
);
export type EffectConfigTpl = TplRow<typeof EffectConfigTpl>;
