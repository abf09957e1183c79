import { splitAsInt, splitAsInts } from '#game/resource/pattern/textLists';

/** What an event's text begins with. */
const KINDS = { NONE: 0, HP_ADD: 1, HP_MUL: 2, TRANS: 3, MONS: 4, BOSS: 5, ROTTE: 6, END: 7 } as const;
const TYPES = { E_OPT: 1, E_FIGHT: 2, E_ROTTE: 4, E_END: 8 } as const;

/** What a gate offers in one lane. */
export interface Option {
  type: number;
  value: number;
  desc: string;
}

/** A segment of the roulette. It multiplies by `val1` (type 1) or adds that (0), and is as wide as `val2` says. */
export interface Segment {
  type: 0 | 1;
  val1: number;
  val2: number;
  desc: string;
}

export type GateEvent = { type: typeof TYPES.E_OPT; opts: Option[] };
export type FightEvent = { type: typeof TYPES.E_FIGHT; monType: number; model: number; atk: number; hp: number };
export type RotteEvent = { type: typeof TYPES.E_ROTTE; rottes: Segment[] };
export type TrackEvent = GateEvent | FightEvent | RotteEvent | { type: typeof TYPES.E_END | typeof KINDS.NONE };

/** Its options stand in another order each time. */
function gateOf(text: string, nameOf: (id: number) => string): GateEvent {
  const opts: Option[] = [];
  for (const [type = 0, value = 0] of splitAsInts(text)) {
    const desc = type === KINDS.TRANS ? nameOf(value) : `${type === KINDS.HP_MUL ? '×' : '+'}${value}`;
    opts[Math.random() < 0.5 ? 'push' : 'unshift']({ type, value, desc });
  }
  return { type: TYPES.E_OPT, opts };
}

function segmentOf(text: string): Segment {
  const [val1 = 0, val2 = 0] = splitAsInt(text.slice(1), '&');
  return text[0] === 'M' ? { type: 1, val1, val2, desc: `×${val1}` } : { type: 0, val1, val2, desc: `+${val1}` };
}

/** Reads what a level of the runner is made of: "1_5|2_3:4_5001_1_40:6_A10&4_M2&1:5_5101_1_200:7". */
export const GuysEvent = {
  ...KINDS,
  ...TYPES,

  /** `nameOf` gives the name of a transformation. */
  queryEvent(text: string, nameOf: (id: number) => string): TrackEvent {
    const kind = Number(text[0]);
    switch (kind) {
      case KINDS.HP_ADD:
      case KINDS.HP_MUL:
      case KINDS.TRANS:
        return gateOf(text, nameOf);
      case KINDS.MONS:
      case KINDS.BOSS: {
        const [, model = 0, atk = 0, hp = 0] = splitAsInt(text);
        return { type: TYPES.E_FIGHT, monType: kind, model, atk, hp };
      }
      case KINDS.ROTTE:
        return { type: TYPES.E_ROTTE, rottes: text.slice(1).split('_').filter(Boolean).map(segmentOf) };
      default:
        return { type: kind === KINDS.END ? TYPES.E_END : KINDS.NONE };
    }
  },
};
