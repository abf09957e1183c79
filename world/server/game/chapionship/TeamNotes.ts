import type { Side } from '../combat/index.ts';
import type { Player } from '../kit/index.ts';

interface Note {
  /** He has had these teams since the note before, up to this moment. */
  until: number;
  teams: Side[];
}

/** The teams that players had at moments which count, so that what is worked out later goes by them. */
export class TeamNotes {
  constructor(
    private readonly name: string,
    private readonly teamsOf: (player: Player) => Side[],
  ) {}

  private of(player: Player) {
    return player.state(`${this.name}.notes`, () => ({ until: player.now, notes: [] as Note[] }));
  }

  /**
   * Notes a player's teams if the latest moment that counts has passed since he was last here. It comes before he can change
   * them: while he was away, nobody could. Notes for the time before `oldest` aren't needed any more.
   */
  take(player: Player, latest: number, oldest: number): void {
    const book = this.of(player);
    if (latest <= book.until) return;
    const teams = structuredClone(this.teamsOf(player));
    const last = book.notes.at(-1);
    book.until = player.now;
    if (JSON.stringify(last?.teams) === JSON.stringify(teams)) last!.until = book.until;
    else book.notes.push({ until: book.until, teams });
    book.notes = book.notes.filter(({ until }) => until > oldest);
  }

  at(player: Player, moment: number): Side[] {
    return this.of(player).notes.find(({ until }) => until >= moment)?.teams ?? this.teamsOf(player);
  }
}
