/*
 * Builds the page of one camp from the library table and the collection. Heroes are sorted and
 * linked across the whole camp first, then divided into groups.
 */
import { Card } from '../cardBase/Card.ts';
import { CardLibraTpl } from './CardLibraTpl.ts';
import { collection } from './collection.ts';

export interface LibraGroup {
  rarity: number;
  collected: number;
  heroes: { card: Card; tpl: CardLibraTpl }[];
}

/**
 * The card has the level and grade that the table prescribes, not those of the player's own hero.
 */
export const shownHeroOf = ({ id, lev, grade }: CardLibraTpl): Card => new Card({ cardid: id, lev, insqua: grade });

/** The groups of a camp that are shown, the best first. Their heroes are linked, with those of hidden groups among them. */
export function campPage(camp: number): LibraGroup[] {
  const rows = CardLibraTpl.all.filter((row) => row.camp === camp);
  const heroes = rows.toSorted((a, b) => b.order - a.order).map((tpl) => ({ tpl, card: shownHeroOf(tpl) }));
  heroes.forEach(({ card }, i) => {
    card.Prev = heroes[i - 1]?.card;
    card.Next = heroes[i + 1]?.card;
  });

  const { maxGroup } = collection;
  // With maxGroup 9, groups 10 and up are left out.
  const groups = [...new Set(rows.map(({ group }) => group))].filter((group) => group <= maxGroup);
  return groups
    .sort((a, b) => b - a)
    .map((group) => {
      // Never empty, as the group number was taken from these rows. Heroes held but not yet logged
      // aren't counted as collected.
      const members = rows.filter((row) => row.group === group);
      return {
        rarity: members[0]!.tx,
        collected: members.filter((row) => collection.isLogged(row)).length,
        heroes: heroes.filter(({ tpl }) => tpl.group === group),
      };
    });
}
