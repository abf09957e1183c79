import type { pbFightResult } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import { CombatCardType } from '../combat/CombatConst.ts';
import type { Played } from '../combat/CombatInfoManager.ts';
import { TeamsField } from '../combat/TeamsField.ts';
import { MapActType } from '../map/MapActType.ts';
import type { PlayedMatch } from './SummitManager.ts';
import { SummitRetPanel } from './SummitRetPanel.ts';
import { scoresOf, winsIn } from './summitRules.ts';

const NO_BATTLES = 1766;
const FIGHTERS: readonly number[] = [CombatCardType.HERO, CombatCardType.MONSTER];

const kindsIn = ({ carobjs }: pbFightResult, ofSide: number) =>
  carobjs.flatMap(({ cardType, side, belongtype }) =>
    side === ofSide && FIGHTERS.includes(cardType) ? belongtype : [],
  );

/** The battles of a match. A team that wins fights on, so each side has its own number over the field. */
export class SummitField extends TeamsField {
  private match?: PlayedMatch;
  /** What stands over each of its battles. */
  private scores: readonly Played[] = [];
  private replayed?: { report: pbFightResult; score: Played };

  override initManager(): void {
    this.register(MapActType.SUMMIT);
    this.endOpenPanel = SysRef.summitManager;
  }

  playMatch(match: PlayedMatch): void {
    const { fightdata, fightresult } = match;
    if (!fightdata.length) {
      SendMsgTools.msgByID(NO_BATTLES);
      return;
    }
    this.match = match;
    this.scores = scoresOf(
      fightdata.map((report, i) => ({
        left: kindsIn(report, 0),
        right: kindsIn(report, 1),
        result: fightresult[i] ?? 0,
      })),
    );
    this.playerRec(
      fightdata.map((report, i) => ({ teamIndex: i + 1, winside: Number(!report.win), fightresult: report })),
    );
  }

  /** Replays one battle of a match under the score that stood before it. `video` is the way back. */
  playFights(report: pbFightResult, score: Played, video: number): void {
    this.replayed = { report, score };
    SysRef.combatChlgManager.handleChlgCombat(report, true, video, true);
  }

  protected override get played(): Played | undefined {
    if (this.isReplay)
      return this.chlgInfo?.carobjs === this.replayed?.report.carobjs ? this.replayed?.score : undefined;
    return this.scores[this.inning];
  }

  /** The result comes over the field, which is left when that closes. */
  protected override handleSeriesFinish(): void {
    this.showResult();
  }

  protected override showResult(): void {
    const { match } = this;
    this.match = undefined;
    this.scores = [];
    if (this.isOpen) SysRef.combatInfoManager.played = undefined;
    if (!match) return;
    const [wins, losses] = winsIn(match.fightresult);
    SummitRetPanel.getMe().open({ win: wins > losses, match });
  }
}
