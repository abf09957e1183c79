import { copyText } from '#pf/copyText';
import type { SdkAnswer, WebLogin, WebSdk } from '#pf/WebSdk';
import { browserKey } from './browserKey.ts';

type Done<Data = unknown> = (answer: SdkAnswer<Data>) => void;

/** What the world has accepted from the game, and the player has yet to agree to. Sums are in yuan. */
export interface Order {
  orderid: string;
  payUrl: string;
  name: string;
  price: number;
  balance: number;
}

const OK = 200;
const CANCELLED = 499;
/** How often a payment is asked for while no answer comes. */
const TRIES = 3;
const NOT_HERE = 501;
/** What this page can do beyond what every page must. */
const ABILITIES = ['openUrl', 'share'];

/** What the world's own page does for the game. Only test money is taken, and nothing is advertised or followed here. */
export class Sdk implements WebSdk {
  /** `home` is the world's address, unless that is the page's own. */
  constructor(private readonly home = '') {}

  isSupport(name: string, done: Done<{ icon?: string }>): void {
    done({ status: ABILITIES.includes(name) ? OK : NOT_HERE });
  }

  async login(done: Done<WebLogin>): Promise<void> {
    try {
      const response = await fetch(`${this.home}sdk/login`, {
        method: 'POST',
        body: JSON.stringify({ key: browserKey.get() }),
      });
      done({ status: response.status, data: response.ok ? await response.json() : undefined });
    } catch {
      done({ status: 0 });
    }
  }

  logout(): void {
    location.reload();
  }

  switchAccount(): void {
    if (!confirm('换到这个浏览器的另一个账号？\n现在的账号会留着。要回来，先在那边创建角色，再到设置里切换。')) return;
    browserKey.swap();
    location.reload();
  }

  async share({ title, content }: { title: string; content: string }, done: Done): Promise<void> {
    const { href: url } = location;
    const isShared = navigator.share
      ? await navigator.share({ title, text: content, url }).then(
          () => true,
          () => false,
        )
      : await this.copyInvitation(`${content} ${url}`);
    done({ status: isShared ? OK : NOT_HERE });
  }

  private async copyInvitation(text: string): Promise<boolean> {
    const isCopied = await copyText(text);
    alert(isCopied ? '邀请已复制，粘贴给朋友就行。' : '浏览器不让复制，邀请没有发出。');
    return isCopied;
  }

  openUrl({ url }: { url: string }): void {
    open(url, '_blank', 'noopener');
  }

  async pay(order: object, done: Done): Promise<void> {
    const { orderid, payUrl, name, price, balance } = order as Order;
    if (!confirm(`${name}：${price}元\n用测试金支付，不收真钱。今天还可用${balance}元。`)) {
      return done({ status: CANCELLED, statusText: '支付已取消' });
    }
    for (let left = TRIES; left > 0; left--) {
      const answer = await fetch(payUrl, { method: 'POST', body: JSON.stringify({ orderid }) })
        .then((response) => (response.ok ? response.json() : undefined))
        .catch(() => undefined);
      if (answer) return done(answer);
    }
    done({ status: 0, statusText: '没有收到支付结果。如已支付，商品会照常送达。' });
  }

  setShareInfo(_info: object, done: Done): void {
    done({ status: NOT_HERE });
  }
  dialog(done: Done): void {
    done({ status: NOT_HERE });
  }
  isSubscribe(done: Done): void {
    done({ status: NOT_HERE });
  }
  rewardVideo(_info: object, done: Done): void {
    done({ status: NOT_HERE });
  }
  save(): void {}
  svip(): void {}
}
