import type { ILogicProxy } from '#game/kyr/logic/ILogicProxy';
import type { ILeaderProxy } from '#game/kyr/render/ILeaderProxy';
import type { BundleContext } from '#vesk/framework/BundleContext';

/** The larger part of the program: the player's data and all features. It comes while the loading screen is shown. */
export interface GamePlay {
  makeLogicProxy(context: BundleContext): ILogicProxy;
  makeRenderProxy(): ILeaderProxy;
  /** Fetches what only developers get, before the managers are made. */
  bringDevTools(): Promise<unknown>;
}
