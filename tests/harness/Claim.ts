import type { List, Sprite } from '#engine';
import type { stGetNewItemsRet } from '#game/kyr/netconnection/command';
import { nameOfGood } from '../../world/server/game/kit/lots.ts';
import type { Game } from './Game.ts';

type Lot = stGetNewItemsRet['infos'][number];

/** The row of a list that the player has tapped, as it was then. Whatever that brings him has to stand in it. */
export class Claim {
  readonly list: List;
  /** What he was told of since then, each time. */
  readonly told: Lot[][] = [];
  private readonly game: Game;
  private readonly shown: Lot[];
  private readonly due: readonly string[];

  constructor(row: Sprite, game: Game) {
    this.game = game;
    this.list = row.parent!.parent as List;
    this.shown = game.screen.nodes(row).flatMap((node) => {
      const { dwBaseId = 0, dwCount = 0 } = (node instanceof game.client.GridBase && node.info) || {};
      // an icon without a count stands for a thing, and promises none
      return dwCount ? { itemid: dwBaseId, itemcount: dwCount } : [];
    });
    this.due = this.beckoning;
  }

  /** What it has brought and not shown. */
  get surprise(): string | undefined {
    const { told, shown, due, beckoning } = this;
    // where several rows don't beckon any more, one tap has claimed them all
    if (!told.length || !shown.length || due.filter((row) => !beckoning.includes(row)).length > 1) return undefined;
    const isShown = (lot: Lot) => shown.some((one) => one.itemid === lot.itemid && one.itemcount === lot.itemcount);
    // what else he has earned by it comes by itself
    if (told.some((lots) => lots.every(isShown))) return undefined;
    return `a row that shows ${shown.map(textOf)} has brought ${told[0]!.map(textOf)}`;
  }

  /** The texts of the rows with a dot: others may have taken their places since. */
  private get beckoning(): string[] {
    const { screen } = this.game;
    return screen.dots(this.list).map((dot) =>
      screen
        .nodes(screen.rowOf(dot))
        .map((node) => screen.textOf(node))
        .join(),
    );
  }
}

const textOf = ({ itemid, itemcount }: Lot): string => `${nameOfGood(itemid)}×${itemcount}`;
