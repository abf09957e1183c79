import { pay1UI } from '#ui/pay1UI';
import { ManagerBase } from '../ManagerBase.ts';

const Channel = { ALIPAY: 0, WECHAT: 1 };

/** Lets a player of the app choose by what he pays. Closed without a choice, nothing is ordered. */
export class ExtpaySelector extends ManagerBase<pay1UI> {
  private onChoice?: (channel: number) => void;

  constructor() {
    super(pay1UI, { free: true });
  }

  open4Selection(onChoice: (channel: number) => void): void {
    this.onChoice = onChoice;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnWechatPay.on('tap', this, () => this.choose(Channel.WECHAT));
    this.view.btnAlipay.on('tap', this, () => this.choose(Channel.ALIPAY));
  }

  private choose(channel: number): void {
    const { onChoice } = this;
    this.onChoice = undefined;
    this.closeMe();
    onChoice?.(channel);
  }
}
