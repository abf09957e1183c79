// What a player was given is told again to who comes back after his line has broken over the answer.
import { OthersCmd } from '#features/Others/OthersCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Player } from '../Player.ts';
import { kept } from './kept.ts';
import { asItems, type Goods, type Lot } from './lots.ts';

/** What he isn't known to have heard of yet, by the number of the answer. */
const untoldOf = kept('untold', () => ({ last: 0, gains: [] as { answer: number; lots: Lot[] }[] }));

/** Who is being answered, and what he has got so far. */
let answered: { id: Id; goods: Goods[] } | undefined;

export function noteGain({ id }: Player, goods: Goods): void {
  if (answered?.id === id) answered.goods.push(goods);
}

/** Lets `act` give and tell. What it gives is told again at his next login, unless he is known to have heard it. */
export function tellSurely(player: Player, act: () => void): void {
  const outer = answered;
  const own = { id: player.id, goods: [] as Goods[] };
  answered = own;
  try {
    act();
  } finally {
    answered = outer;
  }
  const lots = asItems(own.goods);
  if (!lots.length) return;
  const untold = untoldOf(player);
  untold.gains.push({ answer: ++untold.last, lots });
  if (player.entered) forgetWhenHeard(player);
}

/** The same for an answer that is kept, and given once more to a client that asks again. */
export function tellWhenAsked(act: () => void): void {
  const outer = answered;
  answered = undefined;
  try {
    act();
  } finally {
    answered = outer;
  }
}

/** He is back. */
export function tellAgain(player: Player): void {
  const { gains } = untoldOf(player);
  if (!gains.length) return;
  player.send(OthersCmd.TIP_GOT_ITEM, { infos: asItems(gains.map(({ lots }) => lots)) });
  forgetWhenHeard(player);
}

/** He has heard of all that he has got by now. */
export function forgetUntold(player: Player): void {
  untoldOf(player).gains = [];
}

function forgetWhenHeard(player: Player): void {
  const { last } = untoldOf(player);
  player.onceHeard(() => {
    const untold = untoldOf(player);
    untold.gains = untold.gains.filter(({ answer }) => answer > last);
  });
}
