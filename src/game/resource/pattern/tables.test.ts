/*
 * Checks the way from the bytes of a pack to records: its layout, queries, converters, complaints
 * and damage. Tables are written as short texts, packed by the tools and opened through the one
 * `TplParser`; where the layout itself matters, the bytes are put together by hand. Opening
 * replaces all tables and documents, so a test sees only what it opened last. The declared
 * templates stay registered throughout, and log lines are collected in one shared list.
 */
import { zlibSync } from 'fflate';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Logger } from '#vesk/tools/log/Logger';
import { parseTable } from '../../../../tools/pack/tables/source.ts';
import { writePack } from '../../../../tools/pack/tables/writePack.ts';
import type { TplType } from '../generated/TplType.ts';
import { EffectConfigTpl } from './EffectConfigTpl.ts';
import { EquipTpl } from './EquipTpl.ts';
import { ExpTpl } from './ExpTpl.ts';
import { ItemTpl } from './ItemTpl.ts';
import { MonsterTpl } from './MonsterTpl.ts';
import { TplBase } from './TplBase.ts';
import { TplDocument } from './TplDocument.ts';
import { TplParser } from './TplParser.ts';
import { TplTable } from './TplTable.ts';

const lines: string[] = [];
Logger.getMe().write = (level, text) => lines.push(`${level}: ${text}`);
/**
 * Hands over the lines and empties the list, so the next call tells only what came after this one.
 */
const said = () => lines.splice(0);

/** Opens a pack of these tables, each written as its authors would. */
function open(tables: Partial<Record<TplType, string>>): void {
  // Goes through the real writer and reader, so a query here also covers the packing of its
  // values.
  TplParser.getIns().open(writePack(Object.entries(tables).map(([name, text]) => parseTable(name, text))));
}

// Many tests cause log lines without looking at them; left in the list, they would turn up in the
// next `said()`.
beforeEach(() => {
  lines.length = 0;
});

/** Bytes as the format has them, written out by hand. */
function bytes(...parts: (string | number | number[])[]): Uint8Array {
  // A number is one byte, an array goes in as it is, and a text gets its length in two bytes, the
  // high one first.
  const out: number[] = [];
  for (const part of parts) {
    if (typeof part === 'number') out.push(part);
    else if (typeof part === 'string') {
      // The length counts UTF-8 bytes, not characters: "灯火" has 2 characters but 6 bytes, and
      // takes 8 with its length.
      const text = [...new TextEncoder().encode(part)];
      out.push(text.length >> 8, text.length & 255, ...text);
    } else out.push(...part);
  }
  return Uint8Array.from(out);
}

test('a block that is no table is an XML document', async () => {
  // A document's length has four bytes. The two zeros and the two length bytes that `bytes` writes
  // before the text make up one, as long as the text is shorter than 65536 bytes.
  const block = (name: string, xml: string) => bytes(name, 0, 0, xml);
  const config = block(
    'config',
    '<?xml version="1.0"?><city name="栖鸦"><lamp id="01"/><lamp id="2">a &amp; b</lamp></city>',
  );
  // Opening doesn't parse documents, so the torn one does no harm until it is asked for.
  TplParser.getIns().open(Uint8Array.from([...config, ...block('torn', '<city><lamp></city>')]));
  const document = await TplDocument.get('config');
  expect(document).toEqual({ city: { name: '栖鸦', lamp: [{ id: '01' }, { id: '2', '#text': 'a & b' }] } });
  // The same object, since the block keeps what was parsed.
  expect(await TplDocument.get('config')).toBe(document);
  expect(await TplDocument.get('other')).toBeNull();
  await expect(TplDocument.get('torn')).rejects.toThrow('torn');
});

test('the pack is laid out as agreed: a pool of texts, other documents, and tables', () => {
  const int32 = (value: number) => [value >> 24, value >> 16, value >> 8, value].map((byte) => byte & 255);
  const pool = bytes('mydb_sharedStr_internaltbl', int32(8), '灯火');
  // A row names a shared text by its place in the whole pack. The text with its length fills the
  // last 8 bytes of the pool, and this is its place only because the pool comes first.
  const at = pool.length - 8;
  const document = bytes('config', int32(3), [60, 97, 62]);
  const rows = [
    // 300 negated, 2.5, 0.5, a text from the pool
    bytes([12, 1, 44], [18, 64, 4, 0, 0, 0, 0, 0, 0], [63, 0, 0, 0], 1, int32(at)),
    // 70000, 7, 0, a text of its own
    bytes([4, 0, 1, 17, 112], [1, 7], [0, 0, 0, 0], 0, '风'),
  ];
  // After the name come the number of rows in four bytes, the number of captions in one, and the
  // captions.
  const table = bytes('mydb_exp_tbl', int32(2), 4, 'a|d', 'b|d', 'c|f', 'd|s');
  // A row is preceded by its length in two bytes. The high one can be 0 here because both rows are
  // far shorter than 256 bytes.
  const packed = rows.flatMap((row) => [0, row.length, ...row]);
  TplParser.getIns().open(Uint8Array.from([...pool, ...document, ...table, ...packed]));

  const found = TplTable.getTbl('mydb_exp_tbl');
  expect(found.rcdNum).toBe(2);
  expect(found.get(-300)).toEqual({ 'a|d': -300, 'b|d': 2.5, 'c|f': 0.5, 'd|s': '灯火' });
  expect(found.get('70000')).toEqual({ 'a|d': 70000, 'b|d': 7, 'c|f': 0, 'd|s': '风' });
});

describe('a query', () => {
  const effects = '特效编号|d,特效子名称|s,周期|d\n5,show,100\n5,loop,200\n6,show,300';

  test('gives a record, a list, or a dictionary by the second key', () => {
    open({ mydb_clan_tbl_utf8: 'n|d,t|s\n7,a\n8,b\n7,c', mydb_texiaocanshu_tbl: effects });
    const plain = TplTable.getTbl('mydb_clan_tbl_utf8');
    expect(plain.get(8)).toEqual({ 'n|d': 8, 't|s': 'b' });
    // A record is kept under the text of its key too, so 8 and "8" lead to the same object.
    expect(plain.get(8)).toBe(plain.get('8'));
    expect(plain.get(7)).toEqual([
      { 'n|d': 7, 't|s': 'a' },
      { 'n|d': 7, 't|s': 'c' },
    ]);
    expect(EffectConfigTpl.get(5)!.loop!.cycleTime).toBe(200);
    // The second key decides before the rows are counted: even a single row gives a dictionary.
    expect(Object.keys(EffectConfigTpl.get(6)!)).toEqual(['show']);
  });

  test('makes of many levels only those that are asked for', () => {
    const read = vi.fn((text: string) => text.length);
    const columns = { point: 'n|d', level: 'l|d', size: ['t|s', read] } as const;
    const table = new TplBase('mydb_xingkong_tbl', columns, { viceKey: 'level' });
    // From 40 down to 1, so that the table's order differs from the order of the dictionary's
    // keys.
    const levels = Array.from({ length: 40 }, (_, i) => 40 - i);
    open({
      mydb_xingkong_tbl: ['n|d,l|d,t|s', ...levels.map((level) => `1,${level},${'灯'.repeat(level)}`)].join('\n'),
    });
    const found = table.get(1)!;
    expect(found[7]).toEqual({ point: 1, level: 7, size: 7 });
    // The first access replaces the getter by the finished record; otherwise the two would be
    // different objects.
    expect(found[7]).toBe(found[7]);
    expect(found[41]).toBeUndefined();
    expect(read).toHaveBeenCalledOnce();
    // An object lists whole-number keys in ascending order, whatever the order of the rows, hence
    // the reversed levels.
    expect(Object.values(found).map(({ size }) => size)).toEqual(levels.toReversed());
    // Level 7 had been made before, so going through all values adds 39 calls to the first one.
    expect(read).toHaveBeenCalledTimes(40);
  });

  test('lists what has the fields asked for, numbers first, and keeps the answer', () => {
    open({
      // values of every kind and width stand before the one that is asked for
      mydb_clan_tbl_utf8:
        'n|d,s|s,f|f,d|d,t|d\n10,守灯的人,0.5,-70000,4\n2,守灯的人,1,0.25,4\n-1,,2,300,4\n33,船,3,5,5',
      mydb_tishipiaozi_tbl: 'n|s,t|d\nb,4\n3.2,4\n12,4\na,4',
    });
    const ids = (name: TplType) =>
      TplTable.getTbl(name)
        .where({ 't|d': '4' })
        .map((row) => Object.values(row)[0]);
    // Keys that are whole numbers from 0 up come first in ascending order, the others follow as
    // they stand in the table: 2 and 10, then -1.
    expect(ids('mydb_clan_tbl_utf8')).toEqual([2, 10, -1]);
    expect(ids('mydb_tishipiaozi_tbl')).toEqual(['12', 'b', '3.2', 'a']);
    const plain = TplTable.getTbl('mydb_clan_tbl_utf8');
    expect(plain.all).toHaveLength(4);
    // Both filters make the same question "t|d_5|", so the second gets the kept list.
    expect(plain.where({ 't|d': 5 })).toBe(plain.where({ 't|d': '5' }));
    expect(plain.where({ 't|d': 9 })).toEqual([]);
  });

  test('says what is missing, each time', () => {
    open({ mydb_clan_tbl_utf8: 'n|d\n1' });
    // Keys are compared as texts: "01" doesn't find the row 1.
    for (const key of [7, 7, '', '01', 'x']) expect(TplTable.getTbl('mydb_clan_tbl_utf8').get(key)).toBeNull();
    // A failed `get` writes two lines. The third one belongs to the second request for 7, which
    // shows that a miss isn't remembered.
    expect(said().slice(0, 3)).toEqual([
      'fatal: mydb_clan_tbl_utf8 template unit is not exist! id:7',
      'info: mydb_clan_tbl_utf8 unit is not exist, id:7',
      'fatal: mydb_clan_tbl_utf8 template unit is not exist! id:7',
    ]);
    const absent = TplTable.getTbl('mydb_exp_tbl');
    expect([absent.get(1), absent.all, absent.rcdNum]).toEqual([null, [], 0]);
    // Only two lines for three questions: `rcdNum` gives 0 without a complaint.
    expect(said()).toEqual([
      'fatal: error, mydb_exp_tbl template is not exist',
      'fatal: mydb_exp_tbl  template is not exist!',
    ]);
  });

  test('names a column that the template expects in vain', () => {
    open({ mydb_exp_tbl: '索引|d,等级|d,升级所需经验|d,升级奖励|s,触发引导id|d\n1,1,10,,0' });
    expect(ExpTpl.get(1)).toEqual({
      index: 1,
      level: 1,
      lvlUpExp: 10,
      upLevRwd: '',
      guideID: 0,
    });
    expect(said()).toEqual(['error: 数据表mydb_exp_tbl没有列“功能预告|s”，funs为空']);
  });
});

describe('converters', () => {
  const items = '物品编号|d,物品名称_su8|s,物品图标|d\n1001,刀_试作,1001\n1002,盾,0';
  const equips = (synthesis: string, cost: string) =>
    `物品编号|d,属性|s,装备合成|s,装备升级消耗|s\n1,3_5|1_2|3_1.5,${synthesis},${cost}`;

  test('make lists, pictures and items out of texts', () => {
    open({
      mydb_item_base_tbl_utf8: items,
      mydb_item_equip_tbl: equips('5_6', '1001_5_3|1001_5'),
      mydb_monster_tbl: '怪物ID|d,额外属性|s,额外技能|s\n1,1_100|2_50|1_0.5,0',
    });
    const [knife, shield] = ItemTpl.all;
    // The note behind "_" is gone, and an icon of 0 stays the number 0 instead of becoming
    // "0.png".
    expect([knife!.name, knife!.icon, shield!.icon]).toEqual(['刀', '1001.png', 0]);
    const equip = EquipTpl.get(1)!;
    // Type 3 stands twice and is summed, 5 + 1.5 = 6.5; type 1 comes first although the text
    // begins with 3.
    expect(equip.attr).toEqual([
      { type: 1, value: 2 },
      { type: 3, value: 6.5 },
    ]);
    expect(equip.equipSyn).toEqual([5, 6]);
    // Items aren't merged: 1001 stays twice, and the third number of an entry is found only in
    // `tplArgs`.
    expect(equip.upLevelCost.map((item) => [item.dwBaseId, item.dwCount, item.tplArgs])).toEqual([
      [1001, 5, [1001, 5, 3]],
      [1001, 5, [1001, 5]],
    ]);
    expect(equip.upLevelCost[0]!.baseInfo).toBe(knife);
    const monster = MonsterTpl.get(1)!;
    expect(monster.attr).toBe('1_100|2_50|1_0.5');
    expect(monster.attrs.map(({ value }) => value)).toEqual([100, 50, 0.5]);
    // The dictionary reads whole numbers, so 0.5 counts as 0 and type 1 stays at 100, while the
    // list above keeps the fraction.
    expect(monster.attrDic).toEqual({ 1: 100, 2: 50 });
    expect([monster.skillArr, monster.skillDic]).toEqual([[], {}]);
  });

  test.each([['0'], ['0_0'], ['']])('take "%s" for no items', (cost) => {
    open({ mydb_item_base_tbl_utf8: items, mydb_item_equip_tbl: equips('', cost) });
    expect(EquipTpl.get(1)!.upLevelCost).toEqual([]);
  });

  test('refuse an item that no table has, whenever the row is asked for', () => {
    open({ mydb_item_base_tbl_utf8: items, mydb_item_equip_tbl: equips('', '1001_1|77_1') });
    // The error arises while the record is made, before anything is kept, so the second request
    // fails just like the first.
    for (const _ of [1, 2]) expect(() => EquipTpl.all).toThrow('物品表中找不到id:77的物品。');
  });
});

test('a table has one template', () => {
  expect(TplTable.getTbl('mydb_texiaocanshu_tbl')).toBe(EffectConfigTpl);
  // Importing the template has already registered this name.
  expect(() => new TplBase('mydb_texiaocanshu_tbl', {})).toThrow('模板表注册重复， 名称：mydb_texiaocanshu_tbl');
});

test('whoever reads a table gets its own rows, as many as a key has', () => {
  open({ mydb_texiaocanshu_tbl: '特效编号|d,特效子名称|s,周期|d\n5,show,100', mydb_exp_tbl: '索引|d,等级|d\n1,7' });
  // the compiler refuses both, and says so if it ever lets one pass
  // @ts-expect-error a level of the player is one record, not a list
  const levels: readonly ExpTpl[] | null = ExpTpl.get(1);
  // @ts-expect-error an effect has a record for each motion, and isn't one
  const effect: EffectConfigTpl = EffectConfigTpl.get(5)!;
  // @ts-expect-error nobody says by hand what a table holds
  const table = TplTable.getTbl<EffectConfigTpl>('mydb_exp_tbl');
  // At run time the values are what the types say: one record, a dictionary by motion, and the
  // declared template itself.
  expect([levels, effect, table]).toMatchObject([{ level: 7 }, { show: { cycleTime: 100 } }, ExpTpl]);
});

test('a damaged pack names the table and the row', () => {
  const text = `n|d,t|s\n${Array.from({ length: 9 }, (_, i) => `${i + 1},灯${i}`).join('\n')}`;
  const pack = writePack([parseTable('mydb_clan_tbl_utf8', text)]);
  const parser = TplParser.getIns();
  expect(() => parser.open(pack.slice(0, -10))).toThrow('数据表包在mydb_clan_tbl_utf8处损坏：第9行不完整，应有9行');
  expect(() => parser.open(pack.slice(0, 60))).toThrow('数据表包在mydb_clan_tbl_utf8处损坏');
  // The name "a" takes 3 bytes and the length 4, which is why the message speaks of byte 7. Read
  // with its sign, 255, 255, 255, 250 is -6.
  expect(() => parser.open(Uint8Array.from([0, 1, 97, 255, 255, 255, 250]))).toThrow(
    '数据表包在a处损坏：第7字节之后没有-6个字节',
  );
  // Level 0 stores the bytes uncompressed. The last 4 bytes are the checksum, so the ninth from
  // the end is content: the changed bit leaves the stream readable, and only the checksum can
  // tell.
  const packed = zlibSync(pack, { level: 0 });
  packed[packed.length - 9]! ^= 1;
  expect(() => parser.parse(packed)).toThrow('校验和不符');
  const bent = pack.slice();
  // the last row claims a shorter text than it has
  bent[bent.length - 5]! -= 1;
  // The length of the row itself is untouched, so opening succeeds; the damage shows when the row
  // is read.
  parser.open(bent);
  expect(() => TplTable.getTbl('mydb_clan_tbl_utf8').get(9)).toThrow('数据表mydb_clan_tbl_utf8中编号为9的行已损坏');
});

test('a random name is a family name and a given name that suits the sex', () => {
  open({ mydb_playername_tbl_utf8: '编号|d,字库内容_su8|s,字库标志|d\n1,李,1\n2,大勇,2\n3,小桃,3\n4,听雨,4' });
  const names = (sex: number) =>
    [0, 0.99].map((chance) => {
      // The first number picks the family name, the second the given name. Of the two candidates,
      // 0 takes the one for the sex and 0.99 the one for both, as floor(0.99 * 2) is 1.
      vi.spyOn(Math, 'random').mockReturnValueOnce(0).mockReturnValueOnce(chance);
      const request = { sex, szName: '' };
      TplParser.getIns().getRandomRoleName(request);
      return request.szName;
    });
  expect([names(1), names(0)]).toEqual([
    ['李大勇', '李听雨'],
    ['李小桃', '李听雨'],
  ]);
});
