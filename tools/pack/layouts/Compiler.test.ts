/*
 * Runs the layout compiler on a small world in a temporary folder: a theme, two layouts to build
 * on and a few game classes, beside the project's real engine sources. Each test writes its markup
 * as a file and compiles it, then compares the layout, the text of the generated class or the
 * message of the error. The folder and the read sources are shared by all tests, while each
 * compile gets a fresh Compiler, so a file that was overwritten is read anew.
 */
import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Compiler } from './Compiler.ts';
import { Sources } from './sources.ts';
import { findUnheld } from './unheld.ts';
import { viewClass } from './viewClass.ts';

const ROOT = resolve(import.meta.dirname, '../../..');
const folder = mkdtempSync(join(tmpdir(), 'layouts-'));
let sources: Sources;

beforeAll(() => {
  mkdirSync(join(folder, 'src/game/shop'), { recursive: true });
  // The link needs "src" to exist, which the recursive mkdir above has seen to. With it, controls
  // such as Label and Button are checked against the engine's real classes.
  symlinkSync(join(ROOT, 'src/engine'), join(folder, 'src/engine'));
  writeFileSync(join(folder, 'src/game/shop/Price.ts'), 'export class Price extends Label {\n  gold = 0;\n}\n');
  writeFileSync(join(folder, 'src/game/shop/Glow.ts'), "export class Glow extends Script {\n  motion = 'texiao';\n}\n");
  // No file here declares GoodUI. What stands behind it follows from Good.xml: Compiler hands
  // Sources a callback, baseOf, which reads the outermost tag there, a Box.
  writeFileSync(
    join(folder, 'src/game/shop/Good.ts'),
    'export class Good extends GoodUI<Ware> {\n  sold = false;\n}\n',
  );
  writeFileSync(
    join(folder, 'src/game/shop/Sign.ts'),
    "export class Sign extends Box {\n  show(): void {\n    this.write('seen', 1);\n    this.write('unseen', 2);\n  }\n}\n",
  );
  sources = new Sources(folder);
  write('theme', '<Theme><Colors gain="#6fce6c"/><Button style="gold" skin="button-gold"/></Theme>');
  // Layouts made from Frame get "btnClose" as a field, and their own children go where the Slot
  // stands.
  write('Frame', '<View><Slot/><Label name="title"/><Button var="btnClose"/></View>');
  write('Good', '<Box><Price var="labPrice"/></Box>');
});
// Removing recursively takes away the link to the engine, not the folder that it points to.
afterAll(() => rmSync(folder, { recursive: true }));

function write(name: string, text: string): void {
  writeFileSync(join(folder, `${name}.xml`), text);
}

function compile(name: string, text: string) {
  write(name, text);
  // The constructor also puts its own baseOf into the shared sources, so the latest Compiler
  // answers for them.
  const compiler = new Compiler(folder, sources, ['ui/baseUI/window.png', 'ui/baseUI/button-gold.png']);
  // The Set matters when "Good" itself is compiled: setFiles throws if a name comes twice.
  compiler.setFiles([...new Set(['theme', 'Frame', 'Good', name])].map((one) => join(folder, `${one}.xml`)));
  // Comes after setFiles, which tells where the theme lies, and before compile, which needs its
  // colours and styles.
  compiler.readTheme();
  return compiler.compile(name);
}

test('a layout says what differs, in the types that its controls want', () => {
  const { layout, fields } = compile(
    'shop',
    `<Frame title="商店">
      <Button var="btnBuy" style="gold" label="1" width="200" title.color="gain" visible="false" slice="5,8,5,8"/>
      <List var="listGoods" columns="3" gap="8"><Box><Label var="labPrice" name="price "/></Box></List>
      <RichText>还有 <span style="color:gain">3</span> 天<br/></RichText>
      <Timeline var="ani1"><Key of="btnBuy" at="200" y="5" ease="backOut"/></Timeline>
    </Frame>`,
  );
  // Attributes become what the control's member wants: width "200" turns into a number, while
  // label "1" stays text. One gap of 8 gives both spaceX and spaceY.
  expect(layout).toMatchObject({
    is: 'Frame',
    inside: { title: { text: '商店' } },
    children: [
      {
        is: 'Button.gold',
        var: 'btnBuy',
        set: {
          label: '1',
          width: 200,
          title: { color: '#6fce6c' },
          visible: false,
          slice: [5, 8, 5, 8],
        },
      },
      {
        is: 'List',
        set: { repeatX: 3, spaceX: 8, spaceY: 8 },
        children: [{ children: [{ var: 'labPrice', set: { name: 'price ' } }] }],
      },
      { is: 'RichText', set: { html: '还有 <span style="color:#6fce6c">3</span> 天<br/>' } },
    ],
    timelines: { ani1: [{ of: 'btnBuy', at: 200, ease: 'backOut', to: { y: 5 } }] },
  });
  // Fields of the piece come before the layout's own. "labPrice" is absent, since it belongs to
  // the cells of the list and not to the view.
  expect([...fields.keys()]).toEqual(['btnClose', 'btnBuy', 'listGoods', 'ani1']);
});

test('classes of the game stand as tags; the class of the scene registers them', () => {
  const compiled = compile(
    'kick',
    '<View><Price var="labPrice" gold="5"><Glow motion="show"/></Price><Label var="labTip"/></View>',
  );
  expect(compiled.layout.children![0]).toEqual({
    is: 'Label',
    runtime: 'game.shop.Price',
    var: 'labPrice',
    set: { gold: 5 },
    scripts: [['game.shop.Glow', { motion: 'show' }]],
  });
  // Compared to the letter, order included: the classes are registered before loadScene, as the
  // layout names them only by strings such as "game.shop.Price".
  expect(viewClass(compiled)).toBe(`// Generated from the layout of the same name: edit that one.

import { type Label, registerClass, View } from '#engine';
import { Glow } from '#game/shop/Glow';
import { Price } from '#game/shop/Price';

export class kickUI extends View {
  declare labPrice: Price;
  declare labTip: Label;

  protected override createChildren(): void {
    registerClass('game.shop.Price', Price);
    registerClass('game.shop.Glow', Glow);
    super.createChildren();
    this.loadScene('kick');
  }
}
`);
});

test('a cell has the fields of its layout, and a list of such cells knows their class', () => {
  const view = viewClass(
    compile('shop', '<View><Good var="best" sold="true" x="4"/><List var="list"><Good/></List></View>'),
  );
  expect(view).toContain('{\n  declare best: Good;\n  declare list: ListOf<Good>;\n\n');
  const cell = viewClass(compile('Good', '<Box><Price var="labPrice"/></Box>'));
  expect(cell).toContain('class GoodUI<Data = unknown> extends Box<Data> {\n  declare labPrice: Price;');
  // Good derives from GoodUI, so an import of Good here would close a circle.
  expect(cell).not.toContain('shop/Good');
});

// Each row holds markup and the whole message for it; line breaks in the markup show that the line
// of the faulty element is told. For "<bad/>", the tag leads back to compile("bad") while that
// name is still underway, which ends the recursion with an error.
test.each([
  ['<Box>\n<Label var="name"/></Box>', 'bad.xml:2: every Box has a "name": give the control another "var"'],
  ['<View>\n<Lable/></View>', 'bad.xml:2: there is no control "Lable": did you mean "Label"?'],
  ['<View>\n\n<Label fontsize="3"/></View>', 'bad.xml:3: Label has no "fontsize": did you mean "fontSize"?'],
  ['<View><Label fontSize="big"/></View>', 'bad.xml:1: fontSize of Label wants a number, not "big"'],
  ['<View><HBox align="left"/></View>', 'bad.xml:1: align of HBox is one of top, middle, bottom, not "left"'],
  ['<View><Label color="gian"/></View>', 'bad.xml:1: color of Label: "gian" is no colour: did you mean "gain"?'],
  [
    '<View><Image skin="windwo"/></View>',
    'bad.xml:1: skin of Image: we have no picture "ui/baseUI/windwo.png": did you mean "window"?',
  ],
  ['<View><Button style="glod"/></View>', 'bad.xml:1: Button has no style "glod": did you mean "gold"?'],
  ['<Frame>\n<Button var="btnClose"/></Frame>', 'bad.xml:2: "btnClose" is already the control in line 1'],
  ['<Frame titel="商店"/>', 'bad.xml:1: Frame has no "titel": did you mean "title"?'],
  ['<Frame title.color="gain"/>', 'bad.xml:1: "title" of Frame takes a value here, but no members'],
  ['<bad/>', 'bad.xml:1: it contains itself, by way of bad'],
  [
    '<View>\n<Label></View>',
    "bad.xml:2: Expected closing tag 'Label' (opened in line 2, col 1) instead of closing tag 'View'.",
  ],
])('%s', (text, problem) => {
  // A plain string would be satisfied by a part of the message; objectContaining wants all of it.
  expect(() => compile('bad', text)).toThrow(expect.objectContaining({ message: problem }));
});

// "unseen" does occur in the layout, but beside the Sign and not within it, so it doesn't count.
// The fault points at the fourth line of Sign.ts, where it is written.
test('what a cell fills and none of its layouts has is told', () => {
  const { layout } = compile('signs', '<View><Sign><Label name="seen"/></Sign><Label name="unseen"/></View>');
  const [fault, ...more] = findUnheld(folder, { Button: { is: 'Button' }, signs: layout }, sources);
  expect(fault?.message).toBe('src/game/shop/Sign.ts:4: "unseen" is filled, and none of its layouts has it');
  expect(more).toEqual([]);
});
