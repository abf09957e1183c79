import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';

/** What a beaten foe of the expedition may leave behind, for the rest of the run. */
export const HExpdBuffTpl = new TplBase('mydb_ExpeditionSkill_tbl', {
  id: '主键|d',
  grpID: '战利品ID|d',
  name: '战利品名称|s',
  desc: '战利品描述|s',
  icon: '战利品图标|s',
  quality: '战利品等级|d',
  /** All heroes, then the five jobs, then the camps. */
  targetType: '作用目标|d',
});
export type HExpdBuffTpl = TplRow<typeof HExpdBuffTpl>;
