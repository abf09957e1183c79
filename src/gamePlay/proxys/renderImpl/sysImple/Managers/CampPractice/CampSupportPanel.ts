import { SysRef } from '../../SysRef.ts';
import { getCardsSpeCamp } from '../card/bagQueries.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { SupportFuncType } from '../EndlessPractice/SupportCmd.ts';
import { SupportPanel } from '../EndlessPractice/SupportPanel.ts';

/** Lending and hiring for the camp trial, where only the heroes of the open camp count. */
export class CampSupportPanel extends SupportPanel {
  override readonly type = SupportFuncType.CAMP_PRAC;
  protected override readonly yardstick = '自己该阵营最强英雄';

  protected override get heroes(): readonly Card[] {
    return getCardsSpeCamp(SysRef.campPrac.opencamp);
  }
}
