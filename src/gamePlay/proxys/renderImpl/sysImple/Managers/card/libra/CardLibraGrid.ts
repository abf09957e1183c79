import type { Image } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { CardJob } from '../CardJob.ts';
import type { Card } from '../cardBase/Card.ts';
import { CardGrid } from '../runtime/CardGrid.ts';
import type { CardStarList } from '../runtime/CardStarList.ts';
import type { CardLibraTpl } from './CardLibraTpl.ts';
import { collection } from './collection.ts';
import { LibraCardPanel } from './LibraCardPanel.ts';

interface LibraEntry {
  card: Card;
  tpl?: CardLibraTpl;
  /** It is one of the player's, and shown with its own stars. */
  isTransfer?: boolean;
  /** Whether it is grey, where that isn't a matter of having been collected. */
  needGray?: boolean;
}

/** A hero as the library shows it: grey until it is collected. A tap opens its preview. */
export class CardLibraGrid extends CardGrid<LibraEntry | undefined> {
  protected override showData(entry: LibraEntry | undefined): void {
    this.showCard(entry?.card);
    if (!entry) return;
    const { card, tpl, isTransfer, needGray } = entry;
    this.getChild<Image>('imgJob')!.skin = CardJob.getBaseIcon(card.Job);
    if (tpl) this.getChild<Image>('imgGroup')!.skin = getFullResUrl('uiClip', 'peiyang', `img_${tpl.group}.png`);
    if (tpl && !isTransfer) this.getChild<CardStarList>('star')!.Star = tpl.star;
    this.gray = needGray ?? (tpl !== undefined && !collection.has(tpl));
    // its tap leads to a preview, where nothing can be raised
    this.mark('tip', false);
    // only in the library itself can its reward be claimed
    const isInLibrary = !isTransfer && needGray === undefined;
    this.mark('tip2', isInLibrary && tpl !== undefined && collection.isClaimable(tpl));
  }

  protected override portraitOf({ Tpl, Head }: Card): string {
    return Tpl.bust || this.dataSource?.tpl?.icon || Head;
  }

  protected override onMouseClick(card: Card): void {
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    LibraCardPanel.getMe().open(card);
  }
}
