/** What can happen to somebody. `other` is who else took part. */
export const EVENTS = [
  'start',
  'roundStart',
  'roundEnd',
  // after his turn: any, a plain attack, a fury skill
  'acted',
  'attacked',
  'raged',
  // for each blow of a plain attack or a fury skill: his own, then another's
  'landed',
  'crit',
  'spared',
  'struck',
  'dodged',
  // whatever the cause
  'hurt',
  'killed',
  'fell',
  // he has healed with a skill of his turn, or was healed by one
  'mended',
  'healed',
  // he has put a debuff on somebody, got one, lost hit points by one, lost a buff, had his shield used up
  'inflicted',
  'suffered',
  'ached',
  'stripped',
  'unshielded',
  // only for a status: it has come, its time is up
  'given',
  'ended',
] as const;
export type Happening = (typeof EVENTS)[number];

/** The attribute from which each begins. All but the first four are in percent. */
export const ATTRIBUTE_OF = {
  health: 1,
  attack: 2,
  defence: 3,
  speed: 4,
  damage: 17,
  guard: 18,
  crit: 19,
  critResist: 20,
  critDamage: 25,
  critGuard: 26,
  aim: 29,
  dodge: 30,
  leech: 31,
  reflect: 32,
  healing: 33,
  healed: 34,
  control: 41,
  controlResist: 42,
  /** The chance of one more point of rage for an attack. */
  zeal: 55,
  /** How much of the target's defence doesn't count. */
  pierce: 0,
  /** The chance to take only half of a blow. */
  block: 0,
  /** Added to the chances of his skills. */
  luck: 0,
  /** Of the damage that statuses do: his on others, and others' on him. */
  ache: 0,
  acheGuard: 0,
} as const;
export type Stat = keyof typeof ATTRIBUTE_OF;
export const STATS = Object.keys(ATTRIBUTE_OF);

export const TRAITS = [
  // he loses his turn, his fury skill, his plain attack and his dodging, his passive skills; he comes last
  'stunned',
  'silenced',
  'bound',
  'forgetful',
  'late',
  // he aims at who gave the status, at a friend, at anybody
  'provoked',
  'confused',
  'wandering',
  // single blows go to him, avoid him; his own pass by those who draw them
  'taunting',
  'hidden',
  'unswerving',
  // a single blow at him is taken by the rule's owner, by a puppet of the owner's; half of any goes to who gave the status
  'guarded',
  'doubled',
  'linked',
  // the status takes blows as far as its amount reaches
  'shielded',
  // a deadly blow leaves 1 hit point, misses; he stays down
  'undying',
  'elusive',
  'snuffed',
  // debuffs are a round shorter; buffs can't be taken; no camp restrains him; the status lies on him so many times
  'hardy',
  'colourfast',
  'neutral',
  'stacked',
] as const;
export type Trait = (typeof TRAITS)[number];

/** By their numbers. */
export const CAMPS = ['water', 'fire', 'wind', 'thunder', 'light', 'dark', 'chaos'];
export const JOBS = ['warrior', 'assassin', 'mage', 'guard', 'priest'];
