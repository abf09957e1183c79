/*
 * Lists the rewards of the divisions from the highest down, with the player's own division and its
 * reward shown apart. The caller hands in a division and a round, which are stored before the
 * panel opens because drawing reads them. The selected tab and the round decide through rewardOf
 * which of three reward lists a row shows, and a change of tab draws everything again.
 */
import { jingjichang3UI } from '#ui/jingjichang3UI';
import { ManagerBase } from '../ManagerBase.ts';
import { ATLAS, divisionOf, divisions, pictureOf } from './duanView.ts';
import type { DuanCompetitionTpl } from './tpl/DuanCompetitionTpl.ts';

const ICON_SIZE = 165;
const Tab = { FIRST_REACH: 0, SEASON: 1 };

/** What each division gives: for reaching it, and for holding it when this half of the season ends. */
export class DuanCompetitionRankRwdPanel extends ManagerBase<jingjichang3UI> {
  private division = 0;
  private round = 1;

  constructor() {
    super(jingjichang3UI, { atlas: ATLAS, free: true, single: false });
  }

  openPanel(division: number, round: number): void {
    this.division = division;
    this.round = round;
    this.openMe();
  }

  override initPanel(): void {
    const { tabRwd, tabBtn0, tabBtn1, labMyTitle, imgMyRank } = this.view;
    tabBtn0.label = '段位奖励';
    tabBtn1.label = '赛季奖励';
    tabRwd.on('change', this, this.redraw);
    labMyTitle.visible = false;
    imgMyRank.size(ICON_SIZE, ICON_SIZE).visible = true;
  }

  override preOpen(): void {
    this.view.tabRwd.selectedIndex = Tab.FIRST_REACH;
  }

  private rewardOf({ firstRwd, firstHalfRwd, seasonRwd }: DuanCompetitionTpl) {
    if (this.view.tabRwd.selectedIndex === Tab.FIRST_REACH) return firstRwd;
    // The round matters on the season tab alone: round 1 picks firstHalfRwd, any other value
    // seasonRwd.
    return this.round === 1 ? firstHalfRwd : seasonRwd;
  }

  override draw(): void {
    const { tabRwd, listRwd, imgMyRank, labMyDuanName, listMyRwd, labFought } = this.view;
    const mine = divisionOf(this.division);
    labFought.visible = tabRwd.selectedIndex === Tab.SEASON;
    // The array that map makes is the one reversed, so the shared table keeps its ascending order,
    // on which divisionOf relies when it looks up by index.
    listRwd.array = divisions()
      .map((row) => ({
        id: row.id,
        lastid: row.id - 1,
        name: row.name,
        duanIcon: row.icon || '',
        rwd: this.rewardOf(row),
      }))
      .reverse();
    imgMyRank.skin = pictureOf(mine?.icon, 'chaofanduanwei');
    labMyDuanName.text = mine?.name ?? '';
    listMyRwd.array = mine ? this.rewardOf(mine) : [];
    listMyRwd.visible = listMyRwd.array.length > 0;
  }
}
