// What can come between a player and his due: to his twin, and to himself.
import { BarePlayer } from '../../tests/harness/BarePlayer.ts';
import type { TestWorld } from '../../tests/harness/World.ts';
import { HOUR } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { renameNeighbours } from './neighbours.ts';
import type { Seat } from './Seat.ts';
import { reopened, type Twin } from './Twin.ts';

interface Turn {
  /** So what was only on offer may be gone. */
  passesTime: boolean;
  befall(twin: Twin): void;
  /** Comes while his next request is on its way. */
  between?(world: TestWorld, player: Player): void;
  /** Comes while he plays, or doesn't. */
  strike?(world: TestWorld, seat: Seat): Promise<void>;
}

/** When he comes back, in hours after midnight. */
const MORNING = 8;

function nightsAway(nightsFrom: (weekday: number) => number): Turn {
  return {
    passesTime: true,
    befall(twin) {
      twin.leave();
      twin.skipNights(nightsFrom(twin.player.zone.weekday));
      twin.enter();
    },
    async strike(world, seat) {
      const { zone, now } = seat.game.player!;
      const back = zone.startOf(zone.day + nightsFrom(zone.weekday)) + MORNING * HOUR;
      seat.game.close();
      await world.frame((back - now) * 1000);
      await seat.load();
    },
  };
}

export const TURNS: Record<string, Turn> = {
  '(a second login)': {
    passesTime: false,
    befall: (twin) => twin.enter(),
    between: ({ game }, { role }) => void new BarePlayer(game, role.account),
  },
  '(a lost line)': {
    passesTime: false,
    befall(twin) {
      twin.leave();
      twin.enter();
    },
    between: ({ game }) => game.cut(),
  },
  '(the world starts again)': {
    passesTime: false,
    befall: (twin) => twin.restart(),
    between(world) {
      const { game } = world;
      const { onRefusal } = game;
      game.close();
      const next = Object.assign(reopened(game), { onRefusal });
      renameNeighbours(next);
      Object.assign(world, { game: next, store: next.world.store });
    },
  },
  '(midnight)': {
    passesTime: true,
    befall: (twin) => twin.skipNights(1),
    async strike({ frame }, { game }) {
      const { zone, now } = game.player!;
      await frame((zone.startOf(zone.day + 1) - now - 1) * 1000);
    },
    between: ({ game }) => game.clock.skip(1),
  },
  '(a night away)': nightsAway(() => 1),
  '(Monday)': nightsAway((weekday) => 8 - weekday),
  '(two weeks away)': nightsAway(() => 14),
};

/** Lets one come. What it gives ends it, should he have asked for nothing meanwhile. */
export async function strike(name: string, world: TestWorld, seat: Seat): Promise<() => void> {
  const { strike, between } = TURNS[name]!;
  const { game } = world;
  const { player } = seat.game;
  await strike?.(world, seat);
  if (!between || !player) return () => {};
  const come = () => {
    delete (game as Partial<typeof game>).receive;
    between(world, player);
  };
  game.receive = (line, message) => {
    come();
    if (line.open) game.receive(line, message);
  };
  return () => {
    if (Object.hasOwn(game, 'receive')) come();
  };
}
