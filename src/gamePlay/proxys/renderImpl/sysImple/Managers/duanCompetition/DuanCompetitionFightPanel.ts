/*
 * Presents the found rival, a robot or a player, and turns him into a fight request. `openPanel`
 * stores him and opens the panel, `afterOpen` starts the countdown, and either its end or the
 * button leads to `enterFight`. That one waits while a battle can't begin, then forgets the rival
 * and sends the request through the hall. `rival` is the shared state: without it the panel
 * doesn't open and no fight is asked for.
 */
import { clock, seenClock } from '#engine';
import type { stDuanCompetitionFightResult } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { rank3UI } from '#ui/rank3UI';
import { SysRef } from '../../SysRef.ts';
import { ArenaRobotTpl } from '../arena/tpl/ArenaRobotTpl.ts';
import { Camp } from '../card/Camp.ts';
import { relicSkill } from '../card/format/relics.ts';
import { heroGrid, robotGrid } from '../card/format/teamSets.ts';
import { FigureSpot, showFace } from '../ladder/rivals.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { DuanGp, DuanCompetitionOptType as Opt } from './DuanCompetitionCmd.ts';

/** The rival that the search has found. The fight begins when its seconds have run out, also if it has been closed. */
export class DuanCompetitionFightPanel extends ManagerBase<rank3UI> {
  /** Until he is fought. */
  private rival?: stDuanCompetitionFightResult;
  private spot!: FigureSpot;
  /**
   * Runs on independently of the panel's visibility; only `forgetRival` stops it here.
   */
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[s]', seenClock);

  constructor() {
    super(rank3UI, { standsAlone: true, free: true });
  }

  openPanel(rival: stDuanCompetitionFightResult): void {
    // A call of `enterFight` still waiting for an earlier rival would otherwise start the fight
    // with the new one before his countdown is over. The rival is stored before `openMe`, since
    // `beforeOpen` refuses without him.
    clock.cancel(this, this.enterFight);
    this.rival = rival;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.rival !== undefined;
  }

  override initPanel(): void {
    const { boxModel, btnFmt, btnFight, labTime } = this.view;
    this.spot = new FigureSpot(boxModel);
    btnFmt.on('tap', this, () => SysRef.duanCompetitionHallMan.openFormat());
    btnFight.on('tap', this, this.enterFight);
    this.countdown.timerListener = (left, seconds) => {
      labTime.text = seconds;
      if (!left) this.enterFight();
    };
  }

  override afterOpen(): void {
    // The parameter is in seconds, the timer counts milliseconds: 5 would become 5000.
    this.countdown.startCount(this.getGpV(DuanGp.COUNTDOWN) * 1000);
  }

  override draw(): void {
    const { labPower, listSkill, labNull } = this.view;
    const { robotid, targetinfo } = this.rival!;
    // the text of a robot's power names it
    labPower.visible = !robotid;
    if (robotid) this.showRobot(ArenaRobotTpl.peek(robotid));
    else this.showPlayer(this.rival!);
    // Robots have no relics here, so their three places stay undefined. `labNull` takes the list's
    // place if none of the three yields a skill.
    const relics = robotid ? null : targetinfo?.teaminfo?.godweapon;
    const skills = [relics?.pos1, relics?.pos2, relics?.pos3].map(relicSkill);
    listSkill.array = skills;
    listSkill.visible = skills.some(Boolean);
    labNull.visible = !listSkill.visible;
  }

  private showRobot(robot?: ArenaRobotTpl): void {
    const { imgHead, imgBorder, labName, labCp, listCard } = this.view;
    showFace(imgHead, imgBorder, robot?.head);
    if (!robot) imgHead.resID = '';
    labName.text = robot?.name ?? '';
    labCp.text = robot ? `战力：${robot.fightscore}` : '';
    listCard.array = robotGrid(Camp.NORMAL_POS, robot ? splitAsPair(robot.card) : []);
    this.spot.show(robot?.bodyId);
  }

  private showPlayer({ targetdisplay: look, targetinfo }: stDuanCompetitionFightResult): void {
    const { imgHead, imgBorder, labName, labCp, listCard } = this.view;
    const team = targetinfo?.teaminfo;
    showFace(imgHead, imgBorder, look?.headId, look?.headframeid);
    labName.text = look ? SysRef.othersManager.getPlatformName(look.myname, look.onlyId) : '';
    labCp.text = team ? StrTools.getCurrencyStr(Number(team.fightscoreval)) : '';
    listCard.array = heroGrid(Camp.NORMAL_POS, team?.cardinfos ?? []);
    this.spot.show(look?.bodyId);
  }

  /**
   * Also called by the hall when a half-season ends. Stopping the countdown matters as much as
   * closing, because its listener would go on running.
   */
  forgetRival(): void {
    this.rival = undefined;
    this.countdown.stopCount();
    this.closeMe();
  }

  enterFight(): void {
    // The button and the countdown can both arrive here. The first to get through clears the
    // rival, so the second sends nothing.
    if (!this.rival) return;
    // who has gone elsewhere isn't torn away from another battle, nor from what he writes or is asked
    const isBusy = !this.isOpen && !SysRef.funcopenManager.mayInterrupt;
    // The rival is kept while this waits, so that a later call can still fight him.
    if (SysRef.combatChlgManager.keepsWaiting(this, this.enterFight, isBusy)) return;
    // Read before `forgetRival`, which clears the field they come from. A robot is named by
    // `robotid`, a player by `targetid`, never both.
    const { robotid, targetinfo } = this.rival;
    this.forgetRival();
    SysRef.duanCompetitionHallMan.operate({
      operate: Opt.DO_FIGHT,
      ...(robotid ? { robotid } : { targetid: targetinfo?.playerid }),
    });
  }
}
