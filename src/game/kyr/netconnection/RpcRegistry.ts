import type { Type } from 'protobufjs';
import { Logger } from '#vesk/tools/log/Logger';
import type { Schemas } from './Schemas.ts';

/** Reshapes a message for those who send or read it. A new one is made for every message. */
// biome-ignore lint/suspicious/noExplicitAny: each customizer knows the one message that it is registered for
export interface ICmdCustomizer<From = any, To = unknown> {
  customizeBody(body: From): To;
}
export type Customizer = new () => ICmdCustomizer;

/** The path of a command that is nothing but its id. */
const NULL_CMD = 'nullCmd';
export type MessagePath = `netData.${string}` | typeof NULL_CMD;

interface Binding {
  readonly path: MessagePath;
  readonly customizer?: Customizer;
  type?: Type;
}

/** Which message travels under which command id: the one that the table of commands names, unless another was registered. */
export abstract class RpcRegistry {
  /** Brought by the start-up; without them nothing can be sent or read. */
  static schemas?: Schemas;

  /** The name of each command's message; empty for one that has none. */
  protected abstract readonly table: Readonly<Record<string, string>>;
  /** What was registered, and what has been used of the table. */
  protected readonly bindings = new Map<string, Binding>();
  private readonly registered = new Set<string>();
  private readonly logger = Logger.getMe();

  /** Whoever takes an id a second time has made a mistake, and the first one keeps it. */
  protected bind(cmd: string, path: MessagePath, customizer?: Customizer): void {
    if (this.registered.has(cmd)) throw new Error(`通信包注册冲突，包头：${cmd} 包路径：${path}`);
    this.registered.add(cmd);
    this.bindings.set(cmd, { path, customizer });
  }

  protected pathOf(cmd: string): MessagePath {
    return this.table[cmd] ? `netData.${this.table[cmd]}` : NULL_CMD;
  }

  /** The binding of a command, its type at hand unless it has no message. Says why when there is none. */
  protected find(cmd: string): Binding | undefined {
    if (!this.bindings.has(cmd) && cmd in this.table) this.bindings.set(cmd, { path: this.pathOf(cmd) });
    const binding = this.bindings.get(cmd);
    if (!binding) {
      this.logger.error(`cmd is not registered, cmd:${cmd}`);
      return undefined;
    }
    if (binding.type || binding.path === NULL_CMD) return binding;
    binding.type = RpcRegistry.schemas?.find(binding.path);
    if (binding.type) return binding;
    this.logger.error(`cmd def is not found, cmd:${cmd} cmdPath:${binding.path}`);
    return undefined;
  }
}
