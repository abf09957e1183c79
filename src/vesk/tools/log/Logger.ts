import { maskText } from './mask.ts';

const LEVELS = ['debug', 'info', 'warn', 'error', 'fatal'] as const;
type LogLevel = (typeof LEVELS)[number];

export interface ILogger {
  debug(text: string, about?: unknown): void;
  info(text: string, about?: unknown): void;
  warn(text: string, about?: unknown): void;
  error(text: string, about?: unknown): void;
  fatal(text: string, about?: unknown): void;
}

type LogWriter = (level: LogLevel, text: string, about?: unknown) => void;

const toConsole: LogWriter = (level, text, about) => {
  if (level === 'debug' && !Logger.getMe().isDebug) return;
  const write = console[level === 'fatal' ? 'error' : level];
  if (about === undefined) write(text);
  else write(text, about);
};

/** How many lines are kept for whoever looks into the log later. */
const KEPT = 10_000;

/** The log of the whole client. `level` is the least important kind of line that is written; "ALL" writes them all. */
export class Logger implements ILogger {
  private static me?: Logger;
  private from = 0;
  /** Whether the console gets the lines for developers, too. A start writes thousands, and a console is slow. */
  isDebug = false;
  /** Where lines go: the console, unless a test or the log window wants them. */
  write = toConsole;
  /** The latest lines, the oldest first. */
  readonly lines: string[] = [];

  static getMe(): Logger {
    Logger.me ??= new Logger();
    return Logger.me;
  }

  set level(name: string) {
    const known = LEVELS.indexOf(name.toLowerCase() as LogLevel);
    this.from = name.toUpperCase() === 'OFF' ? LEVELS.length : Math.max(0, known);
  }

  debug(text: string, about?: unknown): void {
    this.log('debug', text, about);
  }

  info(text: string, about?: unknown): void {
    this.log('info', text, about);
  }

  warn(text: string, about?: unknown): void {
    this.log('warn', text, about);
  }

  error(text: string, about?: unknown): void {
    this.log('error', text, about);
  }

  fatal(text: string, about?: unknown): void {
    this.log('fatal', text, about);
  }

  private log(level: LogLevel, text: string, about: unknown): void {
    if (LEVELS.indexOf(level) < this.from) return;
    const line = maskText(text);
    if (this.lines.push(line) > KEPT) this.lines.shift();
    this.write(level, line, about);
  }
}
