import { dingzhiUI } from '#ui/dingzhiUI';
import { ManagerBase } from '../ManagerBase.ts';

/** Tells what the customer service arranges for large top-ups. */
export class CustomizePanel extends ManagerBase<dingzhiUI> {
  constructor() {
    super(dingzhiUI);
  }
}
