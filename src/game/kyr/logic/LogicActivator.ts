/*
 * Hands the framework a new LogicLeader, built on the same context, when the bundle is started.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { LogicLeader } from './LogicLeader.ts';

export class LogicActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new LogicLeader(context));
  }
}
