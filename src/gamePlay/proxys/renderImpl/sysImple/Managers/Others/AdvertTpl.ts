import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What a watched video gives a chance for, and how often a day. */
export const AdvertTpl = new TplBase('mydb_guanggao_tbl', { id: '广告类型|d', chance: '次数|d' });
export type AdvertTpl = TplRow<typeof AdvertTpl>;
