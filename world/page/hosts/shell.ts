/*
 * Plays the app's side of the bridge: `callWithReply` notes a call in the diary, finds it by name
 * in `calls` and hands it the reply, which takes only text, so login and ads answer in JSON.
 */
import type { NativeRuntime } from '#pf/native/NativeRuntime';
import type { StandIn } from './StandIn.ts';

type Reply = (text: string) => void;

/** In the place of the app's shell. */
export function shellOf(host: StandIn): NativeRuntime {
  const closed = (reply: Reply, type: number, ret: number) => () => reply(JSON.stringify({ type, ret }));
  const calls: Record<string, (argument: string, reply: Reply) => void> = {
    init: () => runtime.checkSdkLogin?.(),
    getDeviceID: (_, reply) => reply('stand-in'),
    isNotchScreen: (_, reply) => reply('22_17'),
    toastMsg: (text) => host.show(text),
    login: (_, reply) =>
      host.by('login', {
        async succeeds() {
          const { ts: timeStamp, ...login } = await host.login();
          reply(JSON.stringify({ ...login, timeStamp, antiAddictionStatus: 0, supportAd: true }));
        },
        refuses: () => reply('{}'),
        cancels: () => reply(''),
      }),
    // There is no `cancels` here, so `by` treats a cancelled payment as a refused one and the same
    // message is shown.
    pay: (order) =>
      host.by('pay', { succeeds: () => host.pay(JSON.parse(order)), refuses: () => host.show('支付失败') }),
    showAd: (_, reply) =>
      host.by('video', { succeeds: closed(reply, 0, 0), refuses: closed(reply, 1, 0), cancels: closed(reply, 0, 3) }),
  };
  const callWithReply = (reply: Reply, name: string, argument = '') => {
    host.diary.push([name, argument]);
    // A name may end in a colon: "login:" finds `login`. An unknown name is noted but gets no
    // reply.
    calls[name.replace(/:$/, '')]?.(argument, reply);
  };
  const runtime: NativeRuntime = {
    createBridge: () => ({ callWithReply, call: (name, argument) => callWithReply(() => {}, name, argument) }),
    onBackPressed: host.noting('onBackPressed'),
  };
  return runtime;
}
