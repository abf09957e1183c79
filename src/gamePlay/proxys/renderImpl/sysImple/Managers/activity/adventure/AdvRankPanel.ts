/*
 * Shows a ranking that the caller has already worked out; a tap on the prize button hands the same
 * ranking on to the prize panel, which can take it because `Ranking` extends `Standing`.
 */
import { qimiaomaoxianpaihangUI } from '#ui/qimiaomaoxianpaihangUI';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { showRanking } from '../../rank/rankViews.ts';
import { EventWindow } from '../base/EventWindow.ts';
import type { Standing } from '../fateRace/contestPrizes.ts';
import { RwdPanel } from './RwdPanel.ts';

interface Ranking extends Standing {
  type: number;
  ranks: readonly RankEntry[];
  /** The player's own value. */
  val: number;
}

/** Who has thrown most often. */
export class AdvRankPanel extends EventWindow<qimiaomaoxianpaihangUI, Ranking> {
  constructor() {
    super(qimiaomaoxianpaihangUI);
  }

  showMe(ranking: Ranking): void {
    this.show(ranking);
  }

  override initPanel(): void {
    this.view.btnJiangli.on('tap', this, () => RwdPanel.getMe().showMe(this.shown));
  }

  override draw(): void {
    const { view } = this;
    const { type, ranks, val } = this.shown;
    // When `showRanking` returns false the label is filled here: a value of 0 reads as unranked,
    // any other as having taken part.
    if (!showRanking(view, type, ranks)) view.labRank.text = val ? '已参与' : '未上榜';
    view.labVal.text = val;
  }
}
