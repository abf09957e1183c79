import type { SdkAnswer, WebLogin } from '#pf/WebSdk';
import type { Order } from '../Sdk.ts';

/** How a host answers. What isn't named succeeds. */
export type Mood = 'succeeds' | 'refuses' | 'cancels' | 'silent';
export const OPERATIONS = ['login', 'pay', 'video', 'share', 'text', 'package', 'update', 'favour'] as const;
export type Moods = Partial<Record<(typeof OPERATIONS)[number], Mood>>;

/** What the stand-ins of all hosts share: their moods, an account in the world, and a diary of what the game asked. */
export class StandIn {
  /** The calls that need no answer, and the toasts: the latest last. */
  readonly diary: [name: string, argument?: unknown][] = [];
  /** On how many days the player has been to the game's club. */
  clubDays = 7;
  /** How often the game has turned to its worker. */
  errands = 0;
  /** Shows the player what a host would. */
  show: (text: string) => void = () => {};

  constructor(
    readonly world: string,
    private readonly key: string,
    readonly moods: Moods = {},
  ) {}

  /** For a call of which the host only takes note. */
  noting = (name: string) => (argument?: unknown) => void this.diary.push([name, argument]);

  /** Does what the mood of an operation asks for. Without a way to be cancelled, that is a refusal. */
  by(operation: keyof Moods, ways: { succeeds(): void; refuses(): void; cancels?(): void }): void {
    const mood = this.moods[operation] ?? 'succeeds';
    if (mood !== 'silent') (ways[mood] ?? ways.refuses)();
  }

  login(): Promise<WebLogin> {
    return this.post(`${this.world}sdk/login`, { key: this.key });
  }

  /** With the world's test money. */
  pay(order: object): Promise<SdkAnswer> {
    const { payUrl, orderid } = order as Order;
    return this.post(payUrl, { orderid });
  }

  /** How it reaches the world. */
  fetch: (address: string, init?: RequestInit) => Promise<Response> = (address, init) => fetch(address, init);

  private async post<Answer>(address: string, body: object): Promise<Answer> {
    return (await this.fetch(address, { method: 'POST', body: JSON.stringify(body) })).json();
  }
}
