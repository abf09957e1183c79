import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';

/** A skill that runes can have, at one of its levels. */
export const RuneSkillTpl = new TplBase('mydb_fuwenjineng_tbl', { index: '索引|d', id: '技能ID|d', lev: '技能等级|d' });
export type RuneSkillTpl = TplRow<typeof RuneSkillTpl>;
