/*
 * Starts the display bundle by giving the context a new DisplayLeader made with that same context.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { DisplayLeader } from './DisplayLeader.ts';

export class DisplayActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new DisplayLeader(context));
  }
}
