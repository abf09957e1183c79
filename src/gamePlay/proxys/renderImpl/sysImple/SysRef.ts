import { report } from '#engine';
import type { RequestBody, RequestId } from '#game/kyr/netconnection/command';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { features } from './features.ts';
import type { ManagerBase } from './Managers/ManagerBase.ts';
import { noteQuestion } from './whereabouts.ts';

type Features = typeof features;
type Members = { [Name in keyof Features]: Features[Name]['prototype'] };

const services = {
  /**
   * Opens a feature's panel, for tables of buttons that lead there, or for an item: to get it, or with `isHeld` to use it.
   * Gives false when that refuses.
   */
  openMe(name: keyof Features, itemId?: number, isHeld?: boolean): boolean {
    return SysRef[name].leadHere(itemId, isHeld);
  },

  /** Tells the bundles something, which they and the managers hear later. */
  sendNotice(name: string, body?: unknown): void {
    KYRRender._this.send(name, body);
  },

  /** Sends a command to the game server. */
  sendRpcNotice<Cmd extends RequestId>(cmd: Cmd, body?: RequestBody<Cmd>): void {
    noteQuestion(cmd);
    KYRRender.net.checkSendSes2Srv(cmd, body);
  },
};

/**
 * Every feature's manager by its name, for whoever doesn't want to know its class:
 *
 *     SysRef.cardFrame.openMe();
 *
 * They are made when the city's code has loaded. Controls that the login or the gallery use too ask with `?.` whether they
 * are there.
 */
export const SysRef = services as typeof services & Members;

export interface ManagerClass {
  getMe(): ManagerBase;
}

/** Makes the managers one after the other. What goes wrong in one is reported, and the game goes on. */
export function createManagers(classes: Record<string, ManagerClass>): void {
  for (const [name, type] of Object.entries(classes)) {
    // one that has failed to set itself up is there by the second time, and the others count on it
    if (!hasMade(name, type)) hasMade(name, type);
  }
}

function hasMade(name: string, type: ManagerClass): boolean {
  try {
    (SysRef as Record<string, unknown>)[name] = type.getMe();
    return true;
  } catch (error) {
    report(error, `the set-up of ${name}`);
    return false;
  }
}
