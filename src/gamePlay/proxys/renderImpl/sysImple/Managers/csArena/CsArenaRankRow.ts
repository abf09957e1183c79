import { ArenaRankInfoItem } from '../arena/runtime/ArenaRankInfoItem.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { getRobotInfo } from './robots.ts';

/** Somebody in the ranking. Its robots are not those of the server's own arena. */
export class CsArenaRankRow extends ArenaRankInfoItem {
  protected override robotIcon(botid: number): string {
    return FeatureTool.getIcon(getRobotInfo(botid)?.head);
  }
}
