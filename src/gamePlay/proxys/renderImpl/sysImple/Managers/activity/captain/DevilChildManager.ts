import { FunID } from '../../funcOpen/FunID.ts';
import { CaptainManager } from './CaptainManager.ts';

/** The same as the captain's event, around another hero. */
export class DevilChildManager extends CaptainManager {
  constructor() {
    super(FunID.DEVILCHILD);
  }
}
