import type { Id } from '#game/kyr/netconnection/Id';

/** Reads and changes the sets of bits in which the server keeps what was claimed, seen or switched on. */
export class BitTools {
  static getBit(value: Id, index: number): 0 | 1 {
    return Number((BigInt(value) >> BigInt(index)) & 1n) as 0 | 1;
  }

  static setBit(value: Id, index: number, on: 0 | 1): Id {
    const bit = 1n << BigInt(index);
    const result = on ? BigInt(value) | bit : BigInt(value) & ~bit;
    return result <= Number.MAX_SAFE_INTEGER ? Number(result) : result.toString();
  }

  /** Whether any bit of the mask is set. */
  static isSet(value: Id, mask: number): boolean {
    return (BigInt(value) & BigInt(mask)) !== 0n;
  }
}
