// Music for places: the gate, the city at dusk and the summoning hall.
// All tunes of the game share one call: the key's first, fifth and sixth note, then the
// third and second above them. It wonders at the gate, strolls in the city and fights in battle.

import { bell, celesta, chime, rise, shaker, tabor, taiko, wood } from './drums.ts';
import { broken, chords, roots, Sheet } from './score.ts';
import { bass, choir, flute, harp, strings, zither } from './strings.ts';

/** The gate: stars over the city, a choir far off, the call on glass. */
export function gate() {
  const sheet = new Sheet({ name: 'gate', tempo: 72, bars: 16, hall: 'sky' });
  // The first split bar is 9, so up to there a chord's index equals its bar. `upper.slice(4)`
  // below relies on that to bring the strings in at bar 4, together with the celesta.
  const harmony = chords(`
    D2 A2 E3 F#3 C#4 | D2 B2 E3 G#3 B3 | C#2 G#2 E3 G#3 B3 | F#2 C#3 E3 G#3 A3 |
    D2 A2 E3 F#3 C#4 | C#2 G#2 E3 G#3 B3 | F#2 C#3 E3 G#3 A3 | C#2 A2 E3 A3 B3 |
    D2 A2 E3 F#3 C#4 | C#2 G#2 E3 B3 / F#2 C#3 E3 A3 | B1 F#2 D3 A3 C#4 / E2 B2 D3 F#3 A3 | A1 E2 B2 C#3 E3 |
    F2 C3 E3 G3 A3 | G2 D3 E3 B3 | E2 A2 E3 B3 C#4 | E2 B2 D3 F#3 A3`);
  const upper = harmony.map((chord) => ({ ...chord, keys: chord.keys.slice(1) }));

  sheet.play(choir, upper, { gain: 0.21, force: 0.3, wide: true, wet: 0.6 });
  sheet.play(strings, upper.slice(4), { gain: 0.22, force: 0.36, wide: true, wet: 0.45 });
  sheet.play(bass, roots(harmony, 'x======.', { step: 0.5 }), { gain: 0.36, force: 0.5, wet: 0.15 });
  sheet.play(harp, broken(harmony, '01234321', { up: 12 }), {
    gain: 0.34,
    force: 0.45,
    pan: -0.3,
    wet: 0.4,
    length: 2,
  });

  const call = `
    A4:1.5 E5:.5 F#5:2 | C#6:1 B5:3 | A5:1.5 F#5:.5 E5:1 C#5:1 | E5:4 |
    A4:1.5 E5:.5 F#5:2 | C#6:1 E6:1 B5:2 | A5:1 B5:.5 F#5:1.5 E5:1 | A5:4`;
  sheet.play(celesta, call, { bar: 4, gain: 0.78, force: 0.7, pan: 0.1, wet: 0.5 });
  // The same call an octave lower and four bars later: in bars 8 to 11 its first half sounds under
  // the celesta's second half.
  sheet.play(flute, call, { bar: 8, gain: 0.16, force: 0.3, pan: -0.2, wet: 0.7, up: -12 });
  sheet.play(chime, 'F#6:1 C#7:1 B6:2 | -:4 | E6:.5 G#6:.5 B6:3 | -:2 C#7:.5 A6:1.5', {
    gain: 0.27,
    force: 0.45,
    pan: 0.5,
    wet: 0.8,
  });
  // C5 is natural in bar 12, over chords on F and G, and C#5 returns in bar 14 with the C#4 of the
  // harmony.
  sheet.play(flute, 'C5:1 E5:1 A5:2 | B5:1.5 A5:.5 G5:1 E5:1 | C#5:1 E5:1 B5:2 | A5:1 F#5:2.5 -:.5', {
    bar: 12,
    gain: 0.3,
    force: 0.45,
    pan: -0.15,
    wet: 0.6,
  });
  // The rests let the flute speak first: in bars 12, 14 and 15 the chime enters on the beat where
  // the flute reaches its long note.
  sheet.play(
    chime,
    '-:2 E7:.5 C7:.5 A6:1 | -:2 B6:1 D7:1 | -:2 C#7:.5 B6:.5 E7:1 | -:1 F#6:.5 A6:.5 B6:.5 D7:.5 F#7:1',
    { bar: 12, gain: 0.24, force: 0.4, pan: 0.55, wet: 0.9 },
  );
  sheet.play(bell, 'A4:4', { gain: 0.2, force: 0.35, pan: 0.2, wet: 0.8 });
  sheet.play(bell, 'A3:4', { bar: 11, gain: 0.2, force: 0.3, pan: 0.2, wet: 0.8 });
  // Four beats from bar 3, so it ends where the celesta starts the call.
  sheet.play(rise, 'A4:4', { bar: 3, gain: 0.14, force: 0.5, wide: true, wet: 0.8 });
  return sheet;
}

/** The city at dusk: lamps are lit, somebody plays at a window. */
export function city() {
  const sheet = new Sheet({ name: 'city', tempo: 80, bars: 16, hall: 'city' });
  const harmony = chords(`
    G2 D3 B3 F#4 A4 | F#2 C#3 A3 E4 | B2 F#3 A3 C#4 D4 | F#2 D3 A3 E4 |
    G2 D3 B3 F#4 A4 | F#2 C#3 A3 E4 / B2 F#3 A3 D4 | E2 B2 G3 D4 F#4 / A2 E3 G3 B3 F#4 | D2 A2 F#3 A3 E4 |
    E2 B2 G3 D4 F#4 | F#2 C#3 A3 E4 | G2 D3 B3 F#4 A4 | A2 E3 B3 D4 F#4 |
    Bb2 F3 A3 C4 D4 | C3 G3 A3 D4 E4 | D2 A2 F#3 A3 E4 | A2 G3 B3 D4 F#4`);
  const upper = harmony.map((chord) => ({ ...chord, keys: chord.keys.slice(1) }));

  sheet.play(strings, upper, { gain: 0.27, force: 0.35, wide: true, wet: 0.4 });
  sheet.play(bass, roots(harmony, 'x==.o=.='), { gain: 0.48, force: 0.6, wet: 0.08 });
  sheet.play(zither, broken(harmony.slice(0, 8), '0-213-12'), {
    gain: 0.52,
    force: 0.45,
    pan: -0.35,
    wet: 0.3,
    length: 2,
  });
  sheet.play(harp, broken(harmony.slice(8), '01232123'), { gain: 0.5, force: 0.5, pan: -0.35, wet: 0.35, length: 2 });

  // Fills bars 0 to 7 and hands over to the zither at bar 8. Its opening has the rhythm of the
  // battle call, with B and F# in place of Bb and F.
  sheet.play(
    flute,
    `
    D4:1.5 A4:.5 B4:1.5 A4:.5 | F#5:1 E5:2.5 D5:.5 | D5:.5 B4:1 A4:.5 F#4:1 A4:1 | A4:3 -:1 |
    D4:1.5 A4:.5 B4:1.5 D5:.5 | F#5:.5 A5:1 F#5:.5 E5:2 | D5:1 E5:.5 B4:1.5 A4:1 | D5:3 -:1`,
    { gain: 0.42, force: 0.5, pan: 0.12, wet: 0.42, length: 1.02 },
  );
  // A length carries on to the notes after it: E5:3 and four notes of .25 fill bar 11. F5 and C5
  // are natural in bar 12 to fit the Bb chord, and F#5 comes back with the D chord of bar 14.
  sheet.play(
    zither,
    `
    B4:.5 D5:.5 E5:1 F#5:.5 E5:.5 D5:1 | A4:.5 C#5:.5 E5:1.5 A5:.5 F#5:1 | B5:.5 A5:.5 F#5:1 D5:.5 E5:.5 F#5:1 | E5:3 A4:.25 B4 D5 E5 |
    F5:1.5 D5:.5 C5:1 A4:1 | E5:1.5 D5:.5 G5:1 A5:1 | F#5:2 E5:.5 D5:.5 A4:1 | B4:2 E5:.25 F#5 A5 B5 D6:1`,
    { bar: 8, gain: 0.88, force: 0.68, pan: 0.15, wet: 0.35, length: 2 },
  );
  sheet.play(flute, 'D5:4 | E5:3 G5:1 | F#5:3 E5:1 | D5:3.5 -:.5', {
    bar: 12,
    gain: 0.3,
    force: 0.35,
    pan: -0.25,
    wet: 0.6,
  });

  sheet.play(chime, '-:3 A6:.5 F#6:.5 | -:4 | -:2 D6:.5 F#6:.5 B6:1 | -:4', {
    bar: 0,
    gain: 0.26,
    force: 0.4,
    pan: 0.6,
    wet: 0.8,
  });
  // Repeats the phrase of bars 0 to 3, but fills the empty last bar with A6 and D7 to lead into
  // bar 8.
  sheet.play(chime, '-:3 A6:.5 F#6:.5 | -:4 | -:2 D6:.5 F#6:.5 B6:1 | -:2 A6:1 D7:1', {
    bar: 4,
    gain: 0.26,
    force: 0.4,
    pan: 0.6,
    wet: 0.8,
  });
  // The second half adds wood and denser taiko and shaker. The tabor changes its pattern in the
  // last bar of each four instead, whatever the half.
  for (let bar = 0; bar < 16; bar++) {
    const busy = bar >= 8;
    sheet.beatOut(taiko, busy ? 'o-----.-o-.-----' : '.-------.-------', { bar, size: 'G1', gain: 0.2, wet: 0.25 });
    sheet.beatOut(tabor, bar % 4 === 3 ? '----.-----.-.-o.' : '----o-------o--.', {
      bar,
      size: 'D4',
      gain: 0.36,
      pan: 0.3,
      wet: 0.35,
    });
    sheet.beatOut(shaker, busy ? '.-o-.-o-.-o-.-o.' : '--.---.---.---.-', { bar, gain: 0.7, pan: -0.5, wet: 0.2 });
    if (busy) sheet.beatOut(wood, '------.-----.---', { bar, size: 'A5', gain: 0.5, pan: 0.5, wet: 0.5 });
  }
  return sheet;
}

/** The summoning hall: a waltz of lights that keeps climbing and never quite arrives. */
export function summoning() {
  const sheet = new Sheet({ name: 'summoning', tempo: 100, bars: 24, meter: 3, hall: 'sky' });
  // `chords` is not handed the sheet, so the three beats of a bar are passed again as the last
  // argument. It has to agree with `meter`, or the chords drift away from the melodies. No bar is
  // split here, so index and bar are the same throughout.
  const harmony = chords(
    `
    Eb2 Bb2 G3 D4 F4 | Eb2 C3 F3 A3 D4 | D2 A2 F3 C4 E4 | G2 D3 F3 Bb3 D4 |
    Eb2 Bb2 G3 D4 F4 | Eb2 C3 F3 A3 D4 | F2 C3 F3 G3 C4 | F2 C3 F3 A3 C4 |
    Eb2 Bb2 G3 D4 F4 | D2 A2 F3 C4 D4 | G2 D3 F3 Bb3 D4 | D2 Bb2 F3 C4 D4 |
    Eb2 Bb2 G3 D4 F4 | F2 D3 A3 C4 F4 | C2 G2 Eb3 Bb3 D4 | F2 C3 Eb3 G3 Bb3 |
    Gb2 Db3 F3 Bb3 Db4 | Ab2 Eb3 F3 C4 Eb4 | Gb2 Db3 F3 Bb3 Db4 | Ab2 Eb3 G3 C4 Eb4 |
    Bb2 F3 C4 D4 F4 | Bb2 F3 C4 D4 F4 | F2 C3 Eb3 G3 D4 | F2 C3 F3 A3 D4`,
    3,
  );
  const upper = harmony.map((chord) => ({ ...chord, keys: chord.keys.slice(1) }));

  // The choir is cut in two so that it can sing with twice the force from bar 16. The slices meet
  // there without gap or overlap.
  sheet.play(choir, upper.slice(0, 16), { gain: 0.18, force: 0.35, wide: true, wet: 0.6 });
  sheet.play(choir, upper.slice(16), { gain: 0.22, force: 0.7, wide: true, wet: 0.6 });
  sheet.play(strings, upper.slice(8), { gain: 0.18, force: 0.4, wide: true, wet: 0.4 });
  sheet.play(bass, roots(harmony, 'x==.=='), { gain: 0.42, force: 0.55, wet: 0.12 });
  // The celesta climbs twice in a bar, 0 2 4 and 1 3 5, while the harp falls, 4 2 0 and 3 1 0,
  // from the opposite side.
  sheet.play(celesta, broken(harmony, '024135', { up: 12 }), { gain: 0.44, force: 0.5, pan: 0.4, wet: 0.45 });
  sheet.play(harp, broken(harmony, '420310'), { gain: 0.3, force: 0.4, pan: -0.4, wet: 0.4, length: 2 });

  // Eight bars of three beats, from bar 8 to 15. It ends on C6, a step above the home note Bb, so
  // the strings can take over in bar 16 without a close.
  const call = 'Bb4:2 F5:1 | G5:3 | D6:1 C6:2 | Bb5:2 G5:1 | F5:2 D5:1 | F5:3 | G5:1 Bb5:1 F5:1 | C6:3';
  sheet.play(flute, call, { bar: 8, gain: 0.36, force: 0.5, pan: -0.1, wet: 0.55 });
  sheet.play(chime, call, { bar: 8, gain: 0.32, force: 0.5, pan: 0.25, wet: 0.7 });
  // The last note, A5, lies a half step below Bb and is left unresolved when the tune ends.
  sheet.play(strings, 'F5:2 Db5:1 | Eb5:3 | Bb5:2 F5:1 | G5:1 Ab5:1 C6:1 | D6:3 | C6:1 Bb5:1 F5:1 | G5:3 | A5:3', {
    bar: 16,
    gain: 0.48,
    force: 0.7,
    wide: true,
    wet: 0.5,
  });
  sheet.play(chime, '-:1 Bb6:.5 D7:.5 F7:1 | -:3 | -:1 C7:.5 A6:.5 F6:1 | -:3', {
    bar: 0,
    gain: 0.24,
    force: 0.4,
    pan: 0.6,
    wet: 0.9,
  });
  sheet.play(chime, '-:1 Bb6:.5 D7:.5 F7:1 | -:3 | G6:.5 C7:.5 D7:2 | -:3', {
    bar: 4,
    gain: 0.24,
    force: 0.4,
    pan: -0.6,
    wet: 0.9,
  });
  // The taiko has three stages, changing at bars 8 and 16. `step: 0.5` makes six signs fill three
  // beats; at the quarter-beat step of the sixteen-sign patterns they would cover half the bar.
  for (let bar = 0; bar < 24; bar++) {
    sheet.beatOut(taiko, bar < 8 ? '.-----' : bar < 16 ? 'o---.-' : 'x-.-o.', {
      bar,
      step: 0.5,
      size: 'F1',
      gain: 0.2,
      wet: 0.35,
    });
    if (bar >= 8) sheet.beatOut(shaker, '.-o.o.', { bar, step: 0.5, gain: 0.5, pan: 0.4, wet: 0.3 });
  }
  // Six beats are two bars in this meter, so this rise ends at bar 8 with the entry of the call,
  // and the next at bar 16 with the bell.
  sheet.play(rise, 'F4:6', { bar: 6, gain: 0.14, force: 0.6, wide: true, wet: 0.6 });
  sheet.play(rise, 'F4:6', { bar: 14, gain: 0.2, force: 0.7, wide: true, wet: 0.6 });
  sheet.play(bell, 'Bb3:3', { bar: 16, gain: 0.3, force: 0.5, wet: 0.7 });
  return sheet;
}
