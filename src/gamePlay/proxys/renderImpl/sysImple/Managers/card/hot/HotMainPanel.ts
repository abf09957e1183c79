import { getFullResUrl } from '#game/resource/loader/ResType';
import { reduUI } from '#ui/reduUI';
import { ManagerBase } from '../../ManagerBase.ts';

/** Advice on whom to raise: the frame of the recommended line-ups and of the two rankings by popularity. */
export class HotMainPanel extends ManagerBase<reduUI> {
  constructor() {
    super(reduUI, { atlas: 'redu.json', free: true });
  }

  override initPanel(): void {
    const { tabHot, imgTitle } = this.view;
    tabHot.on('change', this, (tab: number) => {
      if (tab >= 0) imgTitle.skin = getFullResUrl('uiClip', 'redu', `title_redu (${tab + 1}).png`);
    });
  }
}
