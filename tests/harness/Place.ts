import type { List, Sprite } from '#engine';
import type { Game } from './Game.ts';

/** What a player has just done. Who awaits it goes on when the game has answered: see `Game.settle`. */
export type Deed = PromiseLike<void>;

/** The whole screen or a part of it, such as the row of a list: what a player reads and does there. */
export abstract class Place {
  protected abstract readonly game: Game;
  abstract readonly node: Sprite;

  /** The texts that the player can read, from the lowest to the highest. */
  get texts(): string[] {
    const { screen } = this.game;
    const labels = screen.nodes(this.node).filter((node) => screen.textOf(node));
    return screen.inSight(labels).map((node) => screen.textOf(node));
  }

  /** Also the texts that lie under a window or beyond an edge. */
  get drawn(): string[] {
    const { screen } = this.game;
    return screen.nodes(this.node).flatMap((node) => screen.textOf(node) || []);
  }

  /** The topmost control that has this name or shows this text. */
  find<Kind extends Sprite = Sprite>(target: string): Kind {
    const { screen } = this.game;
    const all = screen.nodes(this.node).filter((one) => one.name === target || screen.textOf(one) === target);
    const found = screen.inSight(all).at(-1) ?? all.at(-1);
    if (!found) throw this.game.failure(`there is no "${target}"`, this);
    return found as Kind;
  }

  /** What the player reads on a control; the texts of one that has several stand a space apart. */
  read(target: string): string {
    return this.within(target).texts.join(' ');
  }

  /** Whether a red dot is lit on a control, or anywhere here. Fails where nobody could tell, as under a window. */
  hasDot(target?: string): boolean {
    if (target) return this.within(target).hasDot();
    const { screen } = this.game;
    if (!screen.inSight([this.node]).length) {
      throw this.game.failure(`whether "${this.node.name}" has a dot can't be seen: it is covered or out of sight`);
    }
    return screen.inSight(screen.dots(this.node)).length > 0;
  }

  /** A control by its name; by a text, the button that says so. */
  within(target: string): Place {
    const found = this.find(target);
    let node = found;
    if (found.name !== target) while (!node.takesPointer && node.parent) node = node.parent;
    const { game } = this;
    return new Spot(game, node === game.screen.windowOf(found) || !node.parent ? found : node);
  }

  /** A row of a list, by its number from 0 or by a text in it. The list is scrolled until the row can be seen. */
  row(listName: string, which: number | string): Place {
    const list = this.list(listName);
    if (typeof which === 'number') {
      if (which in list.array) return this.scrollTo(list, which);
      throw this.game.failure(`"${listName}" has ${list.array.length} rows, and none with the number ${which}`, this);
    }
    for (const index of list.array.keys()) {
      const row = this.scrollTo(list, index);
      if (row.texts.some((text) => text.includes(which))) return row;
    }
    const rows = this.rows(listName).map((texts) => `\n  ${texts.join(' | ')}`);
    throw new Error(`no row of "${listName}" says "${which}"; it has ${rows.length}:${rows.join('')}`);
  }

  /** The texts of all rows of a list, as one reads them who scrolls through it and back. */
  rows(listName: string): string[][] {
    return this.browse(this.list(listName), (row) => row.texts);
  }

  /** Scrolls through a list, and back. */
  protected browse<Seen>(list: List, look: (row: Place) => Seen): Seen[] {
    const { value } = list.scrollBar;
    const seen = list.array.map((_, index) => look(this.scrollTo(list, index)));
    list.scrollBar.value = value;
    return seen;
  }

  /** Taps what has this name or shows this text, or else the middle of this place. Fails where a finger would. */
  tap(target?: string): Deed {
    const node = target === undefined ? this.node : this.find(target);
    return this.game.does(() => {
      try {
        this.game.engine.tap(node, { isImpatient: true });
      } catch (error) {
        throw this.game.failure((error as Error).message.replace(/^a \w+/, `"${target ?? node.name}"`));
      }
    });
  }

  /** Drags so far, from the middle of a control or of this place. */
  drag(by: { x?: number; y?: number }, target?: string): Deed {
    const { engine, screen } = this.game;
    const node = target === undefined ? this.node : this.find(target);
    if (!screen.inSight([node]).length) throw this.game.failure(`"${target ?? node.name}" is out of reach`);
    const { x, y, width, height } = screen.boundsOf(node)!;
    const at = (share: number) => [x + width / 2 + (by.x ?? 0) * share, y + height / 2 + (by.y ?? 0) * share] as const;
    return this.game.does(() => {
      engine.pointer.press(...at(0));
      for (const share of [0.25, 0.5, 0.75, 1]) engine.pointer.move(...at(share));
      engine.pointer.release(...at(1));
    });
  }

  /** Writes into an input, in place of what is there. */
  write(input: string, text: string): Deed {
    const field = this.find(input);
    const { engine, screen } = this.game;
    if (!(field instanceof engine.TextInput) || !screen.inSight([field]).length) {
      throw this.game.failure(`there is no "${input}" to write in`, this);
    }
    return this.game.does(() => {
      field.text = '';
      field.type(text);
    });
  }

  private list(name: string): List {
    const list = this.find(name);
    if (list instanceof this.game.engine.List) return list;
    throw this.game.failure(`"${name}" is no list`, this);
  }

  private scrollTo(list: List, index: number): Place {
    const { screen, engine } = this.game;
    const cell = list.getCell(index);
    const seen = cell && screen.boundsOf(cell);
    if (!seen || seen.width < cell.width - 1 || seen.height < cell.height - 1) list.scrollTo(index);
    // a frame that takes no time lets the cells find their places
    engine.advance(0);
    const row = list.getCell(index)!;
    this.game.examine(row);
    return new Spot(this.game, row);
  }
}

class Spot extends Place {
  protected readonly game: Game;
  readonly node: Sprite;

  constructor(game: Game, node: Sprite) {
    super();
    this.game = game;
    this.node = node;
  }
}
