/*
 * Adds a new KYRMap to the context when started, built with that same context.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRMap } from './KYRMap.ts';

export class MapActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRMap(context));
  }
}
