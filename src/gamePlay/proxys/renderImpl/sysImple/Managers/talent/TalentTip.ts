import type { View } from '#engine';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { tellShortage } from '../shop/money.ts';
import { StarUpCode, TalentCmd, TalentCode } from './TalentCmd.ts';
import { type Holds, starObstacle } from './talentRules.ts';

/** Whoever can't pay is told what he is short of. */
export const holdsOrHears: Holds = (price) => !tellShortage(price);

/** A tip that follows the talent that it shows, and what the bag has for it. */
export abstract class TalentTip<Kind extends View, Info> extends WearableTip<Kind, Info> {
  override initManager(): void {
    this.listen([TalentCmd.RET_UP_STAR, TalentCmd.RET_UP_LEVEL, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  override draw(): void {
    this.renderInfo();
  }

  /** Something other than the price keeps a talent from its next star. */
  protected isHeldBack(id: number): boolean {
    const { infos, talentAllLevel } = SysRef.talentManager;
    return starObstacle(id, infos.get(id)?.star ?? 0, talentAllLevel, () => true) !== TalentCode.DONE;
  }

  /** The first star is the learning. */
  protected raiseStar(id: number): void {
    const { infos, talentAllLevel } = SysRef.talentManager;
    const obstacle = starObstacle(id, infos.get(id)?.star ?? 0, talentAllLevel, holdsOrHears);
    if (obstacle !== StarUpCode.ITEMS_SHORT) this.request(TalentCmd.REQ_UP_STAR, { id });
  }
}
