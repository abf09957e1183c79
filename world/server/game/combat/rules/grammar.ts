import { type Fact, factOf, testOf } from './facts.ts';
import { type Whom, whomOf } from './whom.ts';
import { EVENTS, STATS, TRAITS } from './words.ts';

/** A verb with all that is said about it: `give 灼烧 rounds:2 chance:40`. ../README.md explains each word. */
export interface Step {
  verb: string;
  /** What it is about; of several, joined by "|", one is drawn. */
  words: string[];
  /** In percent. `90~130` is drawn between the two. */
  amount: number;
  most: number;
  to?: Whom;
  by?: Whom;
  if?: Fact;
  per?: Fact;
  of?: string;
  as?: string;
  into?: string;
  chance?: number;
  rounds?: number;
  times?: number;
  stacks?: number;
  limit?: number;
  eachRound?: number;
  every?: number;
}

/** Something that holds all the time, or steps that are taken whenever `head` happens. */
export interface Clause {
  head: Step;
  steps: Step[];
  /** What it answers, boosts or is, such as "struck", "attack" or "hidden": by this and its verb a battle finds it. */
  topic: string;
}

export interface Rule {
  /** What casting does. */
  steps: Step[];
  clauses: Clause[];
}

const NUMBERS = ['chance', 'rounds', 'times', 'stacks', 'limit', 'eachRound', 'every'];
const READERS: Record<string, (text: string) => unknown> = {
  to: whomOf,
  by: whomOf,
  if: testOf,
  per: factOf,
  of: String,
  as: String,
  into: String,
  ...Object.fromEntries(NUMBERS.map((name) => [name, Number])),
};

/** The verbs that begin a clause, and what may follow each. */
const HEADS: Record<string, readonly string[] | null> = { on: EVENTS, boost: STATS, is: TRAITS, resist: null };

function stepOf(text: string): Step {
  const [verb = '', ...parts] = text.trim().split(/ +/);
  const step: Step = { verb, words: [], amount: 0, most: 0 };
  for (const part of parts) {
    const [name = '', value] = part.split(':');
    if (value !== undefined) {
      if (!READERS[name]) throw new Error(`there is no word "${name}:"`);
      Object.assign(step, { [name]: READERS[name](value) });
    } else if (/^-?\d+(~\d+)?$/.test(part)) {
      const [amount = 0, most = amount] = part.split('~').map(Number);
      Object.assign(step, { amount, most });
    } else step.words = part.split('|');
  }
  return step;
}

/** Reads sentences joined by ";", each of steps joined by " > ". */
export function ruleOf(text: string): Rule {
  const rule: Rule = { steps: [], clauses: [] };
  for (const sentence of text.split(';').filter((one) => one.trim())) {
    const [head, ...steps] = sentence.split(' > ').map(stepOf) as [Step, ...Step[]];
    const topics = HEADS[head.verb];
    const topic = topics === null ? '' : topics?.find((word) => word === head.words[0]);
    if (topic !== undefined) rule.clauses.push({ head, steps, topic });
    else if (!topics) rule.steps.push(head, ...steps);
    else throw new Error(`there is no "${head.verb} ${head.words[0]}"`);
  }
  return rule;
}
