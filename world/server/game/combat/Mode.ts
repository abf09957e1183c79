import { ChlgCode, CombatCmd } from '#features/combat/CombatCmd';
import type {
  Partly,
  pbFightResult,
  pbQueryFightResultRet,
  pbRepeatedFormationFightRet,
  stRepeatedFightResult,
} from '#game/kyr/netconnection/command';
import { noteGain, tellWhenAsked } from '../kit/gains.ts';
import { did, FAILED, type Goods, give, kept, need, type Player, tellSurely } from '../kit/index.ts';
import { compose, type Fought, instances } from './compose.ts';
import type { Outcome, Setup } from './setup.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the kind of battle, a `MapActType`. */
    fought: { win: boolean };
  }
}

/** What a mode gets to know when a battle is over. Of a series it is the last one's, but for `win` and `damage`. */
export interface Ending<Ticket> extends Outcome {
  /** What the mode has noted when the battle began, such as the floor. */
  ticket: Ticket;
  /** All battles that were fought, in their order. */
  bouts: Outcome[];
  /** The player has left by the exit button; it is no win then. */
  gaveUp: boolean;
  /** Midnight has come before its end was shown. It still counts for the day on which it began. */
  isOvertaken: boolean;
}

/** What the player is told, and given. */
export interface Verdict extends Partly<Pick<pbQueryFightResultRet, 'thecode' | 'win' | 'expdetail' | 'parm1'>> {
  prize?: Goods;
  /** Given like the prize, and shown before it. */
  res?: Goods;
}

interface ModeRules<Ticket> {
  /** Changes what a battle changes, and tells the client. It runs once for each, and must not refuse. */
  settle(player: Player, ending: Ending<Ticket>): Verdict | undefined;
  /** The client has asked for the result: for a mode that tells it in a message of its own, before the usual one. */
  answer?(player: Player, ending: Ending<Ticket>, told: Partly<pbQueryFightResultRet>): void;
  /** The code for a request while the last battle is still being shown. */
  busy?: number;
  /** It is settled as it is fought: for what others compete for, and where the client never asks for a result. */
  atOnce?: boolean;
}

/** What the client plays: one battle, or several in a row. */
interface Report {
  single?: Partly<pbFightResult>;
  series?: Partly<pbRepeatedFormationFightRet>;
}

/** A battle whose result the client has not asked for yet. */
interface Open {
  mode: string;
  ending: Ending<unknown>;
  /** Tells it from the next one. */
  begun: number;
  /** The client's page that has the report, and will ask how the battle went. */
  shownTo?: number;
  /** Until then, for who comes back without it. A mode that tells it in its own way has none. */
  report?: Report;
  /** It has been settled, and this is what came of it. */
  answer?: Partly<pbQueryFightResultRet>;
}

/** By the settlement type, which is all that a client says when it asks. */
const openOf = kept('combat', (): Record<string, Open> => ({}));

const modes = new Map<string, ModeRules<unknown>>();

function settle(player: Player, open: Open, { gaveUp = false, isOvertaken = false } = {}): void {
  if (open.answer) return;
  const ending = { ...open.ending, gaveUp, isOvertaken, win: open.ending.win && !gaveUp };
  // should the mode fail, it is not tried again
  open.answer = { thecode: ChlgCode.EC_ETC, insid: ending.ins };
  const { prize = [], res = [], ...told } = modes.get(open.mode)?.settle(player, ending) ?? {};
  open.answer = { win: ending.win, insid: ending.ins, ...told, res: give(player, res), items: give(player, prize) };
  did(player, 'fought', { of: instances.row(ending.ins).mapActType, win: ending.win });
}

const pageOf = ({ line }: Player) => line?.login.page ?? 0;

/** Nobody will ask how it went: the player is told what it has brought, or brings now. */
function tellGains(player: Player, open: Open, isOvertaken = false): void {
  const { res = [], items = [] } = open.answer ?? {};
  tellSurely(player, () => {
    if (open.answer) noteGain(player, [res, items] as Goods);
    else settle(player, open, { isOvertaken });
  });
}

/** The day ends. A battle that hasn't been seen by then never is. */
export function settleAll(player: Player): void {
  for (const open of Object.values(openOf(player))) {
    const { answer, report, shownTo } = open;
    delete open.report;
    if (shownTo !== undefined) settle(player, open, { isOvertaken: true });
    else if (report || !answer) tellGains(player, open, true);
  }
}

/**
 * The player comes back, and what he has left open counts as fought. The answer stays for the page that has seen the battle; a
 * new one knows nothing of it. What he has yet to see, `showUnseen` brings as soon as he is in.
 */
export function settleSeen(player: Player): void {
  for (const open of Object.values(openOf(player))) {
    const { answer, report, shownTo } = open;
    if (report) continue;
    if (shownTo === pageOf(player)) settle(player, open);
    else {
      delete open.shownTo;
      if (shownTo !== undefined || !answer) tellGains(player, open);
    }
  }
}

/** His line has broken between his wish and the battle: he sees it now. */
export function showUnseen(player: Player): void {
  for (const [type, open] of Object.entries(openOf(player))) if (open.report) show(player, Number(type), open);
}

function show(player: Player, type: number, open: Open): void {
  const { single, series } = open.report ?? {};
  if (single) player.send(CombatCmd.INFO_COMBAT, single);
  if (series) player.send(CombatCmd.RET_COMBAT_REPEATED, series);
  onceHeard(player, type, open, (all) => {
    all[type]!.shownTo = pageOf(player);
    delete all[type]!.report;
  });
}

/** The answer stays until the client is known to have it. */
export function tellResult(player: Player, type: number, gaveUp: boolean): void {
  const open = openOf(player)[type];
  if (open) tellWhenAsked(() => settle(player, open, { gaveUp }));
  if (open?.answer) modes.get(open.mode)?.answer?.(player, open.ending, open.answer);
  player.send(CombatCmd.INFO_CHLG_RET, open?.answer ?? { thecode: ChlgCode.EC_NORESULT });
  if (open) onceHeard(player, type, open, (all) => delete all[type]);
}

/** Calls if by then no other battle has taken its place. */
function onceHeard(player: Player, type: number, { begun }: Open, act: (all: Record<string, Open>) => void): void {
  player.onceHeard(() => {
    const all = openOf(player);
    if (all[type]?.begun === begun) act(all);
  });
}

/** How many battles of a series have to be won. */
type Needed = 'all' | 'most';

/** Fights one after the other until the series is decided. A defender without a team loses without a battle. */
function series(player: Player, setups: readonly Setup[], needed: Needed): { fought: Fought[]; win: boolean } {
  const toWin = needed === 'all' ? setups.length : Math.floor(setups.length / 2) + 1;
  const fought: Fought[] = [];
  let wins = 0;
  for (const setup of setups) {
    if (wins >= toWin || wins + setups.length - fought.length < toWin) break;
    fought.push(compose(setup, player.chance, player.now));
    wins += Number(fought.at(-1)!.outcome.win);
  }
  return { fought, win: wins >= toWin };
}

/** A kind of battle that players ask for and get a result of. README.md has an example. */
export class Mode<Ticket = undefined> {
  constructor(
    private readonly name: string,
    private readonly rules: ModeRules<Ticket>,
  ) {
    if (modes.has(name)) throw new Error(`two modes are called "${name}"`);
    modes.set(name, rules as ModeRules<unknown>);
  }

  /** One of a request's checks, before anything is paid: no battle of this mode waits for its result. */
  needIdle(player: Player): void {
    const waits = Object.values(openOf(player)).some(({ mode, answer }) => mode === this.name && !answer);
    need(!waits, this.rules.busy ?? FAILED);
  }

  /** Fights, and sends the report: by `tell`, where it travels in a message of the mode's own. */
  fight(player: Player, setup: Setup, ticket: Ticket, tell?: (fought: Fought) => void): Fought {
    this.needIdle(player);
    const fought = compose(setup, player.chance, player.now);
    tell?.(fought);
    this.open(player, [fought], fought.outcome.win, ticket, tell ? undefined : { single: fought.report });
    return fought;
  }

  /** Several teams in a row, with one result for all. */
  fightSeries(
    player: Player,
    setups: readonly Setup[],
    needed: Needed,
    ticket: Ticket,
    tell?: (results: Partly<stRepeatedFightResult[]>, win: boolean) => void,
  ): Fought[] {
    this.needIdle(player);
    const { fought, win } = series(player, setups, needed);
    const results = fought.map(({ report, outcome }, teamIndex) => ({
      teamIndex,
      winside: Number(!outcome.win),
      fightresult: outcome.win && !outcome.rounds ? undefined : report,
    }));
    tell?.(results, win);
    const insids = fought.map(({ outcome }) => outcome.ins);
    this.open(player, fought, win, ticket, tell ? undefined : { series: { results, insids } });
    return fought;
  }

  private open(player: Player, fought: Fought[], win: boolean, ticket: Ticket, report?: Report): void {
    const bouts = fought.map(({ outcome }) => outcome);
    const damage = bouts.reduce((sum, bout) => sum + bout.damage, 0);
    const ending = { ...bouts.at(-1)!, win, damage, bouts, ticket, gaveUp: false, isOvertaken: false };
    const { combatType } = instances.row(ending.ins);
    const earlier = openOf(player)[combatType];
    if (earlier) settle(player, earlier);
    const open: Open = { mode: this.name, ending, begun: (earlier?.begun ?? 0) + 1, report };
    openOf(player)[combatType] = open;
    if (this.rules.atOnce && !report) {
      settle(player, open);
      return;
    }
    show(player, combatType, open);
    // whoever sees it asks what it has brought
    if (this.rules.atOnce) tellWhenAsked(() => settle(player, open));
  }
}
