import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { PackError } from '../step.ts';

/** The folder in which the tables are cared for: a CSV each, named as the game names the table. */
export const TABLES = 'world/tables';

/** A table as its authors keep it. Captions that begin with "#" are notes for those who make the world; no pack has them. */
export interface SourceTable {
  name: string;
  /** The path from the project's root, for messages. */
  file: string;
  captions: string[];
  rows: SourceRow[];
}

export interface SourceRow {
  /** The line in the file, the captions being line 1. */
  line: number;
  cells: string[];
}

/** A row by caption, without the type letters. */
export type NamedRow = Record<string, string>;

/** The cells of a line. One that holds a comma or a quote stands in quotes, with its own quotes doubled. */
function splitLine(text: string, file: string, line: number): string[] {
  if (!text.includes('"')) return text.split(',');
  const cells: string[] = [];
  for (let at = 0; at <= text.length; at++) {
    if (text[at] !== '"') {
      const end = text.indexOf(',', at);
      cells.push(text.slice(at, end < 0 ? text.length : end));
      at = end < 0 ? text.length : end;
      continue;
    }
    let cell = '';
    for (;;) {
      const end = text.indexOf('"', at + 1);
      if (end < 0) throw new PackError(file, line, `a quote in column ${cells.length + 1} is never closed`);
      cell += text.slice(at + 1, end);
      at = end + 1;
      if (text[at] !== '"') break;
      cell += '"';
    }
    if (at < text.length && text[at] !== ',') {
      throw new PackError(file, line, `column ${cells.length + 1} goes on behind its closing quote`);
    }
    cells.push(cell);
  }
  return cells;
}

export function parseTable(name: string, text: string): SourceTable {
  const file = `${TABLES}/${name}.csv`;
  const [head = '', ...lines] = text.replace(/^\uFEFF/, '').split(/\r?\n/);
  const captions = splitLine(head, file, 1);
  const rows: SourceRow[] = [];
  lines.forEach((text, i) => {
    if (!text) return;
    const line = i + 2;
    const cells = splitLine(text, file, line);
    if (cells.length !== captions.length) {
      throw new PackError(file, line, `${cells.length} cells for ${captions.length} captions`);
    }
    rows.push({ line, cells });
  });
  return { name, file, captions, rows };
}

export function tableNames(root: string): string[] {
  return readdirSync(join(root, TABLES))
    .filter((file) => file.endsWith('.csv'))
    .map((file) => file.slice(0, -4))
    .sort();
}

export function readTable(root: string, name: string): SourceTable {
  return parseTable(name, readFileSync(join(root, TABLES, `${name}.csv`), 'utf8'));
}

/** The rows of a table for whoever makes pictures, sounds or texts out of them. */
export function namedRows(root: string, name: string): NamedRow[] {
  const { captions, rows } = readTable(root, name);
  const names = captions.map((caption) => caption.split('|')[0]!);
  return rows.map(({ cells }) => Object.fromEntries(names.map((name, i) => [name, cells[i]!])));
}
