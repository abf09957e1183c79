import { Logger } from '#vesk/tools/log/Logger';
import { AlertBox } from './AlertBox.ts';

/** One thing that has to be done before the game can begin. */
export interface Step {
  /** What it brings, for a message about its failure: 协议. */
  title: string;
  run(): Promise<unknown>;
  /** Hears of each failure, for the statistics. */
  failed?(error: unknown): void;
}

/** Does it, again and again if the player wants, until it has worked. Nothing that worked before is repeated. */
export async function takeStep({ title, run, failed }: Step): Promise<void> {
  for (;;) {
    try {
      await run();
      return;
    } catch (error) {
      const reason = error instanceof Error ? error.message : String(error);
      Logger.getMe().error(`加载${title}错误：${reason}`);
      failed?.(error);
      await AlertBox.show(`${title}加载失败`, reason, '重 试');
    }
  }
}
