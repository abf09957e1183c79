import { namedRows } from './source.ts';

/** How something is drawn, as the notes in the tables say it: "word:sword quality:4". */
export type Options = Record<string, string | number | boolean>;

/** A model that the tables name and how it is drawn: by `hero`, `monster` or `relic` of world/art/figures. */
export interface Figure {
  /** The model's id: the figure lies in "avatar/<id>". */
  id: number;
  name: string;
  draw: 'hero' | 'monster' | 'relic';
  options: Options;
  /** How much larger than drawn it stands in the game. */
  size: number;
}

function optionOf(word: string): string | number | boolean {
  if (word === 'true' || word === 'false') return word === 'true';
  return /^\d+$/.test(word) ? Number(word) : word;
}

export function optionsOf(note: string): Options {
  const entries = note.split(' ').filter(Boolean);
  return Object.fromEntries(
    entries.map((entry) => {
      const [field, word] = entry.split(':') as [string, string];
      return [field, optionOf(word)];
    }),
  );
}

/** Every model of the game, heroes, skins, monsters and lords alike. */
export function readFigures(root: string): Figure[] {
  return namedRows(root, 'mydb_moxingshuju_tbl').map((row) => ({
    id: Number(row.id),
    name: row['#名称']!,
    draw: row['#画法'] as Figure['draw'],
    options: optionsOf(row['#形象']!),
    size: Number(row['#比例']),
  }));
}
