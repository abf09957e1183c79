import { escapeHtml } from '#engine';
import { isKTXPath, toKTXPath } from '#game/resource/loader/ktxPath';
import { NameTpl } from '#game/resource/pattern/NameTpl';
import { StringTpl } from '#game/resource/pattern/StringTpl';
import { TplTable } from '#game/resource/pattern/TplTable';
import { splitAsInt, splitAsInts, splitAsTexts } from '#game/resource/pattern/textLists';
import { ResourceStored } from '#game/resource/ResourceStored';
import { Framework } from '#vesk/framework/Framework';
import { emojiOf, emojiUrl } from './emoji.ts';
import { formatHTML, playerText, unescapeText } from './richText.ts';
import { SendMsgTools } from './SendMsgTools.ts';

/** What fills the places [0], [1] … of a text: a list, or an object with p0, p1 … */
type TextArgs = readonly unknown[] | Readonly<Record<string, unknown>>;

const CHINESE_DIGITS = [...'零一二三四五六七八九'];
const ROMAN_NUMBERS = ['', ...'ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩ'];
const WEEKDAYS = [...'日一二三四五六'];

const show = (value: unknown) => (value === undefined || value === null ? '' : String(value));
/** A sign takes one byte in GBK if it is ASCII, and two if it is Chinese. */
const gbkLength = (text: string) => text.replace(/[^\0-\x7f]/g, '  ').length;
const patternOf = (word: string) => new RegExp(word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'), 'gi');

/** In 万 or 亿, cut instead of rounded: nobody is told of more than he has. */
function shorten(amount: number, decimals: number): string {
  const [size, unit] = amount >= 1e8 ? [1e8, '亿'] : [1e4, '万'];
  return `${Math.floor((amount * 10 ** decimals) / size) / 10 ** decimals}${unit}`;
}

/** Everything that the game does with texts. */
export class StrTools {
  /** The language of the localised texts. */
  static get Lang(): string {
    return String(Framework.getInstance().getProperty('system.lang') || 'zh_cn');
  }

  /** The text of an id. What fills it isn't searched for places again. */
  static toStr(id: number, args?: TextArgs | null): string {
    const content = id ? (StringTpl.get(id)?.content ?? '') : '';
    if (!args) return content;
    const values = args as Record<string, unknown>;
    return content.replace(/\[(\d+)\]/g, (_, n) => show(Array.isArray(args) ? args[n] : values[`p${n}`]));
  }

  static formatHTMLById(id: number, args?: TextArgs | null): string {
    return formatHTML(StrTools.toStr(id, args));
  }

  static formatHTML = formatHTML;
  static playerText = playerText;

  /** A text in the player's language, as rich text if it begins as such. */
  static getLocalText(id: number, values?: readonly unknown[]): string {
    const row = TplTable.getTbl('mydb_localization_tbl').get(id);
    const text = String(row?.[`${StrTools.Lang}|s`] ?? '');
    const filled = values ? text.replace(/&(\d+)&/g, (_, n) => show(values[n])) : text;
    return filled.startsWith('{') ? formatHTML(filled) : filled;
  }

  static isEmoji = emojiOf;

  /** The picture of an emoji, nothing for one that moves; any other text stays. */
  static getEmojiFullPath(text: string): string {
    const emoji = emojiOf(text);
    if (!emoji) return text;
    return emoji.effId ? '' : emojiUrl(emoji);
  }

  /** Fills the places [n] in the order in which they stand, whatever their numbers. */
  static replaseStr(text: string, values: readonly unknown[]): string {
    let next = 0;
    return text.replace(/\[\d+\]/g, () => show(values[next++]));
  }

  /** Fills the places {n}. */
  static replaceParm(text: string, values?: readonly unknown[]): string {
    return values ? text.replace(/\{(\d+)\}/g, (_, n) => show(values[n])) : '';
  }

  /** The number of the first place [n], or -1. */
  static getFmtedNum(text: string): number {
    return Number(/\[(\d+)\]/.exec(text)?.[1] ?? -1);
  }

  /** An amount by itself. What is read beside it takes `inOneUnit`. */
  static getCurrencyStr(amount: number): string {
    return amount >= 1e5 ? shorten(amount, amount >= 1e8 ? 1 : 0) : String(amount);
  }

  /**
   * Amounts that are read together, such as what somebody has and what he is to pay: once one is told in 万, so are the others
   * from 1万 on. If two that differ would read alike, all are told in full.
   */
  static inOneUnit(...amounts: number[]): string[] {
    const isLong = Math.max(...amounts) >= 1e5;
    const short = amounts.map((one) =>
      isLong && one >= 1e4 && one < 1e5 ? shorten(one, 2) : StrTools.getCurrencyStr(one),
    );
    return new Set(short).size < new Set(amounts).size ? amounts.map(String) : short;
  }

  /** What somebody has of what is needed, "8002万/5万". */
  static heldOf(held: number, needed: number): string {
    return StrTools.inOneUnit(held, needed).join('/');
  }

  /** How far somebody has come towards a goal, where it ends: whoever has done 138 of 5 has done all 5. */
  static progress(done: number, goal: number): string {
    return `${Math.min(done, goal)}/${goal}`;
  }

  static getVIPStr(level: number, short = false): string {
    const name = short ? 'V' : 'VIP';
    return level > 10 ? `S${name}${level - 10}` : `${name}${level}`;
  }

  /** From a hundred on in digits. */
  static uint2Chinese(number: number): string {
    const [tens, ones] = [Math.floor(number / 10), number % 10];
    if (tens > 9) return String(number);
    if (!tens) return CHINESE_DIGITS[ones]!;
    return `${tens > 1 ? CHINESE_DIGITS[tens] : ''}十${ones ? CHINESE_DIGITS[ones] : ''}`;
  }

  static toRomanNum(number: number): string {
    return ROMAN_NUMBERS[number] ?? '';
  }

  static day2words(weekday: number, style = 0): string {
    const prefix = ['周', '星期'][style];
    return prefix && WEEKDAYS[weekday] ? prefix + WEEKDAYS[weekday] : '';
  }

  static getMonLevStr(monster: { level: number; paragLev?: number }): string {
    return monster.paragLev ? `${monster.paragLev}转` : `${monster.level}级`;
  }

  static getHtmlStr(text: string, colour: string | null, size = 20): string {
    return `<span style='color:${colour ?? '#bebebe'};font-size:${size}px;stroke:0;strokeColor:#000000'>${text}</span>`;
  }

  static replaceEscape(text?: string): string {
    return escapeHtml(text ?? '');
  }

  static replaceEscape2(text?: string): string {
    return unescapeText(text ?? '');
  }

  static hasBannedWords(text: string): boolean {
    const upper = text.toUpperCase();
    return ResourceStored.bannedWords.some((word) => upper.includes(word));
  }

  /** Floats every piece of a proposed name that nobody could take: for those who keep the two lists. */
  static showBanWords(): void {
    const pieces = NameTpl.all;
    for (const { char } of pieces) if (StrTools.hasBannedWords(char)) SendMsgTools.message(char);
  }

  /** Puts one star in the place of each banned word. */
  static filtBannedWords(text: string): string {
    const upper = text.toUpperCase();
    return ResourceStored.bannedWords
      .filter((word) => upper.includes(word))
      .reduce((rest, word) => rest.replace(patternOf(word), '*'), text);
  }

  /** How long a text is by the rule for names: Chinese signs count double. */
  static getCharLength(text: string): number {
    return gbkLength(text);
  }

  /** As much of a text as fits into some bytes of UTF-8. */
  static getTrumChar(text: string, bytes: number): string {
    return new TextDecoder().decode(new TextEncoder().encode(text).subarray(0, bytes), { stream: true });
  }

  /** Cuts a text that is longer than the limit by the rule for names. */
  static shortStrgb(text: string, limit: number, suffix = ''): string {
    if (gbkLength(text) <= limit) return text;
    let cut = '';
    for (const sign of text) {
      if (gbkLength(cut + sign) > limit - gbkLength(suffix)) break;
      cut += sign;
    }
    return cut + suffix;
  }

  /** Cuts a text in which letters and digits count 1 and all other signs 2. */
  static limitTxtLen(text: string, limit: number, suffix: string): string {
    let length = 0;
    let cut = '';
    for (const sign of text) {
      length += /[A-Za-z\d]/.test(sign) ? 1 : 2;
      if (length > limit) return cut + suffix;
      cut += sign;
    }
    return cut;
  }

  /** Keeps the first signs of a text that has more than `max`. */
  static getTrumWords(text: string, keep: number, suffix = '...', max = 8): string {
    const signs = [...text];
    return signs.length > max ? signs.slice(0, keep).join('') + suffix : text;
  }

  static shortStr(text: string, length: number, suffix = ''): string {
    return StrTools.getTrumWords(text, length, suffix, length);
  }

  static getSimpleName(name: string): string {
    return StrTools.getTrumWords(name, 4, '...', 5);
  }

  static splitAsInt = splitAsInt;
  static splitAsInts = splitAsInts;
  static splitAsPair = splitAsTexts;

  static isImageRes(text: string): boolean {
    return /\.(?:jpg|png)/.test(text);
  }

  static isKTXPath = isKTXPath;
  static toKTXPath = toKTXPath;

  static endWith(text: string, suffix: string): boolean {
    return suffix !== '' && text.endsWith(suffix);
  }

  /** Resources that tables leave out are called "0" or nothing. */
  static validResID(id?: number | string): boolean {
    return id !== undefined && id !== null && id !== '' && String(id) !== '0';
  }

  /** The names of players from other servers begin with that server. */
  static cutSrvSuffix(text: string): string {
    return text.slice(text.indexOf('.') + 1);
  }
}
