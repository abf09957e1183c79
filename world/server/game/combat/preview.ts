import { CombatCmd } from '#features/combat/CombatCmd';
import { PreviewInsTpl } from '#features/combat/tpl/PreviewInsTpl';
import { heroKinds } from '../card/index.ts';
import { Chance, need, type Player, table } from '../kit/index.ts';
import { compose } from './compose.ts';
import { ATTRIBUTE_OF } from './rules/words.ts';
import type { Fighter } from './setup.ts';
import { creatureFighter, scaled, whoIs, wildSide } from './sides.ts';

const previews = table(PreviewInsTpl, { sign: '#英雄|s', skin: '#时装|s' });

const LEVEL = 100;
const STAR = 10;
/** With this he begins by a plain attack, and his fury skill comes next. */
const RAGE = 2;
/** Two who stand by, so that there is somebody to heal and to guard. The third is for when one of them is shown. */
const COMPANIONS = [2208, 2309, 2212];
/** In every row, so that each skill finds whom it is made for. */
const FOES = [
  [5011, 0],
  [5003, 1],
  [5012, 3],
  [5022, 5],
  [5031, 6],
] as const;

/** A battle that shows what a hero can do, in a skin if its row has one. It is the same each time, and counts for nothing. */
export function preview(player: Player, index: number): void {
  const { insId, sign, skin } = need(previews.get(index));
  const hero = heroKinds.row(sign);
  const shown: Fighter = { ...creatureFighter(hero.sign, LEVEL, STAR, 0), rage: RAGE, skin: Number(skin) };
  const companions = COMPANIONS.filter((one) => one !== hero.sign)
    .slice(0, 2)
    .map((one, i) => creatureFighter(one, LEVEL, STAR, 4 + i));
  const foes = FOES.map(([foe, slot]) => {
    const { attrs, ...fighter } = scaled(creatureFighter(foe, LEVEL, 1, slot), 0.5);
    return { ...fighter, attrs: { ...attrs, [ATTRIBUTE_OF.speed]: 1 } };
  });
  const left = { fighters: [shown, ...companions], who: whoIs(player) };
  player.send(
    CombatCmd.INFO_COMBAT,
    compose({ ins: insId, left, right: wildSide(foes) }, new Chance('preview', index)).report,
  );
}
