import type { Bundle } from './Bundle.ts';
import type { BundleHeader } from './bundles.ts';
import type { Framework } from './Framework.ts';
import type { Leader } from './Leader.ts';
import type { Service } from './MethodTree.ts';
import type { ServiceQuest } from './ServiceQuest.ts';
import type { TotemNotice } from './TotemNotice.ts';

/** A bundle's hold on the framework. Until its bundle has been added, it neither sends nor registers. */
export class BundleContext {
  readonly framework: Framework;
  readonly symbolicName: string;
  private bundle?: Bundle;

  constructor(framework: Framework, symbolicName: string) {
    this.framework = framework;
    this.symbolicName = symbolicName;
  }

  /** Starts the bundle, and whatever waited for it; then the bundle takes its totem. */
  addBundle<Added extends Bundle>(bundle: Added): Added {
    this.bundle = bundle;
    this.framework.bundleManager.addBundle(bundle, this.symbolicName);
    this.framework.totemManager.updateTotemBundles(bundle);
    return bundle;
  }

  getBundle(): Bundle | undefined {
    return this.bundle;
  }

  isActive(): boolean {
    return this.bundle !== undefined && !this.bundle.isDead();
  }

  getHeader(): BundleHeader {
    return this.framework.bundleManager.getHeaderBySymbolic(this.symbolicName)!;
  }

  /** The leader of a totem, if it has one yet. */
  getLeaderByTotem<Kind extends Leader>(totem: string): Kind | undefined {
    return this.framework.totemManager.getLeaderByTotem(totem) as Kind | undefined;
  }

  getProperty(name: string): unknown {
    return this.framework.getProperty(name);
  }

  setProperty(name: string, value: unknown): void {
    this.framework.setProperty(name, value);
  }

  registerService(alias: string, service: Service): void {
    if (this.may('registerService')) this.framework.bundleManager.registerService(alias, service, this.bundle!);
  }

  call(quest: ServiceQuest): void {
    if (this.may('call')) this.framework.bundleManager.services.addQuest(quest);
  }

  result(quest: ServiceQuest, value: unknown): void {
    if (this.may('result')) this.framework.bundleManager.services.returnQuest(quest, value);
  }

  /** Lets a totem hear a notice. */
  registerNotice(name: string, totem: string): void {
    if (this.may('registerNotice')) this.framework.totemManager.registerNotice(name, totem);
  }

  sendNotice(notice: TotemNotice): void {
    if (this.may('sendNotice')) this.framework.totemManager.sendTotemNotice(notice);
  }

  private may(operation: string): boolean {
    if (!this.isActive()) this.framework.logger.debug(`不能使用方法[${operation}]模块未注册或已停止！`);
    return this.isActive();
  }
}
