/*
 * Pins down how texts are filled, turned into HTML, searched for banned words and shortened. The
 * ids in the first tests mean the rows of small tables that are packed in memory and opened before
 * any test runs. HTML is compared as text, but where a player's name is put in, the engine parses
 * it again, since only the pieces tell what is shown.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { TplParser } from '#game/resource/pattern/TplParser';
import { ResourceStored } from '#game/resource/ResourceStored';
import { Logger } from '#vesk/tools/log/Logger';
import { parseTable } from '../../../../../tools/pack/tables/source.ts';
import { writePack } from '../../../../../tools/pack/tables/writePack.ts';
import type { TextStyle } from '../../../../engine/text/layout.ts';
import { parse } from '../../../../engine/text/markup.ts';
import { playerText } from './richText.ts';
import { StrTools } from './StrTools.ts';

beforeAll(() => {
  Logger.getMe().write = () => {};
  // Each text has its columns with their types in the first line and its rows below. Emoji 102 has
  // 7 in its third column instead of 0, and is expected as `icon1.png`, not `102.png`.
  const tables = {
    mydb_String_tbl: '序号|d,内容|s\n1,消耗[0]钻石购买[1]次\n2,[1]和[1]\n3,{c:ff0000 [0]}到了',
    mydb_localization_tbl: '编号|d,zh_cn|s\n1,还有&0&点\n2,{c:ff0000 确定}',
    mydb_biaoqing_tbl: '表情id|d,图片资源|d,动效资源|d,宽|d,高|d\n101,101,0,48,40\n102,102,7,60,60',
  };
  TplParser.getIns().open(writePack(Object.entries(tables).map(([name, text]) => parseTable(name, text))));
});

const span = (text: string, colour = '#bebebe', size = 22) =>
  `<span style='color:${colour};font-size:${size}px'>${text}</span>`;
const smile = "<img src='ui/talk/101.png' width='48' height='40'></img>";

test('texts are filled in one go: what a player is called is never taken for a place to fill', () => {
  expect(StrTools.toStr(1, [50, 3])).toBe('消耗50钻石购买3次');
  expect(StrTools.toStr(1, { p0: 50, p1: 3 })).toBe('消耗50钻石购买3次');
  // The list fills only [0]. Its value `[1]` stays as it is, while the text's own [1] becomes
  // empty; with no arguments at all, as below, the places stay.
  expect(StrTools.toStr(1, ['[1]'])).toBe('消耗[1]钻石购买次');
  expect(StrTools.toStr(2, { p1: '甲' })).toBe('甲和甲');
  expect([StrTools.toStr(2), StrTools.toStr(0), StrTools.toStr(9, [1])]).toEqual(['[1]和[1]', '', '']);
  expect([StrTools.getLocalText(1, [8]), StrTools.getLocalText(2)]).toEqual(['还有8点', span('确定', '#ff0000')]);
});

describe('rich text', () => {
  test.each([
    ['', ''],
    [undefined, ''],
    ['{}', span('')],
    ['{br}', '<br/>'],
    ['获得{c:ff0000 s:26 100钻石}', span('获得') + span('100钻石', '#ff0000', 26)],
    ['第一行{br}第二行', `${span('第一行')}<br/>${span('第二行')}`],
    ['{c:dec580 上阵/n英雄}', `${span('上阵', '#dec580')}<br/>${span('英雄', '#dec580')}`],
    ['abc{c:ff0000 def', span('abc')],
    ['a}b{c:ff0000 x}', span('ab') + span('x', '#ff0000')],
    ['{i:101}', smile],
    ['{i:102}', "<img src='ui/baseUI/icon1.png' width='60' height='60'></img>"],
    ['{i:ui/common/a (1).png}', "<img src='ui/common/a (1).png'></img>"],
  ])('%s', (markup, html) => expect(StrTools.formatHTML(markup)).toBe(html));

  // Markup that isn't accepted loses its braces and shows as plain words: `{s:99999 大}` gives
  // `s:99999 大` at 22px.
  test.each([
    "{c:red'><a 关}",
    '{s:99999 大}',
    '{i:http://x.cn/a.png}',
    '{i://x.cn/a.png}',
    '{i:../a.png}',
    "{i:a.png' onload='x.png}",
  ])('takes no colour, size or picture from %s', (markup) =>
    expect(StrTools.formatHTML(markup)).toBe(span(markup.slice(1, -1))),
  );

  test.each(['s:999 大', 'c:ff0000 红', 'i:ui/a.png', '{c:ff0000 红}/n<b>{br}', '}{i:999}', 'nina', 'lucas', "a&b'"])(
    'the name %s shows as it was typed, wherever our text has it',
    (name) => {
      // The third text sets a name between `/` and `:99`: with nina it reads `/nina`, where `/n`
      // would break the line, and with lucas it has `s:99`, which looks like a size.
      for (const ours of ['#到了', '{c:00ff00 #到了}', '{c:00ff00 1/#:99 到了}']) {
        const pieces = parse(StrTools.formatHTML(ours.replace('#', () => playerText(name))), {} as TextStyle);
        // Our braces go before the name comes in, so those that the player typed stay in what is
        // wanted.
        const shown = ours.replace(/\{c:00ff00 |\}/g, '').replace('#', () => name);
        expect(pieces.map(({ text, style }) => [text, style.size, style.color])).toEqual([
          [shown, 22, ours.startsWith('{') ? '#00ff00' : '#bebebe'],
        ]);
      }
    },
  );

  test("a player's emoji is drawn, also within our braces, and nothing is escaped twice", () => {
    expect(StrTools.formatHTMLById(3, [playerText('嗨{i:101}呀')])).toBe(
      span(`嗨${smile}呀`, '#ff0000') + span('到了'),
    );
    expect(playerText('a &amp; b &lt;')).toBe('a &amp; b &lt;');
  });
});

test('banned words are found in any case, and empty ones nowhere', () => {
  ResourceStored.bannedWords = ['AB', 'C+'];
  // Each find becomes one star, whatever its length, and the `+` of `C+` is a plain sign, not a
  // pattern: ab, AB and c+ give three stars.
  expect(StrTools.filtBannedWords('xabABy c+')).toBe('x**y *');
  expect([StrTools.hasBannedWords('xaB'), StrTools.hasBannedWords('x')]).toEqual([true, false]);
});

// 61280 is written in full beside 50000, but as 6.12万 beside 120000, cut and not rounded from
// 6.128. Amounts as close as 886156 and 886690 stay in full, so the difference shows.
test.each([
  [[61_280, 50_000], '61280/50000'],
  [[80_020_000, 50_000], '8002万/5万'],
  [[80_020_000, 6000], '8002万/6000'],
  [[61_280, 120_000], '6.12万/12万'],
  [[886_156, 886_690], '886156/886690'],
  [[120_100, 123_456], '120100/123456'],
  [[123_456_789, 50_000], '1.2亿/5万'],
  [[150_000, 150_000], '15万/15万'],
])('%j are told in one unit, and differ where they do: %s', ([held = 0, needed = 0], text) => {
  expect(StrTools.heldOf(held, needed)).toBe(text);
});

// Each row pairs several results with what is wanted. A Chinese sign counts as two and a Latin one
// as one, so `灯火ab` is 6 wide: at 5 with two dots only 3 are left, room for `灯` alone.
// `getTrumWords` lets eight signs pass at a limit of 5 and cuts nine.
test.each<[unknown, unknown]>([
  [[99_999, 100_000, 150_000_000, 123_456_789].map(StrTools.getCurrencyStr), ['99999', '10万', '1.5亿', '1.2亿']],
  [
    [StrTools.getVIPStr(10), StrTools.getVIPStr(11), StrTools.getVIPStr(12, true)],
    ['VIP10', 'SVIP1', 'SV2'],
  ],
  [
    [[0, 9, 10, 13, 20, 37, 100].map(StrTools.uint2Chinese), StrTools.toRomanNum(4)],
    [['零', '九', '十', '十三', '二十', '三十七', '100'], 'Ⅳ'],
  ],
  [
    [StrTools.day2words(0), StrTools.day2words(6, 1), StrTools.day2words(7), StrTools.day2words(1, 2)],
    ['周日', '星期六', '', ''],
  ],
  [
    [StrTools.getCharLength('灯a1'), StrTools.getTrumChar('灯火', 5)],
    [4, '灯'],
  ],
  [
    [StrTools.shortStrgb('灯火a', 5, '..'), StrTools.shortStrgb('灯火ab', 5, '..'), StrTools.shortStrgb('灯火ab', 4)],
    ['灯火a', '灯..', '灯火'],
  ],
  [
    [StrTools.limitTxtLen('a灯火', 5, '…'), StrTools.limitTxtLen('a灯火', 4, '…')],
    ['a灯火', 'a灯…'],
  ],
  [
    [StrTools.getTrumWords('一二三四五六七八九', 5), StrTools.getTrumWords('一二三四五六七八', 5)],
    ['一二三四五...', '一二三四五六七八'],
  ],
  [
    [StrTools.splitAsInts('1_2|3_4'), StrTools.splitAsPair('')],
    [
      [
        [1, 2],
        [3, 4],
      ],
      [],
    ],
  ],
  [
    [StrTools.getFmtedNum('第[12]关'), StrTools.getFmtedNum('关'), StrTools.replaseStr('[3]到[3]', [1, 2])],
    [12, -1, '1到2'],
  ],
])('small tools %#', (got, wanted) => expect(got).toEqual(wanted));
