/*
 * Hands the framework a new KYRBootstrap, built on the same context, when the bundle is started.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRBootstrap } from './KYRBootstrap.ts';

export class BootActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRBootstrap(context));
  }
}
