import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';

interface Campaign {
  curroundindex: number;
  finishedroundindex: number;
  /** Since when the heroes hunt on their own. */
  starttick: number;
}

const campaignOf = (player: Player): Campaign =>
  player.state('campaign', () => ({
    curroundindex: 1,
    finishedroundindex: 0,
    starttick: player.game.clock.seconds,
  }));

/** The player has won all stages up to this one. */
export function reach(player: Player, stage: number): void {
  Object.assign(campaignOf(player), { curroundindex: stage + 1, finishedroundindex: stage });
  player.send('7.16', campaignOf(player));
}

/** No function of the client opens before it knows how far the player has come. */
export const campaign: Feature = {
  enter: (player) => player.send('7.16', campaignOf(player)),
};
