/*
 * Draws the current wave, its buff and the daily prizes not yet paid, from the wave in info and
 * the counters of the endless trial's manager.
 */
import type { stEndlessfightIngData } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fubenshilian1UI } from '#ui/fubenshilian1UI';
import { SysRef } from '../../SysRef.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { dailyPrizes } from './endlessRules.ts';
import { levelsOfBuff } from './trialBuffs.ts';
import { TrialDot } from './trialDots.ts';
import { WavePanel } from './WavePanel.ts';

/** Over a battle of the endless trial: its wave, its buff, and what the run has earned so far. */
export class BuffRwdPanel extends WavePanel<fubenshilian1UI, stEndlessfightIngData> {
  constructor() {
    super(fubenshilian1UI);
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, () => SysRef.endlessPractice.openRwd());
    RDBinder.bindRD(this.view.imgTipRwd, TrialDot.ENDLESS_REWARD);
  }

  override draw(): void {
    const { view } = this;
    const { index, buff } = this.info!;
    const { rwdIndex, startFloor } = SysRef.endlessPractice;
    // The wave being fought isn't earned yet: paid up to 10 and fighting 14, this asks for waves
    // 11 to 13.
    const earned = dailyPrizes(rwdIndex + 1 || startFloor, index - 1);
    const status = buff && levelsOfBuff(buff.itemid)?.[Number(buff.itemcount)];
    // With nothing earned, the prizes of wave 1 stand in with a count of 0, so the list still
    // shows what can be won.
    view.listRwd.array = earned.length ? earned : dailyPrizes(1, 1).map((item) => ({ ...item, dwCount: 0 }));
    view.labCurIndex.text = `第${index}关`;
    view.imgBuff.resID = status?.bigIcon || '';
    view.labBuffDesc.html = StrTools.formatHTML(status?.desc2 ?? '');
  }
}
