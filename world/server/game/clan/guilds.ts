import { ClanCmd, ClanCode, Post } from '#features/clan/ClanCmd';
import { ClanLevelTpl } from '#features/clan/ClanTpl';
import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { shownPowerOf } from '../format/index.ts';
import { type Feature, FunID, need, type Person, type Player, Resident, table } from '../kit/index.ts';
import type { Zone } from '../Zone.ts';
import { guildIdOf, membersOf, OLD_GUILDS, postOf, rollsOf, seatOf, serialOf } from './rolls.ts';
import { countVisits, giftOf } from './visits.ts';

export { postOf } from './rolls.ts';

export const guildLevels = table(ClanLevelTpl);

const LOG_LENGTH = 30;
/** What the keenest guild of a zone asks for at first; the second does without the highest, and so on. */
const FIRST_LEVELS = [60, 40, 20];

/** Who may join. With `approval` an officer has to say yes. */
export interface Terms {
  approval: boolean;
  level: number;
  power: number;
}

interface Papers {
  name: string;
  /** With its markup escaped. */
  notice: string;
  created: number;
  /** Once an officer has set them. */
  terms?: Terms;
  /** The funds ever given, but for those of the residents who are members now. */
  given: number;
  applications: { id: Id; time: number }[];
  log: { time: number; szMSG: string }[];
  /** When the next resident will apply. */
  nextKnock: number;
}

/** A guild, of residents or of players. It is only a handle: compare guilds by their `id`. */
export class Guild {
  constructor(
    readonly zone: Zone,
    readonly id: number,
  ) {}

  get now(): number {
    return this.zone.game.clock.seconds;
  }

  /** What a feature remembers for this guild: plain data, changed in place. */
  state<State extends object>(name: string, initial: () => State): State {
    return this.zone.game.world.store.get(`${name}.guild${this.id}`, initial);
  }

  /** Whether it has stood since the zone opened. */
  get isOld(): boolean {
    return serialOf(this.id) <= OLD_GUILDS.length;
  }

  get papers(): Papers {
    return this.state('clan.papers', (): Papers => {
      const serial = serialOf(this.id);
      const named = OLD_GUILDS[serial - 1]?.named ?? [];
      const [name = '', notice = ''] = named[this.zone.neighbourhood.indexOf(this.zone) % named.length] ?? [];
      return { name, notice, created: this.zone.opened, given: 0, applications: [], log: [], nextKnock: 0 };
    });
  }

  get name(): string {
    return this.papers.name;
  }

  /** Who may join. At first it asks for no level that one of its residents lacks: in a young zone nobody is far. */
  get terms(): Terms {
    const { terms } = this.papers;
    if (terms) return terms;
    const serial = serialOf(this.id);
    const { residents } = this;
    const level = FIRST_LEVELS.slice(serial - 1).find((asked) => residents.every((one) => one.level >= asked)) ?? 1;
    return { approval: serial % 2 === 1 && serial < 8, level, power: 0 };
  }

  get members(): Person[] {
    return membersOf(this.zone, this.id);
  }

  get residents(): Resident[] {
    return this.members.filter((one) => one instanceof Resident);
  }

  /** Its real players who are there now. */
  get present(): Player[] {
    return this.zone.present.filter((player) => seatOf(player)?.guild === this.id);
  }

  get leader(): Person {
    return this.members.find((one) => postOf(one) === Post.MASTER)!;
  }

  get viceLeaders(): Person[] {
    return this.members.filter((one) => postOf(one) === Post.SUBMASTER);
  }

  get power(): number {
    return this.members.reduce((sum, one) => sum + mightOf(one), 0);
  }

  /** A guild rises by itself, as soon as its funds pay for the next level. */
  get growth(): { level: number; funds: number; total: number } {
    const total = this.residents.reduce((sum, one) => sum + countVisits(one) * giftOf(one), this.papers.given);
    let [level, funds] = [1, total];
    while (funds >= (guildLevels.get(level + 1)?.money4up ?? Number.POSITIVE_INFINITY)) {
      funds -= guildLevels.row(++level).money4up;
    }
    return { level, funds, total };
  }

  get level(): number {
    return this.growth.level;
  }

  get row(): ClanLevelTpl {
    return guildLevels.row(this.level);
  }

  get freePlaces(): number {
    return this.row.limit - this.members.length;
  }

  /** Writes into its log what somebody has done. */
  note({ name }: Person, what: string, time = this.now): void {
    const { log } = this.papers;
    log.push({ time, szMSG: logLine(name, what) });
    log.splice(0, log.length - LOG_LENGTH);
  }
}

/** Somebody's power. Making up a resident's team takes time, and guilds ask for hundreds: his is told from his level. */
export const mightOf = (person: Person): number =>
  person instanceof Resident ? 5_000 + 50 * person.level ** 2 : shownPowerOf(person);

export const logLine = (name: string, what: string): string => `{c:dec580 ${name}} ${what}`;

export function guildOf(person: Person): Guild | undefined {
  const seat = seatOf(person);
  return seat && new Guild(person.zone, seat.guild);
}

export const needGuild = (player: Player, code: number = ClanCode.NOT_MEMBER): Guild => need(guildOf(player), code);

export const guildsOf = (zone: Zone): Guild[] =>
  rollsOf(zone).guilds.map((serial) => new Guild(zone, guildIdOf(zone, serial)));

export const findGuild = (zone: Zone, id: number): Guild | undefined => guildsOf(zone).find((one) => one.id === id);

/** What the server of each of the guild's features says in the same way. */
export const clanManners = {
  funcId: FunID.CLAN,
  closed: ClanCode.CLOSED,
  refused: (player: Player, code: number) => player.result(ClanCmd.MSG_CODE, code),
} satisfies Feature;

const told = new WeakMap<Player, Record<string, string>>();

/** Sends a message unless he has heard the very same on this line. `gist` stands for a body that has a clock in it. */
export function tellNews<Cmd extends AnswerId>(
  player: Player,
  cmd: Cmd,
  body: Partly<Answers[Cmd]>,
  gist: unknown = body,
): void {
  const heard = told.get(player) ?? {};
  const news = JSON.stringify(gist);
  if (heard[cmd] === news) return;
  told.set(player, { ...heard, [cmd]: news });
  player.send(cmd, body);
}

/** When a feature of the guild looks at how things stand, and tells what is new. */
export const keptUpBy = (tell: (player: Player) => void) =>
  ({
    enter(player) {
      // what was told while he was being prepared never reached him
      if (!entered.has(player)) told.delete(player);
      entered.add(player);
      tell(player);
    },
    newDay: tell,
    meanwhile: tell,
    deeds: { joinedClan: tell },
  }) satisfies Feature;

const entered = new WeakSet<Player>();
