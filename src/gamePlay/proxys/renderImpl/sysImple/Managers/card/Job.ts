/** What heroes do in a battle. The names and pictures are those of `CardJob`. */
export class Job {
  /** Any of them. */
  static readonly NONE = -1;
  static readonly ATTACK = 0;
  static readonly ASSASSIN = 1;
  static readonly CONTROL = 2;
  static readonly GUARD = 3;
  static readonly PRIEST = 4;

  /** All jobs, from the front of a line-up to its back. */
  static readonly FORMATSORT: readonly number[] = [Job.GUARD, Job.ATTACK, Job.ASSASSIN, Job.CONTROL, Job.PRIEST];
}
