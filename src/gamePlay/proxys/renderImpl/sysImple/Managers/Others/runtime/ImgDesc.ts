import { Box, Image, RichText } from '#engine';

/** A rich text behind a small picture, as high as it needs. */
export class ImgDesc extends Box {
  readonly text = new RichText();

  constructor(html: string, icon = 'star.png', width = 404, lineHeight = 30) {
    super();
    const image = this.addChild(new Image());
    image.skin = `ui/baseUI/${icon}`;
    image.size(16, 16).pos(0, (lineHeight - 16) / 2);
    const { text } = this;
    text.fontSize = 20;
    text.wrap = true;
    text.width = width;
    text.leading = lineHeight - 1.5 * text.fontSize;
    text.html = html;
    this.addChild(text).pos(22, 0);
    this.height = text.height + 2;
  }
}
