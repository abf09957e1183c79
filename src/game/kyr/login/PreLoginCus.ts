import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { LoginCmd } from './LoginCmd.ts';

/** What the game server takes as a sign that it talks to our client. */
export const CLIENT_PROOF = 0x4b1d5c7e;

declare module '#game/kyr/netconnection/command' {
  interface CustomRequests {
    [LoginCmd.REQ_PRE_LOGIN]: null;
  }
}

export class PreLoginCus implements ICmdCustomizer {
  customizeBody(): { dwCheckCode: number; fclientver: number } {
    return { dwCheckCode: CLIENT_PROOF, fclientver: CLIENT_PROOF };
  }
}
