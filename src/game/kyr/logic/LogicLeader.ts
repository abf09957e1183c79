import { request, stage } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { NCNotice } from '#game/kyr/netconnection/NCNotice';
import type { GamePlay } from '#game/resource/loader/GamePlay';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import type { ILogicProxy } from './ILogicProxy.ts';
import { LogicCmd } from './LogicCmd.ts';
import { StatisticsValue } from './StatisticsValue.ts';

/** Leads the player's data. It hears every notice before the screens do. */
export class LogicLeader extends Leader {
  /** The server has locked all input. Others switch the stage's input as well, so this is remembered by itself. */
  private locked = false;
  /** What has to end with such a lock. */
  onUnlock?: () => void;
  private proxy?: ILogicProxy;

  /** More are registered by what keeps the data. */
  override getLeaderNoticeList(): string[] {
    return [
      'throwStatistics',
      LoaderNotice.GAME_PLAY_LOADED,
      LogicCmd.INFO_GAME_SERVER_ENTERED,
      LogicCmd.LOCK_PLAY_OPERATE,
    ];
  }

  override execute(notice: TotemNotice): void {
    const { name, body } = notice;
    this.logger.debug(`execute: logic${name}`);
    if (name === LoaderNotice.GAME_PLAY_LOADED) this.proxy = (body as GamePlay).makeLogicProxy(this.context);
    if (name === LogicCmd.INFO_GAME_SERVER_ENTERED) {
      // the screens hear the same notice next, and what they ask for passes only after this word
      this.send(NCNotice.SEND_SESSION_TO_SERVER, undefined, LogicCmd.REQ_CLIENT_MAP_READY, AT_ONCE);
      this.unLockPlayerOperate();
    } else if (name === LogicCmd.LOCK_PLAY_OPERATE) {
      this.locked = true;
      stage.mouseEnabled = false;
    } else if (name === 'throwStatistics') this.throwStatistics(body as { event: number; ext?: string | number });
    this.proxy?.execute(notice);
  }

  handleUICommand(name: string, body: unknown): void {
    this.proxy?.handleUICommand(name, body);
  }

  /** Ends the server's lock: the one thing that does. */
  unLockPlayerOperate(): void {
    if (!this.locked) return;
    this.locked = false;
    stage.mouseEnabled = true;
    this.onUnlock?.();
  }

  /** Counts a milestone. Nobody waits for the answer. */
  throwStatistics({ event, ext }: { event: number; ext?: string | number }): void {
    this.logger.debug(`[发送事件]：${event}`);
    const endpoint = LaunchConfig.statisticsURL;
    if (endpoint) request({ url: new StatisticsValue(event, ext).getResult(endpoint) }, () => {});
  }
}
