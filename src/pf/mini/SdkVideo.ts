import { clock } from '#engine';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import type { AdPos } from '../AdPos.ts';
import { reasonOf } from './MiniGamePf.ts';
import type { MiniSdk } from './MiniRuntime.ts';

/** The SDK takes a moment after a report before it knows whether there are videos for the role, in ms. */
const AFTER_REPORT = 1000;

/** Rewarded videos that the publisher's SDK plays, on the hosts where it does. */
export class SdkVideo {
  isReady = false;
  private watched?: () => void;

  constructor(
    private readonly sdk: MiniSdk,
    private readonly alert: (text: string) => void,
  ) {}

  /** The role has entered, or gained a level. */
  updateSoon(): void {
    clock.once(AFTER_REPORT, this, this.updateAdAv);
  }

  private updateAdAv(): void {
    const success = () => {
      this.setReady(true);
      this.sdk.initRewardVideo?.({
        appid: 'appid',
        onError: (error) => this.alert(reasonOf(error)),
        onClose: ({ isEnded }) => this.closed(isEnded),
      });
    };
    this.sdk.isSupport({ apiName: 'rewardVideo', success, fail: () => this.setReady(false) });
  }

  private setReady(isReady: boolean): void {
    this.isReady = isReady;
    EventBridge.getMe().emit('videosChange');
  }

  show(position: AdPos, watched: () => void): void {
    this.watched = watched;
    this.sdk.showRewardVideoWithPositionID?.(position);
  }

  /** One video is one reward, however often its end is told. */
  private closed(isEnded: boolean): void {
    const { watched } = this;
    this.watched = undefined;
    if (isEnded) watched?.();
  }
}
