/*
 * Shows the signs of each number font in a list, and a patient above whom numbers fly when a
 * button is tapped. BLOWS holds what tells the buttons apart, so one loop wires them all. The
 * fonts load one by one; each that is done has the list filled anew, in which signsOf() leaves
 * those still missing empty.
 */
import { type BitmapFont, BitmapLabel, clock, ease, loader, type Sprite, tween } from '#engine';
import { SkModel } from '#gamePlay/proxys/avatarImpl/animation/SkModel';
import { galleryNumbersUI } from '#ui/galleryNumbersUI';

export const title = '数字';
export const about = 'BitmapLabel';
export const icon = 'go-ranks';

const FONTS = [
  ...['num_shanghai', 'num_baoji', 'num_baoji2', 'num_zhiliao', 'num_shanbi', 'num_zhongdu', 'num_zhandou2'],
  ...['num_star', 'num_vip4', 'num_zhanli', 'num_anniu1'],
];
/** A stump of wood that has never minded being hit. */
const PATIENT = '5013';
const AT = { x: 375, y: 560 };
const HEAD = 330;
/** How wide the signs of a font may be. */
const ROOM = 460;

/** What a blow shows: its font, the sign before the number, and how the patient takes it. */
const BLOWS = {
  btnHit: { font: 'num_shanghai', sign: '-', motion: 'beaten' },
  btnHeavy: { font: 'num_baoji', sign: '-', motion: 'beaten' },
  btnHeal: { font: 'num_zhiliao', sign: '+', motion: '' },
  btnDodge: { font: 'num_shanbi', sign: '-', motion: '' },
  btnPoison: { font: 'num_zhongdu', sign: '-', motion: 'beaten' },
} as const;

/** Every sign that a font has, on one line. */
function signsOf(name: string): object | string {
  const font = loader.get<BitmapFont>(`bitmapFont/${name}.fnt`);
  if (!font) return '';
  const glyphs = [...font.glyphs];
  // Adds up the advances of all signs, which is the width of the line at the font's own size.
  const width = glyphs.reduce((sum, [, { advance }]) => sum + advance, 0);
  const text = glyphs.map(([sign]) => sign).join('');
  // Shrinks only what is too wide: a line of 920 gets half the font size, one of 300 keeps its
  // own.
  return { font: name, fontSize: font.size * Math.min(1, ROOM / width), text };
}

export function open(): Sprite {
  const view = new galleryNumbersUI();
  const { boxStage, listFonts } = view;
  const patient = boxStage.addChild(new SkModel()).pos(AT.x, AT.y);
  patient.resID = PATIENT;
  patient.scale = 1.3;
  patient.changeMotion('idle', true);

  const fly = (font: string, text: string) => {
    const label = boxStage.addChild(new BitmapLabel());
    Object.assign(label, { font, text, anchorX: 0.5, anchorY: 0.5, scale: 2 });
    // Spreads the numbers up to 80 to either side, so that quick blows don't cover each other
    // entirely.
    label.pos(AT.x + (Math.random() - 0.5) * 160, HEAD);
    tween(label, { scale: 1.2 }, 180, { ease: ease.backOut });
    // The delay lets the number stand for a while after it has shrunk; the label is destroyed once
    // it has faded.
    tween(label, { y: HEAD - 160, alpha: 0 }, 500, { ease: ease.quadIn, delay: 500, onDone: () => label.destroy() });
  };
  // The keys of BLOWS are also the names of the buttons in the view, so both have to change
  // together.
  for (const [button, { font, sign, motion }] of Object.entries(BLOWS)) {
    view[button as keyof typeof BLOWS].on('tap', view, () => {
      // The random part is in the exponent, so small and large numbers are equally frequent: 0
      // gives 100, 0.5 gives 3162, and the limit is 100000.
      fly(font, `${sign}${Math.round(10 ** (2 + Math.random() * 3))}`);
      // Healing and dodging have no motion of their own and leave the patient as it is.
      if (motion) patient.changeMotion(motion, false, true);
    });
  }

  const show = () => {
    listFonts.array = FONTS.map((call) => ({ call, signs: signsOf(call) }));
  };
  for (const font of FONTS)
    loader.load(`bitmapFont/${font}.fnt`, { kind: 'bitmapFont', done: () => clock.later(view, show) });
  // A font may finish just before the page closes, and its pending show() must not reach a
  // destroyed view.
  view.on('destroy', view, () => clock.cancelAll(view));
  return view;
}
