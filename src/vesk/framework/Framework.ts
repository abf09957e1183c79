import { clock, stopwatch } from '#engine';
import { BytesUtil } from '../tools/bytes/BytesUtil.ts';
import { type ILogger, Logger } from '../tools/log/Logger.ts';
import { maskValue } from '../tools/log/mask.ts';
import { BundleContext } from './BundleContext.ts';
import type { BundleHeader } from './BundleHeader.ts';
import { BundleManager } from './BundleManager.ts';
import { type Activators, tableOf } from './bundles.ts';
import { Caster } from './Caster.ts';
import { type BundleTable, FrameworkEnvConfiger } from './FrameworkEnvConfiger.ts';
import { TotemManager } from './TotemManager.ts';

export type FrameworkEvent = 'frameworkStart' | 'frameworkBundleLoaded';

export interface IFrameworkHandler {
  frameworkHandle(event: FrameworkEvent): void;
}

/** How long the pump may work in one frame, in ms. The pass that crosses the line still runs to its end. */
const BUDGET = 17;

/** The ground that all bundles stand on: settings, the table of bundles, and the pump that carries their notices. */
export class Framework {
  private static me?: Framework;

  readonly logger: ILogger = Logger.getMe();
  readonly bundleManager = new BundleManager(this);
  readonly totemManager = new TotemManager(this);
  /** The names of all properties, in the order in which they were first set. */
  readonly propertyKeys: string[] = [];
  /** The hold on the framework of whoever is no bundle. It looks things up, and sends nothing. */
  readonly systemContext = new BundleContext(this, '');
  /** How often the leaders are updated, in ms; 0 is never. */
  readonly updateSpace: number;
  /** The table of bundles, by their symbolic names. */
  symbolics: ReadonlyMap<string, BundleHeader> = new Map();
  firstTotem?: string;
  activators: Activators = {};

  key = '';
  /** Debug mode. Like every switch, it is on only for the text "true". */
  isDebug = false;
  /** Traces every command, in debug mode. */
  cmdDebug = false;
  serverType = 'cpp';
  pathPlugins = 'plugins';
  /** What the table of bundles is called in messages. */
  pathEnv = 'corvane.env';

  private readonly properties = new Map<string, unknown>();
  private readonly listeners = new Caster<FrameworkEvent>();
  private running = false;

  /** There is one framework a page, of the class that the first caller names. */
  static getInstance(runtime: new () => Framework = Framework): Framework {
    Framework.me ??= new runtime();
    return Framework.me;
  }

  constructor(updateSpace = 30) {
    this.updateSpace = updateSpace;
    this.addFrameworkListener(this.bundleManager);
    this.addFrameworkListener(this.totemManager);
    clock.frameLoop(1, this, this.updateQueue);
  }

  /** Starts every bundle that has an activator. */
  start(activators: Activators, table = tableOf(activators)): void {
    this.activators = activators;
    this.initializeFramework(table);
    this.resume();
  }

  protected initializeFramework(table: BundleTable): void {
    const setting = (name: string, otherwise: string) => String(this.getProperty(`system.${name}`) || otherwise);
    this.key = setting('key', '');
    this.isDebug = this.getProperty('system.debug') === 'true';
    this.cmdDebug = this.getProperty('system.cmdDebug') === 'true';
    this.serverType = setting('type', 'cpp');
    this.pathPlugins = setting('plugins', 'plugins');
    this.pathEnv = setting('env', 'corvane.env');
    Logger.getMe().level = setting('log', 'ALL');
    Logger.getMe().isDebug = this.isDebug;
    BytesUtil.isDebug = this.isDebug;
    this.logger.info(`系统启动中...<env = ${this.pathEnv}, plugins = ${this.pathPlugins}>`);
    const env: FrameworkEnvConfiger = new FrameworkEnvConfiger(
      () => this.envParsed(env),
      (code, message) => this.logger.fatal(`配置时出错 [${code}:${message}]`),
    );
    env.load(this.pathEnv, table);
  }

  private envParsed({ firstTotem, symbolics }: FrameworkEnvConfiger): void {
    this.firstTotem = firstTotem;
    this.symbolics = symbolics;
    if (!firstTotem) {
      this.logger.fatal(`错误的配置文件！没有指定启动图腾！${this.pathEnv}`);
      return;
    }
    this.logger.info(`系统环境配置完成. 启动图腾：[${firstTotem}]`);
    this.dispatchFrameworkEvent('frameworkStart');
    this.dispatchFrameworkEvent('frameworkBundleLoaded');
  }

  suspend(): void {
    this.running = false;
    clock.cancel(this, this.update);
    this.logger.debug('系统挂起！');
  }

  resume(): void {
    this.running = true;
    if (this.updateSpace > 0) clock.loop(this.updateSpace, this, this.update);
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

  dispatchFrameworkEvent(event: FrameworkEvent): void {
    this.listeners.dispatch(event);
  }

  getProperties(): ReadonlyMap<string, unknown> {
    return this.properties;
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
