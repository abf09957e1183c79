import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';

/** An element of the realm. */
export const EleInsOpenTpl = new TplBase('mydb_yuansukaiqi_tbl', {
  type: '副本类型|d',
  name: '副本名称|s',
  desc: '开放说明|d',
  /** Its weekdays, from 0 for Sunday. */
  open: ['开放时间|s', (days: string) => days.split('_').map(Number)],
  res: '背景资源|s',
  res1: '页签图标|s',
  tip: '副本说明|d',
});
export type EleInsOpenTpl = TplRow<typeof EleInsOpenTpl>;
