import type { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { CrusadeRwdTpl, CrusadeTpl } from './CrusadeTpl.ts';

/** The crusades are tabs of festivals. This frame holds none, and only brings their tables. */
export class CrusadeMainManager extends ActFrameManager<jingcaihuodongzhuUI> {
  override initManager(): void {
    this.registerTplParser('mydb_kuafumoshilu_tbl', CrusadeTpl);
    this.registerTplParser('mydb_gerenmoshilu_tbl', CrusadeRwdTpl);
  }

  override get rdType(): number {
    return RDType.CRUSADE;
  }

  override get buttonID(): number {
    return 20;
  }
}
