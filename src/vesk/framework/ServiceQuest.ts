/** A request to run a service of another bundle, with whom to call back. */
export class ServiceQuest {
  readonly service: string;
  method?: (...values: never[]) => void;
  owner?: object;
  args: unknown[];

  constructor(service: string, method: (...values: never[]) => void, owner: object, args: unknown[] = []) {
    this.service = service;
    this.method = method;
    this.owner = owner;
    this.args = args;
  }

  compareMethodOwner(object: object): boolean {
    return this.owner === object;
  }

  callback(...values: unknown[]): void {
    this.method?.apply(this.owner, [...values, this] as never[]);
  }

  /** A quest is answered once. */
  clear(): void {
    this.method = undefined;
    this.owner = undefined;
    this.args = [];
  }
}
