import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { TitleCmd } from '#features/title/TitleCmd';
import { TitleTpl } from '#features/title/TitleTpl';
import { FOR_EVER, huntBonusOf, TITLE_ITEMS, TitleCode, TitleType } from '#features/title/titleRules';
import { clearedOf } from './campaign.ts';
import { did, type Feature, facet, items, kept, lotsOf, need, type Player, Resident, table } from './kit/index.ts';

const titles = table(TitleTpl);

const isEarnable = ({ id }: TitleTpl) => items.get(TITLE_ITEMS + id) !== undefined;
/** Those that go with an office. */
const offices = titles.all.flatMap((title) => (isEarnable(title) ? [] : title.id));

const NEWCOMER = 1;
const ARENA_REGULAR = 5;
/** Residents as keen as this end each season of the arena among the hundred who get its title. */
const REGULARS_ZEAL = 0.75;
const VETERANS = { all: [2, 3, 5, 7], worn: 3 };

/** `ends` says when each that he has is over, in seconds. */
const titlesOf = kept('title', () => ({ ends: {} as Record<number, number>, worn: 0 }));

const idsOf = (player: Player) => Object.keys(titlesOf(player).ends).map(Number);

const lasts = (player: Player, end = 0) => end === FOR_EVER || end > player.now;

/** The stages of the campaign that give a title, each with that title. */
const stagesWithTitle = table(AutoHuntingTpl).all.flatMap(({ id: stage, bossRwd }) =>
  lotsOf(bossRwd)
    .flatMap(({ itemid }) => titles.get(itemid - TITLE_ITEMS)?.id ?? [])
    .map((id) => ({ stage, id })),
);

/** Those that anybody can see he must have. */
function titlesOfResident(resident: Resident): number[] {
  const won = stagesWithTitle.filter(({ stage }) => stage <= clearedOf(resident)).map(({ id }) => id);
  const isRegular = resident.zeal > REGULARS_ZEAL && resident.day > 7;
  return [NEWCOMER, ...won, ...(isRegular ? [ARENA_REGULAR] : [])];
}

const wornBy = facet('title', {
  player(player) {
    const { ends, worn } = titlesOf(player);
    return lasts(player, ends[worn]) ? worn : 0;
  },
  resident: (resident, chance) => (chance.happens(resident.zeal) ? chance.pick(titlesOfResident(resident)) : 0),
});

function tell(player: Player, _uType: number, ids: number[]): void {
  const { ends } = titlesOf(player);
  player.send(TitleCmd.MSG_TITLE_INFO, {
    _Infos: ids.map((id) => ({ _uType, _ptInfo: { nPlayerTitleID: id, nPlayerTitleTime: ends[id] } })),
  });
}

/** It lasts as long as its item says; a second one makes it last longer. */
function grant(player: Player, id: number, count = 1): void {
  const { ends } = titlesOf(player);
  const { expireTime } = items.row(TITLE_ITEMS + id);
  const isNew = !(id in ends);
  ends[id] = expireTime ? Math.max(player.now, ends[id] ?? 0) + expireTime * count : FOR_EVER;
  tell(player, isNew ? TitleType.ADD : TitleType.MOD, [id]);
  did(player, 'strengthChanged');
}

function takeBack(player: Player, ids: number[]): void {
  const state = titlesOf(player);
  tell(player, TitleType.DEL, ids);
  for (const id of ids) delete state.ends[id];
  if (ids.includes(state.worn)) wear(player, 0);
}

/** From now on he has the title of this office and of no other, or of none. His strength changes only once. */
export function setOffice(player: Player, held?: number): void {
  const { ends } = titlesOf(player);
  const lost = offices.filter((id) => id !== held && id in ends);
  const isNew = held !== undefined && !(held in ends);
  if (lost.length) takeBack(player, lost);
  if (isNew) {
    ends[held] = FOR_EVER;
    tell(player, TitleType.ADD, [held]);
  }
  if (lost.length || isNew) did(player, 'strengthChanged');
}

function takeBackEnded(player: Player): void {
  const { ends } = titlesOf(player);
  const ended = idsOf(player).filter((id) => !lasts(player, ends[id]));
  if (!ended.length) return;
  takeBack(player, ended);
  did(player, 'strengthChanged');
}

function wear(player: Player, titleId: number): void {
  titlesOf(player).worn = titleId;
  player.send(TitleCmd.REQ_WEAR_TITLE, { titleId });
}

/** Whoever gives the item of a title gives the title. */
export const title: Feature = {
  huntBonus: (player, kind) => huntBonusOf(idsOf(player), kind),
  begin(player) {
    titlesOf(player).ends[NEWCOMER] = FOR_EVER;
  },
  newDay: takeBackEnded,
  enter(player) {
    takeBackEnded(player);
    tell(player, TitleType.INIT, idsOf(player));
    player.send(TitleCmd.REQ_WEAR_TITLE, { titleId: wornBy(player) });
  },

  requests: {
    [TitleCmd.REQ_WEAR_TITLE](player, { titleId }) {
      const { ends, worn } = titlesOf(player);
      need(
        ends[titleId] === FOR_EVER || ends[titleId]! > player.now || (worn && titleId === worn),
        TitleCode.NOT_OWNED,
      );
      wear(player, titleId === worn ? 0 : titleId);
      player.result(
        TitleCmd.REQ_WEAR_TITLE,
        titleId === worn ? TitleCode.TAKEN_OFF : worn ? TitleCode.CHANGED : TitleCode.WORN,
      );
    },
  },

  keeper: {
    keeps: (id) => titles.get(id - TITLE_ITEMS) !== undefined,
    add: (player, id, count) => grant(player, id - TITLE_ITEMS, count),
  },
  look: (person) => ({ titleid: wornBy(person) }),
  owns(person) {
    if (person instanceof Resident) return {};
    return { titles: idsOf(person).map((itemid) => ({ itemid, itemcount: titlesOf(person).ends[itemid]! })) };
  },

  veteran(player) {
    for (const id of VETERANS.all) grant(player, id);
    wear(player, VETERANS.worn);
  },
};
