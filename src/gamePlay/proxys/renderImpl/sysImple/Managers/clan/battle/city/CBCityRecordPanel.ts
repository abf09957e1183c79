/*
 * Shows the result of one contest and its fights under three tabs. openPanel must store the record
 * before it opens the window, because everything drawn is read from it. A change of tab redraws
 * the fights alone, while a full draw also renews the names, the score and the best player.
 */
import type { pbReturnClanWarRecordDetail } from '#game/kyr/netconnection/command';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildPK8UI } from '#ui/guildPK8UI';
import { FeatureTool } from '../../../feature/FeatureTool.ts';
import { WarRoom } from '../WarRoom.ts';
import { asDate, fighterName } from './cityWords.ts';
import { foughtBy, longestOf, mvpOf, newestFirst } from './warLog.ts';

const ALL = 0;

/** The fights of one contest: all of them, the longest, and the player's own. */
export class CBCityRecordPanel extends WarRoom<guildPK8UI> {
  private record!: pbReturnClanWarRecordDetail;

  constructor() {
    super(guildPK8UI, { free: true });
  }

  openPanel(record: pbReturnClanWarRecordDetail): void {
    this.record = record;
    this.openMe();
  }

  override initPanel(): void {
    // Set before the handler is attached, so that this doesn't already call showFights.
    this.view.tabType.selectedIndex = ALL;
    this.view.tabType.on('change', this, this.showFights);
  }

  override draw(): void {
    const { view } = this;
    const { leftClanName, rightClanName, leftWin, rightWin, records } = this.record;
    // The date shown is that of the first fight, and stays blank when there was none.
    const first = records[0]?.briefing;
    view.labLeftName.text = leftClanName;
    view.labRightName.text = rightClanName;
    view.labLeftNum.text = leftWin;
    view.labRightNum.text = rightWin;
    view.labTime.text = first ? asDate('[yy].[momo].[dd]', first.timetick) : '';
    this.showMvp();
    this.showFights();
  }

  private showMvp(): void {
    const { imgMyIcon, imgMyBorder, labName, labKillNum } = this.view;
    // Without a best player the icon, name and number are emptied, so that nothing of an earlier
    // record remains.
    const { player, kills = '' } = mvpOf(this.record.records) ?? {};
    imgMyIcon.resID = player ? FeatureTool.getLeaderIcon(player.headid) : '';
    FeatureTool.setCosPortBorder(imgMyBorder, player?.headfarmeid);
    labName.text = player ? fighterName(player) : '';
    labKillNum.text = kills;
  }

  private showFights(): void {
    const { tabType, boxMvp, imgListBg, listRecord, boxEmpty } = this.view;
    const { records } = this.record;
    const tab = tabType.selectedIndex;
    // The order must match the tabs: 0 all, 1 the longest, 2 the player's own. Any other index
    // gives an empty list.
    const fights = [records, longestOf(records), foughtBy(records, MyLogicData.data!.OnlyId)][tab] ?? [];
    boxMvp.visible = tab === ALL && records.length > 0;
    // On the first tab the list starts below the best player's box, also when that box is hidden
    // for want of fights; on the others it moves up into its place.
    imgListBg.top = boxMvp.y + (tab === ALL ? boxMvp.height : 0);
    listRecord.array = newestFirst(fights);
    listRecord.scrollTo(0);
    boxEmpty.visible = fights.length === 0;
  }
}
