export const SIGNS = 'tools/pack/signs.ts';

/** Signs that are written in one way everywhere, since they are read side by side. */
const ONE_FORM: readonly (readonly [written: RegExp, problem: string])[] = [
  [/[\u3400-\u9fff）】」] ?:/, 'a colon among Chinese signs is as wide as these: "："'],
  [/[\u3400-\u9fff）】」](?:\*|x|X)[\d[$]/, 'so many of a thing are "×3"'],
  [/[\u3400-\u9fff][+-] [\d[$]/, 'a sign stands close before its number: "+3"'],
];
const BRACKET = /\([^()]*[\u3400-\u9fff][^()]*\)/;

/** What is to be said of the first sign in a line of code that is written otherwise elsewhere. */
export const oddSignInCode = (line: string): string | undefined =>
  ONE_FORM.find(([written]) => written.test(line))?.[1];

/** The same in a text, in which brackets are no code. */
export const oddSignIn = (text: string): string | undefined =>
  oddSignInCode(text) ??
  (BRACKET.test(text) ? 'brackets around Chinese signs are as wide as these: "（）"' : undefined);
