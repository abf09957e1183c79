/*
 * Keeps the levels of the bonds between the heroes that a player holds, and tells him when they
 * change. review works them out anew from his heroes, compares them with the kept levels and sends
 * one message for each bond that differs. Others read the result through destinysOf, which takes a
 * player's kept levels but works out a resident's from his cast.
 */
import { bondLevelsOf } from '#features/card/foreordination/bondRules';
import { BondChange, ForeordinationCmd } from '#features/card/foreordination/ForeordinationCmd';
import { ForeordinationTpl } from '#features/card/foreordination/ForeordinationTpl';
import { castOf, type HeldHero, heroesOf, heroStars } from './card/index.ts';
import { did, type Feature, FunID, facet, isOpen, kept, type Player } from './kit/index.ts';

/** The levels of active bonds, by their ids. */
type Levels = Record<number, number>;

const stateOf = kept('foreordination', () => ({ levels: {} as Levels }));

function levelsBy(heroes: readonly HeldHero[]): Levels {
  const asMember = ({ cardid, spiritlv: spirit }: HeldHero) => {
    const { sign, star } = heroStars.row(cardid);
    return { sign, star, spirit };
  };
  return bondLevelsOf(heroes.map(asMember));
}

const pairsOf = (levels: Levels) => Object.entries(levels).map(([id, val]) => ({ key: Number(id), val }));

const destinysOf = facet('foreordination', {
  player: (player) => pairsOf(stateOf(player).levels),
  resident: (resident) => pairsOf(levelsBy(castOf(resident))),
});

function review(player: Player): void {
  const state = stateOf(player);
  // While the function is closed he has no bonds, so any that were kept are reported as lost.
  const levels = isOpen(player, FunID.SUMING) ? levelsBy(heroesOf(player)) : {};
  // A missing level is undefined on either side, so this finds bonds won, lost and changed in
  // level alike.
  const changed = ForeordinationTpl.all.filter(({ id }) => levels[id] !== state.levels[id]);
  if (!changed.length) return;
  // The levels must be stored before strengthChanged is told, since review answers that deed too:
  // the second call then finds no difference and stops.
  state.levels = levels;
  for (const { id } of changed)
    player.send(ForeordinationCmd.CHANGED, {
      id,
      type: levels[id] ? BondChange.ALIVE : BondChange.LOSE,
      lv: levels[id],
    });
  did(player, 'strengthChanged');
}

/** Bonds come and go with the heroes that somebody holds. */
export const foreordination: Feature = {
  after: ['card', 'role'],
  // Reviewed first, so that the full list holds what may have changed since he was last here.
  enter(player) {
    review(player);
    player.send(ForeordinationCmd.ALL, { infos: destinysOf(player) });
  },
  deeds: { gotHero: review, lostHeroes: review, strengthChanged: review, reachedLevel: review },
  owns: (person) => ({ destinys: destinysOf(person) }),
};
