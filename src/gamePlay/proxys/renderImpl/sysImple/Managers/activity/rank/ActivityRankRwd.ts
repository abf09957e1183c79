/*
 * Lists the prizes of a ranking and works out which of them the player would get. `openByType`
 * stores the question, with a ranking if the caller already has one; otherwise `afterOpen`
 * requests it and the listener redraws with the answer. `draw` takes the place from `standing`,
 * looks up its prize and falls back on the prize for taking part when `hasAttended` allows it.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { paihang5UI } from '#ui/paihang5UI';
import { SysRef } from '../../../SysRef.ts';
import { MyClanData } from '../../clan/MyClanData.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RankCmd } from '../../rank/RankCmd.ts';
import { idOf, type RankEntry } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { RankTpl } from '../../rank/tpl/RankTpl.ts';
import { FOR_TAKING_PART, forAll, type PlacePrize, prizeOf } from './placePrizes.ts';

/** Those who are ranked, the best first. */
interface Ranking {
  info: readonly Pick<RankEntry, 'guid' | 'onlyid' | 'onlyId'>[];
}

interface Asked {
  rankType: number;
  myValue: number;
  rwdArray: readonly PlacePrize[];
  attend: boolean;
}

/**
 * The entries of these rankings are guilds, so the player's guild id is looked up in them instead
 * of his own.
 */
const OF_GUILDS: readonly number[] = [RankType.CLANWAR_RES, RankType.CLANWAR_TASK];

/** What the places of a ranking get, and what the player's own does. */
export class ActivityRankRwd extends ManagerBase<paihang5UI> {
  private asked?: Asked;
  /** Unknown until the server has answered. */
  private ranking?: Ranking;

  constructor() {
    super(paihang5UI, { free: true });
  }

  override initManager(): void {
    this.listen(RankCmd.RET_RANK_INFO, (answer) => {
      // Other screens request rankings by the same command; an answer of another type would give a
      // place from the wrong list.
      if (!this.isOpen || answer.type !== this.asked?.rankType) return;
      this.ranking = answer;
      this.redraw();
    });
  }

  /** Who may `attend` gets the prize for all, if there is one, once his value reaches the ranking's limit. With `rankInfos` nothing is asked. */
  openByType(
    rankType: number,
    myValue: number,
    rwdArray: readonly PlacePrize[],
    attend = true,
    rankInfos?: Ranking,
  ): void {
    this.asked = { rankType, myValue, rwdArray, attend };
    this.ranking = rankInfos;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.asked !== undefined;
  }

  override draw(): void {
    const { listRwd, imgMyRank, labMyRank, labMyRankDesc, labNoPrize, listMyItem } = this.view;
    const { rankType, rwdArray } = this.asked!;
    const { place = 0, isPercentage = false } = this.standing ?? {};
    // Held back until the ranking is known, or a player who is listed would first be shown the
    // prize for taking part.
    const consolation = this.ranking && this.hasAttended ? forAll(rwdArray) : undefined;
    // With rows 1-1, 2-3 and 4-10, place 5 gets the third. Place 12 matches none of them and gets
    // the prize for all, if there is one and the limit is reached.
    const prize = (place ? prizeOf(rwdArray, place, isPercentage) : undefined) ?? consolation;

    imgMyRank.skin = isPercentage ? '' : RankType.getRankIcon(place);
    // No text beside a medal, and none while the ranking is unknown, so that nobody is called
    // unranked too early.
    if (imgMyRank.skin || !this.ranking) labMyRank.text = '';
    else if (place) labMyRank.text = `我的排名：${place}${isPercentage ? '%' : ''}`;
    else labMyRank.text = consolation ? FOR_TAKING_PART : '未上榜';
    labMyRankDesc.text = RankType.getMyRankDesc(rankType);
    labMyRankDesc.visible = labMyRankDesc.text !== '';
    listRwd.array = rwdArray;
    listMyItem.array = prize ? prize.rwd : [];
    labNoPrize.visible = !prize && this.ranking !== undefined;
  }

  override afterOpen(): void {
    this.view.listRwd.scrollTo(0);
    // A ranking handed over by the caller is used as it is, without a request.
    if (!this.ranking) SysRef.rankManager.reqRankInfo(this.asked!.rankType);
  }

  /** The player's place, or his guild's, if it is listed. That of a percentage is known without any list. */
  private get standing(): { place: number; isPercentage: boolean } | undefined {
    const { rankType } = this.asked!;
    if (RankType.PERCENTUM_TYPES.includes(rankType)) {
      // A negative value becomes 0, which `draw` treats as no place.
      return { place: Math.max(0, RankType.getPercentumRankVal(rankType)), isPercentage: true };
    }
    const own = OF_GUILDS.includes(rankType) ? MyClanData.CalnId : LoginInfo.loginOnlyID;
    // The list is in order of rank, so index 0 is place 1; -1 for not found, or for no ranking
    // yet, becomes 0.
    const place = (this.ranking?.info.findIndex((entry) => idOf(entry) === own) ?? -1) + 1;
    // An empty id, as of a player without a guild, counts as unlisted even if an entry happened to
    // match it.
    return own && place ? { place, isPercentage: false } : undefined;
  }

  private get hasAttended(): boolean {
    const { rankType, myValue, attend } = this.asked!;
    const row = attend ? RankTpl.get(rankType) : undefined;
    // Both conditions are needed: with a limit of 0, a value of 0 would otherwise count as having
    // taken part.
    return Boolean(row && myValue > 0 && myValue >= row.limit);
  }
}
