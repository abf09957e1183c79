import type { stDisplayInfo, stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Hero } from './Hero.ts';

/** What somebody has that makes all of his heroes stronger, in the form in which others see it. Any of it may be missing. */
export interface Owner extends Readonly<Partial<Omit<stDisplayInfo, 'simpleinfo'>>> {
  readonly simpleinfo?: Readonly<Partial<stSimpleDisplayInfo>> | null;
}

export interface Skill {
  readonly dwBaseId: number;
  readonly dwLevel: number;
}

/** Which heroes share a bonus: all, those of a sign, of a camp or of a job, or none with another. */
export type KeyKind = (typeof AttrDisType)[keyof typeof AttrDisType];

/** One way for heroes to grow. It knows nothing but what it is handed, and the tables. */
export interface Way {
  /** For the log. */
  readonly name: string;
  readonly kind: KeyKind;
  attrs?(hero: Hero, owner: Owner): readonly AttrEntry[];
  /** Skills add the attributes of their rows, and are used in battle. */
  skills?(hero: Hero, owner: Owner): readonly Skill[];
}

/** What several features say of one owner. Each field is one feature's, but some have a share in `simpleinfo`. */
export const joinOwned = (...parts: readonly Owner[]): Owner =>
  Object.assign({}, ...parts, { simpleinfo: Object.assign({}, ...parts.map(({ simpleinfo }) => simpleinfo)) });
