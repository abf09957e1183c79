import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A group of privileges. */
export const SpTpl = new TplBase('mydb_tequan_tbl', {
  spId: '特权组id|d',
  /** How often it can be activated; 0 and 9999 for any number. */
  actCnt: '激活次数|d',
  /** The group that gathers its time. */
  subId: '内部组|d',
});
export type SpTpl = TplRow<typeof SpTpl>;
