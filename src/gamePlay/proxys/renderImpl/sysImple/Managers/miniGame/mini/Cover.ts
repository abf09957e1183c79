/** Which pixels of a layer are still there. The picture is read once; from then on only this is asked. */
export class Cover {
  left = 0;
  private readonly covered: Uint8Array;

  /** Four bytes a pixel. A picture that can't be read covers its whole rectangle. */
  constructor(
    private readonly width: number,
    private readonly height: number,
    pixels: Uint8ClampedArray | null,
  ) {
    this.covered = Uint8Array.from({ length: width * height }, (_, i) => (pixels?.[i * 4 + 3] === 0 ? 0 : 1));
    for (const one of this.covered) this.left += one;
  }

  /** Takes a rectangle of whole pixels away, and gives whether there was anything in it. */
  erase(x: number, y: number, width: number, height: number): boolean {
    const { covered, left } = this;
    const [from, to] = [Math.max(0, x), Math.min(this.width, x + width)];
    for (let row = Math.max(0, y); row < Math.min(this.height, y + height); row++) {
      for (let i = row * this.width + from; i < row * this.width + to; i++) {
        this.left -= covered[i]!;
        covered[i] = 0;
      }
    }
    return this.left < left;
  }
}
