import type { Finding } from './Findings.ts';
import type { Look } from './Look.ts';

/** A number at its end can't go on, and without a choice nothing can be chosen: it takes so many looks of a screen. */
const ENOUGH = 3;

interface Silence {
  finding: Finding;
  /** What he had before him when he tried, by the client that is open. */
  looks: Look[];
  /** How many there were by earlier clients. */
  earlier: number;
}

/** Buttons of which nothing has come yet. One that has ever done something isn't dead. */
export class Silences {
  private readonly alive = new Set<string>();
  private readonly silent = new Map<string, Silence>();

  /** After a tap: `finding` is what is wrong if nothing ever comes of it, and `look` what the player had before him. */
  hear(finding: Finding, look: Look, answered: boolean): void {
    const button = buttonOf(finding);
    if (answered) this.alive.add(button);
    if (this.alive.has(button)) {
      this.silent.delete(button);
      return;
    }
    const { looks, earlier } = this.silent.get(button) ?? { looks: [], earlier: 0 };
    if (!looks.some((one) => one.isLike(look))) this.silent.set(button, { finding, looks: [...looks, look], earlier });
  }

  /** The page is opened anew: nothing looks like one of its nodes again, and to keep them would keep the whole client. */
  reload(): void {
    for (const one of this.silent.values()) {
      one.earlier += one.looks.length;
      one.looks = [];
    }
  }

  /** Whether a button is worth another try, now that the screen looks so. */
  wantsMore(button: Pick<Finding, 'screen' | 'about'>, look: () => Look): boolean {
    const silence = this.silent.get(buttonOf(button));
    return silence !== undefined && !isProven(silence) && !silence.looks.some((one) => one.isLike(look()));
  }

  get dead(): Finding[] {
    return [...this.silent.values()].filter(isProven).map(({ finding }) => finding);
  }
}

const isProven = ({ looks, earlier }: Silence) => earlier + looks.length >= ENOUGH;

/** Rows of a list have the same one. */
const buttonOf = ({ screen, about }: Pick<Finding, 'screen' | 'about'>) => `${screen} ${about.split('#')[0]}`;
