/**
 * Types check.mjs for TypeScript; `testsFor` gives back unchanged what it can't place.
 */
export function changedFiles(): string[];
export function testsFor(names: string[]): string[];
