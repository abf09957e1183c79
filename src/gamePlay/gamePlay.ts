/*
 * Offers the makers of the logic and render proxies, and runs the login and recharge modules on
 * import.
 */
import type { GamePlay } from '#game/resource/loader/GamePlay';
import { LogicProxy } from './proxys/logicImpl/LogicProxy.ts';
import { features } from './proxys/renderImpl/sysImple/features.ts';
import { RenderProxy } from './proxys/renderImpl/sysImple/RenderProxy.ts';

import './proxys/renderImpl/sysImple/Managers/createRole/loginScreens.ts';
import './proxys/renderImpl/sysImple/Managers/recharge/TestRechargeManager.ts';

export const gamePlay: GamePlay = {
  makeLogicProxy: (context) => new LogicProxy(context),
  makeRenderProxy: () => new RenderProxy(features),
  // Imported on call only; the module installs its shortcuts and console names as it loads.
  bringDevTools: () => import('./dev/index.ts'),
};
