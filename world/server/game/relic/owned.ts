import type { Relic } from '#gamePlay/proxys/renderImpl/sysImple/Managers/relic/relicRules';
import { kept, type Person, Resident } from '../kit/index.ts';

/** A player's relics, as messages have them. */
export const keptRelics = kept('relic', () => ({ relics: [] as Relic[] }));

export const relicsOf = (person: Person): readonly Relic[] =>
  person instanceof Resident ? [] : keptRelics(person).relics;

export const relicOf = (person: Person, sign: number): Relic | undefined =>
  relicsOf(person).find(({ index }) => index === sign);
