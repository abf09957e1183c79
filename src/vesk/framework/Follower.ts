import { Bundle } from './Bundle.ts';
import type { LeaderEvent, LeaderService } from './Leader.ts';
import type { TotemNotice } from './TotemNotice.ts';

/** A bundle that hears what its totem's leader passes on. */
export abstract class Follower extends Bundle {
  getNoticeList(): string[] {
    return [];
  }

  getServiceList(): LeaderService[] {
    return [];
  }

  abstract run(notice: TotemNotice): void;

  leaderHandle(_event: LeaderEvent): void {}
}
