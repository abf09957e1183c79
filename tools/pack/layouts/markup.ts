/*
 * Parses a layout's markup into a tree of plain elements, each with the line it starts in. The
 * text is validated first, so that broken markup is reported with its line, and only then parsed.
 * `elementOf` turns the parser's nodes into elements from the root down, and finds their lines
 * from the parser's offsets by way of `lineStarts` and `lineAt`.
 */
import { XMLParser, XMLValidator } from 'fast-xml-parser';
import { PackError } from '../step.ts';

export interface Element {
  tag: string;
  attributes: Record<string, string>;
  /** What stands in a `RichText`, with its markup. */
  text: string;
  children: Element[];
  line: number;
}

/** A file of markup, with its lines for whoever finds something wrong in it. */
interface Markup {
  file: string;
  root: Element;
}

/**
 * With `preserveOrder` a node has its tag as a key, with the list of its children under it, and
 * its attributes under ':@'.
 */
type Parsed = Record<string, unknown> & { ':@'?: Record<string, string> };

const POSITION = XMLParser.getMetaDataSymbol() as unknown as string;

const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  captureMetaData: true,
  parseTagValue: false,
  parseAttributeValue: false,
  trimValues: false,
  stopNodes: ['*.RichText'],
});

export function parseMarkup(file: string, text: string): Markup {
  const valid = XMLValidator.validate(text);
  if (valid !== true) throw new PackError(file, valid.err.line, valid.err.msg);
  const starts = lineStarts(text);
  const [root] = (parser.parse(text) as Parsed[]).flatMap((node) => elementOf(node, starts));
  if (!root) throw new PackError(file, 1, 'there is nothing in it');
  return { file, root };
}

/**
 * Gives a list so that `flatMap` can drop what is no element: declarations and bare text.
 */
function elementOf(node: Parsed, starts: number[]): Element[] {
  const tag = Object.keys(node).find((key) => key !== ':@')!;
  if (tag.startsWith('?') || tag === '#text') return [];
  const content = node[tag] as Parsed[];
  const { startIndex } = node[POSITION] as { startIndex: number };
  return [
    {
      tag,
      attributes: node[':@'] ?? {},
      text: content.map((one) => one['#text'] ?? '').join(''),
      children: content.flatMap((one) => elementOf(one, starts)),
      line: lineAt(starts, startIndex),
    },
  ];
}

function lineStarts(text: string): number[] {
  const starts = [0];
  for (let at = text.indexOf('\n'); at >= 0; at = text.indexOf('\n', at + 1)) starts.push(at + 1);
  return starts;
}

function lineAt(starts: number[], index: number): number {
  let low = 0;
  let high = starts.length - 1;
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (starts[middle]! <= index) low = middle;
    else high = middle - 1;
  }
  return low + 1;
}
