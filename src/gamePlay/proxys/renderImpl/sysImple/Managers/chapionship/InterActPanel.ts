/*
 * Ties the shared live feed to a server's championship: it supplies the manager, the quiz window
 * and the chat channel, and draws the match through a Duel. Betting data arrive by message, pass
 * through takeInfo and come back to showMatch when the feed is drawn. The object drawn last is
 * remembered, and automatic play depends on it being the current one still.
 */
import type { stCrsChampionSideCamp, stReturnCrsChampionGuessInfo } from '#game/kyr/netconnection/command';
import { guanjunsai1UI } from '#ui/guanjunsai1UI';
import { SysRef } from '../../SysRef.ts';
import { ChatType } from '../chat/ChatCmd.ts';
import { ChapionGp, ChapionShipCmd as Cmd, NEW_COINS } from './ChapionShipCmd.ts';
import { isRunning } from './chapionRules.ts';
import { Duel } from './Duel.ts';
import { FeedPanel } from './FeedPanel.ts';
import { playerOf } from './lineUps.ts';
import { QuizPanel } from './QuizPanel.ts';

const MOST_ROUNDS = 15;

/** The live feed of a server's championship. */
export class InterActPanel extends FeedPanel<guanjunsai1UI, stReturnCrsChampionGuessInfo> {
  protected readonly newCoins = NEW_COINS;
  private duel!: Duel;
  /** The betting data that it shows. */
  private drawn?: stReturnCrsChampionGuessInfo;

  constructor() {
    super(guanjunsai1UI, {
      man: () => SysRef.chapionshipManager,
      quiz: () => QuizPanel.getMe(),
      chatType: ChatType.CHAPIONSHIP,
      reqQuiz: Cmd.REQ_QUIZ,
      mostGp: ChapionGp.MOST,
    });
  }

  override initManager(): void {
    super.initManager();
    this.listen(Cmd.MSG_QUIZ_DATA, this.takePopularity);
    this.listen(Cmd.MSG_QUIZ, (info) => {
      this.takeInfo(info);
      // This comes after takeInfo, which resets the reminder once there is a match. Repeated
      // answers without one give a single message per visit.
      if (!info.briefinginfo?.leftPlayer) this.tellOfNone();
    });
  }

  override initPanel(): void {
    super.initPanel();
    // The Duel takes its controls from the view, so it is made here and not in the constructor.
    this.duel = new Duel(this.view);
  }

  protected get matchBoxes() {
    const { boxLeft, boxRight, boxWatch } = this.view;
    return [boxLeft, boxRight, boxWatch];
  }

  override draw(): void {
    super.draw();
    const { actstage: stage = 0, roundval: round = 0 } = this.man.data ?? {};
    this.view.labRound.text = isRunning(stage) ? this.man.roundDesc({ stage, round }) : '对战直播';
  }

  protected showMatch(info: stReturnCrsChampionGuessInfo): void {
    this.drawn = info;
    this.duel.show(info, `${info.battleround}/${MOST_ROUNDS}`);
  }

  protected override nameOf(camp: stCrsChampionSideCamp): string {
    return playerOf(camp)?.name ?? '';
  }

  /** Every spectator sees the round's match once. */
  autoEnterFight(): void {
    // The two are compared as objects: new data count only after they have been drawn, when the
    // Duel holds the id of their fight.
    if (this.drawn && this.drawn === this.current) this.duel.playOnce();
  }
}
