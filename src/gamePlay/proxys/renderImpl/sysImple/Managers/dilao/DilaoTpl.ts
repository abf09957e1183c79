import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The slot of a vassal, which opens when so many stages of the campaign are cleared. */
export const DilaoTpl = new TplBase('mydb_dilao_tbl', { index: '索引|d', reqStage: '解锁条件|d', desc: '描述|s' });
export type DilaoTpl = TplRow<typeof DilaoTpl>;
