/*
 * Drives TextInput as a player would, through type, tap and the pointer, and compares the events
 * that it raises. Typed signs go through take, the method that the page's field also calls, so
 * limits and filters are the same. The input helper records each event with the text at that
 * moment in heard, which starts empty for each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, Button, pointer, Sprite, stage, startHeadless, TextInput, tap } from '#engine';

startHeadless();

let heard: string[];
beforeEach(() => {
  stage.removeChildren();
  pointer.rest();
  heard = [];
});

function input(settings: Partial<TextInput> = {}): TextInput {
  const one = stage.addChild(Object.assign(new TextInput(), { width: 200, height: 40 }, settings));
  for (const type of ['focus', 'input', 'enter', 'blur']) {
    one.on(type, heard, () => heard.push(`${type} ${one.text}`));
  }
  return one;
}

test('a player taps it, types sign by sign, ends with Enter, and leaves it by a press elsewhere', () => {
  const name = input();
  const other = stage.addChild(Object.assign(new Sprite(), { y: 100, width: 50, height: 50, mouseEnabled: true }));
  name.type('灯火\n');
  expect(TextInput.focused).toBe(name);
  tap(other);
  // Enter doesn't blur here, because the helper listens to it; the blur comes from the press on
  // the other sprite.
  expect(heard).toEqual(['focus ', 'input 灯', 'input 灯火', 'enter 灯火', 'blur 灯火']);
  expect(TextInput.focused).toBeUndefined();
});

test('Enter ends the writing where nobody hears it', () => {
  // Built without the helper, whose listener for "enter" would keep the focus.
  const name = stage.addChild(Object.assign(new TextInput(), { width: 200, height: 40 }));
  name.type('灯\n');
  expect([name.text, TextInput.focused]).toEqual(['灯', undefined]);
});

test('whoever has typed can tap the button below at once', () => {
  const name = input();
  const button = stage.addChild(new Button().size(200, 60).pos(0, 50));
  button.on('tap', heard, () => heard.push('tap'));
  name.type('灯');
  advance(1000);
  // Typing while focused skips the base class's says, so this change, just 100 before the press,
  // doesn't count as news.
  name.type('火');
  advance(100);
  pointer.press(100, 80);
  pointer.release(100, 80);
  expect(heard.at(-1)).toBe('tap');
});

test.each<[Partial<TextInput>, string, string]>([
  [{ maxChars: 3 }, '半盏灯火', '半盏灯'],
  [{ maxChars: 5, lengthOf: (text) => 2 * text.length }, '半盏灯火', '半盏'],
  [{ restrict: '[一-龥]' }, 'a半b盏1', '半盏'],
  [{ kind: 'digits' }, '1a2-3', '123'],
  [{ multiline: true }, '半\n盏', '半\n盏'],
])('%o makes %s of it', (settings, typed, expected) => {
  const one = input(settings);
  one.type(typed);
  expect(one.text).toBe(expected);
  // One focus, then one input for each sign that was let in: a refused sign leaves the text as it
  // was and raises nothing. With a limit of 5 and signs that count 2, the third would make 6.
  expect(heard).toHaveLength(1 + [...expected].length);
});

test('shows its prompt while it is empty, and points for a password', () => {
  const secret = input({ prompt: '密码', kind: 'password' });
  const shown = () => secret.layout.lines[0]!.runs[0]!.text;
  expect(shown()).toBe('密码');
  secret.text = 'abc';
  expect(shown()).toBe('•••');
  expect(heard).toEqual([]);
});

test('loses the focus when it leaves the stage or another one takes it', () => {
  const [one, two] = [input(), input({ y: 100 })];
  one.focus();
  two.focus();
  two.removeSelf();
  advance(16);
  expect(heard).toEqual(['focus ', 'blur ', 'focus ', 'blur ']);
});

test("can't be typed in when a player couldn't", () => {
  // The error comes from the tap with which type first takes the focus.
  expect(() => input({ disabled: true }).type('a')).toThrow('switched off');
});
