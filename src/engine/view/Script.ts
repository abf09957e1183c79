import type { Control } from '../controls/Control.ts';
import { stage } from '../display/Stage.ts';
import type { Touch } from '../input/Touch.ts';

/**
 * A small behaviour that layouts and code attach to a control. Its settings are its fields.
 *
 *     class Glow extends Script { color = 3; override onEnable() { … } }
 *     button.addScript(Glow, { color: 5 });
 *
 * It wakes once: in a layout when all of that has been built, otherwise at once.
 */
export class Script {
  owner!: Control;
  private enabled = false;

  onAwake(): void {}
  /** Its owner has entered the stage, or has left it. */
  onEnable(): void {}
  onDisable(): void {}
  /** The owner was pressed, and the pointer left it. */
  onPress?(touch: Touch): void;
  onOut?(touch: Touch): void;
  /** The pointer was released, wherever that was. */
  onRelease?(touch: Touch): void;
  /** The owner got a record to show. */
  onDataSource?(data: unknown): void;

  /** @internal */
  wake(): void {
    const { owner } = this;
    this.onAwake();
    if (this.onPress) owner.on('press', this, this.onPress);
    if (this.onOut) owner.on('out', this, this.onOut);
    if (this.onDataSource) owner.on('data', this, this.onDataSource);
    owner.on('display', this, this.enable);
    owner.on('undisplay', this, this.disable);
    owner.on('destroy', this, this.disable);
    if (owner.displayed) this.enable();
  }

  private enable(): void {
    if (this.enabled) return;
    this.enabled = true;
    if (this.onRelease) stage.on('release', this, this.onRelease);
    this.onEnable();
  }

  private disable(): void {
    if (!this.enabled) return;
    this.enabled = false;
    stage.off('release', this);
    this.onDisable();
  }
}

export type ScriptClass<Kind extends Script> = new () => Kind;
