/*
 * Drives one shared pointer through presses, moves and releases on a headless stage, and checks
 * which listeners hear a tap and whether it counts as meant. Boxes write what they hear into a
 * shared log, which the helpers filter down to taps. Time passes through `advance`, so each pause,
 * hold and glide is an exact number of milliseconds. Stage, clock and pointer are shared by the
 * tests, so their state is reset before each one. Many tables are cumulative: a case starts from
 * what the earlier ones left behind, so their order matters.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  advance,
  Button,
  clock,
  Label,
  List,
  NOWHERE,
  pointer,
  RichText,
  Shape,
  Sprite,
  stage,
  startHeadless,
  type Touch,
  tap,
} from '#engine';

startHeadless();

const TYPES = ['press', 'release', 'tap', 'doubletap', 'hold', 'over', 'out'];
/**
 * The listeners read this variable when they are called, so a helper may replace the array. One
 * that was handed out earlier keeps its entries.
 */
let heard: string[] = [];

// The pointer outlives a test, and so do its path of nodes and what it remembers of earlier taps.
beforeEach(() => {
  stage.removeChildren();
  stage.offAll();
  stage.mouseEnabled = undefined;
  advance(1000);
  // Empties the path under the pointer, so that the next press raises `over` afresh.
  pointer.leave();
  pointer.rest();
  // Last, because boxes that have left the stage may still hear `out` during the steps above and
  // write it down.
  heard = [];
});

/** A box whose pointer events are written down. */
function box(name: string, x: number, y: number, width: number, height: number, parent: Sprite = stage): Sprite {
  const made = parent.addChild(new Sprite().size(width, height).pos(x, y));
  made.name = name;
  // The first name is the node that listens, the last the one that was hit: `panel tap button` is
  // a tap on the button that has risen to the panel. Since the box listens to `hold` too, a press
  // of 600 ms on it is a hold and no tap.
  for (const type of TYPES) made.on(type, made, (touch: Touch) => heard.push(`${name} ${type} ${touch.target.name}`));
  return made;
}

/** A tap of somebody who has read what is there. */
function click(x: number, y: number): string[] {
  // Resting first takes the question of whether he has had time to read out of the result, which
  // leaves what is hit.
  pointer.rest();
  return hit(x, y);
}

/** A tap, whatever he has read; the finger may have come down some time ago. */
function hit(x: number, y: number, ago = 0): string[] {
  heard = [];
  // An `ago` of 60 puts the press 60 ms back on the frame clock, as when the event is heard late.
  pointer.press(x, y, clock.now - ago);
  pointer.release(x, y);
  // The spaces keep `doubletap` out. `panel tap button` becomes `panel:button`.
  return heard.filter((one) => one.includes(' tap ')).map((one) => one.replace(' tap ', ':'));
}

test('a tap goes to what lies in front and up from there, until it is stopped', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 50, 50, 50, 50, panel);
  expect(click(160, 160)).toEqual(['button:button', 'panel:button']);
  expect(click(110, 110)).toEqual(['panel:panel']);
  expect(click(50, 50)).toEqual([]);
  // The button's own listener still writes its line; stopping keeps the touch from rising to the
  // panel.
  button.on('tap', stage, (touch: Touch) => touch.stop());
  expect(click(160, 160)).toEqual(['button:button']);
  advance(400);
  box('lid', 0, 0, 750, 1334);
  expect(click(160, 160)).toEqual(['lid:lid']);
});

test('what a tap hits', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 0, 0, 50, 50, panel);
  const both = ['button:button', 'panel:button'];
  // The changes add up. By the time the panel is turned it is also mirrored, so the point (60,
  // 60), which is 40 left of and 40 above its corner, falls on (40, 40) within the button.
  const cases: [string, () => unknown, [number, number], string[]][] = [
    ['its empty parts let it through', () => Object.assign(panel, { hitArea: NOWHERE }), [250, 250], []],
    ['and its children still take it', () => {}, [110, 110], both],
    [
      'a larger area',
      () => Object.assign(button, { hitArea: { x: -40, y: -40, width: 90, height: 90 } }),
      [70, 70],
      both,
    ],
    ['out of the clip', () => Object.assign(panel, { clip: { x: 20, y: 0, width: 99, height: 99 } }), [70, 70], []],
    ['moved by the clip', () => Object.assign(button, { hitArea: null }), [125, 110], both],
    ['mirrored', () => Object.assign(panel, { scaleX: -1 }), [75, 110], both],
    ['turned', () => Object.assign(panel, { clip: null, rotation: 90 }), [60, 60], both],
    ['switched off', () => Object.assign(panel, { mouseEnabled: false }), [60, 60], []],
    ['invisible', () => Object.assign(panel, { mouseEnabled: true, visible: false }), [60, 60], []],
  ];
  for (const [name, change, [x, y], expected] of cases) {
    change();
    // The name stands in both arrays so that a failure shows which case it was.
    expect([name, ...click(x, y)]).toEqual([name, ...expected]);
  }
});

test("a button's name below its picture is part of it, and takes nothing from a button that lies there", () => {
  const button = box('button', 100, 100, 80, 80);
  const name = button.addChild(new Label());
  name.text = '任务';
  // On the stage the label begins at (120, 190), below the button's edge at 180. So (130, 200)
  // lies on the words, and (105, 200) left of them lies on nothing.
  name.pos(20, 90);
  expect(click(130, 200)).toEqual(['button:button']);
  expect(click(105, 200)).toEqual([]);
  box('next', 100, 195, 80, 80);
  expect(click(130, 200)).toEqual(['next:next']);
});

test('a guide taps what lies under its own shield', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 50, 50, 50, 50, panel);
  box('shield', 0, 0, 750, 1334);
  // `click` looks for its target from the button downwards and not from the stage, so the shield
  // isn't asked. It raises the three events itself, without `over`, and they rise to the panel as
  // usual.
  pointer.click(button);
  const expected = ['press', 'release', 'tap'].flatMap((type) => [`button ${type} button`, `panel ${type} button`]);
  expect(heard).toEqual(expected);
});

test('a press released elsewhere is no tap, and the stage hears of it even outside of everything', () => {
  box('a', 0, 0, 100, 100);
  stage.on('release', stage, (touch: Touch) => heard.push(`stage ${touch.x}`));
  pointer.press(50, 50);
  // Where nothing is hit, the root becomes the target. That is why the stage hears this release
  // although x is negative, and why the box gets `out` but no `release`.
  pointer.release(-20, 50);
  expect(heard).toEqual(['a over a', 'a press a', 'a out a', 'stage -20']);
});

test('who swipes over a card that nothing scrolls does not tap it, and who rolls his thumb on it does', () => {
  box('card', 0, 0, 700, 200);
  const taps = (x: number, y: number) => {
    heard = [];
    pointer.rest();
    pointer.press(300, 100);
    pointer.release(x, y);
    return heard.includes('card tap card');
  };
  // All three end on the card, so the distance decides: about 36 is still a tap, while 70 and 200
  // are not.
  expect([taps(330, 120), taps(300, 30), taps(500, 100)]).toEqual([true, false, false]);
});

test('a button that gives way to another one under the finger is tapped, but not beneath another window', () => {
  // A window is what stands on a layer, and a layer stands on the stage. Without these two layers
  // the bar wouldn't count as the window that both buttons share.
  const [layer, above] = [stage.addChild(new Sprite()), stage.addChild(new Sprite())];
  const bar = box('bar', 0, 0, 300, 100, layer);
  const [button, next] = [box('button', 0, 0, 100, 100, bar), box('next', 100, 0, 100, 100, bar)];
  const press = (change: () => void) => {
    pointer.rest();
    pointer.press(50, 50);
    // Changes the screen between press and release without a frame in between, so that the release
    // finds another node at the same point.
    change();
    heard = [];
    pointer.release(50, 50);
    return heard.filter((one) => one.includes(' tap '));
  };
  // The release lands on `next`, yet the tap goes to what was pressed: both are in `bar`, and the
  // finger hasn't moved.
  expect(press(() => [button.pos(100, 0), next.pos(0, 0)])).toEqual(['button tap button', 'bar tap button']);
  expect(press(() => box('window', 0, 0, 300, 300, above))).toEqual([]);
});

test('hold, tap and double tap', () => {
  const a = box('a', 0, 0, 100, 100);
  const types = () => heard.splice(0).map((one) => one.split(' ')[1]);
  pointer.rest();
  pointer.press(50, 50);
  advance(590);
  // Five units are too few for a swipe, so the timer of the hold goes on. Ten milliseconds later
  // the 600 are full.
  pointer.move(55, 50);
  expect(types()).toEqual(['over', 'press']);
  advance(10);
  pointer.release(50, 50);
  expect(types()).toEqual(['hold', 'release']);
  // With nobody listening to it, the hold leaves the tap alive, and even 700 ms on the button end
  // in one.
  a.off('hold');
  pointer.press(50, 50);
  advance(700);
  pointer.release(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap']);
  // After this pause a new count begins, so the next tap is single, and the one 100 ms later makes
  // the double.
  advance(400);
  hit(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap']);
  advance(100);
  hit(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap', 'doubletap']);
  // what it would have cost keeps no window open that is closed later
  a.on('hold', a, () => (pointer.inVain = true));
  pointer.press(50, 50);
  advance(700);
  pointer.release(50, 50);
  // The listener's `true` is gone as soon as the hold has been heard, because `weigh` clears it on
  // its way out. As somebody listened, no tap follows either.
  expect([types(), pointer.inVain]).toEqual([['press', 'release'], false]);
  // a long frame has passed before the finger came down
  a.on('hold', a, () => heard.push('a hold'));
  advance(400);
  // The press lies 600 ms ahead of the frame clock, so the hold is due after 1200 ms. The 650 that
  // follow are not enough, and the release is a tap.
  pointer.press(50, 50, clock.now + 600);
  advance(650);
  pointer.release(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap']);
});

test('a tap is heard for what was there when the finger came down, and means what costs something once that was read', () => {
  const gate = box('gate', 0, 0, 100, 100);
  // Not on the stage yet: the steps bring it in, and its two buttons with it.
  const window = new Sprite();
  const [buy, close] = [box('buy', 0, 0, 100, 100, window), box('close', 300, 0, 100, 100, window)];
  // Added after the box's own listener, so the log holds the tap first and then whether it was
  // meant.
  for (const one of [gate, buy, close])
    one.on('tap', one, () => heard.push(pointer.means('heavy') ? 'meant' : 'heard'));
  const nothing = () => {};
  const open = () => stage.addChild(window);
  const other = () => buy.renew();
  // Each step goes on from the one before, with `ms` since its change and `ago` since the finger
  // came down. With 50 and 60 the finger was down 10 ms before the thing came. An `is` of
  // undefined says that no tap was heard at all.
  const steps: [when: string, change: () => unknown, ms: number, x: number, ago: number, is: string | undefined][] = [
    ['what has been there for long', nothing, 600, 50, 0, 'gate meant'],
    ['a window has come beneath the finger, which was on its way', open, 100, 55, 0, undefined],
    ['he goes on tapping', nothing, 100, 55, 0, 'buy heard'],
    ['and again', nothing, 450, 50, 0, 'buy heard'],
    ['he has paused', nothing, 510, 55, 0, 'buy meant'],
    ['and buys one after the other', nothing, 150, 55, 0, 'buy meant'],
    ['now it is another thing', other, 300, 55, 0, 'buy heard'],
    ['who knows his way taps elsewhere at once', nothing, 20, 350, 0, 'close meant'],
    ['in what has only just come, too', () => [stage.removeChild(window), advance(0), open()], 10, 55, 0, 'buy heard'],
    ['his finger was on its way to something else', nothing, 300, 55, 0, 'buy heard'],
    ['who comes for it by heart', () => [advance(600), other()], 200, 55, 0, 'buy heard'],
    ['buys as soon as he can have read it', nothing, 150, 55, 0, 'buy meant'],
    ['it comes just as he taps there again, after a pause', () => [advance(600), other()], 50, 55, 0, undefined],
    [
      'the finger came down before it was there, and is only heard now',
      () => [advance(600), other()],
      50,
      55,
      60,
      undefined,
    ],
  ];
  for (const [when, change, ms, x, ago, is] of steps) {
    change();
    // A frame without time lets the pointer notice the change before the wait begins.
    advance(0);
    advance(ms);
    hit(x, 50, ago);
    const [name] = heard.find((one) => one.includes(' tap '))?.split(' ') ?? [];
    const weight = heard.includes('meant') ? 'meant' : 'heard';
    expect([when, name && `${name} ${weight}`]).toEqual([when, is]);
  }
});

test('who taps on without a pause means each tap, however long he goes on', () => {
  const buy = box('buy', 0, 0, 100, 100);
  const meant: boolean[] = [];
  buy.on('tap', buy, () => meant.push(pointer.means('heavy')));
  // Many short frames, as in play, rather than one long leap: nearly ten seconds of looking at the
  // button before the first tap.
  for (let i = 0; i < 600; i++) advance(16);
  for (let i = 0; i < 60; i++) {
    hit(50, 50);
    // The taps come 320 ms apart, so the row goes on for some nineteen seconds without a real
    // pause.
    for (let frame = 0; frame < 20; frame++) advance(16);
  }
  expect(meant).toEqual(Array(60).fill(true));
});

test('who stays on a button that he has begun with means it after half a second, unless it has become another one', () => {
  const buy = new Button().size(100, 100);
  buy.label = '升5级';
  buy.on('tap', buy, () => pointer.means('heavy') && heard.push('meant'));
  const [news, question] = [new Sprite(), new Sprite()];
  for (const window of [news, question]) box('window', 0, 0, 100, 100, window);
  // Marks the one window after which he may go on with the button beneath; `question` has no such
  // mark, and its case expects no meant tap.
  news.leadsOn = true;
  const close = (window: Sprite) => {
    stage.addChild(window);
    advance(600);
    hit(50, 50);
    // Called while the window still stands, and before it is removed, as in the other tests that
    // close one.
    pointer.bare(window);
    window.removeSelf();
  };
  const cases: [what: string, change: () => unknown, meant: string][] = [
    ['it has only just come', () => stage.addChild(buy), '....++++++'],
    ['what he has won lay over it', () => close(news), '....++++++'],
    ['he has closed something else there, and may go on with that', () => close(question), '..........'],
    [
      'its last tap has made it another one',
      () => [advance(600), hit(50, 50), Object.assign(buy, { label: '买10次' })],
      '..........',
    ],
  ];
  for (const [what, change, meant] of cases) {
    change();
    advance(16);
    // The first tap comes 156 ms after the change. The fourth follows it by 420 ms and isn't
    // meant, the fifth by 560 and is: hence four dots before the first plus.
    const taps = Array.from({ length: 10 }, () => {
      advance(140);
      hit(50, 50);
      return heard.includes('meant') ? '+' : '.';
    });
    expect([what, taps.join('')]).toEqual([what, meant]);
  }
});

test('a finger beneath which something comes taps neither the old nor the new, and goes on with its row', () => {
  box('gate', 0, 0, 100, 100);
  const buy = new Sprite().size(100, 100);
  // Three answers: undefined while no tap has been heard, false for one that was heard but not
  // meant, true for a meant one.
  let isMeant: boolean | undefined;
  buy.on('tap', buy, () => (isMeant = pointer.means('heavy')));
  advance(600);
  expect(hit(50, 50)).toEqual(['gate:gate']);
  advance(350);
  heard = [];
  pointer.press(50, 50);
  // Both stand directly on the stage, so each is its own window. The release finds another window
  // than the press did, and neither is tapped.
  stage.addChild(buy);
  advance(0);
  pointer.release(50, 50);
  expect([heard, isMeant]).toEqual([['gate press gate', 'gate out gate'], undefined]);
  advance(350);
  hit(50, 50);
  expect(isMeant).toBeUndefined();
});

test('a quick second tap takes back nothing', () => {
  const fold = box('fold', 0, 0, 100, 100);
  fold.alternates = true;
  box('button', 50, 0, 50, 100, fold);
  box('other', 200, 0, 100, 100);
  const taps = (...pauses: number[]) =>
    pauses.flatMap((ms) => {
      advance(ms);
      return hit(25, 50).length;
    });
  // A swallowed tap keeps the row going. The third comes 600 ms after the one that was heard, but
  // 400 after the swallowed one, and is swallowed too; the fourth has 600 ms of quiet before it.
  expect(taps(600, 200, 400, 600, 100)).toEqual([1, 0, 0, 1, 0]);
  // he may go from one to the next as quickly as he likes
  expect([75, 250, 75].map((x) => hit(x, 50)[0])).toEqual(['button:button', 'other:other', 'button:button']);
});

test('two taps within one long frame: the first closes a page, and the second means what the page left free', () => {
  box('city', 0, 0, 200, 100);
  const page = box('page', 0, 0, 200, 100);
  box('bar', 0, 0, 100, 100);
  advance(600);
  pointer.bare(page);
  page.removeSelf();
  // The bar lay above the page and was in sight all along. The city at x 150 was covered until
  // this moment, with no frame since, so the tap there finds nothing he could have meant.
  expect([hit(50, 50), hit(150, 50)]).toEqual([['bar:bar'], []]);
  advance(200);
  expect(hit(150, 50)).toEqual(['city:city']);
});

test('who goes on tapping where something has come or gone reaches nothing there for a second, but the news that he has asked for', () => {
  const gate = box('gate', 0, 0, 100, 100);
  box('shop', 200, 0, 100, 100);
  const taps = (change: (window: Sprite) => void, window: Sprite) => {
    advance(600);
    const heard = [hit(50, 50)];
    change(window);
    advance(16);
    // Four taps on the changed spot, 316, 616, 916 and 1216 ms after the change, then one on the
    // shop, which has been there throughout.
    for (const x of [50, 50, 50, 50, 250]) {
      advance(300);
      heard.push(hit(x, 50));
    }
    return heard.map(([one]) => one?.split(':')[0]);
  };
  const open = (window: Sprite) => stage.addChild(window);
  const close = (window: Sprite) => {
    pointer.bare(window);
    window.removeSelf();
  };
  const window = box('window', 0, 0, 150, 100);
  // The first three taps go nowhere, and the one at 1216 ms reaches the gate. The shop is heard
  // without delay, so the wait holds for the spot and not for the whole screen.
  expect(taps(close, window)).toEqual(['window', undefined, undefined, undefined, 'gate', 'shop']);
  expect(taps(open, window)).toEqual(['gate', undefined, undefined, undefined, 'window', 'shop']);
  close(window);
  window.leadsOn = true;
  // With `leadsOn` the window takes the very first tap, 316 ms after it came.
  expect(taps(open, window)).toEqual(['gate', 'window', 'window', 'window', 'window', 'shop']);
  // he reads it, taps it away, and at once asks for more
  close(window);
  advance(600);
  hit(50, 50);
  open(window);
  advance(16);
  advance(600);
  hit(50, 50);
  close(window);
  advance(16);
  advance(300);
  // Without the asked-for news in between, a tap 316 ms after a window has gone would be
  // swallowed, as above.
  expect(hit(50, 50)).toEqual(['gate:gate']);
  // one cross after the other
  window.leadsOn = false;
  // Marked on what he closes and on what lies beneath: the taps then pass from one to the other
  // without the second of waiting.
  gate.leadsOut = window.leadsOut = true;
  open(window);
  advance(16);
  expect(taps(close, window)).toEqual(['window', 'gate', 'gate', 'gate', 'gate', 'shop']);
});

test('while something is on its way one more tap asks for nothing, and a pause begins only when it is there', () => {
  const gate = box('gate', 0, 0, 100, 100);
  const window = new Sprite();
  box('buy', 0, 0, 100, 100, window);
  // Must be called from within the tap's listener, since `expect` does nothing when no tap is
  // being heard. The promise holds until the window has a parent.
  gate.on('tap', gate, () => pointer.expect(() => !window.parent));
  const taps = [600, 300, 600].map((ms) => {
    advance(ms);
    return hit(50, 50)[0];
  });
  // who has paused insists
  expect(taps).toEqual(['gate:gate', undefined, 'gate:gate']);
  advance(400);
  stage.addChild(window);
  advance(16);
  advance(200);
  // The last tap is 616 ms old, a pause that was long enough above. But the window has been there
  // for 216 ms, and the pause counts from its coming.
  expect(hit(50, 50)).toEqual([]);
});

test('who taps once more as soon as a window has gone at last buys nothing that lies beneath', () => {
  const buy = box('buy', 0, 0, 100, 100);
  let isMeant: boolean | undefined;
  buy.on('tap', buy, () => (isMeant = pointer.means('heavy')));
  const layer = stage.addChild(new Sprite());
  const window = box('window', 0, 0, 100, 100, layer);
  advance(600);
  hit(50, 50);
  advance(300);
  pointer.bare(window);
  window.removeSelf();
  advance(16);
  const taps = [250, 600].map((ms) => {
    advance(ms);
    hit(50, 50);
    return isMeant;
  });
  // 266 ms after the window has gone the tap isn't heard at all; after 600 more it is heard and
  // meant.
  expect(taps).toEqual([undefined, true]);
  // nor does a finger that comes from elsewhere, and was on its way to something in the window
  layer.addChild(window);
  advance(600);
  hit(250, 50);
  pointer.bare(window);
  window.removeSelf();
  advance(16);
  advance(100);
  hit(50, 50);
  // False and not undefined: this tap was heard but not meant. The variable still held true from
  // before, so the listener has run.
  expect(isMeant).toBe(false);
});

test('a tap is meant for what a button says, what that costs, and for the row in which it stands', () => {
  const row = stage.addChild(new Sprite());
  const buy = row.addChild(new Button().size(100, 60).pos(0, 60));
  const price = row.addChild(new Label()).pos(10, 20);
  buy.name = 'buy';
  // Writes a line of the same form as a box does, but for a meant tap alone, so that the length of
  // what `hit` returns tells whether it was meant.
  buy.on('tap', buy, () => pointer.means('heavy') && heard.push('buy tap buy'));
  const counts = (change: () => unknown) => {
    change();
    advance(0);
    advance(100);
    const isMeant = hit(50, 90).length > 0;
    // Ends the row and gives him time to read, so that the next change is judged by itself.
    advance(600);
    return isMeant;
  };
  // Sets the words from which the next cases depart; its own answer isn't looked at.
  counts(() => Object.assign(buy, { label: '升5级' }) && Object.assign(price, { text: '本次免费' }));
  // A level that differs in its number is still the same button, but other words make another one.
  expect(counts(() => Object.assign(buy, { label: '升3级' }))).toBe(true);
  expect(counts(() => Object.assign(buy, { label: '离开商店' }))).toBe(false);
  expect(counts(() => Object.assign(price, { text: '50钻石' }))).toBe(false);
  // From 50 to 1.5万 the unit of ten thousand counts as part of the number, and so this is the same
  // price.
  expect(counts(() => Object.assign(price, { text: '1.5万钻石' }))).toBe(true);
  const bonus = buy.addChild(new Sprite());
  bonus.addChild(new Label()).text = '首次购买加倍';
  // The new words have been there for 500 ms when the tap comes, which is enough to have read
  // them.
  expect(counts(() => [advance(0), advance(400)])).toBe(true);
  expect(counts(() => Object.assign(bonus, { visible: false }))).toBe(false);
  expect(counts(() => Object.assign(buy, { skin: 'buy-again.png' }))).toBe(true);
  // A row that was gone for a frame is new again, and here the same 500 ms are not enough.
  expect(counts(() => [row.removeSelf(), advance(0), stage.addChild(row), advance(400)])).toBe(false);

  Object.assign(buy, { label: '' });
  expect(counts(() => Object.assign(buy, { skin: 'liked.png' }))).toBe(false);
  // Setting the picture it already has changes nothing, so this tap is meant where the one before
  // was not.
  expect(counts(() => Object.assign(buy, { skin: 'liked.png' }))).toBe(true);

  const list = stage.addChild(new List().size(100, 300).pos(200, 0));
  list.makeCell = () => new Sprite().size(100, 100);
  let isMeant = false;
  list.selectHandler = () => (isMeant = pointer.means('heavy'));
  const taps = (rows: unknown[]) => {
    list.selectedIndex = -1;
    // Emptied and filled within one frame, so the cells are handed out anew. What tells the rows
    // apart has to come from their data.
    list.array = [];
    list.array = rows;
    advance(0);
    advance(200);
    hit(250, 50);
    advance(600);
    return isMeant;
  };
  const [anna, bert] = [
    { id: 1, level: 3 },
    { id: 2, level: 3 },
  ];
  // The finger is on the first row. Anna with another level keeps her id and is the same; Bert
  // moving up into her place is somebody else, until he has been seen there.
  expect([taps([anna, bert]), taps([{ ...anna, level: 4 }, bert]), taps([bert]), taps([bert])]).toEqual([
    false,
    true,
    false,
    true,
  ]);

  const menu = stage.addChild(new RichText()).pos(400, 0);
  menu.on('link', menu, (href: string) => pointer.means('heavy') && heard.push(href));
  const leadsTo = (href: string) => {
    menu.html = `<a href='${href}'>前往这里</a>`;
    advance(0);
    advance(100);
    hit(420, 10);
    advance(600);
    return heard;
  };
  // The words of the link are the same each time, so its target decides: the second `hall` is
  // meant, the first `shop` is not.
  expect([leadsTo('hall'), leadsTo('hall'), leadsTo('shop')]).toEqual([[], ['hall'], []]);
});

test('words that have stood in a window from the start make a button another one when they come or go, numbers do not', () => {
  const part = (parent: Sprite, text: string, visible = true) => {
    const made = parent.addChild(new Sprite().size(100, 20));
    made.addChild(new Label()).text = text;
    made.visible = visible;
    return made;
  };
  const window = new Sprite();
  const buy = box('buy', 0, 60, 100, 60, window);
  let isMeant = false;
  buy.on('tap', buy, () => (isMeant = pointer.means('heavy')));
  const [free, dot, hidden] = [part(buy, '免费'), part(buy, '3'), part(buy, '已售罄', false)];
  // Hidden within the dot, so that hiding the dot takes away a number he saw and words he didn't.
  part(dot, '已满', false);
  const price = part(window, '10钻石', false).pos(0, 30);
  const other = part(box('other', 0, 130, 100, 20, window), '领取').children[0]!;
  // Stands in the same place above the button as the price, so a change of its rows happens right
  // beside what is tapped.
  const goods = window.addChild(new List().size(100, 20).pos(0, 30));
  goods.makeCell = () => new Label();
  goods.array = ['木匣'];
  stage.addChild(window);
  advance(0);
  advance(400);
  const set = <One extends object>(one: One, change: object) => Object.assign(one, change);
  // The changes add up here as well. True means that the button is still the same one to him, so a
  // tap 100 ms later is meant.
  const cases: [what: string, change: () => unknown, counts: boolean][] = [
    ['the number on a red dot goes, with words that nobody saw', () => set(dot, { visible: false }), true],
    ['what nobody sees is moved', () => buy.addChild(hidden.removeSelf()), true],
    ['another button says something else', () => set(other, { text: '已领取' }), true],
    ['a list has other rows', () => set(goods, { array: ['铁匣'] }), true],
    ['words go', () => set(free, { visible: false }), false],
    ['a price comes above it', () => set(price, { visible: true }), false],
    ['what was hidden comes as it is moved', () => set(buy.addChild(hidden.removeSelf()), { visible: true }), false],
    [
      'words go as they are wiped out',
      () => [set(hidden.children[0]!, { text: '' }), set(hidden, { visible: false })],
      false,
    ],
  ];
  for (const [what, change, counts] of cases) {
    change();
    advance(0);
    advance(100);
    hit(50, 90);
    expect([what, isMeant]).toEqual([what, counts]);
    // Long enough for the changed button to become a known one before the next case.
    advance(600);
  }
});

test('what leaves or is switched off while pressed loses the pointer and is not tapped', () => {
  for (const end of [(one: Sprite) => one.removeSelf(), (one: Sprite) => Object.assign(one, { mouseEnabled: false })]) {
    const a = box('a', 0, 0, 100, 100);
    pointer.press(50, 50);
    end(a);
    // The frame's update finds the pressed node unreachable: the box gets its `out`, and the tap
    // is called off for good.
    advance(16);
    stage.addChild(a).mouseEnabled = undefined;
    pointer.release(50, 50);
    // Back in its place it gets `over` and `release` again, but no tap, although the finger never
    // moved.
    expect(heard.splice(0)).toEqual(['a over a', 'a press a', 'a out a', 'a over a', 'a release a']);
    a.removeSelf();
    // Lets the box that was taken away get its `out` now, and the next line drops it from the log
    // before the second round.
    advance(16);
    heard = [];
  }
});

test('all input can be switched off, and who was pressed still hears the release', () => {
  box('a', 0, 0, 100, 100);
  stage.on('release', stage, () => heard.push('stage release'));
  pointer.press(50, 50);
  stage.mouseEnabled = false;
  pointer.release(50, 50);
  // The press is still open, so its release is sent. With all input off nothing is hit, and it
  // goes to the stage instead of the box.
  expect(heard.splice(0)).toEqual(['a over a', 'a press a', 'a out a', 'stage release']);
  pointer.press(50, 50);
  pointer.release(50, 50);
  // A press while input is off leaves no finger behind, so its release isn't sent either.
  expect(heard).toEqual([]);
});

test('a dragged node follows, stays within its bounds, and nothing under it is tapped', () => {
  const map = box('map', 0, 0, 1000, 1000);
  box('city', 100, 100, 50, 50, map);
  box('other', 600, 0, 100, 100);
  let drops = 0;
  let moves = 0;
  // The bounds are for the node's position: x from -250 to 0, y from -100 to 0. The finger is
  // already noted when the listeners of `press` run, and without one no drag begins.
  map.on('press', stage, () => map.startDrag({ bounds: { x: -250, y: -100, width: 250, height: 100 } }));
  map.on('drag', stage, () => moves++);
  map.on('dragend', stage, () => drops++);
  pointer.press(120, 120);
  pointer.move(124, 120);
  expect([map.x, moves]).toEqual([0, 0]);
  // it sets out from where the finger is more than a thumb that rolls, and doesn't leap
  pointer.move(90, 80);
  // The finger is 50 from where it came down, and the first 20 are swallowed. The remaining 30
  // along the same line give -18 and -24.
  expect([map.x, map.y, moves]).toEqual([-18, -24, 1]);
  pointer.move(620, 50);
  // x would go far beyond 0 and is held there, while y goes on freely from -24 by the 30 that the
  // finger rose.
  expect([map.x, map.y]).toEqual([0, -54]);
  pointer.release(620, 50);
  expect([heard.some((one) => one.includes('tap')), drops]).toEqual([false, 1]);
  expect(click(120, 60)).toEqual(['city:city', 'map:city']);
  // The click started a drag as well, but one that never set out and so ends without `dragend`.
  expect(drops).toBe(1);
});

test('a drag glides on until a finger holds it, and never beyond its bounds', () => {
  const map = box('map', 0, 0, 700, 1000);
  const options = { bounds: { x: 0, y: -600, width: 0, height: 600 }, inertia: true };
  map.on('press', stage, () => map.startDrag(options));
  pointer.press(100, 800);
  for (let y = 790; y >= 600; y -= 10) {
    pointer.move(100, y);
    advance(16);
    advance(0); // two frames may come at the same time
  }
  pointer.release(100, 600);
  // The finger went 200 upwards, less the 20 before the drag sets out.
  expect(map.y).toBe(-180);
  advance(100);
  const glided = map.y;
  expect(glided).toBeLessThan(-200);
  pointer.press(100, 100);
  advance(100);
  // The finger lies still, and in 100 ms the map hasn't moved on: the press has ended the glide.
  expect(map.y).toBe(glided);
  pointer.move(100, 1200);
  expect([map.x, map.y]).toEqual([0, 0]);
  pointer.release(100, 1200);
  pointer.press(100, 900);
  for (let y = 850; y >= 400; y -= 50) {
    pointer.move(100, y);
    advance(16);
  }
  pointer.release(100, 400);
  let furthest = 0;
  for (let i = 0; i < 30; i++) {
    advance(100);
    // The release leaves the map at -480, that is 500 less 20, and the glide does the rest. Taking
    // the minimum at each step would show it if the map overshot -600 and came back.
    furthest = Math.min(furthest, map.y);
  }
  expect([map.y, furthest]).toEqual([-600, -600]);
});

test('the tap of tests fails when a player could not do it, and says why', () => {
  const panel = box('panel', 0, 0, 100, 100);
  const button = box('btnBuy', 10, 10, 50, 50, panel);
  tap(button);
  expect(heard).toContain('btnBuy tap btnBuy');
  const picture = button.addChild(new Shape()).rect(0, 0, 10, 10, '#f00');
  // The picture has no listeners of its own, and the tap is still accepted, since it rises to the
  // button.
  tap(picture);
  // Each change is added to those before, and the message names the newest: the mask still covers
  // everything when the panel is pushed out of sight, with the button between x -70 and -20.
  const cases: [() => unknown, string][] = [
    [() => box('boxMask', 0, 0, 750, 1334), '"btnBuy" can\'t be tapped: "boxMask" lies over it'],
    [() => panel.pos(-80, 0), '"btnBuy" can\'t be tapped: nothing of it can be seen'],
    [() => Object.assign(panel, { visible: false }), '"btnBuy" can\'t be tapped: "panel" is invisible'],
    [() => panel.removeSelf(), '"btnBuy" can\'t be tapped: it isn\'t on the stage'],
  ];
  for (const [change, message] of cases) {
    change();
    expect(() => tap(button)).toThrow(message);
  }
});
