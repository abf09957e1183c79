import type { TotemNotice } from '#vesk/framework/TotemNotice';

/** What keeps the player's data. */
export interface ILogicProxy {
  /** A message of the server. */
  execute(notice: TotemNotice): void;
  /** A wish of the player that needs the data, such as to use an item. */
  handleUICommand(name: string, body: unknown): void;
}
