// The script of the worker that fetches on mini-game hosts. The build makes "workers/request/index.js" of it.
import { serveRequests } from './worker.ts';

/** The host's line to the game. */
declare const worker: Parameters<typeof serveRequests>[0];

serveRequests(worker);
