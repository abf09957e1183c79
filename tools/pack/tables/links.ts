import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { TplType } from '../../../src/game/resource/generated/TplType.ts';
import { PackError } from '../step.ts';

/** What columns may name, and the table whose keys these are. */
const TARGETS: Record<string, TplType> = {
  activity: 'mydb_huodongqianduan_tbl',
  appearance: 'mydb_changeappearance_tbl',
  attr: 'mydb_shuxingmeiju_tbl',
  card: 'mydb_cardshengxing_tbl',
  effect: 'mydb_texiaocanshu_tbl',
  entrance: 'mydb_zhujiemiantubiao_tbl',
  fate: 'mydb_yunshi_tbl',
  fight: 'mydb_fightins_tbl',
  function: 'mydb_FunctionOpen_tbl',
  gem: 'mydb_baoshi_tbl',
  guide: 'mydb_yindao_tbl',
  hero: 'mydb_cardobj_tbl',
  item: 'mydb_item_base_tbl_utf8',
  map: 'mydb_map_tbl',
  model: 'mydb_moxingshuju_tbl',
  monster: 'mydb_monster_tbl',
  rank: 'mydb_paihangbang_tbl',
  rune: 'mydb_fuwenshuxing_tbl',
  skill: 'mydb_skillinfo_tbl',
  skin: 'mydb_fashion_tbl',
  stage: 'mydb_zhengzhan_tbl',
  startask: 'mydb_shengxingrenwu_tbl',
  status: 'mydb_status_tbl',
  text: 'mydb_String_tbl',
  tier: 'mydb_recharge_tbl',
  title: 'mydb_title_tbl',
  way: 'mydb_huoqutujing_tbl',
  wealth: 'mydb_ziyuanmeiju_tbl',
  yield: 'mydb_item_base_tbl_utf8',
};

interface Link {
  column: string;
  /** As links.txt says it: "text", "items". */
  what: string;
  /** The tables one of which has the id. */
  tables: TplType[];
  /** Its entries also say how many, or how much: 1001_5. */
  counted: boolean;
  /** Its one entry is followed by an interval: 1001_5|60. */
  timed?: boolean;
  ids(cell: string): string[];
}

export interface Ties {
  /** The columns that tell rows of the same key apart; without any, a key may have as many rows as it likes. */
  apart?: string[];
  links: Link[];
}

const COUNTED = /^(items|wealths|attrs)\b/;

const one = (cell: string) => [cell];
const joined = (cell: string) => cell.split('_');
const listed = (cell: string) => cell.split('|').map((entry) => entry.split('_')[0]!);

function linkOf(column: string, what: string): Link | undefined {
  const tables = what
    .split('/')
    .map((word) => TARGETS[word.replace(/[_s]$/, '')] ?? TARGETS[word.replace(/(?:es)?$/, '')]!);
  if (tables.includes(undefined!)) return undefined;
  if (what === 'yield') return { column, what, tables, counted: true, timed: true, ids: listed };
  const ids = TARGETS[what] ? one : what.endsWith('_') ? joined : listed;
  return { column, what, tables, counted: COUNTED.test(what), ids };
}

/** Reads world/tables/links.txt, which says how the tables hang together. */
export function readLinks(root: string): Map<string, Ties> {
  const file = 'world/tables/links.txt';
  const ties = new Map<string, Ties>();
  readFileSync(join(root, file), 'utf8')
    .split('\n')
    .forEach((text, i) => {
      if (!text || text.startsWith('#')) return;
      const [, table, apart, columns] = /^(\w+)(?: \[(.*)\])?(?:: (.*))?$/.exec(text) ?? [];
      if (!table) throw new PackError(file, i + 1, 'this should read "table [column]: column what, …"');
      const links = (columns?.split(', ') ?? []).map((entry) => {
        const [column, what] = entry.split(' ') as [string, string];
        const link = linkOf(column, what);
        if (!link) throw new PackError(file, i + 1, `"${what}" is none of ${Object.keys(TARGETS).join(', ')}`);
        return link;
      });
      // a table may have several lines
      const before = ties.get(table);
      const others = before?.links.filter((old) => !links.some(({ column }) => column === old.column)) ?? [];
      ties.set(table, { apart: apart?.split(' ').filter(Boolean) ?? before?.apart, links: [...others, ...links] });
    });
  return ties;
}
