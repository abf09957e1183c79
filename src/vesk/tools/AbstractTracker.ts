/** Keeps bases from being created themselves, also where no compiler looks: in downloaded code. */
export const AbstractTracker = {
  abstract(object: object, base: unknown): void {
    if (object.constructor === base) throw new Error('the class was Abstract!');
  },
};
