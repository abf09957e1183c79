/*
 * Hands the bundle context its render leader on start.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRRender } from './KYRRender.ts';

export class RenderActivator implements IBundleActivator {
  start(context: BundleContext): void {
    // The constructor already sets the static `myContext`, without which `resourceLoader` fails.
    context.addBundle(new KYRRender(context));
  }
}
