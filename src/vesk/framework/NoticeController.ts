import type { TotemNotice } from './TotemNotice.ts';

/** Which totems hear which notices, and the notices that wait for the pump. */
export class NoticeController {
  private readonly listeners = new Map<string, string[]>();
  private readonly order: string[];
  private queue: TotemNotice[] = [];
  private next = 0;

  /** The totems of one name hear it in `order`: the data model stands before the screens that read it. */
  constructor(order: string[]) {
    this.order = order;
  }

  hasListener(name: string, totem: string): boolean {
    return this.getNoticeListener(name).includes(totem);
  }

  addServiceListener(name: string, totem: string): void {
    const totems = [...this.getNoticeListener(name), totem];
    this.listeners.set(
      name,
      totems.sort((a, b) => this.order.indexOf(a) - this.order.indexOf(b)),
    );
  }

  removeServiceListener(name: string, totem: string): void {
    this.listeners.set(
      name,
      this.getNoticeListener(name).filter((one) => one !== totem),
    );
  }

  getNoticeListener(name: string): readonly string[] {
    return this.listeners.get(name) ?? [];
  }

  pushNotice(notice: TotemNotice): void {
    this.queue.push(notice);
  }

  get queueLen(): number {
    return this.queue.length - this.next;
  }

  nextQueue(): TotemNotice | undefined {
    const notice = this.queue[this.next++];
    if (this.next >= this.queue.length) {
      this.queue = [];
      this.next = 0;
    }
    return notice;
  }
}
