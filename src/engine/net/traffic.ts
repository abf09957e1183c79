/**
 * How many bytes of files and messages have come so far. Where nobody can know how much is still to come, that shows at least
 * that something does.
 */
export const traffic = { received: 0 };
