/*
 * Fills one row of the fight list for a mine. `showData` works out from `retType` whether the
 * player defended or attacked, takes the other side of the briefing as the rival, and picks the
 * verdict's picture and sentence to match. A tap passes the row's record on to the detail panel.
 */
import type { stDragonVeinRecord } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { DragonVeinRecordBoxUI } from '#ui/cells/DragonVeinRecordBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { verdictOf } from '../../video/briefings.ts';
import { RecordType } from '../DragonVeinCmd.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import { DragonVeinDetailRecordPanel } from './DragonVeinDetailRecordPanel.ts';

const Text = { HELD: 1812, LOST: 1813, REPELLED: 1814, TOOK: 1815 };

interface Entry {
  record: stDragonVeinRecord;
  retType: number;
}

/** A fight for a mine, as the player's side has seen it. */
export class DragonVeinRecordBox extends DragonVeinRecordBoxUI<Entry> {
  override onAwake(): void {
    this.report.on('tap', this, () => DragonVeinDetailRecordPanel.getMe().openPanel(this.dataSource!.record));
  }

  protected override showData({ record: { mineId, winside, thetime, briefing }, retType }: Entry): void {
    const defended = retType === RecordType.DEFENCE;
    // The attacker stands on the left of a briefing and the mine's holder on the right, so the
    // rival is whichever side the player wasn't on.
    const rival = defended ? briefing?.leftPlayer : briefing?.rightPlayer;
    const row = DragonVeinData.getDragonVeinMineById(mineId);
    const robot = rival && DragonVeinData.isRot(rival.onlyid) ? DragonVeinData.getRobot(row) : undefined;
    const name = robot?.name ?? (rival ? SysRef.othersManager.getPlatformName(rival.name, rival.onlyid) : '');
    const [ifHeld, ifTaken] = defended ? [Text.HELD, Text.LOST] : [Text.REPELLED, Text.TOOK];
    // A nonzero `winside` means that the holder won. An attack with `winside` 0 compares false
    // with false, which gives true, a win, and the sentence is `TOOK`; a defence with 0 gives
    // false and `LOST`.
    this.state.skin = verdictOf(defended === (winside !== 0));
    this.desc.text = StrTools.toStr(winside ? ifHeld : ifTaken, [
      name,
      row?.page ?? '',
      row?.sort ?? '',
      row?.groupName ?? '',
    ]);
    this.time.text = TimerServer.formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', thetime * 1000);
    this.boxHead.visible = Boolean(rival);
    if (!rival) return;
    this.head.resID = FeatureTool.getIcon(rival.headid);
    this.lev.text = String(rival.level);
    FeatureTool.setCosPortBorder(this.border, rival.headfarmeid);
  }
}
