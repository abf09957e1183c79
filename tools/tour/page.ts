// Runs in a browser: the whole game with its time in our hands, and somebody who plays it.
import * as engine from '#engine';
import type { ManagerBase } from '#features/ManagerBase';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { UIStage } from '#game/kyr/render/UIStage';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { Corvane } from '#start/Corvane';
import { Logger } from '#vesk/tools/log/Logger';
import { type Flaw, flawsOf, lasts } from './flaws.ts';
import { Sight } from './Sight.ts';
import { type Playing, perform, type Step } from './steps.ts';

declare global {
  var visitor: Visitor;
  /** Brings the modules in which managers may be that the registry doesn't name. */
  var moreManagers: () => Promise<object[]>;
}

const FRAME = 50;
/** Entrances are over by then, and the mark of a tap is gone. */
const REST = 1200;
const LOADING = 3000;
const LONGEST_LOGIN = 30_000;
const GREETINGS = 8;

class Visitor implements Playing {
  readonly engine = engine;
  /** What went wrong since somebody last took it from here. */
  readonly errors: string[] = [];
  private requests = 0;
  private line?: WebSocket;
  /** Something went over the line, and more may follow. */
  private talking = false;
  private readonly fetch = globalThis.fetch.bind(globalThis);

  get panels(): UIStage | undefined {
    return KYRRender.myFloat && UIStage.getInstance();
  }

  /** Starts the game, and lets it come as far as it does by itself. */
  async load(gameArgs: HostPage['gameArgs']): Promise<void> {
    this.watchNetwork();
    Logger.getMe().write = (level, text) => {
      if (level === 'error' || level === 'fatal') this.errors.push(text);
    };
    await engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
    new Corvane({ gameArgs });
    await this.pass(LOADING);
  }

  /** Goes on into the city. */
  async enter(city: string): Promise<void> {
    const isThere = () => this.screens().includes(city) || this.errors.length;
    for (let left = LONGEST_LOGIN; left > 0 && !isThere(); left -= FRAME) {
      // who has played before is asked where he wants to play
      if (!this.line) await perform(this, '开始游戏');
      await this.pass(FRAME);
    }
    await this.pass(REST);
    await this.turnAway();
  }

  /** No window lies over the city. */
  get free(): boolean {
    return new Sight(this).bare;
  }

  /** Whatever greets him isn't what he came for. */
  async turnAway(): Promise<void> {
    for (let left = GREETINGS; left && !this.free; left--) {
      if (!(await this.attempt('btnClose'))) await this.attempt('uiShield');
    }
  }

  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; ) {
      if (this.talking) await this.hearOut();
      const busy = this.requests > 0 || engine.loader.pending > 0 || this.line?.readyState === WebSocket.CONNECTING;
      if (busy) await new Promise((next) => setTimeout(next));
      else await yieldToOthers();
      engine.elapse(busy ? 0 : Math.min(FRAME, left));
      if (!busy) left -= FRAME;
    }
  }

  /** Lets time pass, and draws what is there then. */
  async show(ms: number): Promise<void> {
    await this.pass(ms);
    engine.advance(0);
  }

  screens(): string[] {
    return new Sight(this).screens.map(({ node }) => node.name);
  }

  async attempt(step: Step): Promise<boolean> {
    // the world may have begun to speak by itself
    this.talking = true;
    const done = await perform(this, step);
    if (done) await this.pass(REST);
    return done;
  }

  /** Where he is, and what he could do instead. */
  describe(): string {
    const { place, targets } = new Sight(this);
    return `Within reach on ${place}: ${targets.map(({ name }) => name).join(' ')}`;
  }

  /** Opens a panel as another feature would, or by a call of its manager. Gives false when no manager is called so. */
  async open(name: string, call = 'openMe()'): Promise<boolean> {
    const manager = await managerOf(name);
    if (!manager) return false;
    new Function('manager', `manager.${call}`)(manager);
    await this.pass(REST);
    if (call === 'openMe()' && !manager.isOpen) throw new Error(`${name} didn't open.`);
    return true;
  }

  /** Draws the stage, and tells what is wrong with it. */
  async pose(): Promise<Flaw[]> {
    // a window that has just got another size tells it with its next frame
    await new Promise((next) => requestAnimationFrame(() => setTimeout(next)));
    await this.pass(2 * FRAME);
    const before = flawsOf(new Sight(this));
    await this.pass(2 * FRAME);
    engine.advance(0);
    return flawsOf(new Sight(this)).filter((flaw) => lasts(flaw, before));
  }

  /** The world does one thing after the other: when it has answered this, it has answered what was said before. */
  private async hearOut(): Promise<void> {
    this.talking = false;
    for (let i = 0; i < 2; i++) await this.fetch('/');
  }

  private watchNetwork(): void {
    globalThis.fetch = async (...question) => {
      this.requests++;
      try {
        const response = await this.fetch(...question);
        const body = await response.arrayBuffer();
        return new Response(body.byteLength ? body : null, response);
      } finally {
        this.requests--;
      }
    };
    const visitor = this;
    engine.useWebSocket(
      class extends WebSocket {
        constructor(url: string | URL) {
          super(url);
          visitor.line = this;
          for (const type of ['open', 'message']) this.addEventListener(type, () => (visitor.talking = true));
        }
        override send(data: Parameters<WebSocket['send']>[0]): void {
          visitor.talking = true;
          super.send(data);
        }
      },
    );
  }
}

/** By its name in the registry, that of its class, or that of its layout. */
async function managerOf(name: string): Promise<ManagerBase | undefined> {
  const isManager = (one: unknown): one is ManagerBase => typeof one === 'object' && one !== null && 'openMe' in one;
  const known = (SysRef as Record<string, unknown>)[name];
  if (isManager(known)) return known;
  // one that needs arguments is the page of an event, which its frame makes
  const classes = (await moreManagers())
    .flatMap((module) => Object.values(module))
    .filter((one): one is (new () => ManagerBase) & { getMe(): unknown } => one?.getMe && one.length === 0);
  const named = classes.find((one) => one.name === name)?.getMe();
  if (isManager(named)) return named;
  const registered = Object.values<unknown>(SysRef).filter(isManager);
  // a class that the registry's are made of may be abstract, and is nothing to open
  const others = classes.filter((one) => !registered.some((manager) => manager instanceof one));
  return [...registered, ...others.map((one) => one.getMe()).filter(isManager)].find(
    ({ uiClass }) => uiClass?.name === `${name}UI`,
  );
}

/** As a timeout of no length, without the 4 ms that browsers add to it. */
function yieldToOthers(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  return new Promise((next) => {
    port1.onmessage = next;
    port2.postMessage(0);
  });
}

globalThis.visitor = new Visitor();
