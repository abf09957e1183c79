// Buttons and tabs: gold for the likely step, blue for its alternative, red for what destroys.
import { down, dusk, flat, form, line, oval, place, plate, poly, ticket } from './paint.ts';
import { glint, group, type Layer, margins, nest, night, type State, skin, thin, withStates } from './skin.ts';

/**
 * Draws push buttons, tabs, the bar behind the tabs and small round buttons as vector pictures,
 * from the back layer to the front one. Push buttons and the selected tab share one painter, which
 * takes a palette and works out from the pressed flag how far the face sinks. Round buttons share
 * another, which draws ring and glass and leaves the sign to a callback. The exported table maps
 * names to functions, so nothing in it is painted until an entry is called, as put() in compose.ts
 * does with a name.
 */
interface Face {
  /**
   * Fills the backmost plate, of which a rim 1.5 px wide stays visible around the face.
   */
  edge: string;
  /**
   * Seen only while the button is up, as a strip between the bottom of the face and the rim; a
   * pressed face is painted without it.
   */
  lip: string;
  /** From above to below. */
  light: string[];
  /**
   * Colour of the thin inner frame, 5 px inside the face at 0.55 opacity; the selected tab goes
   * without it.
   */
  hair: string;
  /**
   * Colour of the bright upper border; it fades to nothing at r / h of the height, which is 0.25
   * for a button 80 px high with radius 20.
   */
  shine: string;
}

/**
 * Each `light` needs exactly four colours, because face() takes it apart by position into crest,
 * upper, lower and foot. The `off` palette is no choice for a caller of button(); it replaces the
 * chosen one when the state is disabled.
 */
const faces: Record<'gold' | 'blue' | 'green' | 'red' | 'off', Face> = {
  gold: {
    edge: '#5b3714',
    lip: '#8e5f28',
    light: ['#fff2cb', '#f8dc98', '#e4b965', '#d6a550'],
    hair: '#a06f2c',
    shine: '#fffbe9',
  },
  blue: {
    edge: '#141c44',
    lip: '#213568',
    light: ['#7d9be0', '#4a69b4', '#3c5aa2', '#36529a'],
    hair: '#9fb9f5',
    shine: '#cddcff',
  },
  green: {
    edge: '#123022',
    lip: '#20502f',
    light: ['#a8e89a', '#57ab5c', '#46954f', '#3c8446'],
    hair: '#c4f4b4',
    shine: '#e4ffd8',
  },
  red: {
    edge: '#3c0f1a',
    lip: '#67202a',
    light: ['#f08a78', '#bd433e', '#ab3736', '#9c3032'],
    hair: '#ffb3a2',
    shine: '#ffd6ca',
  },
  off: {
    edge: '#171a30',
    lip: '#272b47',
    light: ['#565c7c', '#434965', '#3c425d', '#383d58'],
    hair: '#6c7394',
    shine: '#8d94b4',
  },
};

/** The body of a button: a thick face on its lip; pressed, it sinks and the light dims. */
function face(
  w: number,
  h: number,
  { edge, lip, light, hair, shine }: Face,
  { r = 20, thick = 5, pressed = false, hairline = true } = {},
) {
  // With thick = 5 the face starts at 1.5 when up and at 4 when pressed, so it moves down by 2.5
  // px.
  const top = pressed ? thick - 1 : 1.5;
  // The height is the same in both states, so pressing shifts the face and does not squash it. For
  // h = 80 it is 73.5: up, the face ends at 75 and the lip shows down to 78.5; pressed, it ends at
  // 77.5, still inside the outer plate.
  const tall = h - thick - 1.5;
  const [crest, upper, lower, foot] = light.map((colour) => (pressed ? dusk(colour, 0.14) : colour));
  // The outer plate loses this much at its top and keeps its bottom at h, so a pressed button gets
  // lower while its foot stays in place. With thick = 5 that is 2 px.
  const sunk = pressed ? thick - 3 : 0;
  return skin(w, h, margins(r + 10, r + 12), [
    flat(plate(0, sunk, w, h - sunk, r), edge),
    pressed ? '' : flat(plate(1.5, 10, w - 3, h - 11.5, r - 1.5), lip),
    flat(plate(1.5, top, w - 3, tall, r - 1.5), down(crest, [0.14, upper], [0.62, lower], foot)),
    line(plate(2.5, top + 1, w - 5, tall - 2, r - 2.5), down([0, shine, pressed ? 0.35 : 0.95], [r / h, shine, 0]), 2),
    hairline ? line(ticket(6.5, top + 5, w - 13, tall - 10, 7), hair, 1.3, 0.55) : '',
  ]);
}

/**
 * Takes the colour first and returns the function of the state that withStates() expects. Disabled
 * wins over the colour, so all four colours give the same grey picture in that state.
 */
const button = (colour: 'gold' | 'blue' | 'green' | 'red') => (state: State) =>
  face(112, 80, state === 'disabled' ? faces.off : faces[colour], { pressed: state === 'pressed' });

/**
 * The selected tab borrows the gold button face, while the other two are built from nested plates
 * of the same size and radius, so the three can be exchanged in a row.
 */
function tab(state: 'normal' | 'selected' | 'disabled') {
  const [w, h] = [96, 64];
  const layer = nest(w, h, 16);
  // A thinner lip suits the lower tab: with thick = 3 the face is 59.5 px high. The slices come
  // from face() here, 26 and 28 for radius 16, and not the 24 of the other two tabs.
  if (state === 'selected') return face(w, h, faces.gold, { r: 16, thick: 3, hairline: false });
  if (state === 'disabled') return skin(w, h, margins(24), [layer(0, '#181c38'), layer(1.5, '#262b4b', 3)]);
  return skin(w, h, margins(24), [
    layer(0, '#171b36'),
    layer(1.5, down('#434c80', '#363e6c'), 3),
    glint(w, h, 16, 2.3, 0.48, { lip: 3 }),
  ]);
}

/** The trough in which a row of tabs lies. */
function tabBar() {
  // The bar is 80 px high and a tab 64, which leaves 8 px above and below a tab that is centred in
  // it.
  const layer = nest(96, 80, 20);
  return skin(96, 80, margins(30), [
    layer(0, '#10132a'),
    layer(1.5, down('#1a1f3c', '#242a4c')),
    glint(96, 80, 20, 0.8, 0.4, { foot: true, colour: '#93a5e6' }),
  ]);
}

/** Signs for round buttons, in a square of 100. */
const signs = {
  close: place(poly('44 12, 56 12, 56 44, 88 44, 88 56, 56 56, 56 88, 44 88, 44 56, 12 56, 12 44, 44 44', 4), {
    turn: 45,
  }),
  plus: poly('42 12, 58 12, 58 42, 88 42, 88 58, 58 58, 58 88, 42 88, 42 58, 12 58, 12 42, 42 42', 4),
  minus: plate(12, 42, 76, 16, 5),
  back: poly('8 50, 46 14, 56 24, 40 41, 90 41, 90 59, 40 59, 56 76, 46 86', 4),
  next: poly('30 14, 42 10, 80 50, 42 90, 30 86, 58 50', 5),
  previous: poly('70 14, 58 10, 20 50, 58 90, 70 86, 42 50', 5),
  help:
    'M28 34C28 18 38 8 52 8C66 8 76 17 76 31C76 43 68 48 62 53C58 56 58 59 58 64L42 64C42 54 44 49 51 43C56 39 59 36 59 32C59 26 56 23 51 23C46 23 44 27 44 34Z' +
    oval(50, 81, 9),
  skip: poly('10 16, 44 44, 44 16, 76 44, 76 14, 90 14, 90 86, 76 86, 76 56, 44 84, 44 56, 10 84', 4),
  pause: plate(20, 14, 22, 72, 6) + plate(58, 14, 22, 72, 6),
  sort: plate(10, 18, 80, 14, 6) + plate(10, 43, 56, 14, 6) + plate(10, 68, 34, 14, 6),
  swap:
    poly('10 34, 36 10, 36 25, 88 25, 88 43, 36 43, 36 58', 4) +
    poly('90 68, 64 92, 64 77, 12 77, 12 62, 64 62, 64 46', 4),
};

/**
 * The same value as the light of a normal lamp, but a separate constant: changing one does not
 * change the other.
 */
const glow = '#ffe2a0';
const dark = '#3a2430';

/** Signs in colours of their own, drawn on the button's 72 pixels. */
const drawings = {
  heart: form(
    'M36 52C27 46 20 39 20 31C20 25 24 22 28 22C32 22 35 24 36 27C37 24 40 22 44 22C48 22 52 25 52 31C52 39 45 46 36 52Z',
    '#ff7d94',
    thin,
  ),
  talk: [
    form(
      'M20 22L52 22C55 22 56 24 56 26L56 41C56 44 54 45 52 45L36 45L27 53L28 45L20 45C17 45 16 44 16 41L16 26C16 24 17 22 20 22Z',
      glow,
      thin,
    ),
    flat(oval(27, 34, 2.4) + oval(36, 34, 2.4) + oval(45, 34, 2.4), '#6a4a20'),
  ],
  pen: [form(poly('22 44 1, 43 21 3, 51 29 3, 29 51 1, 20 53 1'), glow, thin), line('M40 25L47 32', '#8a5a24', 2)],
  copy: [form(plate(27, 18, 22, 27, 4), '#d8b878', thin), form(plate(21, 25, 22, 27, 4), glow, thin)],
  look: [
    form('M14 36C22 24 50 24 58 36C50 48 22 48 14 36Z', glow, thin),
    flat(oval(36, 36, 7), '#3a3f6a'),
    flat(oval(34, 34, 2.4), '#ffffff'),
  ],
  log: [form(plate(23, 19, 27, 34, 4), glow, thin), line('M29 28L44 28M29 35L44 35M29 42L39 42', '#8a5a24', 2.6)],
  report: [form(poly('36 17 4, 56 51 4, 16 51 4'), '#ff9a6a', thin), line('M36 29L36 39M36 45L36 45.2', '#5a1f18', 4)],
  dice: [
    form(plate(21.5, 20, 29, 30, 7), '#ffe7b0', thin),
    [
      [28.5, 27.5],
      [43.5, 27.5],
      [36, 35],
      [28.5, 42.5],
      [43.5, 42.5],
    ].map(([x, y]) => flat(oval(x, y, 2.6), '#5b3714')),
  ],
  smile: [
    form(oval(36, 35, 17), '#ffd06a', thin),
    flat(oval(30, 32, 2.4, 3.4) + oval(42, 32, 2.4, 3.4), dark),
    line('M28 40C32 46 40 46 44 40', dark, 2.6),
  ],
};

/**
 * Pressed keeps the metal of normal and turns the glass round: the darker colour is then on top,
 * so the glass looks hollow instead of domed.
 */
const lamps: Record<State, { metal: string; glass: string[]; light: string }> = {
  normal: { metal: '#e6c078', glass: ['#4d5a98', '#28305c'], light: '#ffe2a0' },
  pressed: { metal: '#e6c078', glass: ['#242a50', '#343c6c'], light: '#dcb56a' },
  disabled: { metal: '#737a98', glass: ['#3b4160', '#2c3150'], light: '#8e95b2' },
};

/** A small round button: dark glass in a brass ring, on it what `draw` makes of the colour of its light. */
function roundButton(state: State, draw: (light: string) => Layer) {
  // The picture has no slices, so put() keeps its proportions when only a width is given.
  const lamp = lamps[state];
  // The dark disc lies outside the moved group and stays where it is, while ring, glass and sign
  // sink together by 1.5 px. The opening and closing tags of the group are layers of their own, so
  // whatever has to move must stand between them. The pale reflection is drawn in the normal state
  // only.
  return skin(72, 72, null, [
    flat(oval(36, 37, 34), night),
    `<g transform="translate(0 ${state === 'pressed' ? 1.5 : 0})">`,
    form(oval(36, 35, 31.5), lamp.metal, { depth: 2.5, line: 1.2 }),
    flat(oval(36, 35, 27), night) + flat(oval(36, 35, 25.5), down(...lamp.glass)),
    state === 'normal'
      ? flat('M15 30C18 19 26 13 36 13C46 13 54 19 57 30C50 23 44 21 36 21C28 21 22 23 15 30Z', '#e3eaff', 0.22)
      : '',
    draw(lamp.light),
    '</g>',
  ]);
}

/**
 * Signs are drawn around (50, 50), and the offsets carry that point to (36, 35), the middle of the
 * glass. At scale 0.29 the square of 100 becomes 29 px wide, inside a glass of 51 px.
 */
const withSign = (sign: string) => (state: State) =>
  roundButton(state, (light) =>
    form(place(sign, { scale: 0.29, x: -14, y: -15 }), light, { depth: 1.4, line: 1.6, shine: 0.5 }),
  );

/**
 * Later spreads replace earlier entries of the same name, so a key must not occur in both `signs`
 * and `drawings`. Signs are recoloured for each state; the drawings bring their own colours,
 * ignore the light they are offered and exist in the normal state only.
 */
export const buttons = {
  ...withStates('button-gold', button('gold')),
  ...withStates('button-blue', button('blue')),
  ...withStates('button-red', button('red')),
  ...withStates('button-green', button('green')),
  'tab-bar': tabBar,
  // Inside the arrow `tab` means the function above, not this property.
  tab: () => tab('normal'),
  'tab-on': () => tab('selected'),
  'tab-off': () => tab('disabled'),
  // with nothing on it, it takes a short text
  ...withStates('round', (state) => roundButton(state, () => '')),
  ...Object.assign({}, ...Object.entries(signs).map(([name, sign]) => withStates(`round-${name}`, withSign(sign)))),
  ...group('round', drawings, (of) => roundButton('normal', () => drawings[of])),
};
