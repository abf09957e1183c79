/*
 * Gives a bundle its view of the framework and passes requests on to the framework or its two
 * managers. Lookups, properties and the pump are open to any holder. Services, quests, results and
 * notices go through may first, which wants a bundle that was added and isn't dead. The header and
 * the leader are looked up afresh by symbolic name, so the context keeps no copy that could go
 * stale.
 */
import { type Sprite, stage } from '#engine';
import type { ILogger } from '../tools/log/Logger.ts';
import type { Bundle, IBundleHandler } from './Bundle.ts';
import type { BundleHeader } from './BundleHeader.ts';
import type { Framework, IFrameworkHandler } from './Framework.ts';
import type { ILeaderHandler, Leader } from './Leader.ts';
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

  get logger(): ILogger {
    return this.framework.logger;
  }

  /** Starts the bundle, and whatever waited for it; then the bundle takes its totem. */
  addBundle<Added extends Bundle>(bundle: Added): Added {
    // Must be set before the manager is called: that starts the bundle at once, and services which
    // it registers while starting would otherwise be refused by may.
    this.bundle = bundle;
    this.framework.bundleManager.addBundle(bundle, this.symbolicName);
    this.framework.totemManager.updateTotemBundles(bundle);
    return bundle;
  }

  getBundle(): Bundle | undefined {
    return this.bundle;
  }

  /**
   * A bundle that was stopped but has not died still counts as active.
   */
  isActive(): boolean {
    return this.bundle !== undefined && !this.bundle.isDead();
  }

  /**
   * The symbolic name has to be in the table of bundles. For an unknown one a warning is logged
   * and the result is undefined, whatever the type says.
   */
  getHeader(): BundleHeader {
    return this.framework.bundleManager.getHeaderBySymbolic(this.symbolicName)!;
  }

  /**
   * Ids start at 0, so the default of 1 means the second bundle created, not the first. The result
   * is undefined until the bundle with that id has been added.
   */
  getBundleByID(id = 1): Bundle | undefined {
    return this.framework.bundleManager.getBundleById(id);
  }

  getBundleBySymbolicName(name: string): Bundle | undefined {
    return this.framework.bundleManager.getBundleBySymbolic(name);
  }

  /** Each stands at the place of its id. */
  getBundles(): readonly Bundle[] {
    return this.framework.bundleManager.getBundles();
  }

  /** The leader of its own totem, which need not be its own bundle. */
  getLeader(): Leader | undefined {
    // Reads the table directly, since getHeader would log a warning for a name that isn't in it.
    const header = this.framework.symbolics.get(this.symbolicName);
    return header && this.getLeaderByTotem(header.totem);
  }

  /** The leader of a totem, if it has one yet. */
  getLeaderByTotem<Kind extends Leader>(totem: string): Kind | undefined {
    // The cast is unchecked: the caller has to know which class of leader the totem has.
    return this.framework.totemManager.getLeaderByTotem(totem) as Kind | undefined;
  }

  getStage(): Sprite {
    return stage;
  }

  getProperty(name: string): unknown {
    return this.framework.getProperty(name);
  }

  setProperty(name: string, value: unknown): void {
    this.framework.setProperty(name, value);
  }

  /**
   * The prefix goes right before each name without a separator, so it has to bring its own dot:
   * "system." and "debug" give "system.debug".
   */
  setProperties(values?: Record<string, unknown>, prefix?: string): void {
    this.framework.setProperties(values, prefix);
  }

  getProperties(): ReadonlyMap<string, unknown> {
    return this.framework.getProperties();
  }

  getPropertyKeys(): readonly string[] {
    return this.framework.propertyKeys;
  }

  printProperties(): void {
    this.framework.printProperties();
  }

  addFrameworkListener(listener: IFrameworkHandler): void {
    this.framework.addFrameworkListener(listener);
  }

  removeFrameworkListener(listener: IFrameworkHandler): void {
    this.framework.removeFrameworkListener(listener);
  }

  /**
   * Before addBundle there is nobody to listen to and the listener is dropped, not kept for later.
   */
  addBundleListener(listener: IBundleHandler): void {
    this.bundle?.addBundleListener(listener);
  }

  removeBundleListener(listener: IBundleHandler): void {
    this.bundle?.removeBundleListener(listener);
  }

  /**
   * Needs a leader that is already there; without one the listener is dropped. It is bound to that
   * leader, not to the totem.
   */
  addLeaderListener(listener: ILeaderHandler): void {
    this.getLeader()?.addLeaderListener(listener);
  }

  removeLeaderListener(listener: ILeaderHandler): void {
    this.getLeader()?.removeLeaderListener(listener);
  }

  /** Stops the pump and the updates of all leaders, not only its own. */
  suspend(): void {
    this.framework.suspend();
  }

  resume(): void {
    this.framework.resume();
  }

  /**
   * Holds up the whole framework, not just this bundle. A call of resume in the meantime ends the
   * pause early.
   */
  sleep(milliseconds: number): void {
    this.framework.sleep(milliseconds);
  }

  registerService(alias: string, service: Service): void {
    // Once may has agreed, the bundle is certain to be set.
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

  /**
   * A refusal leaves just a debug message. Nothing is thrown, so the caller doesn't learn that its
   * request was dropped.
   */
  private may(operation: string): boolean {
    if (!this.isActive()) this.logger.debug(`不能使用方法[${operation}]模块未注册或已停止！`);
    return this.isActive();
  }
}
