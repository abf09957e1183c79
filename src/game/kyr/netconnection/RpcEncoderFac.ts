import type { CustomRequests, Partly, Requests } from './command.ts';
import { REQUESTS } from './generated/commands.ts';
import { type Customizer, type ICmdCustomizer, type MessagePath, RpcRegistry } from './RpcRegistry.ts';
import { encode, misfit } from './Schemas.ts';

const NOTHING = new Uint8Array(0);

export type RequestCustomizer<Cmd extends keyof CustomRequests> = new () => ICmdCustomizer<
  CustomRequests[Cmd],
  Partly<Requests[Cmd]>
>;

/** What the client sends. */
export class RpcEncoderFac extends RpcRegistry {
  private static me?: RpcEncoderFac;
  protected readonly table = REQUESTS;

  static getIns(): RpcEncoderFac {
    RpcEncoderFac.me ??= new RpcEncoderFac();
    return RpcEncoderFac.me;
  }

  /** Lets a command be asked for in other words than its message has. */
  customize<Cmd extends keyof CustomRequests>(cmd: Cmd, customizer: RequestCustomizer<Cmd>): void {
    this.bind(cmd, this.pathOf(cmd), customizer);
  }

  /** For a command that the table doesn't have. */
  registerEncoder(cmd: string, path: MessagePath, customizer?: Customizer): void {
    this.bind(cmd, path, customizer);
  }

  /** Every command with the path of its message, for the developer tools. */
  get _cmdPath(): Record<string, string> {
    const commands = [...Object.keys(this.table), ...this.bindings.keys()];
    return Object.fromEntries(commands.map((cmd) => [cmd, this.bindings.get(cmd)?.path ?? this.pathOf(cmd)]));
  }

  /** The payload of a command; undefined when it can't be sent. */
  getEncodeData(cmd: string, given?: unknown): Uint8Array | undefined {
    const binding = this.find(cmd);
    if (!binding) return undefined;
    const { path, type, customizer } = binding;
    if (!type) return NOTHING;
    const body = customizer ? new customizer().customizeBody(given) : given;
    if (body === undefined || body === null) return NOTHING;
    const reason = misfit(type, body);
    if (reason) throw new Error(`cmd body verify failed, cmd:${cmd} cmdPath:${path} msg:${reason}`);
    return encode(type, body);
  }
}
