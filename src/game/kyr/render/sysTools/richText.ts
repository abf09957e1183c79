import { escapeHtml } from '#engine';
import { emojiOf, emojiUrl } from './emoji.ts';

/** The colour and the size of texts that name none. */
const COLOUR = '#bebebe';
const SIZE = 22;

const COLOUR_TOKEN = /c:#?([\da-f]{6}|[\da-f]{3}) /i;
const SIZE_TOKEN = /s:(\d{1,3}) /;
/** Pictures come from our own resources only: no other server, and no way out of the folder. */
const PICTURE = /^(?!\/|.*\.\.)[\w\-./ ()]+\.(?:png|jpg)$/;

/**
 * Makes the markup of our texts into what rich text controls show.
 *
 *     formatHTML('获得{c:ff0000 s:26 100钻石}{br}{i:101}')
 */
export function formatHTML(markup: string | null | undefined, colour = COLOUR, size = SIZE): string {
  let html = '';
  let rest = markup?.replaceAll('{br}', '/n') ?? '';
  while (rest) {
    const open = rest.indexOf('{');
    if (open !== 0) {
      const run = open < 0 ? rest : rest.slice(0, open);
      html += spans(run.replace('}', ''), colour, size);
      rest = rest.slice(run.length);
      continue;
    }
    const close = rest.indexOf('}');
    if (close < 0) break;
    html += segment(rest.slice(1, close), colour, size);
    rest = rest.slice(close + 1);
  }
  return html;
}

/** What stands in braces: a text with a colour or size of its own, or a picture. */
function segment(text: string, colour: string, size: number): string {
  let content = text;
  const ownColour = COLOUR_TOKEN.exec(content)?.[1];
  if (ownColour) content = content.replace(COLOUR_TOKEN, '');
  const ownSize = SIZE_TOKEN.exec(content)?.[1];
  if (ownSize) content = content.replace(SIZE_TOKEN, '');
  const picture = content.includes('i:') && image(content.replace('i:', ''));
  return picture || spans(content, ownColour ? `#${ownColour}` : colour, ownSize ? Number(ownSize) : size);
}

function image(name: string): string {
  const emoji = emojiOf(name);
  if (emoji) return `<img src='${emojiUrl(emoji)}' width='${emoji.width}' height='${emoji.height}'></img>`;
  return PICTURE.test(name) ? `<img src='${name}'></img>` : '';
}

/** A span a line. Empty lines have none, but break all the same. */
function spans(text: string, colour: string, size: number): string {
  const span = (line: string) => `<span style='color:${colour};font-size:${size}px'>${line}</span>`;
  if (!text.includes('/n')) return span(text);
  return text
    .split('/n')
    .map((line) => line && span(line))
    .join('<br/>');
}

/** The signs of our markup, and at the ends of a text the letters that would make some with what stands beside them. */
const MARKUP = /\{i:(\d+)\}|[{}:/]|^n|[cis]$/gi;

/**
 * What a player wrote, fit to stand anywhere in rich text, also between our own braces: it shows as it was typed, with
 * its emoji as pictures. Texts that were already escaped on their way don't get escaped twice.
 *
 *     html.html = StrTools.formatHTMLById(GIFT_FROM, [StrTools.playerText(name)]);
 */
export function playerText(text: string | null | undefined): string {
  return escapeHtml(unescapeText(text ?? '')).replace(MARKUP, (found, id) => (id && image(id)) || entities(found));
}

const entities = (text: string) => text.replace(/\D/g, (sign) => `&#${sign.charCodeAt(0)};`);

const SIGNS: Record<string, string> = { '&gt;': '>', '&lt;': '<', '&apos;': "'", '&quot;': '"' };

export function unescapeText(text: string): string {
  return text.replaceAll('&amp;', '&').replace(/&(?:gt|lt|apos|quot);/g, (entity) => SIGNS[entity]!);
}

/** The style of light letters that have to be read on any ground: they get a dark edge. */
export const EDGED = 2;

function css(colour: string | undefined, size: number, style: number): string {
  const rules = [
    colour && `color:${colour}`,
    size && `font-size:${size}px`,
    style === EDGED && 'stroke:4;strokeColor:#201a16',
  ];
  return rules.filter(Boolean).join(';');
}

/** Rich text in a colour. The size 0 is that of the text around it. */
export const cStr = (html: string, colour: string, size = 0, style = 0): string =>
  `<span style='${css(colour, size, style)}'>${html}</span>`;

/** Rich text that can be tapped: its control then raises "link" with the `href`. */
export const linkStr = (html: string, href: string, size = 0, colour?: string, style = 0): string =>
  `<a href='${escapeHtml(href)}' style='${css(colour, size, style)}'>${html}</a>`;

export const img = (url: string, { margin = 0 } = {}): string => `<img src='${url}' margin='${margin}'></img>`;
