import type { Finding } from './Findings.ts';
import type { Look } from './Look.ts';

/** A number at its end can't go on, and without a choice nothing can be chosen: it takes so many looks of a screen. */
const ENOUGH = 3;

/** Buttons of which nothing has come yet. One that has ever done something isn't dead. */
export class Silences {
  private readonly alive = new Set<string>();
  private readonly silent = new Map<string, { finding: Finding; looks: Look[] }>();

  /** After a tap: `finding` is what is wrong if nothing ever comes of it, and `look` what the player had before him. */
  hear(finding: Finding, look: Look, answered: boolean): void {
    const button = buttonOf(finding);
    if (answered) this.alive.add(button);
    if (this.alive.has(button)) {
      this.silent.delete(button);
      return;
    }
    const { looks } = this.silent.get(button) ?? { looks: [] };
    if (!looks.some((one) => one.isLike(look))) this.silent.set(button, { finding, looks: [...looks, look] });
  }

  /** Whether a button is worth another try, now that the screen looks so. */
  wantsMore(button: Pick<Finding, 'screen' | 'about'>, look: () => Look): boolean {
    const { looks = [] } = this.silent.get(buttonOf(button)) ?? {};
    return looks.length > 0 && looks.length < ENOUGH && !looks.some((one) => one.isLike(look()));
  }

  get dead(): Finding[] {
    return [...this.silent.values()].filter(({ looks }) => looks.length >= ENOUGH).map(({ finding }) => finding);
  }
}

/** Rows of a list have the same one. */
const buttonOf = ({ screen, about }: Pick<Finding, 'screen' | 'about'>) => `${screen} ${about.split('#')[0]}`;
