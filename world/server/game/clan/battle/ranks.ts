// The war's rankings. That of a guild has its members in the fields of a player's head, and its cities as items.
import { RankID } from '#features/rank/RankID';
import type { Feature, Zone } from '../../kit/index.ts';
import { asEntry } from '../../rank/rankings.ts';
import type { Guild } from '../guilds.ts';
import { warOf } from './days.ts';
import { guildsBy, peopleByKills } from './prizes.ts';
import { cityRows } from './War.ts';

const entryOf = ({ id, name, power, members, row }: Guild, dwValue: number) => ({
  guid: id,
  szName: name,
  dwValue,
  dwValue2: power,
  headId: members.length,
  headframeid: row.limit,
});

/**
 * The order comes from the same function that the season's end pays by, so a guild is shown at the
 * place it would be paid for. Guilds at 0 are missing here too.
 */
const byFigure = (figure: 'points' | 'activity') => ({
  list(zone: Zone) {
    const war = warOf(zone);
    return guildsBy(war, figure).map(({ id, value }) => ({ entry: entryOf(war.guild(id), value) }));
  },
});

export const warRanks: Feature['ranks'] = {
  [RankID.CLANWAR_OCCPUY]: {
    list(zone) {
      const war = warOf(zone);
      // Nothing is sorted or dropped here, unlike in byFigure: the guilds keep the war's order,
      // and one without a city is listed with 0 and an empty parm.
      return war.guilds.map((guild) => {
        const parm = war.citiesOf(guild.id).map(({ id }) => ({ itemid: cityRows.row(id).type }));
        return { entry: { ...entryOf(guild, parm.length), parm } };
      });
    },
  },
  [RankID.CLANWAR_RES]: byFigure('points'),
  [RankID.CLANWAR_TASK]: byFigure('activity'),
  [RankID.CLANWAR_KILL]: {
    list: (zone) =>
      peopleByKills(warOf(zone)).map(({ id, value }) => {
        // The ids come from the zone's own roles and residents, on which the assertion rests.
        const person = zone.game.personOf(id)!;
        return { person, entry: asEntry({ person, score: { dwValue: value } }) };
      }),
  },
};
