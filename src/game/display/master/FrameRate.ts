import { clock, Label, loader } from '#engine';

/** Tells developers how many frames the last second had, and how much is still being loaded. */
export class FrameRate extends Label {
  private frame = clock.frame;

  constructor() {
    super();
    Object.assign(this, { color: '#7bf6c1', stroke: 3, fontSize: 18, x: 10, y: 34 });
    clock.loop(1000, this, this.show);
  }

  private show(): void {
    this.text = `${clock.frame - this.frame} 帧/秒，${loader.pending} 个资源加载中`;
    this.frame = clock.frame;
  }
}
