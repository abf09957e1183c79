const LOCKED = ['palace', 'museum', 'realms', 'summon', 'vault', 'forge', 'divine', 'crystal', 'wheel'];
const TRIALS = 'baoshi ta wujin richang guanjun jingji longmai gonghuizhan yuanzheng xingkong'.split(' ');
const NUMBERS = 'shanghai zhiliao zhandou2 shanbi zhongdu baoji baoji2'.split(' ');

const city = (...parts: string[]) => parts.map((part) => `ui/zhujieperson/city-${part}.png`);
const figures = (...ids: number[]) => ids.map((id) => `avatar/${id}/${id}.sk`);
const icons = (...ids: number[]) => ids.map((id) => `icon/${id}.png`);
const effects = (...ids: (number | string)[]) => ids.map((id) => `effect/${id}/${id}.sk`);

interface Stop {
  files: readonly string[];
  /** What only a new player meets there: his own head, his first heroes, and their foes. */
  first?: readonly string[];
  next?: Place;
}

export type Place =
  'login' | 'story' | 'role' | 'firstCity' | 'city' | 'hunt' | 'battle' | 'heroes' | 'summon' | 'trials';

/** Where a player comes to, what he sees there for the first time, and where he goes on to. */
const JOURNEY: Record<Place, Stop> = {
  login: { files: ['res/atlas/ui/denglu.json', 'res/atlas/ui/baseUI.json', ...effects(9001)], next: 'city' },
  story: { files: ['res/atlas/ui/common.json', ...effects(1052)], next: 'role' },
  role: {
    files: ['res/atlas/ui/baseUI.json', 'ui/common/bg_zf.jpg', ...figures(1001, 1002)],
    next: 'firstCity',
  },
  // who is further on finds its houses open
  firstCity: { files: ['font/text.woff2', ...city(...LOCKED.map((house) => `${house}-off`))], next: 'city' },
  city: {
    files: [
      'res/atlas/ui/zhujieperson.json',
      ...city('sky', 'far', 'middle', 'main', 'near', 'leaves'),
      ...effects(1201, 1202, 1083, 1008, 1023),
      'res/atlas/ui/talk.json',
    ],
    first: [
      ...icons(701002, 701003, 9300000, 1002, 2504),
      'ui/baseUI/head-plain.png',
      'ui/baseUI/img_guideFlare.png',
      ...figures(100150),
    ],
    next: 'hunt',
  },
  hunt: {
    files: ['font/text.woff2', 'res/atlas/ui/zhandou.json', 'font/title.woff2', 'bitmapFont/num_star.fnt'],
    first: [...['1011', '1012', '1013'].map((part) => `map/${part}/${part}.png`), ...figures(2208, 2309, 2504)],
    next: 'battle',
  },
  battle: {
    files: [...effects('kaishizhandou', 1009, 1024, 1039), ...NUMBERS.map((number) => `bitmapFont/num_${number}.fnt`)],
    first: ['map/101/101.jpg', ...figures(5011, 5022), ...effects(31012, 31064, 31066, 31076, 31102, 31108)],
    next: 'heroes',
  },
  // his bag of heroes needs nothing more, the page of each does
  heroes: { files: ['res/atlas/ui/peiyang.json', 'ui/baseUI/dais.png'], next: 'summon' },
  summon: {
    files: [
      'res/atlas/ui/zhaohuan.json',
      'ui/zhaohuan/isles.jpg',
      'ui/zhaohuan/altar.png',
      ...figures(2101),
      ...effects(1030, 1035, 1037),
    ],
    next: 'trials',
  },
  trials: { files: ['res/atlas/ui/richangfuben.json', ...TRIALS.map((trial) => `ui/fuben/bg_${trial}.png`)] },
};

export const filesOf = (place: Place): readonly string[] => JOURNEY[place].files;

/**
 * All that is seen from a place on, the soonest first. The line brings it in this order, and packing draws it in the same.
 * Whoever comes through his first city is new.
 */
export function* filesFrom(place: Place, isNew = false): Generator<string> {
  for (let here: Place | undefined = place; here; here = JOURNEY[here].next) {
    const { files, first = [] } = JOURNEY[here];
    isNew ||= here === 'firstCity';
    yield* files;
    if (isNew) yield* first;
  }
}
