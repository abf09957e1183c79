import { report } from '#engine';

/** An ordered list of listeners, each with its handler. Who is added again moves to the end. */
export class Caster<Event> {
  private readonly handlers = new Map<object, (event: Event) => void>();

  addListener<Listener extends object>(listener: Listener, handler: (this: Listener, event: Event) => void): void {
    this.handlers.delete(listener);
    this.handlers.set(listener, handler as (event: Event) => void);
  }

  removeListener(listener: object): void {
    this.handlers.delete(listener);
  }

  dispatch(event: Event): void {
    for (const [listener, handler] of [...this.handlers]) {
      try {
        handler.call(listener, event);
      } catch (error) {
        report(error, 'a framework listener');
      }
    }
  }
}
