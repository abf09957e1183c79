import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { ResLoader } from './ResLoader.ts';

export class ResActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new ResLoader(context));
  }
}
