/*
 * Brings the bundles up in the order of their needs, whatever their order in the table. At
 * frameworkStart it counts the needs; at frameworkBundleLoaded it makes the activators and tries
 * to start each bundle. An activator receives a context and hands its bundle back through
 * BundleContext.addBundle, which ends in addBundle here. That marks the bundle as active and tries
 * those still waiting again, so one start can set off a whole chain.
 */
import type { Bundle } from './Bundle.ts';
import { BundleContext } from './BundleContext.ts';
import type { BundleHeader } from './BundleHeader.ts';
import type { IBundleActivator } from './bundles.ts';
import type { Framework, FrameworkEvent } from './Framework.ts';
import { MethodTree, type Service } from './MethodTree.ts';

/** Starts each bundle as soon as everything that it needs is active. */
export class BundleManager {
  readonly services: MethodTree;
  private readonly framework: Framework;
  private readonly activators = new Map<string, IBundleActivator>();
  private readonly contexts = new Map<string, BundleContext>();
  /**
   * Being listed here is what counts as a need fulfilled.
   */
  private readonly active = new Map<string, Bundle>();
  /**
   * Names whose start was asked for. They stay after the start, so whoever goes through them has
   * to skip the active ones.
   */
  private readonly starting = new Set<string>();
  /**
   * Indexed by bundleID, so a bundle that was created but not yet added leaves a gap.
   */
  private readonly bundles: Bundle[] = [];
  /** How many bundles need each one. */
  private readonly levels = new Map<string, number>();

  constructor(framework: Framework) {
    this.framework = framework;
    // Framework declares its logger before its bundleManager, so the logger is already set here;
    // the order of those two fields matters.
    this.services = new MethodTree(framework.logger);
  }

  frameworkHandle(event: FrameworkEvent): void {
    const { logger, symbolics } = this.framework;
    if (event === 'frameworkStart') {
      logger.debug('系统启动中，分析模块依赖关系。');
      for (const header of symbolics.values()) {
        // Counts direct needs only: if two bundles list a third, its count is 2. The number serves
        // the message about waiting in startBundle.
        for (const name of header.require) this.levels.set(name, (this.levels.get(name) ?? 0) + 1);
      }
      return;
    }
    // All activators are made before any bundle starts, so a missing one throws while nothing is
    // running yet.
    for (const symbolic of symbolics.keys()) {
      logger.debug(`安装模块[${symbolic}]`);
      this.installActivator(symbolic);
    }
    for (const symbolic of this.activators.keys()) if (!this.starting.has(symbolic)) this.startBundle(symbolic);
  }

  /** Makes a bundle's activator, once. */
  installActivator(symbolic: string): void {
    const { logger, activators } = this.framework;
    const header = this.getHeaderBySymbolic(symbolic);
    if (!header || this.activators.has(symbolic)) return;
    const Activator = activators[header.activator];
    if (!Activator) throw new Error(`the bundle "${symbolic}" has no activator "${header.activator}"`);
    this.activators.set(symbolic, new Activator());
    logger.debug(`模块安装成功！[${symbolic}> ${Activator.name}]${header.activator}`);
  }

  /** Starts a bundle, or leaves it waiting for what it needs. */
  startBundle(symbolic: string): void {
    const { logger } = this.framework;
    if (this.active.has(symbolic)) return;
    this.starting.add(symbolic);
    // The needs of needs count too. In a ring of needs a bundle finds its own name in the list and
    // waits for good, so the table must not contain one.
    const missing = [...this.getRequireList(symbolic)].find((name) => !this.active.has(name));
    if (missing) {
      logger.debug(`模块的依赖项未激活，等待启动 [${symbolic}?${missing}(${this.levels.get(missing)})]`);
      return;
    }
    logger.debug(`模块启动中...[${symbolic}]`);
    // The activator is expected to add its bundle before it returns. Until then the name isn't
    // active, and each bundle added in between calls start on it again.
    this.activators.get(symbolic)!.start(this.getContext(symbolic));
  }

  /** Activates a bundle, and then whoever waited for it. */
  addBundle(bundle: Bundle, symbolic: string): void {
    // The first bundle under a name keeps it; a later one is still filed by its id and started.
    if (!this.active.has(symbolic)) this.active.set(symbolic, bundle);
    this.bundles[bundle.bundleID] = bundle;
    this.framework.logger.info(`模块已激活！[(${bundle.bundleID})${symbolic}>${bundle}]`);
    bundle.start();
    // Runs after bundle.start, so that those who waited find it started. The calls nest: if B
    // needs A and C needs B, adding A starts B, and adding B starts C within that. The check for
    // each name keeps the outer loop from starting C again.
    for (const waiting of this.starting) if (!this.active.has(waiting)) this.startBundle(waiting);
  }

  getBundleById(id: number): Bundle | undefined {
    return this.bundles[id];
  }

  getContextById(id: number): BundleContext | undefined {
    return this.bundles[id]?.context;
  }

  getBundles(): readonly Bundle[] {
    return this.bundles;
  }

  getBundleBySymbolic(symbolic: string): Bundle | undefined {
    return this.active.get(symbolic);
  }

  getBundlesBySymbolic(symbolic: string): Bundle[] {
    const bundle = this.active.get(symbolic);
    return bundle ? [bundle] : [];
  }

  getHeaderBySymbolic(symbolic: string): BundleHeader | undefined {
    const header = this.framework.symbolics.get(symbolic);
    if (!header) this.framework.logger.warn(`模块标签不存在！[${symbolic}]`);
    return header;
  }

  /** All that a bundle needs, each once, the needs of a need right behind it. */
  getRequireList(symbolic: string, seen = new Set<string>()): Set<string> {
    for (const name of this.getHeaderBySymbolic(symbolic)?.require ?? []) {
      if (seen.has(name)) continue;
      // Noted before going deeper, or a ring of needs would recurse without end. If A needs B and
      // C, and B needs D, the list for A is B, D, C.
      seen.add(name);
      this.getRequireList(name, seen);
    }
    return seen;
  }

  /**
   * An alias already in use is logged, not refused. The function is filed under the bundle's
   * totem, while the message names its symbolic name.
   */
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

  /** Only who knows the function can take it away. */
  removeService(alias: string, service: Service): void {
    this.services.removeMethod(alias, service);
  }

  /**
   * One context per name, so an activator started again gets the same one as before.
   */
  private getContext(symbolic: string): BundleContext {
    const context = this.contexts.get(symbolic) ?? new BundleContext(this.framework, symbolic);
    this.contexts.set(symbolic, context);
    return context;
  }
}
