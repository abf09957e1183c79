import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import type { Card } from '../cardBase/Card.ts';
import { CardGrid } from '../runtime/CardGrid.ts';

/** A hero's portrait that leads to the preview of its kind. */
export class PreviewCardGrid extends CardGrid {
  protected override onMouseClick({ Sign }: Card): void {
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    SysRef.cardLibraManager.openCardBySign(Sign);
  }
}
