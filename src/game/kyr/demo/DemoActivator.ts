import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRDemo } from './KYRDemo.ts';

export class DemoActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRDemo(context));
  }
}
