/*
 * Holds the life cycle that the units of the client share. Adding a bundle to its context leads to
 * start, which passes through STARTING to ACTIVE by way of initializeBundle. Changes of state go
 * through setState, which tells the bundle's listeners. What the bundle knows of its header, the
 * properties and the logger it asks of its context.
 */
import { AbstractTracker } from '../tools/AbstractTracker.ts';
import type { ILogger } from '../tools/log/Logger.ts';
import type { BundleContext } from './BundleContext.ts';
import type { BundleHeader } from './BundleHeader.ts';
import { Caster } from './Caster.ts';
import type { Framework } from './Framework.ts';

type BundleState = 'INSTALLED' | 'STARTING' | 'ACTIVE' | 'STOPPING' | 'DEAD' | 'RESOLVED' | 'UNINSTALLED';

export interface BundleEvent {
  type: string;
  bundle: Bundle;
}

export interface IBundleHandler {
  handle(event: BundleEvent): void;
}

/** One unit of the client, such as the connection or the login, with its state and its way to the others. */
export abstract class Bundle {
  /**
   * Shared by all bundles, so that no two get the same id. Ids start at 0, and BundleManager uses
   * them as array indexes.
   */
  private static count = 0;

  readonly context: BundleContext;
  /** Counts the bundles in the order in which they were created. */
  readonly bundleID: number = Bundle.count++;
  private state: BundleState = 'INSTALLED';
  private readonly bundleListeners = new Caster<BundleEvent>();

  constructor(context: BundleContext) {
    AbstractTracker.abstract(this, Bundle);
    this.context = context;
  }

  get framework(): Framework {
    return this.context.framework;
  }

  get logger(): ILogger {
    return this.framework.logger;
  }

  getHeader(): BundleHeader {
    return this.context.getHeader();
  }

  getTotem(): string {
    return this.getHeader().totem;
  }

  getSymbolicName(): string {
    return this.getHeader().symbolicName;
  }

  getName(): string {
    return this.getHeader().name;
  }

  getRequireBundles(): readonly string[] {
    return this.getHeader().requireBundles;
  }

  getProperty(name: string): unknown {
    return this.context.getProperty(name);
  }

  getProperties(): ReadonlyMap<string, unknown> {
    return this.context.getProperties();
  }

  getPropertyKeys(): readonly string[] {
    return this.context.getPropertyKeys();
  }

  getState(): BundleState {
    return this.state;
  }

  isDead(): boolean {
    return this.state === 'DEAD';
  }

  isLeader(): boolean {
    return false;
  }

  /**
   * Does nothing to an active bundle. From any other state, DEAD included, it goes through the
   * start again.
   */
  start(): BundleState {
    if (this.state !== 'ACTIVE') {
      this.setState('STARTING');
      this.initializeBundle();
    }
    // Read afresh, since an override of initializeBundle may not have reached ACTIVE yet.
    return this.state;
  }

  stop(): BundleState {
    return this.setState('STOPPING');
  }

  /**
   * Passes through RESOLVED to UNINSTALLED, so listeners hear of both, in that order.
   */
  uninstall(): BundleState {
    if (this.state !== 'RESOLVED') {
      this.setState('RESOLVED');
      this.dispose();
    }
    return this.state;
  }

  dispose(): BundleState {
    return this.setState('UNINSTALLED');
  }

  /**
   * Only this state makes BundleContext refuse calls and notices; a bundle that is merely STOPPING
   * can still send.
   */
  die(): BundleState {
    return this.setState('DEAD');
  }

  addBundleListener(listener: IBundleHandler): void {
    this.bundleListeners.addListener(listener, listener.handle);
  }

  removeBundleListener(listener: IBundleHandler): void {
    this.bundleListeners.removeListener(listener);
  }

  dispatchBundleEvent(event: BundleEvent): void {
    this.bundleListeners.dispatch(event);
  }

  toString(): string {
    return this.constructor.name;
  }

  /**
   * An override has to call this in the end, or the bundle stays at STARTING and STARTED is not
   * announced.
   */
  protected initializeBundle(): void {
    this.setState('ACTIVE');
  }

  /**
   * Setting the same state again announces nothing. The field changes before the dispatch, so a
   * listener that asks getState sees the new state. Two states go out under other names: ACTIVE as
   * STARTED and DEAD as STOPPED, while STOPPING, for one, keeps its own.
   */
  private setState(state: BundleState): BundleState {
    if (state !== this.state) {
      this.state = state;
      const type = state === 'ACTIVE' ? 'STARTED' : state === 'DEAD' ? 'STOPPED' : state;
      this.dispatchBundleEvent({ type, bundle: this });
    }
    return state;
  }
}
