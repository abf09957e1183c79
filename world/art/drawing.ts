// What recipes of pictures give, and what the packer makes of it.

/** The margins top, right, bottom and left that keep their size when a picture is stretched. */
export type Slice = [top: number, right: number, bottom: number, left: number];

/** A picture as its recipe draws it. */
export interface Drawing {
  svg: string;
  width: number;
  height: number;
  /** A picture that is only ever shown in its own size has none. */
  slice?: Slice | null;
  /** Where a picture that is a part of a larger drawing begins in it. */
  crop?: { x: number; y: number };
}

/** A sign of a bitmap font. */
export interface Letter extends Drawing {
  sign: string;
  /** How far it reaches to the left of its place and above its line, and how far it is to the next sign. */
  glyph: [dx: number, dy: number, advance: number];
  font: { size: number; lineHeight: number };
}

export type Recipe = () => Drawing | Letter;

/** The pictures of a feature: by folder, and there by name. One without an ending is a PNG. */
export type Shelf = Record<string, Record<string, Recipe>>;
