/*
 * Shows the holder of a record with name, level, portrait and value, and plays the fight again on
 * a tap. Without a record, or without a holder in it, the box hides and its fields keep their
 * former content.
 */
import type { stChallengeBookTopRecord } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { ChlgRecordBoxUI } from '#ui/cells/ChlgRecordBoxUI';
import { SysRef } from '../../SysRef.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { FightType, OperType } from '../video/VideoCmd.ts';

interface Best {
  caption: string;
  record?: stChallengeBookTopRecord | null;
  value?: Id;
}

/** One of a boss's two records, with its replay. */
export class ChlgRecordBox extends ChlgRecordBoxUI<Best> {
  override onAwake(): void {
    // The record is read at the tap. `showData` leaves the box visible only if there is a holder,
    // which the `!` relies on.
    this.look.on('tap', this, () =>
      SysRef.videoManager.replay(FightType.CHLG_BOOK, this.dataSource!.record!.fightId, OperType.CHLG_BOOK),
    );
  }

  protected override showData({ caption, record, value = 0 }: Best): void {
    const holder = record?.cret;
    this.visible = Boolean(holder);
    if (!holder) return;
    this.labCaption.text = caption;
    this.labName.text = SysRef.othersManager.getPlatformName(holder.szName, holder.onlyId);
    this.cp.text = value;
    this.level.text = holder.lev;
    this.head.resID = FeatureTool.getIcon(holder.headId);
    FeatureTool.setCosPortBorder(this.imgBorder, holder.headFrameId);
  }
}
