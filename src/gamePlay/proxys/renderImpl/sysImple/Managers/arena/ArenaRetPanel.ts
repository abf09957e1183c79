/*
 * Shows how a challenge ended, with the points of both sides, in the frame of the general contest
 * panel. The result is stored before `show` is called, because `beforeOpen` and `renderPanel` rely
 * on it. The course of the fight and its statistics come from another source, the last report that
 * the arena's field holds.
 */
import type { pbRaceFightResult2Game } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SysRef } from '../../SysRef.ts';
import { CombatStatisticsPanel } from '../combat/CombatStatisticsPanel.ts';
import { ContestRetPanel } from '../combat/result/ContestRetPanel.ts';
import { timeoutIn } from '../combat/result/course.ts';
import { nameOf } from '../rank/RankEntry.ts';
import { meAs } from './runtime/DuelSide.ts';

const NO_STATISTICS_TEXT = 1518;

/** The points that a challenge has moved. */
export class ArenaRetPanel extends ContestRetPanel {
  private result?: pbRaceFightResult2Game;

  showPanel(isWin: boolean, items: readonly Item[], result: pbRaceFightResult2Game): void {
    this.result = result;
    this.show(isWin, items);
  }

  override beforeOpen(): boolean {
    return this.result !== undefined;
  }

  override initPanel(): void {
    super.initPanel();
    this.view.labTypeName.text = '竞技场';
    this.view.btnStatistics.on('tap', this, () => {
      // Looked up at the tap, so it is the field's latest report; without one a message appears
      // instead.
      const report = SysRef.arenaField.lastChlgInfo;
      if (report) CombatStatisticsPanel.getMe().showStatistics(report);
      else SendMsgTools.msgByID(NO_STATISTICS_TEXT);
    });
  }

  protected override get course(): string[] {
    return timeoutIn(SysRef.arenaField.lastChlgInfo);
  }

  protected override renderPanel(): void {
    const { isWin } = this;
    const result = this.result!;
    // The changes of points are passed on after a win alone. After a defeat both sides get
    // undefined for them and show just their final points.
    this.showMe({
      ...meAs(isWin),
      value: result.myfinalracepoint,
      change: isWin ? result.mychangeracepoint : undefined,
    });
    this.showRival({
      face: { id: result.targetonlyid, head: result.headid, border: result.targetheadframe },
      name: nameOf(result.targetname, result.targetonlyid),
      level: result.targetlev,
      won: !isWin,
      value: result.targetfinalracepoint,
      change: isWin ? result.targetchangeracepoint : undefined,
    });
  }

  protected override goBack(): void {
    // If the arena is already open there is nowhere to return to. Otherwise the battle is left
    // first, and then the arena opens.
    if (SysRef.arenaManager.isOpen) return;
    SysRef.funEntranceManager.leaveBattle();
    SysRef.arenaManager.openMe();
  }

  override afterClose(): void {
    super.afterClose();
    // The field may have stayed open behind the result, and is asked to close after the base class
    // has finished its own closing.
    if (SysRef.arenaField.isOpen) SysRef.arenaField.checkCloseFieldRelative();
  }
}
