import { isDeepStrictEqual } from 'node:util';
import { Coin } from '../../world/server/game/kit/index.ts';
import type { Loss } from './Findings.ts';
import type { Twin } from './Twin.ts';

type Records = Twin['records'];

/** What is only worked out from other records, experience, which becomes levels, and letters, which he counts by themselves. */
const DERIVED = [
  ...['periods', 'mail', 'glance', 'rank.heroes', 'chapionship.notes', 'csChapion.notes'],
  ...[`role.wealth.${Coin.TREASURE}`, `role.wealth.${Coin.EXP}`],
];
/** What goes with its day, its event or its offer. What can be claimed of it he claims, and his letters are opened. */
export const PASSING = [
  ...DERIVED,
  ...['activity', 'clanBattle.seasonTasks', 'endless.unpaid', 'featuredHero', 'order.orders', 'reward'],
  'summon.records',
];
/** Of which round something is. With the next one it begins anew. */
const ROUNDS = ['season', 'start', 'period', 'firstDay'];

const nameOf = (key: string) => key.slice(0, key.lastIndexOf('.'));

/** In which day, week or season a record was begun, for one that begins anew with each. */
function periodOf(key: string, records: Records): unknown {
  const name = nameOf(key);
  return (records.get(`periods${key.slice(name.length)}`) as Record<string, unknown> | undefined)?.[name];
}

/** What is remembered of him alone. */
export const ownOf = ({ records, player: { id } }: Twin): Records =>
  new Map([...records].filter(([key]) => key.endsWith(`.${id}`)));

/** Names the first thing in each record that is less, gone or another `today`, and isn't `free` to be so. */
export function changesFrom(before: Records, after: Records, today: number, free = DERIVED): Loss[] {
  // a run of another day goes when he comes back
  const isOver: MayGo = (path, record, now) => path.endsWith('.run') && !now && Number(record?.day) < today;
  const mayGo: MayGo = (path, record, now) => free.includes(path) || isOver(path, record, now);
  return [...before].flatMap(([key, record]) => {
    const about = nameOf(key);
    if (periodOf(key, before) !== periodOf(key, after)) return [];
    const says = changeFrom(record, after.get(key), about, mayGo);
    return says ? [{ about, says }] : [];
  });
}

type MayGo = (path: string, record: { day?: unknown } | undefined, now: unknown) => boolean;

function changeFrom(before: unknown, after: unknown, path: string, mayGo: MayGo): string | undefined {
  if (mayGo(path, before as Parameters<MayGo>[1], after)) return undefined;
  if (before && after && typeof before === 'object') {
    const [then, now] = [before, after] as [Record<string, unknown>, Record<string, unknown>];
    if (ROUNDS.some((name) => now[name] !== undefined && now[name] !== then[name])) return undefined;
    for (const [name, value] of Object.entries(then)) {
      const change = changeFrom(value, now[name], `${path}.${name}`, mayGo);
      if (change) return change;
    }
    return undefined;
  }
  // what comes to him at a login is welcome
  const isMore = typeof before === 'number' && typeof after === 'number' && after >= before;
  if (!before || isMore || isDeepStrictEqual(before, after)) return undefined;
  return `${path} ${JSON.stringify(before)}, and leaves ${JSON.stringify(after)}`;
}
