/*
 * Turns rich text into the pieces that layout works on, and escapes plain text so that it passes
 * through as text. `parse` walks the tags from left to right, with a stack whose top gives style
 * and link to the text that follows. Text is cut out between tags first and its entities are
 * decoded afterwards, so an escaped "<" can't become a tag.
 */
import { PICTURE, type Piece, type TextStyle } from './layout.ts';

const TAG = /<(\/?)(span|a|br|img)\b((?:[^<>'"]|'[^']*'|"[^"]*")*)>/gi;
const ATTRIBUTE = /([\w-]+)\s*=\s*(?:'([^']*)'|"([^"]*)")/g;
/**
 * Six digits reach 999999, below the last code point 1114111, so `fromCodePoint` can't throw.
 */
const ENTITY = /&(?:#(\d{1,6})|(nbsp|amp|lt|gt|quot|apos));/g;
const ENTITIES: Record<string, string> = { nbsp: '\u00a0', amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };
const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&apos;' };

/** Makes a text harmless for rich text: use it for whatever a player wrote. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (sign) => ESCAPES[sign]!);
}

/** Undoes `escapeHtml`, and only once: "&amp;lt;" is "&lt;". */
export function unescapeHtml(text: string): string {
  return text.replace(ENTITY, (_, code, name) => (code ? String.fromCodePoint(code) : ENTITIES[name]!));
}

interface Open {
  tag: string;
  style: TextStyle;
  href?: string;
}

/** Reads markup. A tag that isn't known, or closes nothing, is text like any other. */
export function parse(html: string, style: TextStyle): Piece[] {
  const pieces: Piece[] = [];
  // The bottom entry has a tag that no closing tag can name, so the stack never runs empty.
  const open: Open[] = [{ tag: '', style }];
  let end = 0;
  const addText = (text: string) => {
    if (text) pieces.push({ text: unescapeHtml(text), style: open.at(-1)!.style, href: open.at(-1)!.href });
  };
  for (const match of html.matchAll(TAG)) {
    const [whole, closing, name, inside] = match;
    const tag = name!.toLowerCase();
    const single = tag === 'br' || tag === 'img';
    const closed = closing ? open.findLastIndex((one) => one.tag === tag) : 0;
    // `end` stays where it is, so the unmatched tag goes out with the next text.
    if (closing && !single && closed < 0) continue;
    // Must come before the stack changes: this text still has the style outside the tag.
    addText(html.slice(end, match.index));
    end = match.index + whole.length;
    const now = open.at(-1)!;
    if (closing) {
      // Also closes what was left open inside: in "<span><a>x</span>" the link ends too.
      if (!single) open.length = closed;
    } else if (tag === 'br') addText('\n');
    else {
      const attributes = attributesOf(inside!);
      if (tag === 'img') pieces.push({ ...now, text: PICTURE, picture: pictureOf(attributes) });
      else open.push({ tag, style: styled(now.style, attributes.style), href: attributes.href ?? now.href });
    }
  }
  addText(html.slice(end));
  return pieces;
}

function attributesOf(text: string): Record<string, string | undefined> {
  const found = Array.from(text.matchAll(ATTRIBUTE), ([, name, single, double]) => [
    name,
    unescapeHtml(single ?? double!),
  ]);
  return Object.fromEntries(found);
}

function pictureOf({ src = '', width, height, margin }: Record<string, string | undefined>): Piece['picture'] {
  return { src, width: Number(width) || 0, height: Number(height) || 0, margin: Number(margin) || 0 };
}

/** Reads "color:#dec580;font-size:22px;stroke:3;strokeColor:#000000". A size of 0 keeps that of the text around. */
function styled(style: TextStyle, css = ''): TextStyle {
  // Values are still strings here, so "stroke:0" counts as given and removes the outline.
  const rules = Object.fromEntries(css.split(';').map((rule) => rule.split(':').map((part) => part.trim())));
  return {
    ...style,
    color: rules.color || style.color,
    size: Number.parseFloat(rules['font-size']) || style.size,
    stroke: rules.stroke ? Number.parseFloat(rules.stroke) || 0 : style.stroke,
    strokeColor: rules.strokeColor || style.strokeColor,
  };
}
