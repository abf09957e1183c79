import { fanpaihuodongzhuUI } from '#ui/fanpaihuodongzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { NewSerSuperCharge } from '../newSer/NewSerSuperCharge.ts';
import { OptionFanPai } from './OptionFanPai.ts';

/** The window of the card flip, and of the rewards for paying in while it runs. */
export class FanPaiActManager extends ActFrameManager<fanpaihuodongzhuUI> {
  constructor() {
    super(fanpaihuodongzhuUI);
  }

  override initManager(): void {
    new OptionFanPai(FunID.OPTION_FANPAI, this).setUp();
    new NewSerSuperCharge(FunID.SUPERCHARGE_FANPAI, this).setUp();
  }

  override get rdType(): number {
    return RDType.OPTION_FANPAI;
  }

  override get buttonID(): number {
    return 12;
  }
}
