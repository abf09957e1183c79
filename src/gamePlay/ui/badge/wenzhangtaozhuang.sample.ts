import type { wenzhangtaozhuangUI } from '../generated/wenzhangtaozhuangUI.ts';

/** A name is lower than a step with its text. */
export default function fill({ listDesc }: wenzhangtaozhuangUI): void {
  listDesc.asFun = ({ boxName }: { boxName: unknown }) => (boxName ? 56 : 96);
}
