/*
 * Starts the render bundle. KYRRender gets a factory for the proxy with its features, not a
 * finished one, and the login screens are imported for their side effects.
 */
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { features } from './sysImple/features.ts';
import { RenderProxy } from './sysImple/RenderProxy.ts';

import './sysImple/Managers/createRole/loginScreens.ts';

export class RenderActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRRender(context, () => new RenderProxy(features)));
  }

  stop(): void {}
}
