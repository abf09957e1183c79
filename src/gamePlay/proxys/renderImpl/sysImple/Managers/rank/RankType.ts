import type { Image, Label } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Camp } from '../card/Camp.ts';
import type { RankEntry } from './RankEntry.ts';
import { HERO_RANKS, RankID } from './RankID.ts';
import { getRankRwdByRankType, rangeOf } from './rankRewards.ts';
import { POWER, rankTextsOf } from './rankTexts.ts';

const MEDALS = ['1st.png', '2nd.png', '3rd.png'];
const NOT_RANKED_TEXT = 330;

const group = (...types: number[]): readonly number[] => types;
const { CAMP_WATER, CAMP_FIRE, CAMP_WIND, CAMP_THUNDER, CAMP_YANG, CAMP_YIN } = RankID;

/** The rankings, and how their values and places are shown. The world imports `RankID` instead. */
export const RankType = {
  ...RankID,
  COMMON_RANK_TYPE: group(RankID.CP, RankID.LEVEL, RankID.STAGE, RankID.TOWER, RankID.ARENA),
  CARD_RANK_TYPE: group(...HERO_RANKS.keys()),
  CAMP_RANK_TYPE: group(CAMP_WATER, CAMP_FIRE, CAMP_WIND, CAMP_THUNDER, CAMP_YANG, CAMP_YIN),
  /** The player's own place in these is a percentage. */
  PERCENTUM_TYPES: group(RankID.TEAM_ARENA, RankID.SUMMIT),

  getRankRwdByRankType,
  rangeOf,

  /** An entry's value; `detailed` as the podium says it. */
  getValStr(entry: RankEntry, detailed = false, column = 0): string {
    const texts = rankTextsOf(entry.type);
    const { value, caption = '' } = texts.value ? texts : POWER;
    return (detailed ? caption : '') + value!(entry, column);
  },

  getTitleStrByType: (type: number): string => rankTextsOf(type).title ?? POWER.title,
  getNameStrByType: (type: number): string => rankTextsOf(type).name ?? POWER.name,
  /** The player's own value, while he isn't listed. */
  getValueByRankType: (type: number): string => (rankTextsOf(type).own ?? POWER.own)(),
  getCardCampByRankType: (type: number): number => HERO_RANKS.get(type) ?? Camp.WATER,

  /** The medal of a place, if it has one. */
  getRankIcon: (rank: number): string => (MEDALS[rank - 1] ? getFullResUrl('uiACBase', MEDALS[rank - 1]!) : ''),

  /** Shows a place: as a medal if there is an image for one, as a number, or that it isn't ranked; nothing while it is unknown. */
  setRankRes(rank: number | undefined, label: Pick<Label, 'text'>, image?: Image | null): void {
    const medal = image && rank ? RankType.getRankIcon(rank) : '';
    if (image) image.visible = medal !== '';
    if (medal) image!.skin = medal;
    if (rank === undefined) label.text = '';
    else if (rank > 0) label.text = medal ? '' : String(rank);
    else label.text = StrTools.toStr(NOT_RANKED_TEXT);
  },

  /** The player's place as a percentage; -1 where it isn't told so. */
  getPercentumRankVal: (type: number): number => rankTextsOf(type).percentage?.() ?? -1,
  /** What stands below the player's own place. */
  getMyRankDesc: (type: number): string => rankTextsOf(type).ownNote?.() ?? '',
  /** What stands below an entry's name. */
  getOtherChar: (type: number, entry: RankEntry): string => rankTextsOf(type).note?.(entry) ?? '',
};
