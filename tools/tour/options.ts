// What there is to do on a screen.
import type { Sprite } from '#engine';
import type { Chance } from '../../world/server/game/kit/index.ts';
import type { Sight, Target } from './Sight.ts';
import type { Step } from './steps.ts';

export interface Option {
  /** The same for all that would teach nothing new, such as the same button in the later rows of a list. */
  key: string;
  screen: string;
  control: string;
  step: Step;
  /** It sounds like a way out: the last thing to try, and the first on the way home. */
  leaves: boolean;
  /** It takes back a consent, which opens no door. */
  unticks: boolean;
}

/** What players type when nobody watches. */
const ODD_TEXTS = [
  '半盏灯火',
  '7',
  '0',
  '-1',
  '1.5',
  '99999999999999999999',
  '  ',
  '{#ff0000红}{',
  "<a href='1'>点</a>",
  '[0]$&%s',
  'null',
  '🐦🐦',
  'W'.repeat(60),
  '很长'.repeat(60),
];
const WAY_OUT = /close|shut|shield|veil|back|return|cancel|exit|skip|btnHome/i;
/** Of controls that are called alike, so many count as different. */
const ALIKE = 6;
const DRAGS = ['0,-400', '0,400', '-400,0', '400,0'];

export function optionsOf(sight: Sight, chance: Chance): Option[] {
  const { Button, CheckBox, TextInput } = sight.client.engine;
  return sight.targets.flatMap((target) => {
    const { name, node } = target;
    const [control = '', nth = 1] = name.split('#');
    const screen = sight.screenOf(node);
    const option = (verb: string, rest = '', kind = ''): Option => ({
      key: [screen, verb, control, Math.min(Number(nth), verb === 'tap' ? ALIKE : 1), kind].join(' '),
      screen,
      control,
      step: [verb, name, rest].filter(Boolean).join(' '),
      leaves: WAY_OUT.test(control),
      unticks: node instanceof CheckBox && node.selected,
    });
    if (node instanceof TextInput) return [option('type', chance.pick(ODD_TEXTS)), option('type', '半盏\n', 'enter')];
    const options = [option('tap')];
    if (hears(node, 'hold')) options.push(option('hold'));
    // what is dragged listens for the press, itself or by what it lies in
    const dragged = ancestorsOf(node).find((one) => one.parent && one.has('press') && !(one instanceof Button));
    if (dragged && target === handleOf(sight, dragged)) {
      options.push(...DRAGS.map((way) => option('drag', way, way)));
      options.push(option('drag', `onto ${chance.pick(sight.targets).name}`));
    }
    return options;
  });
}

/** The largest thing by which it can be taken. */
function handleOf(sight: Sight, dragged: Sprite): Target | undefined {
  const area = ({ bounds }: Target) => bounds.width * bounds.height;
  const within = sight.targets.filter(({ node }) => ancestorsOf(node).includes(dragged));
  return within.reduce((best, one) => (area(one) > area(best) ? one : best));
}

const hears = (node: Sprite, type: string) => ancestorsOf(node).some((one) => one.parent && one.has(type));

/** Itself first. */
function ancestorsOf(node: Sprite): Sprite[] {
  const all: Sprite[] = [];
  for (let one: Sprite | null = node; one; one = one.parent) all.push(one);
  return all;
}
