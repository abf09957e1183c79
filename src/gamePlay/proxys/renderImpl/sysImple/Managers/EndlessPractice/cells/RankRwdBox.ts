import type { List } from '#engine';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { RankBox } from '../../rank/cells/RankBox.ts';

const MEDALS = 3;

/** The places after `lastid` up to `id`; or, if it is `daily`, the wave `id`. */
interface Prize {
  id: number;
  lastid?: number;
  daily?: boolean;
  rwd: readonly TableItem[];
}

/** What some places of the endless trial get, or one of its waves: "imgRank", "labRank" and "listRwd". */
export class RankRwdBox extends RankBox<Prize> {
  protected override showData({ id, lastid = 0, daily, rwd }: Prize): void {
    if (daily) this.showPlace(0, String(id));
    else this.showPlace(id, id > MEDALS ? `${lastid + 1}-${id}` : undefined);
    this.getChild<List>('listRwd')!.array = rwd;
  }
}
