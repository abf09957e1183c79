import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { xuanshangjiangliUI } from '#ui/xuanshangjiangliUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { RankType } from '../../rank/RankType.ts';
import { FOR_TAKING_PART, type PlacePrize, prizeOf } from '../rank/placePrizes.ts';

const BY_MAIL_TEXT = 1333;
/** A range that reaches this place is for all who have taken part. */
const EVERYBODY = 9999;

interface OwnPlace {
  /** From 0; -1 for who isn't listed. */
  rank: number;
  /** His points. */
  count: number;
}

/** What the places in the contest of bounty orders get, and what the player's own would. */
export class OfferRwdPanel extends ManagerBase<xuanshangjiangliUI> {
  private rows: readonly PlacePrize[] = [];
  private own: OwnPlace = { rank: -1, count: 0 };

  constructor() {
    super(xuanshangjiangliUI, { free: true });
  }

  showMe(rows: readonly PlacePrize[], own: OwnPlace): void {
    this.rows = rows.map(({ key1, key2, rwd }) => ({
      key1,
      key2,
      rwd,
      show: key2 >= EVERYBODY ? FOR_TAKING_PART : '',
    }));
    this.own = own;
    this.openMe();
  }

  override draw(): void {
    const { labTip, listRwd, listMyRwd, labMyRank, labNoPrize, imgRank } = this.view;
    const place = this.own.rank + 1;
    const hasAttended = !place && this.own.count > 0;
    labTip.text = StrTools.toStr(BY_MAIL_TEXT);
    listRwd.array = this.rows;
    const prize = place ? prizeOf(this.rows, place) : hasAttended && this.rows.at(-1);
    listMyRwd.array = prize ? prize.rwd : [];
    labNoPrize.visible = !prize;
    RankType.setRankRes(place, labMyRank, imgRank);
    if (hasAttended) labMyRank.text = '已参与';
  }
}
