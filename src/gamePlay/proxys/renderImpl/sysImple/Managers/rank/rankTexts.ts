import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '../../../MyLogicData.ts';
import type { RankEntry } from './RankEntry.ts';
import { RankID } from './RankID.ts';

/** How the values of a ranking read. What it leaves out is as with the combat power. */
interface RankTexts {
  /** An entry's value in a row. Only guilds have more than one column. */
  value?(entry: RankEntry, column: number): string;
  /** What stands before that on the podium. */
  caption?: string;
  /** Above the column of values. */
  title?: string;
  /** Of the list, in events. */
  name?: string;
  /** The player's value while he isn't listed. */
  own?(): string;
  /** The player's own place, where that is told as a percentage. */
  percentage?(): number;
  /** What stands below an entry's name, and below the player's own place. */
  note?(entry: RankEntry): string;
  ownNote?(): string;
}

const EXCHANGES_TEXT = 1763;

const short = (amount: number | string = 0) => StrTools.getCurrencyStr(Number(amount));
const amount = ({ dwValue }: RankEntry) => short(dwValue);
const count = ({ dwValue = 0 }: RankEntry) => String(dwValue);
const points = ({ dwValue, nVal }: RankEntry) => `积分：${dwValue || nVal || 0}`;
const kills = ({ dwValue, nVal }: RankEntry) => `击杀：${dwValue || nVal || 0}`;
const damage = (entry: RankEntry) => `累计伤害：${amount(entry)}`;

export const POWER = { value: amount, caption: '战力：', title: '战力', name: '', own: () => '0' } satisfies RankTexts;

const myPower: RankTexts = { own: () => short(MyLogicData.getCP()) };
const campTower: RankTexts = { value: ({ dwValue = 0, dwValue2 = 0 }) => `${dwValue}层${dwValue2}波`, title: '层数' };
const crusade: RankTexts = { value: amount, caption: '累计伤害', title: '累计伤害', name: '伤害排行' };
const eventPower: RankTexts = { name: '战力排行' };
const exchanges: RankTexts = {
  value: count,
  get caption() {
    return `${StrTools.toStr(EXCHANGES_TEXT)}：`;
  },
  name: '兑换排行',
};

const RANK_TEXTS: Record<number, RankTexts> = {
  [RankID.CP]: myPower,
  [RankID.BS_CROSS_CP]: myPower,
  [RankID.LEVEL]: { value: (entry) => `${count(entry)}级`, title: '等级', own: () => `${MyLogicData.getLevel()}级` },
  [RankID.STAGE]: { value: (entry) => `${count(entry)}关`, title: '进度' },
  [RankID.POING_GOLD]: { value: amount, title: '点金次数', name: '点金排行' },
  [RankID.OA_LOOP_QUICK]: { value: count, caption: '快战次数：', title: '快战次数', name: '快战排行' },
  [RankID.EMENG_TOWER]: { value: count, caption: '层数：', title: '挑战层数' },
  [RankID.CLAN_LEADER_PLAYER]: { value: damage },
  [RankID.CLAN_LEADER_CLAN]: { value: damage },
  [RankID.NEWSER_BATTLE]: { value: amount, caption: '累计伤害：', title: '累计伤害', name: '伤害排行' },
  [RankID.OFFER_ACT]: { value: amount, caption: '悬赏次数：', title: '悬赏次数', name: '悬赏排行' },
  [RankID.TOWER]: { value: ({ record = 0 }) => `${record}层`, title: '层数' },
  [RankID.ARENA]: { value: ({ racepoint }) => `${short(racepoint)}积分`, title: '积分' },
  [RankID.EXPED_RANK]: { value: count, caption: '击杀次数：', title: '击杀次数', name: '远征排行' },
  [RankID.DRAGON_VEIN]: { value: amount, name: '龙脉排行' },
  [RankID.CAMP_WATER]: campTower,
  [RankID.CAMP_FIRE]: campTower,
  [RankID.CAMP_WIND]: campTower,
  [RankID.CAMP_THUNDER]: campTower,
  [RankID.CAMP_YANG]: campTower,
  [RankID.CAMP_YIN]: campTower,
  [RankID.CRUSADE]: crusade,
  [RankID.FESTIVAL_CRUSADE_RANK]: crusade,
  [RankID.TAQING_HERO]: eventPower,
  [RankID.OPTION]: eventPower,
  [RankID.NEW_CARD_RANK]: eventPower,
  [RankID.APOLLO_RANK]: eventPower,
  [RankID.TEAM_ARENA]: { value: points, name: '组队竞技' },
  [RankID.TREASURE]: { value: count, caption: '抽取钻石：', title: '钻石', name: '运气排行' },
  [RankID.CLANWAR_OCCPUY]: { title: '城数', name: '占领排行' },
  [RankID.CLANWAR_RES]: { title: '积分', name: '积分排行' },
  [RankID.CLANWAR_TASK]: { title: '活跃', name: '活跃排行' },
  [RankID.CLANWAR_KILL]: { value: kills, title: '击杀', name: '击杀排行' },
  [RankID.EXCHANGE_2]: exchanges,
  [RankID.LANTERN_FESTIVAL_RANK]: exchanges,
  [RankID.SUMMIT]: { value: points, title: '积分', name: '巅峰联赛' },
  [RankID.DUAN_COMPETITION_ELITE]: { value: points, name: '精锐组' },
  [RankID.DUAN_COMPETITION_VALIANT]: { value: points, name: '勇武组' },
  [RankID.DUAN_COMPETITION_SHENWEI]: { value: points, name: '神威组' },
  [RankID.EGG]: { name: '砸蛋排行' },
  [RankID.CHAPIONSHIP]: { value: points },
  [RankID.CS_CHAPION]: { value: (entry) => `战力：${count(entry)}` },
  [RankID.CLAN]: {
    value: ({ dwValue = 0, dwValue1 = 0, dwValue2 }, column) =>
      [`等级：${dwValue}`, `成员：${dwValue1}`, `战力：${short(dwValue2)}`][column] ?? '',
  },
  [RankID.CLAN_BOSS]: { value: (entry) => `伤害：${amount(entry)}` },
};

export const rankTextsOf = (type: number): RankTexts => RANK_TEXTS[type] ?? {};

/** A game mode adds what only it can tell of its ranking, such as how far the player himself has come. */
export function addRankTexts(type: number, texts: RankTexts): void {
  RANK_TEXTS[type] = { ...RANK_TEXTS[type], ...texts };
}
