import { namedRows } from './source.ts';

/** A model that the tables name and how it is drawn: `hero(options)` or `monster(options)` of world/art/figures. */
export interface Figure {
  /** The model's id: the figure lies in "avatar/<id>". */
  id: number;
  name: string;
  draw: 'hero' | 'monster';
  options: Record<string, string | number | boolean>;
  /** How much larger than drawn it stands in the game. */
  size: number;
}

function optionOf(word: string): string | number | boolean {
  if (word === 'true' || word === 'false') return word === 'true';
  return /^\d+$/.test(word) ? Number(word) : word;
}

/** Every model of the game, heroes, skins, monsters and lords alike. */
export function readFigures(root: string): Figure[] {
  return namedRows(root, 'mydb_moxingshuju_tbl').map((row) => ({
    id: Number(row.id),
    name: row['#名称']!,
    draw: row['#画法'] as Figure['draw'],
    options: Object.fromEntries(
      row['#形象']!.split(' ').map((entry) => {
        const [field, word] = entry.split(':') as [string, string];
        return [field, optionOf(word)];
      }),
    ),
    size: Number(row['#比例']),
  }));
}
