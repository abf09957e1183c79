/** Delivered inside the call that sends it. Every other level waits for the pump. */
export const AT_ONCE = 0;

/** What bundles tell each other, addressed by its name alone. */
export class TotemNotice<Body = unknown> {
  /** What it is about: "preLoading", or the id of a server command, "2.47". */
  readonly name: string;
  readonly body: Body;
  readonly type: string;
  /** The sender's totem. */
  readonly totem: string;
  readonly level: number;

  constructor(name: string, body?: Body, type = '', totem = '', level = 2) {
    this.name = name;
    this.body = body as Body;
    this.type = type;
    this.totem = totem;
    this.level = level;
  }
}
