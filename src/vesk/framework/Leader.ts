/*
 * Gathers a totem's followers behind one bundle, so that `TotemManager` deals with a single list
 * of notices and a single list of services. When a follower joins or leaves, both lists and the
 * routing from notice to followers are built anew. `TotemManager` registers what the lists hold
 * and calls `execute` with what arrives, which passes it on by name. The bundle also listens to
 * itself and turns its own start and stop into leader events.
 */
import { AbstractTracker } from '../tools/AbstractTracker.ts';
import { Bundle, type BundleEvent } from './Bundle.ts';
import type { BundleContext } from './BundleContext.ts';
import { Caster } from './Caster.ts';
import type { Follower } from './Follower.ts';
import type { Service } from './MethodTree.ts';
import { TotemNotice } from './TotemNotice.ts';

export interface LeaderService {
  alias: string;
  service: Service;
}

export interface LeaderEvent {
  type: 'FOLLOWER_ADDED' | 'FOLLOWER_REMOVED' | 'ACTIVED' | 'DIEING';
  leader: Leader;
}

export interface ILeaderHandler {
  leaderHandle(event: LeaderEvent): void;
}

/** The bundle that speaks and hears for its totem. */
export abstract class Leader extends Bundle {
  /** The highest level leads the totem. */
  readonly level: number;
  private readonly followers: Follower[] = [];
  private readonly leaderListeners = new Caster<LeaderEvent>();
  private notices: string[];
  private services: LeaderService[];
  private noticeFollowers = new Map<string, Follower[]>();

  /**
   * The two list getters run in here, before the fields of a subclass are set, so an override
   * can't rely on those fields.
   */
  constructor(context: BundleContext, level = 0) {
    super(context);
    AbstractTracker.abstract(this, Leader);
    this.level = level;
    this.notices = this.getLeaderNoticeList();
    this.services = this.getLeaderSerivceList();
    this.addBundleListener(this);
  }

  /** The notices that this class wants. */
  getLeaderNoticeList(): string[] {
    return [];
  }

  /**
   * `mergeLists` pushes the followers' services into the array returned here, so an override has
   * to build a new one on each call.
   */
  getLeaderSerivceList(): LeaderService[] {
    return [];
  }

  /** Runs as soon as the leader is active; others may not have their leaders yet. */
  initializeLeader(): void {}

  /** Called every 30 ms once all totems are complete. */
  update(): void {}

  /** Receives the notices of its totem. */
  execute(notice: TotemNotice): void {
    // Followers run in the order in which they joined. One that throws keeps the notice from those
    // behind it in this totem.
    for (const follower of this.noticeFollowers.get(notice.name) ?? []) follower.run(notice);
  }

  /** Tells all totems that listen for `name`: within this call at level 0, else in a later pass of the pump. */
  send(name: string, body?: unknown, type = '', level = 2): void {
    if (this.isDead()) this.logger.debug('不能使用方法[send]模块已停止！');
    else this.context.sendNotice(new TotemNotice(name, body, type, this.getTotem(), level));
  }

  override isLeader(): boolean {
    return true;
  }

  getNoticeList(): readonly string[] {
    return this.notices;
  }

  getServiceList(): readonly LeaderService[] {
    return this.services;
  }

  getFollowers(): readonly Follower[] {
    return this.followers;
  }

  hasFollower(bundle: Follower): boolean {
    return this.followers.includes(bundle);
  }

  addFollower(bundle: Follower): Follower {
    if (!this.hasFollower(bundle)) {
      this.followers.push(bundle);
      this.addLeaderListener(bundle);
      this.mergeLists();
    }
    return bundle;
  }

  removeFollower(bundle: Follower): Follower {
    if (this.hasFollower(bundle)) {
      this.removeLeaderListener(bundle);
      this.followers.splice(this.followers.indexOf(bundle), 1);
      this.mergeLists();
    }
    return bundle;
  }

  addLeaderListener(listener: ILeaderHandler): void {
    // The event goes out after the listener is in, so a newcomer also hears of its own arrival.
    this.leaderListeners.addListener(listener, listener.leaderHandle);
    this.dispatchLeaderEvent('FOLLOWER_ADDED');
  }

  removeLeaderListener(listener: ILeaderHandler): void {
    this.leaderListeners.removeListener(listener);
    this.dispatchLeaderEvent('FOLLOWER_REMOVED');
  }

  /** Its own events as a bundle. */
  handle(event: BundleEvent): void {
    if (event.type === 'STARTED') this.dispatchLeaderEvent('ACTIVED');
    if (event.type === 'STOPPED') this.dispatchLeaderEvent('DIEING');
  }

  protected override initializeBundle(): void {
    super.initializeBundle();
    this.initializeLeader();
  }

  private dispatchLeaderEvent(type: LeaderEvent['type']): void {
    this.leaderListeners.dispatch({ type, leader: this });
  }

  /**
   * The leader's own notices come first and aren't repeated for a follower: with `['a']` of its
   * own and a follower that wants `['a', 'b']`, the list is `['a', 'b']`, and the follower is
   * routed both. A service alias stays with whoever brings it first, the leader before its
   * followers.
   */
  private mergeLists(): void {
    const own = this.getLeaderNoticeList();
    this.notices = [...own];
    this.services = this.getLeaderSerivceList();
    this.noticeFollowers = new Map();
    for (const follower of this.followers) {
      for (const name of follower.getNoticeList()) {
        this.noticeFollowers.set(name, [...(this.noticeFollowers.get(name) ?? []), follower]);
        if (!own.includes(name)) this.notices.push(name);
      }
      for (const one of follower.getServiceList()) {
        if (this.services.some(({ alias }) => alias === one.alias)) {
          this.logger.warn(`函数重复注册！[${one.alias}@${this}]`);
        } else this.services.push(one);
      }
    }
  }
}
