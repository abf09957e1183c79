// How others see a player: his head, his figure, the frame around the one and the bubble around his words.

import { CardCmd } from '#features/card/CardCmd';
import { BubbleTpl } from '#features/feature/BubbleTpl';
import { FeatureTpl } from '#features/feature/FeatureTpl';
import { hasHead, hasModel, isModel, lasts, listedHeads, PLAIN, type Unlocker } from '#features/feature/featureRules';
import { PortBorderTpl } from '#features/feature/PortBorderTpl';
import { SetingCmd } from '#features/Seting/SetingCmd';
import { hasFashion } from '../fashion/index.ts';
import { did, type Feature, facet, give, kept, need, type Person, type Player, Resident, table } from '../kit/index.ts';
import { maxStarsOf } from '../libra.ts';
import { vipOf } from '../role.ts';

const looks = table(FeatureTpl);
const borders = table(PortBorderTpl);
const bubbles = table(BubbleTpl);

/** When each ends, in seconds, or 0 for never. Those that are over stay here. */
type Ends = Record<number, number>;

const wardrobeOf = kept('feature', () => ({ borders: {} as Ends, bubbles: {} as Ends }));
const chosenOf = kept('feature.chosen', () => ({
  dwUserConfig: 0,
  dwTalkConfig: 0,
  autosellconfig: 0,
  headId: 0,
  bodyId: 0,
  headframeid: PLAIN,
  chatframeid: PLAIN,
}));

const listOf = (ends: Ends) => Object.entries(ends).map(([id, itemcount]) => ({ itemid: Number(id), itemcount }));
const has = (player: Player, ends: Ends, id: number) => id === PLAIN || lasts(ends[id], player.now);

function unlockerOf(player: Player): Unlocker {
  // hundreds of looks ask for it
  const stars = maxStarsOf(player);
  return { vip: vipOf(player), maxStar: (sign) => stars[sign] ?? 0, hasFashion: (id) => hasFashion(player, id) };
}

function headsOf(player: Player): number[] {
  const owner = unlockerOf(player);
  return listedHeads(looks.all, player.head).flatMap((row) => (hasHead(row, owner) ? row.id : []));
}

const LANTERN = { frame: 1, level: 40 } as const;
/** Residents as keen as this end each season of the arena among the ten who get its frame. The first leaves them at this level. */
const CHAMPIONS = { frame: 2, zeal: 0.97, level: 61 } as const;
/** By bubble, the day of a zone from which on its keen residents may have earned it. */
const BUBBLES_FROM: Readonly<Record<number, number>> = { 2: 15, 3: 15, 4: 2, 5: 20 };

/** What anybody can read that they must have done. The third frame is for the only winner of a contest. */
const framesOfResident = ({ level, zeal }: Resident): number[] => [
  ...(level >= LANTERN.level ? [LANTERN.frame] : []),
  ...(level >= CHAMPIONS.level && zeal > CHAMPIONS.zeal ? [CHAMPIONS.frame] : []),
];
const bubblesOfResident = ({ day }: Resident): number[] =>
  bubbles.all.flatMap(({ id }) => (day >= (BUBBLES_FROM[id] ?? day) ? id : []));

const borderOf = facet('border', {
  player(player) {
    const { headframeid } = chosenOf(player);
    return has(player, wardrobeOf(player).borders, headframeid) ? headframeid : PLAIN;
  },
  resident: (one, chance) => (chance.happens(one.zeal / 2) ? chance.pick([PLAIN, ...framesOfResident(one)]) : PLAIN),
});

/** The bubble in which somebody speaks. */
export const bubbleOf = facet('bubble', {
  player(player) {
    const { chatframeid } = chosenOf(player);
    return has(player, wardrobeOf(player).bubbles, chatframeid) ? chatframeid : PLAIN;
  },
  resident: (one, chance) => (chance.happens(one.zeal / 3) ? chance.pick(bubblesOfResident(one)) : PLAIN),
});

function tellWardrobe(player: Player): void {
  const wardrobe = wardrobeOf(player);
  player.send(CardCmd.UPDATE_PORT_BORDER, { infos: listOf(wardrobe.borders), chats: listOf(wardrobe.bubbles) });
}

/** A second one of a thing that ends makes it last longer. */
function receive(player: Player, item: number, count: number): void {
  const wardrobe = wardrobeOf(player);
  const border = borders.all.find((row) => row.item === item);
  const { id, expireT } = border ?? bubbles.all.find((row) => row.item === item)!;
  const ends = border ? wardrobe.borders : wardrobe.bubbles;
  ends[id] = expireT && Math.max(player.now, ends[id] ?? 0) + expireT * count;
  tellWardrobe(player);
  did(player, 'strengthChanged');
}

const wearables = () => [...borders.all, ...bubbles.all].filter(({ item }) => item);
const headsChanged = (player: Player) => did(player, 'strengthChanged');

/** For lists that show only that: a whole look works out somebody's power. */
export const headOf = (person: Person): number => (person instanceof Resident ? person.head : chosenOf(person).headId);

export const feature: Feature = {
  after: ['role'],
  begin: (player) => Object.assign(chosenOf(player), { headId: player.head, bodyId: player.head }),
  enter(player) {
    tellWardrobe(player);
    player.send(SetingCmd.MSG_CFG, chosenOf(player));
  },

  requests: {
    [SetingCmd.REQ_CHANGE_CFG](player, wanted) {
      const chosen = chosenOf(player);
      const wardrobe = wardrobeOf(player);
      const { headId, bodyId, headframeid, chatframeid } = wanted;
      const body = looks.get(bodyId);
      need(headId === chosen.headId || headsOf(player).includes(headId));
      need(bodyId === chosen.bodyId || (body && isModel(body) && hasModel(body, unlockerOf(player))));
      need(headframeid === chosen.headframeid || has(player, wardrobe.borders, headframeid));
      need(chatframeid === chosen.chatframeid || has(player, wardrobe.bubbles, chatframeid));
      player.send(SetingCmd.MSG_CFG, Object.assign(chosen, wanted));
    },
  },

  keeper: { keeps: (id) => wearables().some(({ item }) => item === id), add: receive },
  deeds: { collected: headsChanged, reachedVip: headsChanged, activatedSkin: headsChanged },
  look(person: Person) {
    const headframeid = borderOf(person);
    if (person instanceof Resident) return { headframeid };
    const { headId, bodyId } = chosenOf(person);
    return { headId, bodyId, headframeid, headframeendtime: wardrobeOf(person).borders[headframeid] };
  },
  owns(person) {
    if (person instanceof Resident) return {};
    const wardrobe = wardrobeOf(person);
    return {
      heads: headsOf(person),
      headframes: listOf(wardrobe.borders),
      chatframes: listOf(wardrobe.bubbles).filter(({ itemid }) => has(person, wardrobe.bubbles, itemid)),
    };
  },

  veteran(player) {
    // all but one, which is still to be won
    for (const { item } of wearables().filter((_, i) => i !== 1)) give(player, [item, 1]);
    chosenOf(player).headframeid = borders.all[1]!.id;
  },
};
