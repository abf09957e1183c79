/*
 * Holds what the rankings of championships have in common, while subclasses supply the entries'
 * type, the ids, the rows and the prize table. askAnew requests the ranking, a subclass passes the
 * answer to updateRank, and draw then spreads the entries over podium and list. The entries are
 * taken to be in ranking order, since places come from their index.
 */
import type { Label } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import type { TplTable } from '#game/resource/pattern/TplTable';
import type { guanjunsai6UI } from '#ui/guanjunsai6UI';
import type { kuafuguanjunsai6UI } from '#ui/kuafuguanjunsai6UI';
import { ActivityRankRwd } from '../activity/rank/ActivityRankRwd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { RankEntry } from '../rank/RankEntry.ts';
import type { Championship } from './Championship.ts';
import type { ChapionRwdTpl } from './ChapionRwdTpl.ts';
import { ChapionOperType } from './ChapionShipCmd.ts';
import { placesOf } from './chapionRules.ts';

export const PODIUM = 3;

/** A championship's ranking: the podium, the list from the fourth place on, the player's own row, and the prizes. */
export abstract class RankWindow<Kind extends guanjunsai6UI | kuafuguanjunsai6UI, Entry> extends ManagerBase<Kind> {
  protected abstract readonly prizes: TplTable<ChapionRwdTpl>;
  protected abstract readonly rankType: number;
  protected entries: readonly Entry[] = [];

  /** 0 for a robot. */
  protected abstract idOf(entry: Entry): Id;
  protected abstract asPodium(entry: Entry, place: number): RankEntry;
  /** `own` is the index of the player's entry, or -1. */
  protected abstract showRows(own: number): void;

  protected abstract get man(): Championship;

  protected updateRank(entries: readonly Entry[]): void {
    this.entries = entries;
    this.showAnswer(this.man.kind.reqOper);
  }

  override askAnew(): void {
    this.man.ask(ChapionOperType.REQ_RANK);
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, this.showPrizes);
  }

  override draw(): void {
    const { view, entries } = this;
    for (const [i, box] of [view.box0, view.box1, view.box2].entries()) {
      // With two entries the third box gets undefined, which clears its data. Places count from 1,
      // so index 0 is place 1.
      box.dataSource = entries[i] && this.asPodium(entries[i], i + 1);
    }
    const own = entries.findIndex((entry) => this.idOf(entry) === LoginInfo.loginOnlyID);
    this.showRows(own);
    // A player outside the ranking has no score to show; for one within it, the text is left to
    // showRows.
    if (own < 0) view.boxInfo.getChild<Label>('labScore')!.text = '';
  }

  private showPrizes(): void {
    const rows = this.prizes.all;
    // The places and the rows are matched by index, so placesOf has to give one result per row in
    // the same order.
    const prizes = placesOf(rows).map((places, i) => ({ ...places, rankDesc: rows[i]!.desc, rwd: rows[i]!.rwd }));
    const info = this.entries.map((entry) => ({ guid: this.idOf(entry) }));
    ActivityRankRwd.getMe().openByType(this.rankType, 0, prizes, false, { info });
  }
}
