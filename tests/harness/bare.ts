import { onTestFinished } from 'vitest';
import type { Feature } from '../../world/server/game/Feature.ts';
import { FeatureSet } from '../../world/server/game/FeatureSet.ts';
import * as features from '../../world/server/game/features.ts';
import { GameServer, type Surroundings } from '../../world/server/game/index.ts';
import { Store } from '../../world/server/Store.ts';
import { SteppedTime } from './SteppedTime.ts';

export { BarePlayer } from './BarePlayer.ts';

function fail(error: unknown): never {
  throw error;
}

/** A game server without a network, for what no client would ask, or would take too long to. `more` joins its features. */
export function bareServer(more: Record<string, Feature> = {}, world: Partial<Surroundings> = {}): GameServer {
  const game = new GameServer({ store: new Store(), time: new SteppedTime(), log() {}, onError: fail, ...world });
  onTestFinished(() => game.close());
  return Object.assign(game, { features: new FeatureSet({ ...features, ...more }, (error) => game.complain(error)) });
}
