/*
 * Sets the loader's base address and stores each type's address pattern as a framework property,
 * then adds the ResLoader, which reads those properties when it initializes.
 */
import { loader } from '#engine';
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { Framework } from '#vesk/framework/Framework';
import { ResLoader } from './ResLoader.ts';
import { ResType, RULES, urlProperty } from './ResType.ts';

/** Says where the resources lie, and lets their leader begin. */
export class ResActivator implements IBundleActivator {
  private started = false;

  start(context: BundleContext): void {
    // A second start would add another ResLoader.
    if (this.started) return;
    this.started = true;
    const framework = Framework.getInstance();
    // Without the property the base is empty.
    loader.base = String(framework.getProperty('system.res') ?? '');
    for (const type of Object.values(ResType)) framework.setProperty(urlProperty(type), RULES[type].url);
    context.addBundle(new ResLoader(context));
  }
}
