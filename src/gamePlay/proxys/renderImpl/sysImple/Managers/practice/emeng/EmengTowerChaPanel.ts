/*
 * Sets the monsters of a nightmare floor against the player's saved teams, one row for each team.
 * Opening stores the floor and whether it may be fought; drawing reads the saved teams and the top
 * floor from the tower's manager, which also sends the challenge.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { emengUI } from '#ui/emengUI';
import { SysRef } from '../../../SysRef.ts';
import { monsterGrid, ownSide } from '../../card/format/teamSides.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { showRivals } from '../showRivals.ts';
import type { EmengTowerTpl } from './EmengTowerTpl.ts';

/** A floor of the nightmare tower, team against team: to be fought, or only to be looked at. */
export class EmengTowerChaPanel extends ManagerBase<emengUI> {
  private floor!: EmengTowerTpl;
  private mayFight = false;

  constructor() {
    super(emengUI, { free: true });
  }

  openPanel(floor: EmengTowerTpl, fight = false): void {
    // Both are set before opening, since `draw` relies on them.
    this.floor = floor;
    this.mayFight = fight;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnFight.on('tap', this, this.fight);
    this.view.btnFmt.on('tap', this, () => {
      // Read at the tap, so the editor asks for as many teams as the floor then shown has.
      const teamCnt = this.floor.packs.length;
      SysRef.emengTowerFormatMan.openFormat(SysRef.emengTowerMan.teams, true, { teamCnt, needed: teamCnt });
    });
  }

  override draw(): void {
    const { view } = this;
    const { index, packs, firstRwd, sweepRwd } = this.floor;
    const isCleared = index <= SysRef.emengTowerMan.topFloor;
    showRivals(view, packs.length);
    view.labTitle.text = `第${index}层`;
    view.btnFmt.visible = view.btnFight.visible = this.mayFight;
    view.btnFight.gray = this.lacksTeams;
    view.labRwd.text = isCleared ? '扫荡奖励' : '首通奖励';
    view.listItem.array = isCleared ? sweepRwd : firstRwd;
    view.labTeam.text = `${packs.length}队`;
    // Teams are numbered from 1 but stored from 0. With 3 packs and 2 saved teams, row 3 has no
    // own team to show.
    view.listTeam.array = packs.map(({ monsters, cp }, k) => ({
      other: { index: k + 1, cp, fmts: monsterGrid(monsters) },
      my: ownSide(k + 1, SysRef.emengTowerMan.teams[k]),
    }));
  }

  override afterOpen(): void {
    this.view.listTeam.scrollTo(0);
  }

  private get lacksTeams(): boolean {
    return SysRef.emengTowerMan.teams.length < this.floor.packs.length;
  }

  private fight(): void {
    // The grey button can still be tapped, so the check is made again. No floor is passed on with
    // the challenge.
    if (this.lacksTeams) SendMsgTools.message('有队伍未上阵英雄，无法挑战');
    else SysRef.emengTowerMan.reqChaNextStage();
  }
}
