// Controls: what is switched, dragged, typed into or filled.
import { down, dusk, flat, form, line, lit, oval, poly } from './paint.ts';
import { brass, glint, group, hollow, margins, nest, night, skin } from './skin.ts';

/**
 * Paints check boxes, radio buttons, switches, grooves with their fillings, the slider's thumb,
 * text fields and track steps. Most are nested plates from back to front, a dark rim, a border and
 * a hollow, with the mark or knob on top. Flags choose the variant, and the exported table binds
 * them, so every entry can be called without arguments.
 */
function checkBox({ on = false, disabled = false } = {}) {
  const layer = nest(44, 44, 12);
  // Stroked twice along the same path, 9 px wide in brown and then 5.5 px in the light colour,
  // which leaves an outline of 1.75 px on each side.
  const tick = 'M10 22L18 30L33 11';
  return skin(44, 44, null, [
    layer(0, night),
    layer(1.5, disabled ? '#5d6484' : brass()),
    layer(4, hollow()),
    on ? line(tick, '#5b3714', 9) + line(tick, disabled ? '#8e95b2' : down('#fff2cb', '#f0bf5e'), 5.5) : '',
  ]);
}

function radio({ on = false } = {}) {
  // A radius of half the side turns the square plate into a circle.
  const layer = nest(44, 44, 22);
  return skin(44, 44, null, [
    layer(0, night),
    layer(1.5, brass()),
    layer(4, hollow()),
    on ? form(oval(22, 22, 9), '#ffd985', { depth: 2, line: 1.5 }) : '',
  ]);
}

function toggle({ on = false } = {}) {
  const layer = nest(88, 48, 24);
  // The knob sits 24 px from the left end or, at 64 of 88, 24 px from the right one. Its radius of
  // 16.5 leaves 3.5 px to the wall of the trough.
  return skin(88, 48, null, [
    layer(0, night),
    layer(1.5, on ? '#c99a4e' : '#5d678f'),
    layer(4, on ? down('#8a5a22', '#d9a04a') : hollow()),
    form(oval(on ? 64 : 24, 24, 16.5), on ? '#ffe9b0' : '#a9b3d6', { depth: 2.5, line: 1.6 }),
  ]);
}

/** A groove: for progress bars and sliders; the slim one stands over the heads in battle. */
function groove({ slim = false } = {}) {
  if (slim) return skin(32, 14, margins(0, 8), [nest(32, 14, 7)(0, '#0b0d1c'), nest(32, 14, 7)(1.5, '#262c50')]);
  // The height is tied to fill(): 18 px of filling plus 3 px on both sides make 24, and for the
  // slim pair 8 plus 6 make 14.
  const layer = nest(48, 24, 12);
  return skin(48, 24, margins(0, 14), [
    layer(0, '#0b0d1c'),
    layer(1.8, down('#171b34', '#2b3157')),
    glint(48, 24, 12, 0.6, 0.4, { foot: true, colour: '#93a5e6' }),
  ]);
}

/**
 * Each key yields a normal and a slim filling through the two group() calls below.
 */
const barColours = { exp: '#5fb4f5', health: '#62cf74', enemy: '#ee6a55', energy: '#ffd24f', gold: '#f0b850' };

/** What fills a groove; it lies 3 px inside of it and is as wide as the share that is full. */
function fill({ of, slim = false }: { of: keyof typeof barColours; slim?: boolean }) {
  const colour = barColours[of];
  const h = slim ? 8 : 18;
  const layer = nest(h * 2, h, h / 2);
  // The gloss runs from h / 2 to 1.5 h, exactly between the round ends: from 9 to 27 of 36 px in
  // the normal size. The slim one has its upper layer at inset 0 and so shows no darker rim.
  return skin(h * 2, h, margins(0, h / 2), [
    layer(0, dusk(colour, slim ? 0.2 : 0.55)),
    layer(slim ? 0 : 1, down(lit(colour, 0.5), [0.45, colour], dusk(colour, 0.3)), slim ? 0 : 0.5),
    line(`M${h / 2} ${h * 0.26}L${h * 1.5} ${h * 0.26}`, '#ffffff', h * 0.13, 0.55),
  ]);
}

const sliderThumb = () =>
  skin(48, 48, null, [
    flat(oval(24, 25, 22), night),
    form(oval(24, 24, 20), '#f0c878', { depth: 4, line: 1.5 }),
    form(oval(24, 24, 9), '#fff0c4', { depth: -2, line: 1.5, outline: '#a06f2c' }),
  ]);

function input() {
  const layer = nest(64, 64, 14);
  return skin(64, 64, margins(20), [layer(0, '#5d6aa6'), layer(1.5, night), layer(3, down('#161a33', '#1e2341'))]);
}

/** A step of the track; its number is drawn by the screen. */
const step = (on: boolean) => () =>
  skin(
    80,
    64,
    [0, 30, 0, 30],
    flat(poly('18 2, 62 2, 78 32, 62 62, 18 62, 2 32', 7), '#0c0e1d'),
    flat(
      poly('19 5, 61 5, 75 32, 61 59, 19 59, 5 32', 6),
      on ? down('#fff2cb', [0.2, '#f8dc98'], '#d6a550') : down('#8e98c8', '#4c5587'),
    ),
    on ? '' : flat(poly('21 8, 59 8, 71 32, 59 56, 21 56, 9 32', 5), down('#343c6c', '#262b4d')),
  );

/**
 * Here `check-off` is the disabled box, not the unticked one, which is `check`. The bare functions
 * work as entries because their options default to an empty object.
 */
export const controls = {
  check: checkBox,
  'check-on': () => checkBox({ on: true }),
  'check-off': () => checkBox({ disabled: true }),
  radio,
  'radio-on': () => radio({ on: true }),
  switch: toggle,
  'switch-on': () => toggle({ on: true }),
  input,
  groove,
  ...group('fill', barColours, (of) => fill({ of })),
  'groove-slim': () => groove({ slim: true }),
  ...group('fill-slim', barColours, (of) => fill({ of, slim: true })),
  'slider-thumb': sliderThumb,
  step: step(false),
  'step-on': step(true),
};
