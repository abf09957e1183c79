/*
 * Fits the shared BuffPanel to the camp trial: the field, the line-up and the wave's name come
 * from here, and the choice goes out as a camp request.
 */
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { BuffPanel } from '../EndlessPractice/BuffPanel.ts';
import { SupportFuncType } from '../EndlessPractice/SupportCmd.ts';
import type { TrialField } from '../EndlessPractice/TrialField.ts';
import { CampOperate, CampPracticeCmd } from './CampPracticeCmd.ts';

/** One buff out of three before a wave of the camp trial. */
export class CampBuffPanel extends BuffPanel {
  protected override readonly kind = SupportFuncType.CAMP_PRAC;
  protected override readonly title = '阵营试炼';

  protected override get field(): TrialField {
    return SysRef.campField;
  }

  protected override get fightFormat(): (Card | undefined)[] {
    return SysRef.campPrac.fightFormat;
  }

  protected override nameOfWave(wave: number): string {
    return `第${wave}波`;
  }

  /**
   * The server is sent the slot and not the buff's id, so the slot has to follow the order of the
   * offer: 0 is the first.
   */
  protected override reqChoose(_buffid: number, slot: number, done: () => void): void {
    this.request(CampPracticeCmd.REQ_CAMP_FIGHT, { operate: CampOperate.ChooseBuf, val: slot }, [], done);
  }
}
