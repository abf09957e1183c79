/*
 * Lists the battles of one match and starts their replays. `showMe` works out the team numbers and
 * running scores once and keeps them in `innings`, from which both `draw` and `playVideoFight`
 * read.
 */
import type { pbFightBriefingPlayer, pbFightResult, stSummitSingleBriefing } from '#game/kyr/netconnection/command';
import { dianfengliansaijianbaoUI } from '#ui/dianfengliansaijianbaoUI';
import { SysRef } from '../../../SysRef.ts';
import { getTpl } from '../../card/heroTables.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { scoresOf, winsIn } from '../summitRules.ts';
import type { BriefedInning } from './SummitDetailedReportBox.ts';

/** A hero is told at its star, a creature by its kind. */
const kindsOf = (side: pbFightBriefingPlayer | null) =>
  side?.fightobjs.flatMap(({ fightpos, cardid }) => (fightpos < 0 ? [] : (getTpl(cardid, true)?.sign ?? cardid))) ?? [];

/** A match battle by battle, each with its replay. */
export class SummitDetailedReport extends ManagerBase<dianfengliansaijianbaoUI> {
  private innings: readonly BriefedInning[] = [];

  constructor() {
    super(dianfengliansaijianbaoUI, { atlas: 'xingkong.json', free: true });
  }

  /** A battle without a result counts as a draw. */
  showMe({ briefing, fightresult }: stSummitSingleBriefing): void {
    const resultOf = (inning: number) => fightresult[inning] ?? 0;
    // The kinds of the heroes are what tells `scoresOf` whether a side sends the same team again
    // or a new one.
    const scores = scoresOf(
      briefing.map((one, i) => ({
        left: kindsOf(one.leftPlayer),
        right: kindsOf(one.rightPlayer),
        result: resultOf(i),
      })),
    );
    // Each battle carries its own index, since the replay hands it back later to find the score.
    this.innings = briefing.map((one, i) => ({ ...one, inning: i, fightresult: resultOf(i), score: scores[i]! }));
    this.openMe();
  }

  /**
   * `draw` takes both names from the first battle, so a match without battles stays closed.
   */
  override beforeOpen(): boolean {
    return this.innings.length > 0;
  }

  override draw(): void {
    const { view, innings } = this;
    const nameOf = (side: pbFightBriefingPlayer | null) =>
      side ? SysRef.othersManager.getPlatformName(side.name, side.onlyid) : '';
    view.labLeftName.text = nameOf(innings[0]!.leftPlayer);
    view.labRightName.text = nameOf(innings[0]!.rightPlayer);
    // This counts all battles, while a row has the score before its own: results 1, 0, -1, 1 give
    // 2:1 here but 1:1 over the last row.
    view.labScore.text = winsIn(innings.map(({ fightresult }) => fightresult)).join(':');
    view.listReport.array = innings;
    view.listReport.scrollTo(0);
  }

  playVideoFight(report: pbFightResult, operType: number, inning = 0): void {
    // An index that fits no battle falls back to the first.
    const { score } = this.innings[inning] ?? this.innings[0]!;
    SysRef.summitField.playFights(report, score, operType);
  }
}
