import { type Customizer, type MessagePath, RpcRegistry } from './RpcRegistry.ts';
import { encode, misfit } from './Schemas.ts';

const NOTHING = new Uint8Array(0);

/** What the client sends. */
export class RpcEncoderFac extends RpcRegistry {
  private static me?: RpcEncoderFac;

  static getIns(): RpcEncoderFac {
    RpcEncoderFac.me ??= new RpcEncoderFac();
    return RpcEncoderFac.me;
  }

  registerEncoder(cmd: string, path: MessagePath, customizer?: Customizer): void {
    this.bind(cmd, path, customizer);
  }

  /** Every command with the path of its message, for the developer tools. */
  get _cmdPath(): Record<string, string> {
    return Object.fromEntries([...this.bindings].map(([cmd, { path }]) => [cmd, path]));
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
