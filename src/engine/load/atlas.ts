/** The file of an atlas: where each picture lies on its pages. The pages lie beside the file. */
export interface AtlasData {
  /** The files of the pages, none larger than 2048 × 2048. */
  pages: string[];
  /** Page, x, y, width and height by the address under which layouts and code name the picture; in file order. */
  frames: Record<string, [page: number, x: number, y: number, width: number, height: number]>;
  /**
   * What keeps its size when a picture is stretched. It may name a picture that is too large for the atlas and lies in
   * a file of its own.
   */
  slices: Record<string, [top: number, right: number, bottom: number, left: number]>;
}

const known = new Map<string, AtlasData>();

/** Brings the files of many atlases, by their addresses: from now on only their pages are asked for. */
export function offerAtlases(files: Record<string, AtlasData>): void {
  for (const [url, data] of Object.entries(files)) known.set(url, data);
}

export const offeredAtlas = (url: string): AtlasData | undefined => known.get(url);
