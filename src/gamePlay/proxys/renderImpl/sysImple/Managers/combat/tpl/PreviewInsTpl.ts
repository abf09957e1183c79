import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A battle that shows off a hero or a skin. */
export const PreviewInsTpl = new TplBase('mydb_yulanzhandou_tbl', { id: '序号|d', insId: '预览副本|d' });
export type PreviewInsTpl = TplRow<typeof PreviewInsTpl>;
