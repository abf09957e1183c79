import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';

/** The guides of each round, in their order: "7" is one for the first, "7_1|8_3" names the rounds. */
function guidesByRound(text: string): ReadonlyMap<number, readonly number[]> {
  const guides = new Map<number, number[]>();
  for (const pair of text.split('|')) {
    const [id, round = 1] = splitAsInt(pair);
    if (id) guides.set(round, [...(guides.get(round) ?? []), id]);
  }
  return guides;
}

/** A battle: of which mode it is, where it is fought and by which rules. */
export const InsTpl = new TplBase(
  'mydb_fightins_tbl',
  {
    id: '副本id|d',
    mapID: '地图id|d',
    name: ['副本名称|s', (name: string) => name.split('_')[0]!],
    balanceMode: '启用天平模式|d',
    maxRound: '最大回合|d',
    combatType: '结算类型|d',
    bgm: '地图音乐|s',
    mapActType: '活动地图类型|d',
    mapRes: '地图资源|d',
    isPVP: '是否pvp场景|d',
    skipReqRound: '回合跳过|d',
    /** With 0 the player can't leave it. */
    releaseClick: '后台战斗|d',
    roundGuide: '进入触发引导|s',
    groupBoss: '是否均为boss|d',
    backV: '是否存在返回按钮|d',
  },
  { postCus: ({ roundGuide }) => ({ guideDic: guidesByRound(roundGuide) }) },
);
export type InsTpl = TplRow<typeof InsTpl>;
