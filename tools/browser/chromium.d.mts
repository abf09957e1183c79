/**
 * Types chromium.mjs for TypeScript; reading `executablePath` starts the search, which may throw.
 */
export function findChromium(options?: { install?: boolean }): string;
export const launchOptions: { executablePath: string; args: string[]; timeout: number };
