import type { pbFightResult, pbTiantiFightDetail } from '#game/kyr/netconnection/command';
import { getInsTpl } from './CombatChlgManager.ts';
import type { InsTpl } from './InsTpl.ts';
import { roundsOf } from './report.ts';
import { SeriesField } from './SeriesField.ts';

const isFought = ({ fightresult }: pbTiantiFightDetail) => Boolean(fightresult && roundsOf(fightresult).length);

/** The field of a series between players. Its result has come with its reports, so none is asked for. */
export abstract class TeamsField extends SeriesField {
  protected override readonly asksResult = false;
  private isUnderWay = false;

  /** The fights are over, and the player has been led back. */
  protected abstract showResult(): void;

  /** Plays the fights and then shows the result. A team that met no defence has won without a battle. */
  playerRec(results: readonly pbTiantiFightDetail[]): void {
    const first = results.find(isFought)?.fightresult;
    const insTpl = first && getInsTpl(first.insid);
    this.checkFinishChlg(false, true);
    this.isUnderWay = false;
    if (insTpl) this.setFights(results, insTpl);
    else this.showResult();
  }

  /** Who has left a series isn't called back for each of its fights. */
  override playReport(report: pbFightResult, insTpl: InsTpl, isReplay = false, video = 0, nonCallBack = false): void {
    this.open2Combat = isReplay || !this.isUnderWay || this.isOpen;
    this.isUnderWay = !isReplay;
    super.playReport(report, insTpl, isReplay, video, nonCallBack);
  }

  protected override handleSeriesFinish(): void {
    this.checkCloseFieldRelative(false);
    this.showResult();
  }
}
