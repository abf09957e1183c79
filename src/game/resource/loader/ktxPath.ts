/** The side of the blocks that a picture is compressed in: the larger, the smaller the file. */
export type Block = 8 | 6 | 4;

const ENDINGS: Record<Block, string> = { 8: '_astc8.ktx', 6: '_astc6.ktx', 4: '.ktx' };

/** Where the variant of a picture lies that stays compressed on the graphics card. */
export function toKTXPath(path: string, block: Block): string {
  return path.replace(path.includes('.jpg') ? '.jpg' : '.png', ENDINGS[block]);
}

export function isKTXPath(path: string): boolean {
  return path.endsWith('.ktx');
}
