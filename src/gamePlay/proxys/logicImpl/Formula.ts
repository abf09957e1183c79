/** The steps of a formula. From `ADD` on, each takes the two latest values and leaves one. */
const NUMBER = 0;
const VALUE = 1;
const ADD = 2;
const SUBTRACT = 3;
const MULTIPLY = 4;
const DIVIDE = 5;

const SIGNS: Readonly<Record<string, number>> = { '+': ADD, '-': SUBTRACT, '*': MULTIPLY, '/': DIVIDE };
const TOKEN = /\s*(?:(\d+(?:\.\d+)?)|\[(\d+)\]|([-+*/()]))/y;

/** Nothing waits here between two formulas. */
let stack = new Float64Array(32);

/**
 * The arithmetic of a table cell, such as "[5]*(1+[9]/10000)+[13]", where [5] is the value of attribute 5. It is read once
 * and then worked out step by step: nothing that a table says is ever run as a program.
 */
export class Formula {
  private readonly steps: Uint8Array;
  private readonly operands: Float64Array;

  constructor(text: string) {
    const { steps, operands } = new Reader(text);
    this.steps = Uint8Array.from(steps);
    this.operands = Float64Array.from(operands);
    if (steps.length > stack.length) stack = new Float64Array(steps.length);
  }

  /** Whether it is 0 whatever the values are. */
  get isNothing(): boolean {
    return this.steps.length === 1 && this.steps[0] === NUMBER && this.operands[0] === 0;
  }

  /** By the values of all attributes, each at its number. One that has no place there counts as 0. */
  of(values: Float64Array): number {
    const { steps, operands } = this;
    let top = -1;
    for (let i = 0; i < steps.length; i++) {
      const step = steps[i]!;
      if (step === NUMBER) stack[++top] = operands[i]!;
      else if (step === VALUE) stack[++top] = values[operands[i]!] ?? 0;
      else {
        const right = stack[top--]!;
        if (step === MULTIPLY) stack[top]! *= right;
        else if (step === DIVIDE) stack[top]! /= right;
        else if (step === ADD) stack[top]! += right;
        else stack[top]! -= right;
      }
    }
    return stack[0]!;
  }
}

/** Turns a text into steps: sums of products of numbers, values and brackets. */
class Reader {
  readonly steps: number[] = [];
  readonly operands: number[] = [];
  private readonly text: string;
  private at = 0;
  private sign = '';
  private operand?: [step: number, value: number];

  constructor(text: string) {
    this.text = text;
    this.next();
    this.sum();
    if (this.sign || this.operand) this.fail();
  }

  private sum(): void {
    this.chain(this.product, '+-');
  }

  private product(): void {
    this.chain(this.factor, '*/');
  }

  private chain(part: () => void, signs: string): void {
    part.call(this);
    while (this.sign && signs.includes(this.sign)) {
      const step = SIGNS[this.sign]!;
      this.next();
      part.call(this);
      this.add(step);
    }
  }

  private factor(): void {
    if (this.sign === '-' || this.sign === '+') {
      const step = SIGNS[this.sign]!;
      this.add(NUMBER);
      this.next();
      this.factor();
      this.add(step);
      return;
    }
    if (this.operand) this.add(...this.operand);
    else if (this.sign === '(') {
      this.next();
      this.sum();
      this.expect(')');
    } else this.fail();
    this.next();
  }

  private expect(sign: string): void {
    if (this.sign !== sign) this.fail();
  }

  private add(step: number, value = 0): void {
    this.steps.push(step);
    this.operands.push(value);
  }

  private next(): void {
    TOKEN.lastIndex = this.at;
    const [all, number, attribute, sign = ''] = TOKEN.exec(this.text) ?? [''];
    if (!all && this.text.slice(this.at).trim()) this.fail();
    this.at += all.length;
    this.sign = sign;
    this.operand = attribute ? [VALUE, Number(attribute)] : number ? [NUMBER, Number(number)] : undefined;
  }

  private fail(): never {
    throw new Error(`"${this.text}" is no formula, as its sign ${this.at} shows`);
  }
}
