/*
 * Shows one rival of the ladder, or a stock text in place of the name when there is none, and
 * hands a tap on to the ladder manager.
 */
import type { pbHeroInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { RivalInfoBoxUI } from '#ui/cells/RivalInfoBoxUI';
import { SysRef } from '../../SysRef.ts';
import { FigureSpot, shownName } from './rivals.ts';

const NOBODY = 324;

/** A rival on his stone. A tap prepares the challenge. */
export class RivalInfoBox extends RivalInfoBoxUI<pbHeroInfo | null> {
  private spot!: FigureSpot;

  override onAwake(): void {
    this.spot = new FigureSpot(this.boxModel);
    // The rival is read when the tap comes, so it is the one shown at that moment; an empty box
    // holds null and ignores the tap.
    this.on('tap', this, () => this.dataSource && SysRef.ladderManager.prepareChallenge(this.dataSource));
  }

  protected override showData(rival: pbHeroInfo | null): void {
    const who = rival?.display;
    this.labName.text = who ? shownName(who.szName, who.onlyId) : StrTools.toStr(NOBODY);
    this.labRank.text = rival?.therank ?? '';
    this.boxRank.visible = Boolean(rival);
    this.spot.show(who?.bodyId);
  }
}
