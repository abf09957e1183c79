import { Box, type Image, type Label } from '#engine';
import { RankType } from '../RankType.ts';

/** Between a name and what follows it. */
const GAP = 16;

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

  /** A long name goes on until the first of these begins that there is. */
  protected stretchName(...others: string[]): void {
    const name = this.getChild<Label>('name');
    const next = others.map((other) => this.getChild(other)).find(Boolean);
    if (name?.overflow !== 'shrink' || !next) return;
    const [from, to] = [name, next].map((node) => node.toNode({ x: 0, y: 0 }, this).x);
    if (to! - GAP > from!) name.maxWidth = to! - GAP - from!;
  }

  /** In "imgRank" or "labRank"; `words` stand in the place of the number. */
  protected showPlace(rank: number, words?: string): void {
    const label = this.getChild<Label>('labRank');
    if (!label) return;
    RankType.setRankRes(words ? 0 : rank, label, this.getChild<Image>('imgRank'));
    if (words) label.text = words;
  }
}
