/** Every sound by its file name, without the ending. */
export const names: string[];
/** Makes sounds on all cores and writes them into a folder; without names, all. */
export function writeSounds(folder: string, wanted?: string[]): Promise<void>;
