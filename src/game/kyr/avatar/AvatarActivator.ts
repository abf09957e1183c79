/*
 * Starts the avatar bundle by giving the context a new KYRAvatar made with that same context.
 */
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { IBundleActivator } from '#vesk/framework/bundles';
import { KYRAvatar } from './KYRAvatar.ts';

export class AvatarActivator implements IBundleActivator {
  start(context: BundleContext): void {
    context.addBundle(new KYRAvatar(context));
  }
}
