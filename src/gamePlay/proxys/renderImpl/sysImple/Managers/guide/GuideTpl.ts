/*
 * Describes the tutorial's table, with the numbers for its kinds of step and for the rows that
 * code starts by itself. `STEPS` picks a handler by these type numbers, and the handlers read the
 * columns from `progInfo`, so a new type needs an entry there too.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What a row asks of the player. */
export const GuideType = {
  SPEAK: 1,
  CLICK: 2,
  USE_BAG_ITEM: 3,
  USE_EQUIP_ITEM: 4,
  SELECT_LIST_ITEM: 5,
  CLICK_LIST_ITEM: 6,
  SHOW_CREATE_ROLE: 7,
  CLICK_TOWN_SYS: 8,
  SELECT_FELLOW_CANDI: 9,
  HIGH_SPEAK: 10,
  HERO_EXPD_MULTI_HILIGHT: 11,
  PANEL_HIGHLIGHT: 12,
  LIST_HIGHLIGHT: 13,
  SWAP_SPRITE: 14,
  CLICK_AFKMAP_SYS: 15,
} as const;

/** Rows that the program asks for. */
export const GuideID = { FIRST: 1001, IDLE: 3001, DEFEAT: 3002 } as const;

/**
 * A '0' in these columns means none. Left as it is, it would count as a name: `partOf` would look
 * for a child called '0' instead of taking the whole cell.
 */
const orNone = (text: string) => (text === '0' ? '' : text);

/** One step of the tutorial. The README beside it says what the columns do. */
export const GuideTpl = new TplBase('mydb_yindao_tbl', {
  guideID: '引导ID|d',
  guideType: '类型|d',
  type: '引导类别|d',
  nextGuideID: '后置引导|d',
  offGuideID: '掉线挂接引导|d',
  subType: '引导子类别|d',
  toNextCD: '自动下一步倒计时|d',
  forceGuide: '是否强制点击|d',
  words: '引导文字|s',
  dir: '对话框方向|d',
  uiName: '面板名|s',
  compName: '引导控件名|s',
  selectIndex: '选中索引|d',
  itemID: '道具id|d',
  cellItem: ['list内控件名|s', orNone],
  offX: 'x偏移|d',
  offY: 'y偏移|d',
  showSkipT: '跳过时间|d',
  close2Next: '关闭面板进入下一步|d',
  sound: '音频编号|d',
  speakerName: '引导师名称|s',
  speakerPort: '引导师立绘|d',
  bbWords: ['气泡文字|s', orNone],
  closeUI: '是否关闭弹窗|d',
  canOpenUI: '可开启面板|s',
  closeAct: '关闭活动|d',
  cardInfoActId: '跳转途径|d',
  disForce: '是否可打断|d',
  protectGuideID: '保护引导|d',
});
export type GuideTpl = TplRow<typeof GuideTpl>;
