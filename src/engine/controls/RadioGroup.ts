import type { Sprite } from '../display/Sprite.ts';
import { Radio } from './Radio.ts';
import { Tab } from './Tab.ts';

/** A choice between a few things that are all in sight. */
export class RadioGroup extends Tab {
  override makeItem: () => Sprite = () => new Radio();
}
