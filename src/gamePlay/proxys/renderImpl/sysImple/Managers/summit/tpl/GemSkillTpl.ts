import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The skill of a gem, as limited heroes may take it. */
export const GemSkillTpl = new TplBase(
  'mydb_shenshijineng_tbl',
  { index: '索引|d', skillID: '技能ID|d', skillName: '技能名称|s', star: '星级|d', level: '技能等级|d' },
  { force2Arr: true, postCus: ({ skillID, level }) => ({ skill: [skillID, level] }) },
);
export type GemSkillTpl = TplRow<typeof GemSkillTpl>;
