import type { Bundle } from './Bundle.ts';
import { BundleContext } from './BundleContext.ts';
import type { BundleHeader, IBundleActivator } from './bundles.ts';
import type { Framework, FrameworkEvent } from './Framework.ts';
import { MethodTree, type Service } from './MethodTree.ts';

/** Starts each bundle as soon as everything that it needs is active. */
export class BundleManager {
  readonly services: MethodTree;
  private readonly framework: Framework;
  private readonly activators = new Map<string, IBundleActivator>();
  private readonly contexts = new Map<string, BundleContext>();
  private readonly active = new Map<string, Bundle>();
  private readonly starting = new Set<string>();
  private readonly bundles: Bundle[] = [];
  /** How many bundles need each one. */
  private readonly levels = new Map<string, number>();

  constructor(framework: Framework) {
    this.framework = framework;
    this.services = new MethodTree(framework.logger);
  }

  frameworkHandle(event: FrameworkEvent): void {
    const { logger, bundles, activators } = this.framework;
    if (event === 'frameworkStart') {
      logger.debug('系统启动中，分析模块依赖关系。');
      for (const { requireBundles } of bundles) {
        for (const name of requireBundles) this.levels.set(name, (this.levels.get(name) ?? 0) + 1);
      }
      return;
    }
    for (const { symbolicName, activator } of bundles) {
      logger.debug(`安装模块[${symbolicName}]`);
      const installed = new activators[activator]!();
      this.activators.set(symbolicName, installed);
      logger.debug(`模块安装成功！[${symbolicName}> ${installed.constructor.name}]${activator}`);
    }
    for (const symbolic of this.activators.keys()) if (!this.starting.has(symbolic)) this.startBundle(symbolic);
  }

  /** Starts a bundle, or leaves it waiting for what it needs. */
  startBundle(symbolic: string): void {
    const { logger } = this.framework;
    if (this.active.has(symbolic)) return;
    this.starting.add(symbolic);
    const missing = [...this.getRequireList(symbolic)].find((name) => !this.active.has(name));
    if (missing) {
      logger.debug(`模块的依赖项未激活，等待启动 [${symbolic}?${missing}(${this.levels.get(missing)})]`);
      return;
    }
    logger.debug(`模块启动中...[${symbolic}]`);
    this.activators.get(symbolic)!.start(this.getContext(symbolic));
  }

  /** Activates a bundle, and then whoever waited for it. */
  addBundle(bundle: Bundle, symbolic: string): void {
    if (!this.active.has(symbolic)) this.active.set(symbolic, bundle);
    this.bundles[bundle.bundleID] = bundle;
    this.framework.logger.info(`模块已激活！[(${bundle.bundleID})${symbolic}>${bundle}]`);
    bundle.start();
    for (const waiting of this.starting) if (!this.active.has(waiting)) this.startBundle(waiting);
  }

  getBundleById(id: number): Bundle | undefined {
    return this.bundles[id];
  }

  getBundles(): readonly Bundle[] {
    return this.bundles;
  }

  getBundleBySymbolic(symbolic: string): Bundle | undefined {
    return this.active.get(symbolic);
  }

  getHeaderBySymbolic(symbolic: string): BundleHeader | undefined {
    const header = this.framework.bundles.find(({ symbolicName }) => symbolicName === symbolic);
    if (!header) this.framework.logger.warn(`模块标签不存在！[${symbolic}]`);
    return header;
  }

  /** All that a bundle needs, each once, the needs of a need right behind it. */
  getRequireList(symbolic: string, seen = new Set<string>()): Set<string> {
    for (const name of this.getHeaderBySymbolic(symbolic)?.requireBundles ?? []) {
      if (seen.has(name)) continue;
      seen.add(name);
      this.getRequireList(name, seen);
    }
    return seen;
  }

  registerService(alias: string, service: Service, bundle: Bundle): void {
    const symbolic = bundle.context.symbolicName;
    const owner = this.services.getMethodOwner(alias);
    this.framework.logger.debug(
      owner === undefined
        ? `添加函数[${alias}?${symbolic}]`
        : `函数已存在!将被新的函数覆盖！[${alias}?${symbolic} -> ${owner}]`,
    );
    this.services.addMethod(alias, service, bundle.getTotem());
  }

  private getContext(symbolic: string): BundleContext {
    const context = this.contexts.get(symbolic) ?? new BundleContext(this.framework, symbolic);
    this.contexts.set(symbolic, context);
    return context;
  }
}
