// Lists in the tables are texts such as "1_2|3_4". An empty text is an empty list.

export function splitAsInt(text?: string, separator = '_'): number[] {
  return text ? text.split(separator).map((part) => Number.parseInt(part, 10)) : [];
}

export function splitAsInts(text?: string, separator1 = '|', separator2 = '_'): number[][] {
  return text ? text.split(separator1).map((part) => splitAsInt(part, separator2)) : [];
}

export function splitAsTexts(text?: string, separator1 = '|', separator2 = '_'): string[][] {
  return text ? text.split(separator1).map((part) => part.split(separator2)) : [];
}
