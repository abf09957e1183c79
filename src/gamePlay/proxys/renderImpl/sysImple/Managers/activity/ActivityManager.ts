import { report } from '#engine';
import type { pbActiveSubValChange, singleActiveDetail } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { Session } from '../../notices.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ActGiftManager } from './ActGiftManager.ts';
import { ActivityCmd } from './ActivityCmd.ts';
import { ActTool } from './ActTool.ts';
import { ActCode, ActOperate, ActStatus, isShown } from './activityRules.ts';
import type { ActivityImpl } from './base/ActivityImpl.ts';

const reachesLevel = (id: number) => MyLogicData.getLevel() >= (ActTool.getControlTpl(id)?.level ?? Infinity);

/** Hears what the server says of events, and opens, feeds and closes the modules that show them. See the README. */
export class ActivityManager extends ManagerBase {
  static readonly ACT_STATUS_NOTICE = ActStatus.NOTICE;
  static readonly ACT_STATUS_OPEN = ActStatus.OPEN;
  static readonly ACT_STATUS_FUND_CLOSE = ActStatus.FUND_CLOSE;
  static readonly ACT_STATUS_CLOSE = ActStatus.CLOSE;

  /** The modules of each event, open or not. */
  readonly _id2Open = new Map<number, readonly ActivityImpl[]>();
  private readonly records = new Map<number, singleActiveDetail>();

  override initManager(): void {
    // it keeps what was bought, for all events
    ActGiftManager.getMe();
    this.listen(ActivityCmd.RECORDS, ({ singleDetail }) => singleDetail.forEach(this.takeStatus, this));
    this.listen(ActivityCmd.RECORD, this.takeRecord);
    this.listen(ActivityCmd.PROGRESS, this.takeProgress);
    this.listen(ActivityCmd.OPERATE, ({ operate, retCode }) => {
      // a battle that begins speaks for itself, and nothing was claimed by it
      if (operate !== ActOperate.BATTLE || retCode !== ActCode.DONE)
        SendMsgTools.msgByOper(ActivityCmd.OPERATE, retCode);
    });
    this.listen(UINotice.MASTER_LEVEL_CHANGE, this.levelChanged);
    this.listen(Session.OFF_LINE, this.closeAll);
  }

  register(id: number, module: ActivityImpl): void {
    this._id2Open.set(id, [...this.modulesOf(id), module]);
  }

  modulesOf(id: number): readonly ActivityImpl[] {
    return this._id2Open.get(id) ?? [];
  }

  /** Whether the player can take part in an event now. */
  isActOpen(id: number): boolean {
    return this.modulesOf(id).some(({ open }) => open);
  }

  /** The last that was said of an event. */
  getActivityInfoByID(id: number): singleActiveDetail | undefined {
    return this.records.get(id);
  }

  private takeStatus(record: singleActiveDetail): void {
    const id = record.activeID;
    if (!ActTool.getControlTpl(id)) return;
    this.records.set(id, record);
    this.visit(id, (module) => {
      module.tellEnd(() => {
        module.state = isShown(record.status);
        module.info = record;
        module.open = module.state && reachesLevel(id);
        module.takeRecord();
      });
    });
  }

  private takeRecord(record: singleActiveDetail): void {
    this.records.set(record.activeID, record);
    this.visit(record.activeID, (module) => {
      if (!module.state) return;
      module.info = record;
      module.takeRecord();
    });
  }

  private takeProgress(delta: pbActiveSubValChange): void {
    this.visit(delta.activeID, (module) => {
      if (module.state) module.actionUpdate(delta);
      module.refresh();
    });
  }

  /** A level opens events, and never closes one. */
  private levelChanged(): void {
    for (const id of this._id2Open.keys()) {
      this.visit(id, (module) => {
        if (!module.state) return;
        if (module.open || !reachesLevel(id)) return module.refresh();
        module.open = true;
        module.takeRecord();
      });
    }
  }

  /** Which of them still run, the next login will tell. */
  private closeAll(): void {
    for (const id of this._id2Open.keys()) {
      this.visit(id, (module) => {
        module.state = false;
        if (module.open) module.open = false;
      });
    }
  }

  /** One event that fails doesn't keep the others shut. */
  private visit(id: number, act: (module: ActivityImpl) => void): void {
    for (const module of this.modulesOf(id)) {
      try {
        act(module);
      } catch (error) {
        report(error, `the event ${id}`);
      }
    }
  }
}
