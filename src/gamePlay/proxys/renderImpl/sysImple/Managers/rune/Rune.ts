import type { pbAmulet } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { RuneTpl } from '#game/resource/pattern/RuneTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { itemOf } from '../card/backItems.ts';
import type { Card } from '../card/cardBase/Card.ts';
import type { Skill } from '../card/strength/Way.ts';
import { attrsOfRoll, runeRow, skillsOfRoll } from './runeRules.ts';

/** A rune as screens show it. */
export interface Rune extends Item {
  readonly isRune: true;
  readonly onlyid: number;
  readonly runeTpl: RuneTpl;
  readonly attrs: readonly AttrEntry[];
  readonly skills: readonly Skill[];
  /** Of a recast that isn't saved. */
  readonly tmpattrs: readonly AttrEntry[];
  readonly tmpskills: readonly Skill[];
  /** It was recast, and the player has yet to save or to discard that: until then it can't be worked any further. */
  readonly isUnsaved: boolean;
  /** Where it is worn; the hero is 0 for one in the bag. */
  readonly pos: number;
  readonly cardOnlyId: Id;
}

/** Nothing, if the tables don't know its kind. */
export function refreshRune({ baseid, onlyid, pos, dattrs }: pbAmulet, cardOnlyId: Id = 0): Rune | undefined {
  const runeTpl = runeRow(baseid);
  const [saved, unsaved] = dattrs;
  return (
    runeTpl && {
      ...itemOf(baseid, 1),
      isRune: true,
      onlyid,
      runeTpl,
      pos,
      cardOnlyId,
      attrs: attrsOfRoll(saved),
      skills: skillsOfRoll(saved),
      tmpattrs: attrsOfRoll(unsaved),
      tmpskills: skillsOfRoll(unsaved),
      isUnsaved: unsaved !== undefined,
    }
  );
}

export const runesOn = ({ rune, OnlyID }: Card): Rune[] =>
  rune.flatMap((worn) => (worn && refreshRune(worn, OnlyID)) ?? []);

export const runeSkillRow = ({ dwBaseId, dwLevel }: Skill): SkillTpl | undefined => SkillTpl.peek(dwBaseId)?.[dwLevel];
