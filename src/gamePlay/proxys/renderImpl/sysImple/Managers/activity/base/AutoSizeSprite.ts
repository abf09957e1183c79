import { clock, Script, type Sprite } from '#engine';

/** Keeps its owner's foot as far above that of another node as in the layout, whatever becomes of either. */
export class AutoSizeSprite extends Script {
  /** The other node: the owner's parent, unless it is set. */
  relation: Sprite | null = null;
  /** How high the owner may get; -1 for any height. */
  maxHeight = -1;
  /** How high the other node was in the layout. */
  orRelationHeight = 0;

  private gap = 0;
  private top = 0;
  private height = 0;

  override onAwake(): void {
    this.relation ??= this.owner.parent;
    if (!this.relation) return;
    this.orRelationHeight = this.relation.height;
    this.measure();
    this.relation.on('resize', this, this.fit);
    this.owner.on('resize', this, this.resized);
  }

  override onEnable(): void {
    this.fit();
    clock.frameLoop(1, this, this.watch);
  }

  override onDisable(): void {
    clock.cancelAll(this);
  }

  /** How much room there is below the owner. */
  private measure(): void {
    this.top = this.ownerTop;
    this.height = this.owner.height;
    this.gap = this.relation!.height - this.top - this.height;
  }

  /** Where the owner begins, as the other node sees it. */
  private get ownerTop(): number {
    return this.owner.toNode({ x: 0, y: 0 }, this.relation!).y;
  }

  private fit(): void {
    const { owner, relation, gap, maxHeight } = this;
    if (!relation) return;
    this.top = this.ownerTop;
    const height = relation.height - this.top - gap;
    this.height = maxHeight > 0 ? Math.min(height, maxHeight) : height;
    owner.height = this.height;
  }

  /** Somebody gave it another height: that is the one from the layout from now on. */
  private resized(): void {
    if (this.owner.height !== this.height) this.measure();
  }

  /** Nobody says when a node moves. */
  private watch(): void {
    if (this.relation && this.ownerTop !== this.top) this.fit();
  }
}
