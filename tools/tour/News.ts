import type { Sprite } from '#engine';
import type { Client } from './Sight.ts';

/** The layouts that tell what he has won. */
const LAYOUTS = ['gongxihuode', 'jiesuan2', 'jiesuan3', 'rank1', 'PK3'];
/** What fades in with it, which can be read from half on, and else the list of prizes. */
const CONTENT = ['boxInfo', 'boxHuntInfo'];

/** Notes for how long he could see what he has won. */
export class News {
  private readonly client: Client;
  /** Since when each window has shown it; nothing as long as it doesn't. */
  private readonly shown = new Map<Sprite, number | undefined>();

  constructor(client: Client) {
    this.client = client;
    this.look(0);
  }

  /** After each frame. Gives those that have gone, with how long they could be seen. */
  look(now: number): { name: string; seenFor: number }[] {
    const open = this.client.engine.stage.children
      .flatMap(({ children, visible }) => (visible ? children : []))
      .filter(({ name, visible }) => visible && LAYOUTS.includes(name));
    for (const one of open)
      if (this.shown.get(one) === undefined) this.shown.set(one, this.tells(one) ? now : undefined);
    const gone = [...this.shown].filter(([one]) => !open.includes(one));
    for (const [one] of gone) this.shown.delete(one);
    return gone.map(([{ name }, since = now]) => ({ name, seenFor: now - since }));
  }

  private tells(window: Sprite): boolean {
    const { List } = this.client.engine;
    const all = [window];
    // grows while it is walked
    for (const { children } of all) all.push(...children.filter(({ visible }) => visible));
    const content = all.find(({ name }) => CONTENT.includes(name));
    if (content) return content.alpha >= 0.5;
    return all.some((one) => one instanceof List && one.array.length > 0);
  }
}
