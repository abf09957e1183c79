/*
 * Draws one match of the championship on top of a general feed panel, which is handed the manager,
 * quiz window, chat channel and commands. Quiz data goes to the popularity, match info to the
 * inherited takeInfo. Names, score and battle rows all come from one message, and the results are
 * held back while bets are open.
 */
import type { pbReturnSvrChampionLeagueGuessInfo } from '#game/kyr/netconnection/command';
import { kuafuguanjunsai1UI } from '#ui/kuafuguanjunsai1UI';
import { SysRef } from '../../SysRef.ts';
import { isRunning, scoreOf } from '../chapionship/chapionRules.ts';
import { FeedPanel } from '../chapionship/FeedPanel.ts';
import { ChatType } from '../chat/ChatCmd.ts';
import { verdictOf } from '../video/briefings.ts';
import { CsChapionCmd as Cmd, CsChapionGp } from './CsChapionCmd.ts';
import { teamRows } from './CsPlayerInfo.ts';
import { CsTimePanel } from './CsTimePanel.ts';
import { CsQuizPanel } from './panels.ts';

/** So many battles win a match. */
const TO_WIN = 2;

/** The live feed of the championship across the servers. */
export class CsInterActPanel extends FeedPanel<kuafuguanjunsai1UI, pbReturnSvrChampionLeagueGuessInfo> {
  constructor() {
    super(kuafuguanjunsai1UI, {
      man: () => SysRef.csChapionManager,
      quiz: () => CsQuizPanel.getMe(),
      chatType: ChatType.CS_CHAPIONSHIP,
      reqQuiz: Cmd.REQ_QUIZ,
      mostGp: CsChapionGp.MOST,
    });
  }

  protected get newCoins(): number {
    return this.getGpV(CsChapionGp.NEW_COINS);
  }

  override initManager(): void {
    super.initManager();
    this.listen(Cmd.MSG_QUIZ_DATA, this.takePopularity);
    this.listen(Cmd.MSG_QUIZ, (info) => {
      this.takeInfo(info);
      // An info without a left player, or without a briefing, counts as no match; this is told
      // only while the championship is open.
      if (!info.briefinginfo?.leftPlayer && this.man.chapionOpen) this.tellOfNone();
    });
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnTime.on('tap', this, () => {
      const stage = this.man.data?.actstage;
      // Outside a running stage it passes 0, the marker's place between the seasons.
      CsTimePanel.getMe().showMe(isRunning(stage) ? stage! : 0);
    });
  }

  protected get matchBoxes() {
    return [this.view.boxTeam];
  }

  protected showMatch({ briefinginfo, teamcells }: pbReturnSvrChampionLeagueGuessInfo, isBetting: boolean): void {
    const { view } = this;
    // Scoring an empty list during betting keeps battles that teamcells may already hold out of
    // the score.
    const score = scoreOf(isBetting ? [] : teamcells);
    const isOver = score.some((wins) => wins >= TO_WIN);
    view.leftName.text = this.nameOf(briefinginfo!.leftPlayer!);
    view.rightName.text = this.nameOf(briefinginfo!.rightPlayer!);
    view.labResult.text = score.join(':');
    for (const [side, stamp] of [view.lState, view.rState].entries()) {
      // At 2:1 the left gets the verdict for true and the right the one for false; at 1:1 neither
      // has a stamp.
      stamp.skin = isOver ? verdictOf(score[side]! >= TO_WIN) : '';
    }
    view.listTeam.array = teamRows(teamcells, isBetting, true);
  }
}
