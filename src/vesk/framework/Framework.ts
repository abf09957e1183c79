import { clock, stopwatch } from '#engine';
import { type ILogger, Logger } from '../tools/log/Logger.ts';
import { maskValue } from '../tools/log/mask.ts';
import { BundleManager } from './BundleManager.ts';
import { type Activators, type BundleHeader, bundlesWith } from './bundles.ts';
import { Caster } from './Caster.ts';
import { TotemManager } from './TotemManager.ts';

export type FrameworkEvent = 'frameworkStart' | 'frameworkBundleLoaded';

export interface IFrameworkHandler {
  frameworkHandle(event: FrameworkEvent): void;
}

/** How long the pump may work in one frame, in ms. The pass that crosses the line still runs to its end. */
const BUDGET = 17;
/** How often the leaders are updated, in ms. */
const UPDATE_SPACE = 30;

/** The ground that all bundles stand on: settings, the table of bundles, and the pump that carries their notices. */
export class Framework {
  private static me?: Framework;

  readonly logger: ILogger = Logger.getMe();
  readonly bundleManager = new BundleManager(this);
  readonly totemManager = new TotemManager(this);
  /** The names of all properties, in the order in which they were first set. */
  readonly propertyKeys: string[] = [];
  bundles: BundleHeader[] = [];
  activators: Activators = {};

  key = '';
  /** Debug mode. Like every switch, it is on only for the text "true". */
  isDebug = false;
  /** Traces every command, in debug mode. */
  cmdDebug = false;
  serverType = 'cpp';

  private readonly properties = new Map<string, unknown>();
  private readonly listeners = new Caster<FrameworkEvent>();
  private running = false;

  /** There is one framework a page, of the class that the first caller names. */
  static getInstance(runtime: new () => Framework = Framework): Framework {
    Framework.me ??= new runtime();
    return Framework.me;
  }

  constructor() {
    this.addFrameworkListener(this.bundleManager);
    this.addFrameworkListener(this.totemManager);
    clock.frameLoop(1, this, this.updateQueue);
  }

  /** Starts every bundle that has an activator. */
  start(activators: Activators): void {
    this.activators = activators;
    this.initializeFramework();
    this.resume();
  }

  protected initializeFramework(): void {
    const setting = (name: string, otherwise: string) => String(this.getProperty(`system.${name}`) || otherwise);
    this.key = setting('key', '');
    this.isDebug = this.getProperty('system.debug') === 'true';
    this.cmdDebug = this.getProperty('system.cmdDebug') === 'true';
    this.serverType = setting('type', 'cpp');
    Logger.getMe().level = setting('log', 'ALL');
    this.logger.info(
      `系统启动中...<env = ${setting('env', 'corvane.env')}, plugins = ${setting('plugins', 'plugins')}>`,
    );
    this.bundles = bundlesWith(this.activators);
    this.listeners.dispatch('frameworkStart');
    this.listeners.dispatch('frameworkBundleLoaded');
  }

  suspend(): void {
    this.running = false;
    clock.cancel(this, this.update);
    this.logger.debug('系统挂起！');
  }

  resume(): void {
    this.running = true;
    clock.loop(UPDATE_SPACE, this, this.update);
    this.logger.debug('系统恢复！');
  }

  sleep(milliseconds: number): void {
    this.suspend();
    this.logger.debug(`系统暂停[${milliseconds}ms]！`);
    clock.once(milliseconds, this, this.resume);
  }

  addFrameworkListener(listener: IFrameworkHandler): void {
    this.listeners.addListener(listener, listener.frameworkHandle);
  }

  removeFrameworkListener(listener: IFrameworkHandler): void {
    this.listeners.removeListener(listener);
  }

  getProperty(name: string): unknown {
    return this.properties.get(name);
  }

  setProperty(name: string, value: unknown): void {
    if ((this.properties.get(name) ?? undefined) !== undefined) this.logger.warn(`已存在属性[${name}]`);
    else if (!this.properties.has(name)) this.propertyKeys.push(name);
    this.properties.set(name, value);
    this.logger.debug(`设置属性：${name} = ${maskValue(name, value)}`);
  }

  setProperties(values: Record<string, unknown> = {}, prefix = ''): void {
    for (const [name, value] of Object.entries(values)) this.setProperty(prefix + name, value);
  }

  printProperties(): void {
    for (const [name, value] of this.properties) this.logger.debug(`${name} :\n\t${maskValue(name, value)}`);
  }

  /** The pump: every frame, services and notices in turns, until nothing waits or the budget is spent. */
  private updateQueue(): void {
    if (!this.running || !this.totemManager.isTotemAlreadyActived()) return;
    const { services } = this.bundleManager;
    const start = stopwatch();
    while ((services.queueLen || this.totemManager.queueLen) && stopwatch() - start < BUDGET) {
      services.nextQueue();
      this.totemManager.nextQueue();
    }
  }

  private update(): void {
    if (this.totemManager.isTotemAlreadyActived()) this.totemManager.updateLeaders();
  }
}
