import type { IncomingMessage, Server } from 'node:http';
import type { Socket } from 'node:net';
import { WebSocketServer } from 'ws';
import type { Visitors } from '../Visitors.ts';
import type { GameServer } from './index.ts';
import { LONGEST } from './Line.ts';

/** Takes a socket if it is its own, by answering at once. */
export type SocketHandler = (request: IncomingMessage, socket: Socket, head: Buffer) => void;

/**
 * Lets the game's clients connect to an HTTP server. Their page may come from anywhere: it is the sign
 * that lets them in. Their lines keep the server open until the game is closed.
 */
export function openDoor(server: Server, game: GameServer, visitors: Visitors, others?: SocketHandler): void {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LONGEST * 2 });
  server.on('upgrade', (request, socket: Socket, head) => {
    // from here on the HTTP server looks after it no more, and an error that nobody hears ends the process
    socket.on('error', () => socket.destroy());
    const written = socket.bytesWritten;
    try {
      // whoever names a protocol is not a client of ours, but for instance the dev server's
      if (request.headers['sec-websocket-protocol']) others?.(request, socket, head);
      else {
        sockets.handleUpgrade(request, socket, head, (line) =>
          game.connect(line, visitors.admit(request), visitors.seat(request)),
        );
      }
    } catch (error) {
      game.complain(error);
    }
    if (socket.bytesWritten === written) socket.end('HTTP/1.1 403 Forbidden\r\n\r\n', () => socket.destroy());
  });
}
