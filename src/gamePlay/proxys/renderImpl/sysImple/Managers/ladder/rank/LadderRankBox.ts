/*
 * Shows one hero of the ranking; a tap on the vote button sends a like through the ladder manager,
 * one on the head opens his card.
 */
import type { pbHeroInfo } from '#game/kyr/netconnection/command';
import { LadderRankBoxUI } from '#ui/cells/LadderRankBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { RankType } from '../../rank/RankType.ts';
import { showCard, showFace, shownName } from '../rivals.ts';

/** A place of the ladder below the podium. */
export class LadderRankBox extends LadderRankBoxUI<pbHeroInfo> {
  override onAwake(): void {
    // The hero is looked up at the tap and not when the box is created, since `dataSource` may
    // change afterwards.
    this.btnVote.on('tap', this, () => SysRef.ladderManager.like(this.dataSource!.display!.onlyId));
    this.imgHead.on('tap', this, () => showCard(this.dataSource!.display!));
  }

  protected override showData({ therank, votes, display }: pbHeroInfo): void {
    const { szName, onlyId, headId, headFrameId } = display!;
    RankType.setRankRes(therank, this.labRank, this.imgRank);
    this.labName.text = shownName(szName, onlyId);
    this.labVote.text = votes;
    showFace(this.imgHead, this.border, headId, headFrameId);
  }
}
