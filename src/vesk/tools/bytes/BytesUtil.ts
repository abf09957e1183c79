import { Logger } from '../log/Logger.ts';
import { ByteArray } from './ByteArray.ts';
import { BytesHelper } from './BytesHelper.ts';

export const BytesType = { INT: 'int', BYTES: 'bytes' } as const;
export type BytesType = (typeof BytesType)[keyof typeof BytesType];

interface Values {
  int: number;
  bytes: ByteArray;
}

/** The fields of a message, by their types. A label only tells the reader which field is meant. */
export class BytesUtil {
  /** Whether a message that is too short is worth a line in the log. The framework says so as it starts. */
  static isDebug = false;

  /** Gives nothing where the message ends too early. */
  static read<Type extends BytesType>(
    _label: string,
    bytes: ByteArray,
    type: Type,
    length: number,
  ): Values[Type] | undefined {
    try {
      if (type === BytesType.INT) return BytesHelper.readInt(bytes) as Values[Type];
      const field = new ByteArray();
      bytes.readBytes(field, 0, length);
      return field as Values[Type];
    } catch {
      if (BytesUtil.isDebug) Logger.getMe().fatal('wrong command length!!!!!!!!!!!!!!!!');
      return undefined;
    }
  }

  /** "bytes" are written whole, whatever `length` says; a value that is no `ByteArray` writes none. */
  static write(_label: string, bytes: ByteArray, type: BytesType, _length: number, value: unknown): void {
    if (type === BytesType.INT) BytesHelper.writeInt(Number(value), bytes);
    else if (value instanceof ByteArray) bytes.writeBytes(value);
  }
}
