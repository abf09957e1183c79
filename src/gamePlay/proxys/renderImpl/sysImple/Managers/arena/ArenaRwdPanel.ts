/*
 * Lists the reward bands of an arena beside the player's own place, his reward and the time left
 * in the season. The getters supply the data, and `draw` derives everything on screen from them
 * and the chosen tab. A tab change and fresh arena info both lead back to `redraw`, so no result
 * is kept between draws.
 */
import type { stQueryRaceInfoRet } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { jingjichang3UI } from '#ui/jingjichang3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ArenaCmd, ArenaTabType, ArenaType } from './ArenaCmd.ts';
import { bandOf, seasonEndOf } from './arenaRules.ts';
import { ArenaTpl } from './tpl/ArenaTpl.ts';

/**
 * Id of the text that goes before the countdown's digits.
 */
const LEFT_TEXT = 325;

export type BandRow = Pick<ArenaTpl, 'id' | 'rwd4Daily' | 'rwd4Version'>;

/** What places get, each day and each season. Another arena's derives from it and overrides `data` and `type`. */
export class ArenaRwdPanel extends ManagerBase<jingjichang3UI> {
  constructor() {
    super(jingjichang3UI, { free: true, single: false });
  }

  protected get data(): stQueryRaceInfoRet | undefined {
    return SysRef.arenaManager.arenaInfo;
  }

  /** An `ArenaType`. */
  protected get type(): number {
    return ArenaType.ARENA;
  }

  protected get rows(): readonly BandRow[] {
    return ArenaTpl.peek(this.type) ?? [];
  }

  /**
   * -1 until the arena info is there; `draw` shows any value below 1 as `noPlace`.
   */
  protected get place(): number {
    return this.data?.rankindex ?? -1;
  }

  protected get noPlace(): string {
    return '暂无';
  }

  override initManager(): void {
    this.listen(ArenaCmd.RET_ARENA_INFO, this.redraw);
  }

  override initPanel(): void {
    this.view.tabRwd.on('change', this, this.redraw);
  }

  override preOpen(): void {
    this.view.tabRwd.selectedIndex = ArenaTabType.RANK_DAILYRWD;
  }

  override draw(): void {
    const { tabRwd, listRwd, labMyRank, listMyRwd, labRestTime } = this.view;
    const isDaily = tabRwd.selectedIndex === ArenaTabType.RANK_DAILYRWD;
    const { rows, place } = this;
    // A row's `id` is the last place it covers, so `lastid` is the end of the band before. With
    // ids 3 and 10 the second row gets `lastid` 3 and stands for places 4 to 10; the first gets 0.
    // This needs rows in ascending order, as does `bandOf`.
    const bands = rows.map(({ id, rwd4Daily, rwd4Version }, i) => ({
      id,
      lastid: rows[i - 1]?.id ?? 0,
      rwd: isDaily ? rwd4Daily : rwd4Version,
    }));
    listRwd.array = bands;
    labMyRank.text = place > 0 ? place : this.noPlace;
    listMyRwd.array = bandOf(bands, place)?.rwd ?? [];
    const format = `${StrTools.toStr(LEFT_TEXT)}[hour]:[mm]:[ss]`;
    TimerServer.countDown(seasonEndOf(this.data), this, labRestTime, null, format);
  }

  /**
   * Ends the countdown that `draw` started with this panel as its owner.
   */
  override afterClose(): void {
    TimerServer.stopDown(this);
  }
}
