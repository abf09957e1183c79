/*
 * Gives the framework one NetConnectLeader, made on the first start and kept for later ones, and
 * removes its event listeners on stop.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { NetConnectLeader } from './NetConnectLeader.ts';

export class NetActivator implements IBundleActivator {
  private leader?: NetConnectLeader;

  start(context: BundleContext): void {
    this.leader ??= new NetConnectLeader(context, 10);
    context.addBundle(this.leader);
  }

  stop(): void {
    this.leader?.removeEventListeners();
  }
}
