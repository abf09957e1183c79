type Converter = typeof import('iconv-lite');

let converter: Converter | undefined;

function ready(): Converter {
  if (!converter) throw new Error('GBK is not there before `await gbk.prepare()`');
  return converter;
}

/** The Chinese character set of older peers. Its table is heavy, so only who reads or writes it has it fetched. */
export const gbk = {
  async prepare(): Promise<void> {
    converter ??= (await import('iconv-lite')).default;
  },

  /** A sign that GBK doesn't have becomes "?". */
  encode: (text: string): Uint8Array => ready().encode(text, 'gbk'),

  decode: (bytes: Uint8Array): string => ready().decode(bytes, 'gbk'),
};
