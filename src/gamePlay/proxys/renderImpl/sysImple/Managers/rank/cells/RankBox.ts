import { Box, type Image, type Label } from '#engine';
import { RankType } from '../RankType.ts';

/** What the cells of rankings share. They serve many layouts, each of which has those of the children that it wants. */
export abstract class RankBox<Data> extends Box<Data> {
  protected write(name: string, text: string | number): void {
    const label = this.getChild<Label>(name);
    if (label) label.text = text;
  }

  /** A line that takes no room while it has nothing to say. */
  protected writeOrHide(name: string, text: string): void {
    const label = this.getChild<Label>(name);
    if (!label) return;
    label.text = text;
    label.visible = text !== '';
  }

  /** In "imgRank" or "labRank"; `words` stand in the place of the number. */
  protected showPlace(rank: number, words?: string): void {
    const label = this.getChild<Label>('labRank');
    if (!label) return;
    RankType.setRankRes(words ? 0 : rank, label, this.getChild<Image>('imgRank'));
    if (words) label.text = words;
  }
}
