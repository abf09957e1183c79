import { StatusTpl } from '#game/resource/pattern/StatusTpl';

/** A buff of the trials is a status; this gives its rows by level. */
export const levelsOfBuff = (id: number) => StatusTpl.get(id);
