import { Image } from '../controls/Image.ts';
import { Sprite } from '../display/Sprite.ts';
import { loader } from '../load/Loader.ts';
import { upkeep } from '../time/clocks.ts';
import { type Layout, type Line, layOut, MIDDLE, type Piece, type Run } from './layout.ts';
import { parse } from './markup.ts';
import { TextControl } from './TextControl.ts';

/** Where a picture lies in its text, in the text's own coordinates. */
interface InlineImage {
  src: string;
  x: number;
  y: number;
  width: number;
  height: number;
}

/**
 * A text of many styles, with pictures and links.
 *
 *     rich.html = "获得<span style='color:#dec580;font-size:26px'>100钻石</span><br/><a href='16?a'>前往</a>";
 *
 * Its size and the places of its pictures are there at once; only a picture without width and height has to be loaded
 * first. Event: "link", with the href of the link that was tapped.
 */
export class RichText extends TextControl {
  private _html = '';
  private readonly shownImages: Image[] = [];
  private readonly links: Link[] = [];

  protected override get written(): string {
    return this._html;
  }

  get html(): string {
    return this._html;
  }
  set html(html: string) {
    if (html === this._html) return;
    this.says(html, this._html);
    this._html = html;
    this.changed();
  }

  /** What a player reads, without the markup. */
  get plainText(): string {
    const texts = parse(this._html, this.style).map(({ text, picture }) => (picture ? '' : text));
    return texts.join('').replaceAll('\u00a0', ' ');
  }

  /** Its pictures, from the first to the last. */
  get images(): InlineImage[] {
    return this.runsWith('picture').map(({ run, x, line }) => {
      const { picture, style } = run.piece;
      const { src, width, height, margin } = picture!;
      const y = this.textY + line.baseline - style.size * MIDDLE - height / 2;
      return { src, x: x + margin, y, width, height };
    });
  }

  protected override compose(width: number): Layout {
    const pieces = parse(this._html, this.style);
    for (const { picture } of pieces) {
      if (!picture || (picture.width && picture.height)) continue;
      const texture = loader.get(picture.src);
      picture.width ||= texture?.width ?? 0;
      picture.height ||= texture?.height ?? 0;
    }
    return layOut(pieces, this.wrap ? width : Number.POSITIVE_INFINITY, this.leading);
  }

  override redrawn(): void {
    super.redrawn();
    if (this.displayed) upkeep.later(this, this.placeChildren);
  }

  /** Pictures that nobody sees aren't loaded: many texts only exist to be measured. */
  protected override enter(onStage: boolean): void {
    super.enter(onStage);
    if (onStage) upkeep.later(this, this.placeChildren);
  }

  private runsWith(what: keyof Piece): { run: Run; x: number; line: Line }[] {
    return this.layout.lines.flatMap((line) => {
      const left = this.lineX(line.width);
      return line.runs.filter(({ piece }) => piece[what]).map((run) => ({ run, x: left + run.x, line }));
    });
  }

  /** Puts pictures and links where the text has them. */
  private placeChildren(): void {
    if (this.destroyed) return;
    const { images } = this;
    fill(this.shownImages, images.length, () => this.addChild(new Image()).on('loaded', this, this.imageLoaded));
    images.forEach(({ src, x, y, width, height }, i) => {
      const image = this.shownImages[i]!;
      image.pos(x, y).size(width, height);
      image.skin = src;
    });
    const links = this.runsWith('href');
    fill(this.links, links.length, () => this.addChild(new Link(this)));
    links.forEach(({ run, x, line }, i) => {
      const link = this.links[i]!;
      link.pos(x, this.textY + line.y).size(run.width, line.height);
      link.leadTo(run.piece.href!);
    });
  }

  /** Now pictures without a size have one. */
  private imageLoaded(): void {
    if (this.images.some(({ width, height }) => !width || !height)) this.changed();
  }
}

/** What can be tapped of a link: one line of it. It is named after its href. */
class Link extends Sprite {
  constructor(text: RichText) {
    super();
    this.on('tap', this, () => text.emit('link', this.name));
  }

  leadTo(href: string): void {
    if (href !== this.name) this.renew();
    this.name = href;
  }
}

/** Makes the list as long as it has to be. */
function fill<Node extends Sprite>(nodes: Node[], count: number, make: () => Node): void {
  while (nodes.length < count) nodes.push(make());
  for (const node of nodes.splice(count)) node.destroy();
}
