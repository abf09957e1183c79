/*
 * Registers the logic leader as a bundle and hands it a factory for the proxy instead of a
 * finished one.
 */
import { LogicLeader } from '#game/kyr/logic/LogicLeader';
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { LogicProxy } from './LogicProxy.ts';

export class LogicActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new LogicLeader(context, () => new LogicProxy(context)));
  }
}
