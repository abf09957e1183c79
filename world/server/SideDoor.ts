import { createServer, type IncomingMessage, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

/** Whether a line ends on the machine where it begins. A proxy's does, whoever it speaks for. */
const isNear = ({ remoteAddress = '', localAddress }: IncomingMessage['socket']) =>
  remoteAddress === localAddress || /^(::ffff:)?127\./.test(remoteAddress);

/** As browsers write it, without the port that goes without saying. */
const hostOf = (name: string, port: number) =>
  new URL(`http://${name.includes(':') ? `[${name}]` : name}:${port}`).host;

/** Whether a browser asks for a page that came from elsewhere. */
const isForeign = ({ headers }: IncomingMessage) =>
  headers.origin === undefined && /^(cross|same)-site$/.test(String(headers['sec-fetch-site']));

/**
 * Tells who sits at the machine that the world runs on. Neither an address nor a header can: a proxy on this machine asks for
 * all of its guests, and may say nothing of them. So there is a second port, which nobody forwards: whoever may be here is
 * sent there, and arrives only if he is.
 */
export class SideDoor {
  readonly port: number;
  /** As it stands in an address: "127.0.0.1:41234". */
  readonly host: string;

  private constructor(
    private readonly main: Server,
    private readonly http: Server,
    private readonly name: string,
  ) {
    this.port = (http.address() as AddressInfo).port;
    this.host = hostOf(name, this.port);
  }

  /** `name` is the address at which this machine reaches the main server. */
  static async open(main: Server, name: string, serve: RequestListener): Promise<SideDoor> {
    const http = createServer(serve);
    await new Promise<void>((listening, failed) => http.once('error', failed).listen(0, name, listening));
    return new SideDoor(main, http, name);
  }

  /** By what the world's own pages are known on this machine. */
  private get hosts(): string[] {
    const { port } = this.main.address() as AddressInfo;
    return [this.name, 'localhost', '127.0.0.1', '::1'].map((name) => hostOf(name, port));
  }

  /** Whether somebody at this machine asks, by himself or by a page of ours. */
  knows(request: IncomingMessage): boolean {
    const { headers, socket } = request;
    if (socket.localPort !== this.port || headers.host !== this.host || !isNear(socket)) return false;
    return headers.origin ? this.hosts.some((host) => headers.origin === `http://${host}`) : !isForeign(request);
  }

  /** Where somebody is to ask again so that he is known. Nothing for those who can't be here. */
  wayFor(request: IncomingMessage): string | undefined {
    const { headers, socket, url } = request;
    const { host = '', origin = `http://${host}` } = headers;
    const isOurs = this.hosts.includes(host) && origin === `http://${host}` && !isForeign(request);
    const isSentOn = headers['x-forwarded-for'] || headers.forwarded;
    return isOurs && isNear(socket) && !isSentOn ? `http://${this.host}${url}` : undefined;
  }

  close(): void {
    this.http.close();
    this.http.closeAllConnections();
  }
}
