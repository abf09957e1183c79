/*
 * Keeps a coloured text at the right edge of its row and moves it left only as far as the picture
 * needs.
 */
import { Box, Image, Label } from '#engine';

const EDGE = 6;

/** A condition of a fight in words, with a picture at its end that says how it stands. */
export class ImgCombatDesc extends Box {
  private readonly label = new Label();
  private readonly image = new Image();
  private readonly gap: number;

  constructor(text: string, icon = '', color?: string, gap = 2.5) {
    super();
    this.gap = gap;
    this.size(404, 29);
    this.image.right = EDGE;
    this.image.centerY = 0;
    this.label.fontSize = 20;
    this.label.centerY = 0;
    this.label.text = text;
    this.addChild(this.label);
    this.addChild(this.image).on('loaded', this, this.place);
    this.refreshCondShow(icon, color);
  }

  refreshCondShow(icon = '', color = '#bebebe'): void {
    this.image.skin = icon && `ui/baseUI/${icon}`;
    this.label.color = color;
    this.place();
  }

  private place(): void {
    const { image, label, gap } = this;
    // A texture 20 wide with the default gap gives 6 + 20 + 2.5 = 28.5. Without a texture the text
    // goes right up to EDGE, at 6.
    label.right = EDGE + (image.texture ? image.width + gap : 0);
  }
}
