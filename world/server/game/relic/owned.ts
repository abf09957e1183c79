import { entryOf, type Relic } from '#features/relic/relicRules';
import { releasedSigns } from '#features/relic/tpl/RelicTpl';
import { facet, kept, type Person } from '../kit/index.ts';

/** Residents find a relic at this level and another with every so many; each grows with the levels that follow. */
const RESIDENTS = { from: 50, every: 20, levelsEach: 3, levelsAStar: 10 };

/** A player's relics, as messages have them. */
export const keptRelics = kept('relic', () => ({ relics: [] as Relic[] }));

/** A resident's are in the order in which he found them. */
export const relicsOf = facet<readonly Relic[]>('relic', {
  player: (player) => keptRelics(player).relics,
  resident: ({ level }, chance) =>
    chance.some(releasedSigns()).flatMap((index, i) => {
      const lev = Math.floor((level - RESIDENTS.from - i * RESIDENTS.every) / RESIDENTS.levelsEach);
      const relic = { index, lev, star: Math.floor(lev / RESIDENTS.levelsAStar), attrs: [] };
      return lev >= 0 && entryOf(index, relic) ? relic : [];
    }),
});

export const relicOf = (person: Person, sign: number): Relic | undefined =>
  relicsOf(person).find(({ index }) => index === sign);
