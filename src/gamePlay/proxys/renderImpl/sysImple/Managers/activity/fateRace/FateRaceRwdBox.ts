/*
 * Draws one row of a contest's prize list: the places it covers, their prizes, and the extra
 * prizes with the payment they ask for. The places appear either as a medal or as text, never
 * both.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FateRaceRwdBoxUI } from '#ui/cells/FateRaceRwdBoxUI';
import { RankType } from '../../rank/RankType.ts';
import type { RewardRange } from '../../rank/rankRewards.ts';

const FOR_PAYING = 1981;
const OPEN_END = 99999;
const MEDALS = 3;

/** What some places of a contest get, and what more for having paid in enough meanwhile. */
export class FateRaceRwdBox extends FateRaceRwdBoxUI<RewardRange & { rankDesc?: string }> {
  protected override showData({
    key1,
    key2,
    rwd,
    isJoin,
    show,
    rankDesc,
    tpl,
  }: RewardRange & { rankDesc?: string }): void {
    // A medal needs a single place from 1 to 3: 2 to 2 gets one, while 2 to 3 and 4 to 4 are
    // written out.
    const isMedal = key1 === key2 && key1 <= MEDALS;
    const places = isMedal ? String(key1) : `${key1}-${key2}`;
    // A show of '0' counts as no text; any other text replaces the medal as well as the range.
    const words = show === '0' ? '' : show;
    this.imgRank.visible = isMedal && !words;
    this.imgRank.skin = RankType.getRankIcon(key1);
    this.labRank.visible = !this.imgRank.visible;
    // The first that applies wins: the row's own text, the label for an open-ended range without
    // isJoin, rankDesc, then the bare places such as 4-10.
    this.labRank.text = words || (!isJoin && key2 === OPEN_END ? '参与奖' : (rankDesc ?? places));
    this.listItem1.array = rwd;
    this.listItem2.array = tpl.rwd2;
    this.imgMoney.visible = tpl.money > 0;
    this.labMoney.text = StrTools.toStr(FOR_PAYING, [tpl.money / 100, places]);
  }
}
