const SECRET = /^(?:.*\.)?(?:urlval|.*(?:sign|token|password|key))$/i;
const IN_ADDRESS = /([?&"'](?:[\w-]*(?:sign|token|password|key))["']?[=:]\s*"?)[^&"'\s#]+/gi;
/** A name with its signature, as a part of a path. */
const PASS = /\/[\w-]+\.[\w-]{20,}(?=\/)/g;

/** A value as it may stand in a log: what would let a reader log in as the player is hidden. */
export function maskValue(name: string, value: unknown): string {
  return SECRET.test(name) && value ? '***' : maskText(String(value));
}

/** A text as it may stand in a log, with the signs, tokens and passes of addresses and JSON in it hidden. */
export function maskText(text: string): string {
  return text.replace(IN_ADDRESS, '$1***').replace(PASS, '/***');
}
