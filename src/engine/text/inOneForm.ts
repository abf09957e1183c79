/** What is written now in this way, now in that, and how it looks on the screen. */
const FORMS: readonly (readonly [written: RegExp, shown: string])[] = [
  // among Chinese signs, brackets and colons are as wide as these
  [/ ?\(([^()\n]*[\u3400-\u9fff][^()\n]*)\) ?/g, '（$1）'],
  [/(?<=[\u3400-\u9fff）】」]) ?: ?/g, '：'],
  // so many of a thing; an x in a name stays one
  [/(?<=[\u3400-\u9fff）】」])\*(?=\d)|(?<=^|^\d+ )x(?=\d+$)/g, '×'],
  [/(?<=[\u3400-\u9fff][+-]) (?=\d)/g, ''],
  // 07:00:20, but 7小时5分
  [/(?<![\d:])(?=\d:\d\d:\d\d)/g, '0'],
  [/(?<![\d.:点])0(?=\d ?(?:天|小时|时|分|秒))/g, ''],
];
const CONCERNED = /[(:*x]|[+-] \d|0\d ?[天小时分秒]/;

/**
 * Tables, servers and the program write brackets, colons, amounts and times in more than one way. Read side by side they
 * have one form, whoever wrote them. A text itself stays as it was written.
 */
export function inOneForm(text: string): string {
  return CONCERNED.test(text) ? FORMS.reduce((rest, [written, shown]) => rest.replace(written, shown), text) : text;
}
