/*
 * Brings bundles together into totems and delivers notices to the leaders. At the start of the
 * framework it notes which bundles each totem needs and suspends everything; each bundle that
 * reports in is ticked off, and the last one resumes the framework. What a leader's merged lists
 * hold is registered under the totem, so a change of leader has to take the old entries out and
 * put the new ones in. From then on the pump draws waiting notices one at a time, and
 * `updateLeaders` also finds dead leaders and replaces them.
 */
import { report } from '#engine';
import type { Bundle } from './Bundle.ts';
import type { Follower } from './Follower.ts';
import type { Framework, FrameworkEvent } from './Framework.ts';
import type { Leader } from './Leader.ts';
import { NoticeController } from './NoticeController.ts';
import { AT_ONCE, type TotemNotice } from './TotemNotice.ts';

/** Knows who leads each totem, and lets nothing run before every totem is complete. */
export class TotemManager {
  private readonly framework: Framework;
  private notices = new NoticeController([]);
  private readonly leaders = new Map<string, Leader>();
  /** All leaders that came for a totem, the highest level first. */
  private readonly candidates = new Map<string, Leader[]>();
  private readonly waitingFollowers = new Set<Follower>();
  /** The bundles that each totem still waits for. */
  private readonly awaited = new Map<string, Set<string>>();
  private actived = false;

  constructor(framework: Framework) {
    this.framework = framework;
  }

  frameworkHandle(event: FrameworkEvent): void {
    if (event !== 'frameworkStart') return;
    this.framework.logger.info('系统启动中，建立图腾。挂起所有事务。');
    this.framework.suspend();
    for (const { totem, symbolicName } of this.framework.symbolics.values()) {
      this.awaited.set(totem, (this.awaited.get(totem) ?? new Set()).add(symbolicName));
    }
    // A totem's key stands where its first bundle stands in the table, which fixes the order of
    // hearing. The new controller has no listeners and no queue, so whatever was registered before
    // this point is gone.
    this.notices = new NoticeController([...this.awaited.keys()]);
  }

  /** A bundle has started: it leads its totem or follows. */
  updateTotemBundles(bundle: Bundle): void {
    const totem = bundle.getTotem();
    if (bundle.isLeader()) {
      // The sort is stable, so of equal levels the earlier comes first. The list is stored before
      // a leader is chosen, because `succeed` looks the leader up in it.
      const candidates = [...(this.candidates.get(totem) ?? []), bundle as Leader];
      this.candidates.set(
        totem,
        candidates.sort((a, b) => b.level - a.level),
      );
      this.changeTotemLeader(totem, bundle as Leader);
    } else {
      const leader = this.leaders.get(totem);
      if (leader) leader.addFollower(bundle as Follower);
      else this.waitingFollowers.add(bundle as Follower);
    }
    // Ticked off after it has joined, since the last bundle makes `checkReady` resume the
    // framework within this call.
    this.awaited.get(totem)?.delete(bundle.context.symbolicName);
    this.checkReady();
  }

  /**
   * The first leader to come takes the totem, whatever its level. After that it takes a strictly
   * higher one to displace it: 5 displaces 0, but a second 5 just remains a candidate.
   */
  changeTotemLeader(totem: string, candidate: Leader): void {
    const leader = this.leaders.get(totem);
    const { logger } = this.framework;
    if (!leader) {
      logger.debug(`图腾leader设置[${totem}(to:${candidate.bundleID}?${candidate.level})]`);
      this.leaders.set(totem, candidate);
      // The followers join before `register`, which reads the lists that joining has merged.
      for (const follower of this.waitingFollowers) {
        if (follower.getTotem() !== totem) continue;
        this.waitingFollowers.delete(follower);
        candidate.addFollower(follower);
      }
      this.register(totem, candidate);
    } else if (leader.level < candidate.level) this.replaceLeader(totem, leader, candidate);
  }

  getLeaderByTotem(totem: string): Leader | undefined {
    return this.leaders.get(totem);
  }

  isTotemAlreadyActived(): boolean {
    return this.actived;
  }

  registerNotice(name: string, totem: string): void {
    // Two followers that want the same notice can put its name into the merged list twice. Without
    // this check the totem would hear each such notice twice.
    const known = this.notices.hasListener(name, totem);
    this.framework.logger.debug(`${known ? '重复注册消息接收！' : '注册接收消息'}[${name}->${totem}]`);
    if (!known) this.notices.addServiceListener(name, totem);
  }

  removeNotice(name: string, totem: string): void {
    if (!this.notices.hasListener(name, totem)) return;
    this.framework.logger.debug(`删除接收消息[${name}->${totem}]`);
    this.notices.removeServiceListener(name, totem);
  }

  sendTotemNotice(notice: TotemNotice): void {
    // This path doesn't look at `actived`: a notice at level 0 is delivered even while totems are
    // incomplete.
    if (notice.level === AT_ONCE) this.executeNotice(notice);
    else this.notices.pushNotice(notice);
  }

  /** Hands a notice to each totem that listens for it. Once all have heard it, the sender learns of the first failure. */
  executeNotice(notice: TotemNotice): void {
    const errors: unknown[] = [];
    for (const totem of this.notices.getNoticeListener(notice.name)) {
      try {
        this.leaders.get(totem)?.execute(notice);
      } catch (error) {
        // `push` gives the new length, so the first error is kept for the sender and the later
        // ones are reported here, as a call can throw just one.
        if (errors.push(error) > 1) report(error, `"${notice.name}" at "${totem}"`);
      }
    }
    if (errors.length) throw errors[0];
  }

  get queueLen(): number {
    return this.notices.queueLen;
  }

  /** One step of the pump: one notice. */
  nextQueue(): void {
    // Until all totems are complete nothing is taken out, so early notices keep their order.
    const notice = this.actived ? this.notices.nextQueue() : undefined;
    if (!notice) return;
    try {
      this.executeNotice(notice);
    } catch (error) {
      report(error, `the notice "${notice.name}"`);
    }
  }

  updateLeaders(): void {
    // Walks a copy, because `succeed` changes the map on the way. A successor that is already
    // active gets its update in this same pass.
    for (const [totem, leader] of [...this.leaders]) {
      const alive = leader.isDead() ? this.succeed(totem, leader) : leader;
      if (alive?.getState() !== 'ACTIVE') continue;
      try {
        alive.update();
      } catch (error) {
        report(error, `the update of "${totem}"`);
      }
    }
  }

  /** The next candidate takes the place of a dead leader; without one the totem is deaf from now on. */
  private succeed(totem: string, dead: Leader): Leader | undefined {
    const candidates = this.candidates.get(totem)!;
    // With levels 5, 3 and 0, the death of 5 gives the totem to 3. Dead candidates stay in the
    // list; if 3 is dead too, the next pass moves on to 0.
    const next = candidates[candidates.indexOf(dead) + 1];
    if (next) this.replaceLeader(totem, dead, next);
    else this.leaders.delete(totem);
    return next;
  }

  private replaceLeader(totem: string, from: Leader, to: Leader): void {
    this.framework.logger.debug(
      `图腾leader改变[${totem}(from:${from.bundleID}?${from.level} ,to:${to.bundleID}?${to.level})]`,
    );
    // Has to come before the followers move: each one that leaves shrinks the old leader's lists,
    // and its names would no longer be found here.
    for (const name of from.getNoticeList()) this.removeNotice(name, totem);
    for (const { alias, service } of from.getServiceList()) {
      this.framework.bundleManager.removeService(alias, service);
    }
    this.leaders.set(totem, to);
    // The copy is needed because `removeFollower` splices the very array that `getFollowers`
    // returns.
    for (const follower of [...from.getFollowers()]) to.addFollower(from.removeFollower(follower));
    this.register(totem, to);
  }

  private register(totem: string, leader: Leader): void {
    for (const name of leader.getNoticeList()) this.registerNotice(name, totem);
    for (const { alias, service } of leader.getServiceList()) {
      this.framework.bundleManager.registerService(alias, service, leader);
    }
  }

  private checkReady(): void {
    const { logger } = this.framework;
    // Stops at the first totem that still lacks a bundle, so a complete one behind it is reported
    // by a later call.
    for (const [totem, bundles] of this.awaited) {
      if (bundles.size) return;
      logger.debug(`图腾[${totem}]已创建完成！`);
      if (!this.leaders.has(totem)) logger.info(`图腾[${totem}]没有Leader！`);
      this.awaited.delete(totem);
    }
    this.actived = true;
    logger.info('图腾群族准备完成，系统开始运行。');
    this.framework.resume();
  }
}
