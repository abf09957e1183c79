import type { TextInput } from '#engine';

const SIGNS = '[a-zA-Z0-9\u4e00-\u9fa5]';
const MAX_BYTES = 30;

/** An input for a player's name: letters, digits and Chinese signs, and no wider than screens have room for. */
export class NameField {
  private readonly maxWidth: number;

  constructor(
    private readonly input: TextInput,
    widest: string,
  ) {
    input.text = widest;
    this.maxWidth = input.textWidth;
    input.text = '';
    input.restrict = SIGNS;
  }

  get isTooLong(): boolean {
    const { text, textWidth } = this.input;
    return new TextEncoder().encode(text).length > MAX_BYTES || textWidth > this.maxWidth;
  }
}
