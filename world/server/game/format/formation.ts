/*
 * Lets a player keep teams under names, for use in other line-ups. The teams are stored among the
 * ordinary saved line-ups, under the type FmtType.PRESET plus the preset's index, and the names
 * apart from them. REQ_SET changes one or the other, and afterwards the whole list is sent again
 * through tellPresets.
 */
import { FmtType } from '#features/card/format/FmtType';
import { FormationCmd, MOST_NAME_BYTES, NAME_SIGNS, PresetOper } from '#features/formation/FormationCmd';
import { FormationKind, FormationTpl } from '#features/formation/FormationTpl';
import { isBanned } from '../../banned.ts';
import { type Feature, kept, need, type Player, refuse, table } from '../kit/index.ts';
import { checkTeam, lineUpIn } from './checks.ts';
import { asFormation } from './records.ts';
import { lineUpOf, savedOf, teamOf } from './teams.ts';

const Code = { DONE: 0, NO_SUCH_PRESET: 1, NO_SUCH_OPERATION: 2, BAD_NAME: 3 } as const;
/**
 * Anchored at both ends, so that each sign of a name must be allowed; the plus also rules out an
 * empty name.
 */
const NAME = new RegExp(`^${NAME_SIGNS}+$`);

const rows = table(FormationTpl);
const presets = () => rows.all.filter(({ type }) => type === FormationKind.PRESET);

/** By index. The teams are kept with all other line-ups. */
const namesOf = kept('formation', (): Record<number, string> => ({}));

export function tellPresets(player: Player): void {
  const team = presets().map(({ id, name }) => {
    const type = FmtType.PRESET + id;
    // It has to be asked whether something is saved, because teamOf lets the main team stand in
    // for a type that was never saved, and an empty preset would then look filled.
    const teaminfo = savedOf(player)[type] && asFormation(teamOf(player, type), type);
    return { index: id, name: namesOf(player)[id] ?? name, teaminfo };
  });
  player.send(FormationCmd.MSG_FORMAT, { team });
}

/** Teams that a player keeps under a name, to put them into any line-up. */
export const formation: Feature = {
  after: ['format'],
  enter: tellPresets,
  requests: {
    [FormationCmd.REQ_SET](player, { operate, index, formation, name }) {
      need(rows.get(index)?.type === FormationKind.PRESET, Code.NO_SUCH_PRESET);
      if (operate === PresetOper.SET_TEAM) {
        const lineUp = lineUpIn(player, need(formation));
        // An empty team is allowed here, since the lines below treat it as a wish to clear the
        // preset. Empty codes mean that a refusal names no particular fault.
        checkTeam(player, lineUp, { least: 0, codes: {} });
        // whoever taps an empty one would lose the team that he has before him
        if (lineUp.places.length) savedOf(player)[FmtType.PRESET + index] = lineUp;
        else delete savedOf(player)[FmtType.PRESET + index];
      } else if (operate === PresetOper.SET_NAME) {
        // The limit is in bytes, not signs: a Chinese character takes three in UTF-8.
        need(NAME.test(name) && Buffer.byteLength(name) <= MOST_NAME_BYTES && !isBanned(name), Code.BAD_NAME);
        namesOf(player)[index] = name;
      } else refuse(Code.NO_SUCH_OPERATION);
      tellPresets(player);
      player.result(FormationCmd.REQ_SET, Code.DONE);
    },
  },
  veteran(player) {
    ['推图主力', '二队替补'].forEach((name, i) => {
      namesOf(player)[i + 1] = name;
      // Copied through JSON, since campaign line-ups are later changed in place and a shared
      // object would change the preset with them. Preset 1 gets the first campaign team and preset
      // 2 the second.
      savedOf(player)[FmtType.PRESET + i + 1] = JSON.parse(JSON.stringify(lineUpOf(player, FmtType.HUNT_NORMAL[i]!)));
    });
  },
};
