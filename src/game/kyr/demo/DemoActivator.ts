/*
 * Adds the KYRDemo leader to the framework. In debug mode it then logs a table of the bundles the
 * manager holds, each with its leader flag, ID, totem and symbolic name.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRDemo } from './KYRDemo.ts';

export class DemoActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRDemo(context));
    const { isDebug, logger, bundleManager } = context.framework;
    if (!isDebug) return;
    logger.info('启动时模块表：------------------------------------------');
    for (const bundle of bundleManager.getBundles()) {
      logger.info(`\t${bundle.isLeader()}${bundle.bundleID}${bundle.getTotem()}\t${bundle.context.symbolicName}`);
    }
  }
}
