import type { TotemNotice } from '#vesk/framework/TotemNotice';

/** What fans out to the feature managers everything that reaches the render leader. */
export interface ILeaderProxy {
  /** A notice of the framework, such as a server's message. */
  execute(notice: TotemNotice): void;
  /** A call of the client itself: everybody has heard it when this returns. */
  commandHandler(name: string, body?: unknown, type?: string): void;
}

/** Hears what it has registered for. */
export interface INoticeFollower {
  exeNotice(notice: TotemNotice): void;
}
