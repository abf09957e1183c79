import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import { MapActType } from '../map/MapActType.ts';
import { BuffPanel } from './BuffPanel.ts';
import { BuffRwdPanel } from './BuffRwdPanel.ts';
import { TrialField } from './TrialField.ts';

/** Where the waves of the endless trial are fought. */
export class EndlessPracField extends TrialField {
  override readonly isFastest = true;
  protected readonly buffPanel = BuffPanel.getMe();
  protected readonly wavePanel = BuffRwdPanel.getMe();
  /** The wave that the player has left. One that has begun while he was asked whether he does so doesn't count. */
  private leftIn?: number;

  override initManager(): void {
    this.serve(SysRef.endlessPractice, MapActType.ENDLESS_PRACTICE);
  }

  override wayOut(): () => void {
    const wave = this.wavePanel.info?.index ?? 0;
    return () => {
      this.leftIn = Math.max(wave, (this.wavePanel.info?.index ?? 0) - 1);
      this.giveUp();
    };
  }

  /** Who falls at the first wave has earned nothing, so no window of rewards tells him that it is over. */
  protected override endRun(win: boolean): void {
    const last = this.leftIn ?? this.wavePanel.info?.index;
    super.endRun(win);
    if (!win) SendMsgTools.message(`无尽试炼结束，止步第${last}关`);
  }

  override checkCloseFieldRelative(...way: Parameters<TrialField['checkCloseFieldRelative']>): void {
    super.checkCloseFieldRelative(...way);
    this.leftIn = undefined;
  }

  protected reqNextWave(): void {
    SysRef.endlessPractice.reqEnter();
  }

  protected offerBuffs(): void {
    SysRef.endlessPractice.reqBuffs();
  }
}
