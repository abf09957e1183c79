type Fields = Record<string, string | number | undefined>;

/** An address with fields, each of them encoded once. */
export function addressOf(base: string, fields: Fields): string {
  const pairs = Object.entries(fields).map(([name, value = '']) => `${name}=${encodeURIComponent(value)}`);
  return base + (base.includes('?') ? '&' : '?') + pairs.join('&');
}
