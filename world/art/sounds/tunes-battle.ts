// Music for fights and the two endings of a fight.

import { bell, chime, cymbal, gong, rise, shaker, tabor, taiko, wood } from './drums.ts';
import { broken, chords, roots, Sheet } from './score.ts';
import { bass, choir, fiddle, horn, staccato, strings, zither } from './strings.ts';

/** Fights on the road: drums drive, bows answer, horns take up the city's call in minor. */
export function battle() {
  // Bars count from 0, so 24 bars run from 0 to 23. The chord table, the drum loop and the `bar`
  // offsets below are laid out for that length and have to change with it.
  const sheet = new Sheet({ name: 'battle', tempo: 128, bars: 24, hall: 'field' });
  // Six rows of four bars. A slash puts two chords into one bar, so after bar 4 a chord's index is
  // no longer its bar. The last bar holds D3, then lets it fall to C#3, which pulls back to the D
  // chord of bar 0.
  const harmony = chords(`
    D2 A2 D3 F3 A3 | D2 A2 D3 F3 A3 | Bb1 Bb2 D3 F3 A3 | C2 C3 D3 G3 C4 |
    D2 A2 D3 F3 A3 / Bb1 Bb2 D3 F3 Bb3 | E2 G2 C3 E3 G3 | F2 A2 C3 F3 A3 | G2 Bb2 D3 G3 A3 |
    D2 A2 D3 F3 A3 / Bb1 Bb2 D3 F3 Bb3 | Bb1 Bb2 D3 F3 Bb3 | G2 Bb2 D3 G3 / A1 A2 C#3 E3 A3 | D2 A2 D3 F3 A3 |
    Bb1 Bb2 D3 F3 Bb3 | C2 C3 E3 G3 C4 | A1 A2 C3 E3 A3 | D2 A2 D3 F3 A3 |
    Bb1 Bb2 D3 F3 Bb3 | C2 C3 E3 G3 C4 | F2 A2 C3 F3 / E2 G2 C3 E3 | A1 A2 C#3 E3 G3 |
    D2 A2 D3 F3 A3 | Eb2 Bb2 Eb3 G3 Bb3 | G2 Bb2 D3 G3 Bb3 | A1 A2 D3 E3 A3 / A1 A2 C#3 E3 A3`);
  // Drops the lowest key, which the bass covers: D2 A2 D3 F3 A3 becomes A2 D3 F3 A3. The chords
  // are copied, so `harmony` keeps its full keys.
  const upper = harmony.map((chord) => ({ ...chord, keys: chord.keys.slice(1) }));

  sheet.play(staccato, broken(harmony, '0020102021203020', { step: 0.25 }), {
    gain: 0.95,
    force: 0.66,
    wide: true,
    wet: 0.22,
  });
  // Chords are picked by `beat`, since split bars would throw an index off. Beat 20 is bar 5, one
  // bar after the strings below come in at beat 16.
  sheet.play(
    staccato,
    broken(
      harmony.filter(({ beat }) => beat >= 20),
      '0-2-1-32',
      { up: 12 },
    ),
    { gain: 0.5, force: 0.6, pan: 0.45, wet: 0.3 },
  );
  sheet.play(bass, roots(harmony, 'x.o.x.oo'), { gain: 0.4, force: 0.75, wet: 0.05 });
  sheet.play(
    strings,
    upper.filter(({ beat }) => beat >= 16),
    { gain: 0.3, force: 0.55, wide: true, wet: 0.35 },
  );

  // Eight bars of four beats, such as 1.5 + .5 + 1.5 + .5 in the first, so from bar 4 the call
  // ends in bar 11. Its C#5 falls on the last beat of bar 10, where the chord has already turned
  // from G minor to A major.
  const call = `
    D4:1.5 A4:.5 Bb4:1.5 A4:.5 | F5:1 E5:3 | D5:1.5 C5:.5 A4:1 F4:1 | G4:.5 Bb4:.5 A4:3 |
    D4:1.5 A4:.5 Bb4:1.5 A4:.5 | F5:1 A5:1 G5:1 F5:1 | D5:1 E5:1 F5:.5 E5:.5 C#5:1 | D5:3.5 -:.5`;
  sheet.play(horn, call, { bar: 4, gain: 0.95, force: 0.76, pan: -0.15, wet: 0.35 });
  sheet.play(horn, call, { bar: 4, gain: 0.32, force: 0.5, pan: 0.2, wet: 0.4, up: -12 });
  // Starts at bar 12, right after the call, and ends in bar 19 on C#5, the third of the A chord
  // there.
  const answer = `
    F5:1.5 D5:.5 Bb4:1 D5:1 | G5:1.5 E5:.5 C5:1 E5:1 | A5:2 E5:1 C5:1 | F5:1 E5:.5 D5:.5 A4:2 |
    D5:.5 F5:.5 Bb5:2 A5:1 | G5:1 E5:1 C5:.5 D5:.5 E5:1 | F5:1 C5:1 G5:1 E5:1 | A5:1 G5:.5 F5:.5 E5:1 C#5:1`;
  sheet.play(fiddle, answer, { bar: 12, gain: 0.98, force: 0.68, pan: 0.1, wet: 0.4 });
  sheet.play(strings, answer, { bar: 12, gain: 0.62, force: 0.85, wide: true, wet: 0.4 });
  // A note without a length keeps the last one given: eight of .25 and four of .5 fill bar 20. In
  // bar 23 the run uses D for two beats and C# after them, as the chord does.
  sheet.play(
    zither,
    'D5:.25 A5 D6 A5 F5 A5 D5 A4 D5:.5 E5 F5 A5 | Eb5:.25 Bb5 Eb6 Bb5 G5 Bb5 Eb5 Bb4 Eb5:.5 F5 G5 Bb5 | G5:.25 Bb5 D6 Bb5 G5 D5 Bb4 D5 G5:.5 F5 D5 Bb4 | A4:.25 D5 E5 A5 D6 A5 E5 D5 C#5 E5 A5 C#6 E6:1',
    { bar: 20, gain: 0.8, force: 0.75, pan: 0.2, wet: 0.3 },
  );
  sheet.play(horn, 'D3:4 | Eb3:4 | G3:4 | A3:2 A3+E4:2', { bar: 20, gain: 0.58, force: 0.75, pan: -0.2, wet: 0.35 });

  for (let bar = 0; bar < 24; bar++) {
    const last = bar % 4 === 3,
      open = bar < 4,
      drums = bar >= 20;
    // `drums` is tested before `last`, so bar 23 keeps the drum pattern and gets no fill. In bars
    // 20 to 23 this drum and the next one interlock: one strikes steps 0, 3, 6, 8, 11, 12, 14 and
    // 15, the other the eight between. Change one pattern and the other has to follow.
    sheet.beatOut(taiko, drums ? 'x--x--x-x--xx-xx' : last ? 'x--o--x-o-x-xoxo' : 'x--o--x---o-x---', {
      bar,
      size: 'D2',
      gain: 0.36,
      pan: -0.1,
      wet: 0.2,
    });
    sheet.beatOut(taiko, drums ? '-oo-oo-o-oo--o--' : '----o-------o-.-', {
      bar,
      size: 'A2',
      gain: 0.32,
      pan: 0.25,
      wet: 0.25,
    });
    if (!open)
      sheet.beatOut(tabor, last ? '.-.x.-..x.o.xoxx' : '.-.x.-...-.x..o.', {
        bar,
        size: 'G3',
        gain: 0.6,
        pan: 0.3,
        wet: 0.2,
      });
    sheet.beatOut(shaker, 'o.x.o.x.o.x.o.x.', { bar, gain: open ? 0.5 : 0.8, pan: -0.45, wet: 0.1 });
    sheet.beatOut(wood, open || drums ? 'x--x--x---x-x---' : '------o-------o-', {
      bar,
      size: 'D5',
      gain: 0.55,
      pan: 0.5,
      wet: 0.3,
    });
  }
  for (const [bar, gain] of [
    [0, 0.5],
    [4, 0.8],
    [8, 0.5],
    [12, 0.8],
    [16, 0.55],
    [20, 0.7],
  ])
    sheet.play(cymbal, 'A4:4', { bar, gain, force: 0.8, wide: true, wet: 0.3 });
  // Eight beats are two bars, so the rises end where bars 4, 12 and 20 begin, and the last one at
  // the end of the tune.
  for (const bar of [2, 10, 18, 22]) sheet.play(rise, 'D4:8', { bar, gain: 0.35, force: 0.7, wide: true, wet: 0.3 });
  return sheet;
}

/** A great foe: low bows limp in threes, a bell tolls, the choir calls from the wrong side. */
export function boss() {
  const sheet = new Sheet({ name: 'boss', tempo: 138, bars: 28, hall: 'city' });
  // Seven rows of four bars. The chords of bars 20 to 23 have no third, which leaves them bare
  // while the drums thin out.
  const harmony = chords(`
    C2 G2 C3 Eb3 G3 | C2 G2 C3 Eb3 G3 | Db2 Ab2 Db3 F3 Ab3 | C2 G2 C3 Eb3 G3 |
    C2 G2 C3 Eb3 G3 | Db2 Ab2 Db3 F3 Ab3 | C2 G2 C3 Eb3 G3 | Bb1 Bb2 Db3 F3 Bb3 |
    Ab1 Ab2 C3 Eb3 Ab3 | F2 Ab2 C3 F3 Ab3 | Db2 Ab2 Db3 F3 Ab3 | G1 G2 B2 D3 F3 |
    Ab1 Ab2 C3 Eb3 G3 | Bb1 Bb2 D3 F3 Bb3 | C2 G2 C3 Eb3 G3 | C2 G2 C3 Eb3 G3 |
    Ab1 Ab2 C3 Eb3 Ab3 | Bb1 Bb2 D3 F3 Bb3 | Gb2 Bb2 Db3 Gb3 Bb3 | G1 G2 C3 D3 G3 / G1 G2 B2 D3 G3 |
    C2 C3 G3 C4 | C2 C3 Gb3 C4 | Db2 Db3 Ab3 Db4 | G1 G2 D3 G3 |
    C2 G2 C3 Eb3 G3 | Db2 Ab2 Db3 F3 Ab3 | Eb2 Bb2 Eb3 G3 Bb3 | G1 G2 B2 D3 F3`);
  const upper = harmony.map((chord) => ({ ...chord, keys: chord.keys.slice(1) }));
  const full = [...upper.slice(0, 20), ...upper.slice(24)];

  sheet.play(staccato, broken(harmony, '0-00-00-0-00-021', { step: 0.25 }), {
    gain: 1.05,
    force: 0.85,
    wide: true,
    wet: 0.2,
  });
  sheet.play(
    staccato,
    broken(
      full.map((chord) => ({ ...chord, keys: [0, ...chord.keys] })),
      '0--2--1-',
      { up: 12 },
    ),
    { gain: 0.55, force: 0.75, pan: 0.4, wet: 0.3 },
  );
  // Half-beat steps grouped 3 + 3 + 2 put the strokes on beats 0, 1.5 and 3. The horn below
  // doubles them, and much of the melody moves in the same 1.5 + 1.5 + 1, so a change here pulls
  // the parts apart.
  sheet.play(bass, roots(harmony, 'x==x==x='), { gain: 0.4, force: 0.85, wet: 0.05 });
  sheet.play(horn, roots(harmony, 'x==x==x=', { up: 12 }), { gain: 0.45, force: 0.8, pan: -0.3, wet: 0.3 });
  sheet.play(strings, full.slice(8), { gain: 0.3, force: 0.6, wide: true, wet: 0.35 });
  sheet.play(choir, upper.slice(12, 24), { gain: 0.32, force: 0.9, wide: true, wet: 0.5 });

  sheet.play(
    horn,
    `
    C4:1.5 G4:1.5 Ab4:1 | F4:1 Db4:3 | C4:1.5 G4:1.5 Eb5:1 | Db5:3 Bb4:1 |
    C5:1.5 Ab4:1.5 Eb4:1 | F4:1.5 Ab4:1.5 C5:1 | Db5:1.5 C5:1.5 Ab4:1 | B4:4`,
    { bar: 4, gain: 0.95, force: 0.85, pan: -0.1, wet: 0.35 },
  );
  // Bars 12 to 19. B5 enters halfway through the last bar, just as B2 replaces C3 in the chord;
  // any earlier it would grind against that C.
  const choral = `
    C5:3 Eb5:1 | D5:3 F5:1 | G5:1.5 Eb5:1.5 C5:1 | G4:4 |
    C5:1.5 Ab5:1.5 G5:1 | F5:1.5 D5:1.5 Bb4:1 | Db5:1.5 Gb5:1.5 Bb5:1 | G5:2 B5:2`;
  sheet.play(strings, choral, { bar: 12, gain: 0.72, force: 0.95, wide: true, wet: 0.45 });
  sheet.play(choir, choral, { bar: 12, gain: 0.62, force: 1, wide: true, wet: 0.5 });
  // Runs through the still bars 20 to 23 and on to the end. In bar 23 its B3 adds the third that
  // the bare G chord lacks.
  sheet.play(
    horn,
    'C4:3 G3:1 | C4:3 Gb3:1 | Db4:3 Ab3:1 | C4:2 B3:2 | C4:1.5 G4:1.5 Ab4:1 | Db5:1.5 Ab4:1.5 F4:1 | Eb5:1.5 Bb4:1.5 G4:1 | F5:1 D5:1 B4:1 G4:1',
    { bar: 20, gain: 0.68, force: 0.85, pan: 0.1, wet: 0.35 },
  );

  // `still` goes before `last`, so bar 23 gets no fill. In the still bars the second taiko and the
  // tabor rest, and the shaker strikes once.
  for (let bar = 0; bar < 28; bar++) {
    const last = bar % 4 === 3,
      still = bar >= 20 && bar < 24;
    sheet.beatOut(taiko, still ? 'x-----------x-x-' : last ? 'x--x--x-x-xxx-xx' : 'x--x--x---o-x-o-', {
      bar,
      size: 'A1',
      gain: 0.4,
      pan: -0.1,
      wet: 0.25,
    });
    if (!still)
      sheet.beatOut(taiko, last ? '-oo-oo-o-o--xoxo' : '----x-------x--o', {
        bar,
        size: 'G2',
        gain: 0.34,
        pan: 0.3,
        wet: 0.25,
      });
    if (bar >= 4 && !still)
      sheet.beatOut(tabor, last ? 'x..x..x.xx.xxxxx' : 'x..x..x.x..x.ox.', {
        bar,
        size: 'E3',
        gain: 0.5,
        pan: 0.35,
        wet: 0.2,
      });
    sheet.beatOut(shaker, still ? '--------x-------' : 'x.ox.ox.x.ox.ox.', { bar, gain: 0.7, pan: -0.45, wet: 0.1 });
  }
  // Gong and cymbal share out the starts of the four-bar groups: 0, 12 and 20 here, 4, 8, 16 and
  // 24 below.
  for (const bar of [0, 12, 20]) sheet.play(gong, 'C2:4', { bar, gain: 0.42, force: 0.85, wide: true, wet: 0.4 });
  for (const bar of [4, 8, 16, 24]) sheet.play(cymbal, 'A4:4', { bar, gain: 0.75, force: 0.85, wide: true, wet: 0.3 });
  sheet.play(bell, 'C4:4 | -:4 | C4:4 | -:4', { gain: 0.5, force: 0.7, pan: 0.2, wet: 0.6 });
  sheet.play(bell, 'C4:4 | C4:4 | Db4:4 | D4:4', { bar: 20, gain: 0.55, force: 0.8, pan: 0.2, wet: 0.6 });
  for (const bar of [2, 10, 18, 26]) sheet.play(rise, 'C4:8', { bar, gain: 0.38, force: 0.7, wide: true, wet: 0.3 });
  return sheet;
}

/** Won: the call in full light. */
export function victory() {
  // One bar of six beats, played once. The held parts stop at 5.6 beats and the chime fills all 6,
  // so a longer phrase needs a larger `meter`.
  const sheet = new Sheet({ name: 'victory', tempo: 132, bars: 1, meter: 6, hall: 'city', loops: false, tail: 1.5 });
  sheet.play(horn, 'D4:.5 A4:.25 B4:.25 F#5:1 E5:.5 F#5:.5 A5:2.6', { gain: 0.7, force: 0.85, pan: -0.1, wet: 0.4 });
  sheet.play(horn, 'D4:.5 F#4:.25 G4:.25 D5:1 C#5:.5 D5:.5 F#5:2.6', { gain: 0.42, force: 0.75, pan: 0.25, wet: 0.4 });
  sheet.play(strings, 'D3+A3+D4:1 G3+B3+D4:1 A3+C#4+E4:1 D3+A3+D4+F#4+A4:2.6', {
    gain: 0.34,
    force: 0.95,
    wide: true,
    wet: 0.4,
  });
  sheet.play(bass, 'D2:1 G2:1 A2:1 D2:2.6', { gain: 0.4, force: 0.9, wet: 0.1 });
  sheet.play(chime, '-:3 D6:.25 F#6 A6 B6 D7 F#7 A7:1.5', { gain: 0.3, force: 0.6, pan: 0.3, wet: 0.7 });
  sheet.play(zither, '-:3 D5+F#5+A5+D6:2', { gain: 0.35, force: 0.85, pan: -0.3, wet: 0.4, late: 0.035 });
  // Quarter-beat steps: the last stroke is step 12, which is beat 3, where the horns reach their
  // long note and the zither and cymbal come in.
  sheet.beatOut(taiko, 'x-ooxoooxxxxx---', { size: 'D2', gain: 0.42 });
  sheet.play(cymbal, '-:3 A4:2', { gain: 0.6, force: 0.9, wide: true, wet: 0.4 });
  return sheet;
}

/** Lost: the call sinks, but its last note stays open. */
export function defeat() {
  // The melody, strings and bass end at 3.9 of the four beats; the bell takes the full four.
  const sheet = new Sheet({ name: 'defeat', tempo: 84, bars: 1, meter: 4, hall: 'sky', loops: false, tail: 1.3 });
  sheet.play(fiddle, 'D4:.75 A4:.25 F4:.75 E4:.25 D4:1.9', { gain: 0.5, force: 0.5, pan: 0.05, wet: 0.55 });
  sheet.play(strings, 'D3+F3+A3:1 Bb2+F3+G3:1 G2+D3+E3+Bb3:1.9', { gain: 0.36, force: 0.4, wide: true, wet: 0.5 });
  sheet.play(bass, 'D3:1 Bb2:1 G2:1.9', { gain: 0.42, force: 0.6, wet: 0.15 });
  sheet.play(bell, 'D4:1 -:1 G3:2', { gain: 0.24, force: 0.35, pan: 0.25, wet: 0.7 });
  sheet.beatOut(taiko, 'o-------o-----.-', { size: 'A1', gain: 0.28, wet: 0.5 });
  return sheet;
}
