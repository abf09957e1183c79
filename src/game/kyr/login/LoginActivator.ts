/*
 * Hands the framework a new LoginLeader, built on the same context, when the bundle is started.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { LoginLeader } from './LoginLeader.ts';

export class LoginActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new LoginLeader(context));
  }
}
