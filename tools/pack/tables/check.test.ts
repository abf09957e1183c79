import { expect, test } from 'vitest';
import { checkTables } from './check.ts';
import { readLinks, type Ties } from './links.ts';
import { parseTable } from './source.ts';

const ITEMS = '物品编号|d,#图标,物品名称_su8|s\n1001,word:sword,"刀, 旧的"\n1002,,盾';

/** What is said of a table that stands beside that of the items. */
function faultsOf(name: string, text: string, ties: Ties): string[] {
  const tables = [parseTable(name, text), parseTable('mydb_item_base_tbl_utf8', ITEMS)];
  return checkTables(tables, new Map([[name, ties]])).map((fault) =>
    fault.message.replace(`world/tables/${name}.csv`, ''),
  );
}

const items = {
  column: '奖励',
  what: 'items',
  tables: ['mydb_item_base_tbl_utf8' as const],
  counted: true,
  ids: (cell: string) => cell.split('|').map((entry) => entry.split('_')[0]!),
};

test.each<[string, Ties, string[]]>([
  ['n|d,奖励|s\n1,1001_5|1002_1\n2,0\n3,', { links: [items] }, []],
  ['n|d,奖励|s\n1,1001_5|77_1', { links: [items] }, [':2: 奖励: mydb_item_base_tbl_utf8 has no 77']],
  [
    'n|d,奖励|s\n1,1001_5|1002\n2,1001_x',
    { links: [items] },
    [':2: 奖励: "1002"', ':3: 奖励: "1001_x"'].map((start) => `${start} is no id with its number, such as 1001_5`),
  ],
  [
    'n|d,奖励|s\n1,1001_5|60\n2,77_1|60',
    { links: [{ ...items, timed: true }] },
    [':3: 奖励: mydb_item_base_tbl_utf8 has no 77'],
  ],
  ['n|d,m|f\n1,0.5\n2,半\n3,0x10', { links: [] }, [':3: m: "半" is no number', ':4: m: "0x10" is no number']],
  ['n|d\n1\n2\n1', { links: [] }, [':4: n: 1 is taken by line 2']],
  ['n|d,级|d\n1,1\n1,2\n1,2', { apart: ['级'], links: [] }, [':4: n 级: 1 2 is taken by line 3']],
  ['n|d\n1\n1', { apart: [], links: [] }, []],
  ['n|d,级\n1,1', { links: [] }, [':1: column "级" needs a type: |d number, |f fraction, |s text']],
])('%s', (text, ties, faults) => expect(faultsOf('mydb_exp_tbl', text, ties)).toEqual(faults));

test('a bonus on what is worked out of other attributes is told', () => {
  const tables = [
    parseTable('mydb_shuxingmeiju_tbl', 'n|d,属性等级|d,属性公式|s\n19,,9000*[23]/([23]+20000)\n23,1,[23]\n25,,[25]'),
    parseTable('mydb_juewei_tbl', 'n|d,属性|s\n1,23_5|25_5\n2,23_5|19_5\n3,19_1_5'),
  ];
  const attrs = { ...items, column: '属性', what: 'attrs', tables: ['mydb_shuxingmeiju_tbl' as const] };
  const faults = checkTables(tables, new Map([['mydb_juewei_tbl', { links: [attrs] }]]));
  expect(faults.map(({ message }) => message).filter((text) => text.includes('lost'))).toEqual([
    'world/tables/mydb_juewei_tbl.csv:3: 属性: 19_5 is lost, as that attribute is worked out of others',
  ]);
});

test('a line that is not whole is named', () => {
  expect(() => parseTable('mydb_exp_tbl', 'n|d,t|s\n1,灯\n2')).toThrow(
    'world/tables/mydb_exp_tbl.csv:3: 1 cells for 2 captions',
  );
  expect(() => parseTable('mydb_exp_tbl', 'n|d,t|s\n1,"灯')).toThrow(':2: a quote in column 2 is never closed');
  expect(parseTable('mydb_exp_tbl', 'n|d,t|s\n1,"他说""好"""').rows[0]!.cells).toEqual(['1', '他说"好"']);
});

test('links.txt can be read', () => {
  const { apart, links } = readLinks('.').get('mydb_skillinfo_tbl')!;
  expect(apart).toEqual(['技能等级']);
  expect(links[0]!.ids('3034_1|3035_1')).toEqual(['3034', '3035']);
});
