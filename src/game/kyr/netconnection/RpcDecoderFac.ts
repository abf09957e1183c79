import type { Answers, CustomAnswers } from './command.ts';
import { ANSWERS } from './generated/commands.ts';
import { type Customizer, type ICmdCustomizer, type MessagePath, RpcRegistry } from './RpcRegistry.ts';
import { decode } from './Schemas.ts';

export type AnswerCustomizer<Cmd extends keyof CustomAnswers> = new () => ICmdCustomizer<
  Answers[Cmd],
  CustomAnswers[Cmd]
>;

/** What the client receives. */
export class RpcDecoderFac extends RpcRegistry {
  private static me?: RpcDecoderFac;
  protected readonly table = ANSWERS;
  /** For the report of a message that doesn't decode: often the one before it is at fault. */
  private last = '';

  static getIns(): RpcDecoderFac {
    RpcDecoderFac.me ??= new RpcDecoderFac();
    return RpcDecoderFac.me;
  }

  /** Lets a command be heard in other words than its message has. */
  customize<Cmd extends keyof CustomAnswers>(cmd: Cmd, customizer: AnswerCustomizer<Cmd>): void {
    this.bind(cmd, this.pathOf(cmd), customizer);
  }

  /** For a command that the table doesn't have. */
  registerDecoder(cmd: string, path: MessagePath, customizer?: Customizer): void {
    this.bind(cmd, path, customizer);
  }

  /** The body of a command. Without a payload, every field has its default. */
  getDecodeData(cmd: string, payload: Uint8Array): unknown {
    const binding = this.find(cmd);
    if (!binding?.type) return undefined;
    const message = this.decode(cmd, binding.type, payload);
    return binding.customizer ? new binding.customizer().customizeBody(message) : message;
  }

  private decode(cmd: string, type: Parameters<typeof decode>[0], payload: Uint8Array): object {
    try {
      const message = decode(type, payload);
      this.last = cmd;
      return message;
    } catch (cause) {
      throw new Error(`解析出坑，上一个包:${this.last} 当前包：${cmd}`, { cause });
    }
  }
}
