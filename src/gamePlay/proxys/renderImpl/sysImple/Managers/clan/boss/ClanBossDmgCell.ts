import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanBossDmgCellUI } from '#ui/cells/ClanBossDmgCellUI';
import { nameOf } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';

const NOBODY_TEXT = 324;

interface Place {
  rank: number;
  /** Whether somebody has it is still to come. */
  isUnknown?: boolean;
  /** Lists differ in what they call it. */
  name?: string;
  szname?: string;
  szName?: string;
  ownerId?: Id;
  damage?: Id;
}

/** One of the three who have done the most damage. */
export class ClanBossDmgCell extends ClanBossDmgCellUI<Place> {
  protected override showData({ rank, isUnknown, name, szname, szName, ownerId = 0, damage = 0 }: Place): void {
    const who = name || szname || szName;
    this.imgRank.skin = RankType.getRankIcon(rank);
    this.labName.text = who ? nameOf(who, ownerId) : isUnknown ? '' : StrTools.toStr(NOBODY_TEXT);
    this.labDmg.text = who ? `[${StrTools.getCurrencyStr(Number(damage))}]` : '';
  }
}
