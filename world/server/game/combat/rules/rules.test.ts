/*
 * Checks the written game data against the rule grammar and against the descriptions that go with
 * it. `rows` gathers the rules of skills and statuses once, and the first two tests walk through
 * it: one parses each rule, the other compares it with its text. The rest look at the skills of
 * creatures and at malformed rules.
 */
import { expect, test } from 'vitest';
import { heroKinds } from '../../card/index.ts';
import { isVerb } from '../battle/steps.ts';
import { creatureFighter } from '../index.ts';
import { skillOf, statusOf } from './book.ts';
import { ruleOf } from './grammar.ts';
import { needKind, skillRows, statusRows } from './rows.ts';
import { STATS } from './words.ts';

/**
 * A status's own name in brackets is cut from its text once, or the rule would have to mention
 * itself.
 */
const rows = [
  ...skillRows.all.map(({ name, level, rule, effDesc, attrs }) => ({
    name: `${name} ${level}`,
    rule,
    text: effDesc,
    attrs,
  })),
  ...statusRows.all.map(({ name, rule, desc }) => ({ name, rule, text: desc.replace(`【${name}】`, ''), attrs: '' })),
];

/** Words that are about a status without naming it. */
const ABOUT: Record<string, string> = { 护灯: 'unshielded', 挺身: 'unswerving' };

/**
 * `pattern` needs the `g` flag, without which `matchAll` throws, and a capturing group.
 */
const found = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map((match) => match[1]!);

test('every rule is written in known words', () => {
  for (const { name, rule } of rows) {
    const { steps, clauses } = ruleOf(rule);
    // `ruleOf` accepts whatever follows `resist`, so those words are checked here.
    for (const { head } of clauses) if (head.verb === 'resist') head.words.forEach(needKind);
    for (const { verb, words, amount } of [...steps, ...clauses.flatMap((clause) => clause.steps)]) {
      expect(isVerb(verb), `${name}: ${verb}`).toBe(true);
      if (verb === 'give') for (const status of words) statusOf(status);
      if (verb === 'gain') expect(STATS, name).toContain(words[0]);
      if (verb === 'cast') skillOf(amount);
    }
  }
});

test('a rule has the percentages, the rounds and the statuses that its text names', () => {
  const faults = rows.flatMap(({ name, rule, text, attrs }) => {
    // what a skill adds to the attributes of a hero stands beside its rule, in hundredths of a percent
    const numbers = [...found(rule, /(\d+)/g), ...found(attrs, /_(\d+)00\b/g)];
    // What the text promises and the rule lacks: `30%` wants a 30 among the numbers, where `_1500`
    // in `attrs` counts as 15, and `持续2回合` wants `rounds:2`.
    const wanted = [
      ...found(text, /(\d+)%/g).filter((number) => !numbers.includes(number)),
      ...found(text, /(?:】|持续)(\d+)回合/g).filter((rounds) => !rule.includes(`rounds:${rounds}`)),
      ...found(text, /【(.+?)】/g).filter(
        (status) => !rule.includes(status) && !rule.includes(ABOUT[status] ?? status),
      ),
    ];
    return wanted.map((what) => `${name}: ${what}`);
  });
  expect(faults).toEqual([]);
});

test('every creature has a plain attack and a fury skill', () => {
  for (const { sign, name } of heroKinds.all) {
    const kinds = creatureFighter(sign, 1, 5, 0).skills.map(([id]) => skillOf(id).kind);
    expect(kinds, name).toEqual(expect.arrayContaining(['plain', 'fury']));
  }
});

// In turn: an unknown group, option, event and status.
test.each(['hit 100 to:nobody', 'hit 100 fast:1', 'on sneezed > heal 5', 'boost attack 5 if:self.灼热'])(
  'a slip of the pen is an error: %s',
  (rule) => expect(() => ruleOf(rule)).toThrow(),
);
