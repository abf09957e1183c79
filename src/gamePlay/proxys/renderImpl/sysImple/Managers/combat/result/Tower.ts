/** What a victory needs to know of the tower whose next floor it offers. */
export interface Tower {
  readonly isOpen: boolean;
  /** It isn't at its top; of the nightmare tower, that it fights on by itself. */
  readonly goesOn: boolean;
  /** The next floor is challenged unless the player says no. */
  readonly climbsUnasked: boolean;
  reqChaNextStage(): void;
}
