import { clock, type Sprite, type Touch } from '#engine';

const HOLD = 1000;

/** For things to choose from: a short press chooses one, and holding it for a second tells what it is. */
export function onTapOrHold(control: Sprite, { tap, hold }: { tap(): void; hold(): void }): void {
  let wasHeld = false;
  const held = () => {
    wasHeld = true;
    hold();
  };
  control.on('press', control, ({ late }: Touch) => {
    wasHeld = false;
    clock.once(HOLD + late, control, held);
  });
  for (const event of ['release', 'out', 'undisplay'] as const)
    control.on(event, control, () => clock.cancel(control, held));
  control.on('tap', control, () => wasHeld || tap());
}
