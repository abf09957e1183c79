/** A picture as its recipe draws it; `slice` is what keeps its size when it is stretched: top, right, bottom, left. */
export interface Drawing {
  svg: string;
  width: number;
  height: number;
  slice?: [number, number, number, number] | null;
  /** Where a picture that is a part of a larger drawing begins in it. */
  crop?: { x: number; y: number };
}

export const shelves: string[];
export const plain: string[];
export function picturesOf(shelf: string): Promise<Record<string, () => Drawing>>;
