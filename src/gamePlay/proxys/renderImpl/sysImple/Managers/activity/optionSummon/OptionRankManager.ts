import { RankID } from '../../rank/RankID.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { TaQingHeroManager } from '../taqing/TaQingHeroManager.ts';

const HELP = 1671;

/** The points of the option summon's frame, or those of a festival that names its own ranking and help text. */
export class OptionRankManager extends TaQingHeroManager {
  constructor(
    id: number,
    frame: ActFrameManager,
    private readonly ownRank = 0,
    private readonly ownIntro = 0,
  ) {
    super(id, frame);
  }

  override get rankType(): number {
    return this.ownRank || RankID.OPTION;
  }

  override get introId(): number {
    return this.ownIntro || HELP;
  }
}
