import { LoginCmd } from '#game/kyr/login/LoginCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { TestWorld } from '../../tests/harness/World.ts';
import { FAILED } from '../../world/server/game/kit/index.ts';

/** What can go wrong between a player and the server, as it stands among the steps of a finding. */
export const SPELLS = [
  '(the line is cut)',
  '(the line breaks in the next request)',
  '(the line breaks in the next answer)',
  '(the network is gone)',
  '(he logs in elsewhere)',
  '(answers come late)',
  '(answers stay away)',
  '(requests are refused)',
] as const;
type Spell = (typeof SPELLS)[number];

/** In ms. */
const [LATE, GONE, FRAME] = [4000, 20_000, 100];
const WEB = '/api/';

type Sky = Pick<TestWorld, 'game' | 'faults'> & { frame(ms: number): Promise<unknown> };

/** One spell of bad weather at a time. */
export class Weather {
  private readonly world: Sky;
  private readonly requests: RequestId[];

  /** `requests` are those that may be refused. */
  constructor(world: Sky, requests: RequestId[]) {
    this.world = world;
    this.requests = requests;
  }

  async begin(spell: Spell): Promise<void> {
    const { game } = this.world;
    const { faults } = game;
    if (spell === '(the line is cut)') game.cut();
    else if (spell === '(the line breaks in the next request)') faults.cutIn = 0;
    // the server has done what was asked, and the client never hears of it
    else if (spell === '(the line breaks in the next answer)') faults.cutIn = 1;
    else if (spell === '(the network is gone)') await this.loseNetwork();
    else if (spell === '(he logs in elsewhere)')
      for (const { line } of game.players.values()) line?.close(LoginCmd.INFO_LOGIN_ELSEWHERE);
    else if (spell === '(answers come late)') faults.delay = LATE;
    else if (spell === '(answers stay away)') faults.silent = true;
    else faults.refuse = Object.fromEntries(this.requests.map((cmd) => [cmd, FAILED]));
  }

  async clear(): Promise<void> {
    const { game } = this.world;
    const { faults } = game;
    // a line keeps its order, and loses nothing without breaking
    for (; faults.delay > 0; faults.delay -= FRAME) await this.world.frame(FRAME);
    if (faults.silent) game.cut();
    this.world.faults.clear(WEB);
    Object.assign(faults, { silent: false, cutIn: -1, refuse: {} });
  }

  /** For so long that the client stops trying by itself. */
  private async loseNetwork(): Promise<void> {
    const { world } = this;
    world.faults.set(WEB, 'refuse');
    world.game.cut();
    for (let left = GONE; left > 0; left -= 5 * FRAME) await world.frame(5 * FRAME);
  }
}
