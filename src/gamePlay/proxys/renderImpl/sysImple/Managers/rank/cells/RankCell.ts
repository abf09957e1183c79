/*
 * Draws one row of a ranking and answers a tap on it. `showData` fills what every row has, then
 * picks the guild, player or rival branch by the fields that the entry carries; the last two both
 * end in `showPlayer`. `tapped` reads `dataSource` afresh, so it acts on the entry held at that
 * moment.
 */
import type { Touch } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { modeRankingOf } from '../modeRankings.ts';
import { idOf, isGuild, membersOf, nameOf, type RankEntry, showCardOf } from '../RankEntry.ts';
import { RankType } from '../RankType.ts';
import { showHead } from '../rankViews.ts';
import { RankBox } from './RankBox.ts';

const Text = { NOBODY: 324, NO_CARD: 1285 };
const NO_GUILD = '未加入';

/**
 * A row of a ranking; a tap opens the player's card. Its children: "imgRank", "labRank", "head", "imgBorder", "name",
 * "other" and "val", and for a guild "lev" and "num".
 */
export class RankCell extends RankBox<RankEntry> {
  constructor() {
    super();
    this.on('tap', this, this.tapped);
  }

  protected override showData(entry: RankEntry): void {
    const { type, guid, szName, name } = entry;
    this.showPlace(entry.rank);
    this.writeOrHide('other', RankType.getOtherChar(type, entry));
    // Only `showGuild` writes "lev" and "num", so without this a row that showed a guild before
    // would keep them beside a player.
    for (const label of ['lev', 'num', 'val']) this.write(label, '');
    // The order decides: an entry with both `szName` and `name` is shown as a player, and one with
    // neither as an empty place that keeps its rank.
    if (type === RankType.BS_CROSS_CLAN && guid) this.showGuild(entry);
    else if (szName) this.showPlayer(entry, nameOf(szName, idOf(entry)), RankType.getValStr(entry));
    else if (name) this.showRival(entry, name);
    else this.showPlayer({ type, rank: entry.rank }, StrTools.toStr(Text.NOBODY), '');
  }

  private showGuild(entry: RankEntry): void {
    const { szClanName, guid = 0, dwLevel = 0 } = entry;
    this.write('name', nameOf(szClanName || String(guid), guid, true));
    this.write('val', RankType.getValStr(entry));
    this.write('lev', dwLevel);
    this.write('num', membersOf(entry));
  }

  private showPlayer(entry: RankEntry, name: string, value: string): void {
    this.write('name', name);
    this.write('val', value);
    this.stretchName('card', 'val');
    showHead(entry, this.getChild<IconApe>('head'), this.getChild<IconApe>('imgBorder'));
  }

  /** Records that tell a guild in the place of a value, and of which some are of robots. */
  private showRival(entry: RankEntry, name: string): void {
    const robot = modeRankingOf(entry.type)?.robotOf?.(entry);
    // A robot reads as without a guild even if its record has a `clanname`.
    this.showPlayer(entry, robot?.name ?? name, (!robot && entry.clanname) || NO_GUILD);
    if (!robot) return;
    // Has to follow `showPlayer`, which has already set head and border from the entry itself.
    const head = this.getChild<IconApe>('head');
    if (head) head.resID = FeatureTool.getIcon(robot.head);
    FeatureTool.setCosPortBorder(this.getChild<IconApe>('imgBorder'));
  }

  private tapped(touch: Touch): void {
    const entry = this.dataSource;
    if (!entry || isGuild(entry)) return;
    touch.stop();
    const ranking = modeRankingOf(entry.type);
    // In a mode's ranking a missing `onlyid` gives the message, while 0 or "0" goes on to
    // `showRobot`.
    if (ranking && entry.onlyid === undefined) SendMsgTools.msgByID(Text.NO_CARD);
    else if (ranking && !Number(entry.onlyid)) ranking.showRobot?.(entry);
    else showCardOf(entry);
  }
}
