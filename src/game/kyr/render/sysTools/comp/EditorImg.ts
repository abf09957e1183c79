import { IconApe } from './IconApe.ts';

/** An icon in a layout, as large as the layout says. */
export class EditorImg extends IconApe {
  constructor() {
    super('', false, false);
  }
}
