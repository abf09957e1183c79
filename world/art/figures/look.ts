// Who a hero is: from a seed to a look. Any field may be given instead of drawn by lot:
//   kind, she, age, build, main, second (cloth), skin, hair, eye, trim, steel, leather, pants, fur, horn, capeColour,
//   costume, weapon, shield, hairdo, crown (horns, ears), hat, mark, mask, jaw, eyes, brow, nose, mouth, frown, eyeH, lid, gesture, tilt.
import { accents, type Camp, camps } from '../colours.ts';
import { SHIELDS, WEAPONS } from './arms.ts';
import { COSTUMES } from './body.ts';
import { HAIR } from './hair.ts';
import { KINDS } from './head.ts';
import { dim, hash, mix } from './pen.ts';
import { HATS } from './wear.ts';

/** What a monster takes from it. */
export type Colours = Pick<Look, 'camp' | 'rarity' | 'light' | 'main' | 'second' | 'trim' | 'steel' | 'leather'> & {
  accent?: string;
};

type Job = 'attack' | 'assassin' | 'control' | 'guard' | 'priest';

/** Who a hero is, and all that can be seen of him. Colours are written "#rrggbb", the rest are words of the tables. */
export interface Look {
  seed: string | number;
  camp: Camp;
  job: Job;
  /** 0 to 6. */
  rarity: number;
  /** The camp's colour, and what glitters beside it. */
  light: string;
  accent: string;

  kind: string;
  age: string;
  she: boolean;
  build: string;

  main: string;
  second: string;
  skin: string;
  hair: string;
  lash: string;
  eye: string;
  trim: string;
  steel: string;
  leather: string;
  pants: string;
  fur: string;
  horn: string;
  capeColour: string;

  costume: string;
  weapon: string;
  shield: string;
  hairdo: string;
  /** Horns or ears. */
  crown: string;
  hat: string;

  mark: string;
  mask: string;
  jaw: string;
  eyes: string;
  brow: string;
  nose: string;
  mouth: string;
  /** How deep the brows are drawn, how high the eyes are, how far the lids hang. */
  frown: number;
  eyeH: number;
  lid: number;
  /** What a free hand does. */
  gesture: number;
  /** Of the head, in degrees. */
  tilt: number;
}

// pairs of cloth colours by camp; trim: the metal of its edges, if it has one of its own
const WARDROBE: Record<Camp, { cloth: string[]; trim?: string }> = {
  water: {
    cloth: [
      '#2f6fb3 #eef0ea',
      '#2c8c9e #f2dfba',
      '#3a5aa3 #f0a070',
      '#e4ebf2 #2f7fb8',
      '#4a9cc0 #3a3f7a',
      '#27597e #7fd0d8',
    ],
  },
  fire: {
    cloth: [
      '#c8412f #f2dcae',
      '#a42e3c #e8a04a',
      '#e0762f #5a2a3a',
      '#6f3344 #f0813f',
      '#f3e2c6 #c23a2c',
      '#d9543a #3f4a6b',
    ],
  },
  wind: {
    cloth: [
      '#3c9a68 #f1e8ca',
      '#7fae4a #35604c',
      '#28766a #d8d27e',
      '#edefd8 #3b8c63',
      '#b3b860 #7a5236',
      '#4fa58a #f0b078',
    ],
  },
  thunder: {
    trim: '#ffd83d*3 #ffe98a',
    cloth: [
      '#6d3fc8 #ffd94a',
      '#5b35ae #ffe98a',
      '#9058e6 #ffd23f',
      '#f1e8fc #7a42d4',
      '#7a45cf #f6e6a8',
      '#7d3cb4 #ffc04a',
    ],
  },
  light: {
    cloth: [
      '#f5ecd6 #d9a43c',
      '#e2b04a #fff6e0',
      '#f7f1e4 #6f9ccc',
      '#c98a3a #fbe9bd',
      '#fbf6ee #e08a5a',
      '#f0cf7a #a8484a',
    ],
  },
  dark: {
    trim: '#d3dcea*2 #b4dedb',
    cloth: [
      '#3d3580 #d3dae8',
      '#332d6b #a9c4cc',
      '#4a4290 #e4e8f2',
      '#2e2a58 #b9bfda',
      '#4d3f78 #b9dad6',
      '#cdd0e4 #3b3580',
    ],
  },
  chaos: {
    cloth: [
      '#a32f6a #f0cfa0',
      '#52426c #e2548f',
      '#d0608f #2f6f78',
      '#7c3570 #f0a85a',
      '#34656e #ee6f9f',
      '#f2e2e4 #b03a74',
    ],
  },
};

// Lots. 'a*3 b' means that a is three times as likely as b.
const KIND = 'human*13 beast*4 horned*3 masked*2 stone spirit lantern';
const BUILD: Record<Job, string> = {
  attack: 'even*2 broad tall slim',
  assassin: 'slim*2 small',
  control: 'slim even tall small',
  guard: 'broad*2 giant tall even',
  priest: 'slim even tall small',
};
const CROWN: Record<string, string> = { beast: 'fox cat rabbit', horned: 'ram oni antlers' };
const HAT: Record<Job, string> = {
  attack: 'band feather none*2 helm crown',
  assassin: 'hood*2 band none straw',
  control: 'witch official pin flower diadem none',
  guard: 'helm*2 none band',
  priest: 'mitre diadem flower pin none',
};
const FRIEND = 'none*2 sparrow frog kitten'; // sits on a bare head
const MARK = {
  child: 'none*3 freckles*2 star plaster whiskers',
  woman: 'none*6 freckles scar paint star glasses mole*2 shadow*2 tears',
  man: 'none*6 scar paint patch glasses monocle claw stubble*2 beard goatee moustache sideburns',
  elder: 'whitebeard*3 beard moustache sideburns goatee monocle',
};
// shapes of the face, by who wears them
const FACE = {
  child: {
    jaw: 'round chubby',
    eyes: 'round*2 doe startled merry starlit cat',
    brow: 'short*2 soft arc',
    nose: 'dot*2 button',
    mouth: 'smile open*2 cat grin fang gasp',
  },
  woman: {
    jaw: 'round fine heart*2',
    eyes: 'round almond*2 fox*2 doe*2 droop drowsy merry cat starlit ringed',
    brow: 'arc*2 soft*2 peak straight worried',
    nose: 'tick*2 button dot upturned',
    mouth: 'smile*2 open smirk cat pout*2 lips*3 fang',
  },
  man: {
    jaw: 'firm*2 square long fine',
    eyes: 'almond*2 hawk*3 narrow*2 droop drowsy merry ringed round',
    brow: 'straight*2 bushy*2 peak swept*2 arc',
    nose: 'straight*3 hook broad tick',
    mouth: 'smile*2 smirk*2 flat*2 grin fang',
  },
  elder: {
    jaw: 'long square firm',
    eyes: 'narrow*2 droop drowsy merry hawk',
    brow: 'bushy*3 swept',
    nose: 'hook*2 broad straight',
    mouth: 'smile flat smirk',
  },
};
const SKIN = '#f8dcc4 #f5cfae #f2c6a0 #dfa878 #c48a5e #9a6240 #7a4c38',
  ODD_SKIN = '#d98a7a #8aa3d0 #a68ac8',
  STONE = '#8d93ad #b59c84 #6d7396 #8fb0a4';
const HAIRS = '#3f3a58 #5b3a2e #8a4a2c #b8602f #d9a03f #e8d3a8 #c9cede #a8384a #46598f #5f9c8b #7c5aa0 #d2718f',
  GREY = '#d9dce6 #b8bdd0 #eee6d8';
const EYES = '#4f8fd0 #58a878 #a8703a #8a6ad0 #d9a23a #c2506a #5fb0b8';

export function look({ seed = 1, camp = 'fire', job = 'attack', rarity = 2, ...given }: Partial<Look> = {}): Look {
  const C = WARDROBE[camp],
    light = camps[camp],
    // all that is missing here is set below
    L = { seed, camp, job, rarity: Math.max(0, Math.min(6, rarity)), light, accent: accents[camp] } as Look;

  // Each field has its own lots, and the highest one wins. So a new hat only goes to the heroes whose lot it wins:
  // all others keep the looks that their players know.
  const lot = (field: string, list: string | readonly string[]) => {
    let best = -1;
    let won = '';
    for (const entry of typeof list === 'string' ? list.split(' ') : list) {
      const [word = '', times = 1] = entry.split('*');
      for (let i = 0; i < Number(times); i++) {
        const h = hash(`${seed}/${camp}/${job}/${field}/${word}/${i}`);
        if (h > best) {
          best = h;
          won = word;
        }
      }
    }
    return won;
  };
  const set = (field: keyof typeof given, list: string | readonly string[]) => {
    Object.assign(L, { [field]: given[field] ?? lot(field, list) });
  };
  const rows = <Row>(table: Record<string, Row>, fits: (row: Row, name: string) => boolean) =>
    Object.keys(table).filter((name) => fits(table[name]!, name));

  set('kind', KIND);
  set('age', 'grown*6 child old');
  L.she = given.she ?? lot('she', job === 'guard' ? 'yes no*2' : job === 'priest' ? 'yes*3 no*2' : 'yes no') === 'yes';
  const { plain } = KINDS[L.kind],
    stone = L.kind === 'stone',
    horned = L.kind === 'horned'; // plain: neither hair nor skin like ours
  const who = L.age === 'child' ? 'child' : L.she ? 'woman' : L.age === 'old' ? 'elder' : 'man';
  set('build', stone ? 'giant' : L.age === 'child' ? 'small' : BUILD[job]);

  // colours
  const [main, second] = lot('cloth', C.cloth).split(' ') as [string, string];
  L.main = given.main ?? main;
  L.second = given.second ?? second;
  const skin = stone
    ? mix(lot('skin', STONE), light, 0.1)
    : L.kind === 'spirit'
      ? mix('#ffffff', light, 0.28)
      : L.kind === 'lantern'
        ? '#5b4658'
        : horned && lot('odd', 'yes*2 no*3') === 'yes'
          ? mix(lot('skin', ODD_SKIN), light, 0.12)
          : lot('skin', SKIN);
  L.skin = given.skin ?? skin;
  set('hair', L.age === 'old' ? GREY : HAIRS);
  set('eye', `${EYES} ${light}*5`);
  set('trim', C.trim || (L.rarity < 2 ? '#b98a43' : '#dec580*2 #e8cf8a #d3d8e6'));
  set('steel', '#aab6cf #c3cbdc #8f99bb #cdbf9e');
  set('leather', '#7a4f35 #66493a #8b6240 #5c4c70');
  set('fur', '#e9dcc3 #8d7466 #d8dbe6');
  set('horn', '#e6d6b4 #7a7296 #c7b394');
  set(
    'pants',
    [L.second, L.main, '#6a5a6e'].map((c) => dim(c, 0.3)),
  );
  set('capeColour', [mix(L.main, L.second, 0.15), L.second, dim(L.main, 0.2)]);

  // clothes, weapon, hair
  set(
    'costume',
    rows(COSTUMES, (c) => c.jobs.includes(job) && (!c.who || (c.who === 'f') === L.she)),
  );
  set(
    'weapon',
    rows(WEAPONS, (w) => w.job.includes(job)),
  );
  set('shield', Object.keys(SHIELDS));
  const wearers = { child: 'kaf', woman: 'af', man: 'am', elder: 'om' }[who];
  set(
    'hairdo',
    rows(
      HAIR,
      ([, back, by], name) =>
        wearers.includes(by) &&
        !(name === 'bald' && L.kind !== 'human') &&
        !(horned && /loops|buns|tail|knot/.test(back)),
    ),
  );
  set('crown', CROWN[L.kind] || ['']);
  set('hat', L.kind === 'lantern' ? 'none*2 straw' : plain ? 'none' : HAT[job]);
  if (!given.hat && L.crown && HATS[L.hat].top) L.hat = 'none'; // no hat over horns or ears
  if (!given.hat && !plain && !L.crown && L.hat === 'none' && /bob|short|long|waves|lowtail/.test(HAIR[L.hairdo][1]))
    L.hat = lot('friend', FRIEND);

  // the face
  set('mark', plain || L.kind === 'masked' ? 'none' : MARK[who]);
  if (L.mark === 'patch' && HAIR[L.hairdo][0] === 'veil') L.mark = 'none';
  set('mask', 'fox moon oni');
  for (const [field, list] of Object.entries(FACE[who]) as [keyof (typeof FACE)['man'], string][]) set(field, list);
  const number = (field: 'frown' | 'eyeH' | 'lid' | 'gesture' | 'tilt', list: string) => {
    set(field, list);
    L[field] = Number(L[field]);
  };
  number('frown', L.she ? '0*2 1 2' : '0 2 3');
  number('eyeH', { child: '28', woman: '27 28 29', man: '24 25 26', elder: '22' }[who]);
  number('lid', L.age === 'old' ? '.12' : L.she ? '0*2 .06' : '.04 .08');
  number('gesture', '0*2 1 2');
  number('tilt', '-3 -1 0 2 4');
  L.lash = L.hair;
  return L;
}
