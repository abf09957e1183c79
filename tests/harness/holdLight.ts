import { weightOf } from '#game/kyr/netconnection/weightOf';
import { BETTING_COIN } from '../../world/server/game/chapionship/bets.ts';
import type { GameServer } from '../../world/server/game/index.ts';

/** Who calls a request light in the table of commands that costs something lets players pay by a tap that they didn't mean. */
export function holdLight({ features }: GameServer, fail: (error: Error) => void): void {
  const { answer, tell, hear } = features;
  let light = '';
  features.answer = (player, cmd, body) => {
    light = weightOf(cmd, body) === 'heavy' ? '' : cmd;
    try {
      answer.call(features, player, cmd, body);
    } finally {
      light = '';
    }
  };
  features.tell = (moment, player) => {
    // what comes of itself isn't what he has tapped for
    light = '';
    tell.call(features, moment, player);
  };
  features.hear = (player, deed) => {
    // a lost bet is settled as soon as anybody asks for the round
    const isPaid = deed.name === 'paid' && deed.of !== BETTING_COIN;
    const cost = deed.name === 'lostHeroes' ? 'heroes' : isPaid && deed.of;
    if (light && cost) fail(new Error(`"${light}" is called light, and has cost ${cost}`));
    hear.call(features, player, deed);
  };
}
