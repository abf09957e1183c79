/*
 * Draws one ranked entry in either of two layouts, told apart by whether a "listCard" child
 * exists. Children are fetched by name, so renaming one in a layout breaks the cell at run time.
 */
import { Box, type Image, type Label, type List } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardCamp } from '../CardCamp.ts';
import { CardJob } from '../CardJob.ts';
import type { PreviewCardGrid } from './PreviewCardGrid.ts';
import type { Ranked } from './popularity.ts';

const MEDALS = ['1st.png', '2nd.png', '3rd.png'];

/** A place in a ranking by popularity. Its layout has "listCard" for a line-up, or "card" with two labels for one hero. */
export class HotCell extends Box<Ranked> {
  protected override showData({ rank, hot, cards }: Ranked): void {
    // Ranks count from 1: rank 3 takes the last medal, while rank 4 finds none, so the picture is
    // hidden and the number written instead.
    const medal = MEDALS[rank - 1];
    const imgRank = this.getChild<Image>('imgRank')!;
    imgRank.visible = medal !== undefined;
    if (medal) imgRank.skin = getFullResUrl('uiACBase', medal);
    this.getChild<Label>('labRank')!.text = medal ? '' : rank;
    this.getChild<Label>('labNum')!.text = hot;

    const lineUp = this.getChild<List>('listCard');
    // A layout without the list shows just the first card, so its entry must hold at least one.
    if (lineUp) lineUp.array = cards;
    else this.showHero(cards[0]!);
  }

  private showHero(card: Ranked['cards'][number]): void {
    this.getChild<PreviewCardGrid>('card')!.dataSource = card;
    this.getChild<Label>('labHero')!.text = card.Name;
    this.getChild<Label>('labKind')!.text = `${CardCamp.getNameTitle(card.Camp, false)} · ${CardJob.getName(card.Job)}`;
  }
}
