import type { SdkAnswer, WebLogin, WebSdk } from '#pf/WebSdk';
import { browserKey } from './browserKey.ts';

type Done<Data = unknown> = (answer: SdkAnswer<Data>) => void;

const OK = 200;
const NOT_HERE = 501;
/** What this page can do beyond what every page must. */
const ABILITIES = ['openUrl', 'share'];

/** What the world's own page does for the game. Nothing is sold, advertised or followed here, and it says so. */
export class Sdk implements WebSdk {
  isSupport(name: string, done: Done<{ icon?: string }>): void {
    done({ status: ABILITIES.includes(name) ? OK : NOT_HERE });
  }

  async login(done: Done<WebLogin>): Promise<void> {
    try {
      const response = await fetch('sdk/login', { method: 'POST', body: JSON.stringify({ key: browserKey.get() }) });
      done({ status: response.status, data: response.ok ? await response.json() : undefined });
    } catch {
      done({ status: 0 });
    }
  }

  logout(): void {
    location.reload();
  }

  /** Begins anew, as somebody else. */
  switchAccount(): void {
    browserKey.forget();
    location.reload();
  }

  async share({ title, content }: { title: string; content: string }, done: Done): Promise<void> {
    try {
      if (navigator.share) await navigator.share({ title, text: content, url: location.href });
      else await navigator.clipboard.writeText(`${content} ${location.href}`);
      done({ status: OK });
    } catch {
      done({ status: NOT_HERE });
    }
  }

  openUrl({ url }: { url: string }): void {
    open(url, '_blank', 'noopener');
  }

  pay(_order: object, done: Done): void {
    done({ status: NOT_HERE, statusText: '这里的灯油不要钱，也不收钱。' });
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
