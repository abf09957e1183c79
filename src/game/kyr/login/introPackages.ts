/** The values of `miniGame` whose game is a package of its own, and the one that is also played by who has a role. */
export const INTRO_PACKAGES = [2, 5];
export const INTRO_FOR_ALL = 2;
