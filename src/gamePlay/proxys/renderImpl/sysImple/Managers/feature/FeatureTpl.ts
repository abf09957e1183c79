import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** A look that a player can take on: a head, a figure, or both. */
export const FeatureTpl = new TplBase(
  'mydb_changeappearance_tbl',
  {
    id: '索引|d',
    head: ['头像ID|d', VCus.addPngExt],
    sceneModel: '场景模型ID|d',
    uiModel: '面板模型ID|d',
    bust: ['半身像|d', VCus.addPngExt],
    type: '星级类型|d',
    attrs: '是否增加属性|s',
    reqVIP: '解锁VIP等级|d',
    reqFashion: ['解锁需要时装|s', (text: string) => (text === '0' ? [] : splitAsInt(text, '|'))],
    req0: '解锁条件|d',
    req1: '解锁星级|d',
    headFrame: ['头像框ID|d', VCus.addPngExt],
    effStr: '附加特效|s',
    facadeType: '外观类型|d',
    limitTime: '时限|d',
    name: '名称|s',
  },
  {
    postCus: ({ type, reqVIP, reqFashion, req0, req1 }) => ({
      req: [req0, req1] as const,
      /** Everybody has it from the start. */
      free: !reqVIP && (type === FASHION ? !reqFashion.length : !req0),
    }),
  },
);
export type FeatureTpl = TplRow<typeof FeatureTpl>;

/** The type of looks that come with a skin; the others come with a hero. */
const FASHION = 1;
