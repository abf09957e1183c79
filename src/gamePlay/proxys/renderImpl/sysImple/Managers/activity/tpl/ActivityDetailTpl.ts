import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** An entry of an event: a goal, a shelf of packs, a range of places. What its keys mean is up to the event. */
export const ActivityDetailTpl = new TplBase(
  'mydb_huodongxiangqing_tbl',
  {
    actID: '活动id|d',
    /** Also the key of its task. */
    subID: '子条目|d',
    /** The period in which it counts. */
    round: '第N期|d',
    sort: '排序|d',
    key1: '关键字1|d',
    key2: '关键字2|d',
    key3: '关键字3|d',
    key4: '关键字4|d',
    orther: '关键字4描述|s',
    limitCnt: '次数限制|d',
    rmbGift: ['索引礼包|s', (text: string) => splitAsInt(text, '|').filter(Boolean)],
    rwd: ['奖励物品|s', VCus.splitAsItems],
    showRwd: ['纯前端展示道具|s', VCus.splitAsItems],
    desc: '描述文本|s',
    subType: '活动内部区分|d',
    /** What is counted for it, and of which kind. */
    actionID: '游戏行为|s',
    actionSub: '游戏行为额外条件|d',
    rankType: '排行榜类型|d',
  },
  { force2Arr: true },
);
export type ActivityDetailTpl = TplRow<typeof ActivityDetailTpl>;
