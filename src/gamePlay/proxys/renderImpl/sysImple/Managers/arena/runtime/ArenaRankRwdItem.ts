/*
 * Draws one row of a reward table: a picture or the range of places, and the rewards below it. A
 * division's icon goes before the medal that `RankType` has for the place, and the places are
 * shown as text only where there is no picture.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ArenaRankRwdItemUI } from '#ui/cells/ArenaRankRwdItemUI';
import { RankType } from '../../rank/RankType.ts';
import type { Reward } from './ItemCell.ts';

const SIZE = { division: 165, medal: 80 };

/** The places after `lastid` up to `id`, or a division. */
interface RewardBand {
  id: number;
  lastid: number;
  rwd: readonly Reward[];
  duanIcon?: string;
  name?: string;
}

/** What some places get. */
export class ArenaRankRwdItem<Band extends RewardBand = RewardBand> extends ArenaRankRwdItemUI<Band> {
  protected override showData(band: Band): void {
    const { duanIcon, name = '', rwd } = band;
    const picture = duanIcon ? getFullResUrl('uiAtlasClip', 'fuyin', duanIcon) : RankType.getRankIcon(band.id);
    const size = duanIcon ? SIZE.division : SIZE.medal;
    this.imgRank.visible = picture !== '';
    if (picture) this.imgRank.size(size, size).skin = picture;
    this.labRank.visible = !picture;
    this.labRank.text = this.placesOf(band);
    this.labDuanName.text = duanIcon ? name : '';
    this.listRwd.array = rwd;
  }

  /**
   * The band starts one after `lastid`: with `lastid` 3 and `id` 10 it reads "4-10". Subclasses
   * may word it otherwise.
   */
  protected placesOf({ lastid, id }: Band): string {
    return `${lastid + 1}-${id}`;
  }
}
