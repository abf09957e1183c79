import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A way to earn points of the war book, in words. */
export const DragonVeinTaskTpl = new TplBase('mydb_longmairenwu_tbl', { id: '索引|d', desc: '任务内容|s' });
export type DragonVeinTaskTpl = TplRow<typeof DragonVeinTaskTpl>;
