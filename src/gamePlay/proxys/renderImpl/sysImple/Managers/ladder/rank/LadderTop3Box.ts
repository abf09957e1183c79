/*
 * Draws one of the leading places of the ladder: name, votes, figure and a button to like. An
 * entry without a display counts as an empty place, which shows a fixed text, hides the like
 * button and clears the figure.
 */
import type { pbHeroInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { LadderTop3BoxUI } from '#ui/cells/LadderTop3BoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FigureSpot, isMe, showCard, shownName } from '../rivals.ts';

const NOBODY = 324;

/** One of the first three, with his likes. */
export class LadderTop3Box extends LadderTop3BoxUI<pbHeroInfo | null> {
  private spot!: FigureSpot;

  override onAwake(): void {
    this.spot = new FigureSpot(this.model);
    // The assertions hold because `showData` hides this button whenever nobody stands here.
    this.btnVote.on('tap', this, () => SysRef.ladderManager.like(this.dataSource!.display!.onlyId));
    // This button is not hidden for an empty place, so the tap has to check for a display itself.
    this.btnClick.on('tap', this, () => this.dataSource?.display && showCard(this.dataSource.display));
  }

  protected override showData(entry: pbHeroInfo | null): void {
    const who = entry?.display;
    this.labName.text = who ? shownName(who.szName, who.onlyId) : StrTools.toStr(NOBODY);
    this.labVote.text = entry?.votes ?? '';
    this.btnVote.visible = Boolean(who);
    this.btnVote.gray = isMe(who?.onlyId) || !SysRef.ladderManager.canVote;
    this.spot.show(who?.bodyId);
  }
}
