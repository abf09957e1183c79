import { GemTpl } from '#game/resource/pattern/GemTpl';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Hero } from '../card/strength/Hero.ts';
import type { Way } from '../card/strength/Way.ts';
import { isSlotOpen, SlotSystem, slotRows, type Wearer } from '../fate/heroSlots.ts';

/** Weapon, clothes, shoes and jewellery have three sockets each. An awakened gem takes all three. */
export const POSITIONS = [0, 1, 2, 3] as const;
const SOCKETS_A_POSITION = 3;
/** The two sockets of the divine stones, which carry skills. */
const SKILL_POSITION = 4;

export type Worn = Pick<Hero, 'gemstones' | 'awakenstone'>;

export const gemRow = (id: number | undefined): GemTpl | undefined => (id ? GemTpl.peek(id) : undefined);
export const gemRows = (): readonly GemTpl[] => GemTpl.all;
export const socketRows = () => slotRows(SlotSystem.GEM);

export const getEquipPos = (socket: number): number => Math.floor(socket / SOCKETS_A_POSITION);
export const firstSocketOf = (position: number): number => position * SOCKETS_A_POSITION;
export const socketsOf = (position: number): number[] => [0, 1, 2].map((i) => firstSocketOf(position) + i);

export const isSkillGem = ({ pos }: GemTpl): boolean => pos >= SKILL_POSITION;
export const fitsPosition = (gem: GemTpl, position: number): boolean =>
  gem.pos === position || gem.pos1 === position || (isSkillGem(gem) && position === SKILL_POSITION);

export const isSocketOpen = (hero: Wearer, socket: number, day: number): boolean =>
  isSlotOpen(socketRows()[socket], hero, day);
export const takesAwakened = (hero: Wearer, position: number, day: number): boolean =>
  socketsOf(position).every((socket) => isSocketOpen(hero, socket, day));

export const gemIn = ({ gemstones }: Worn, socket: number): GemTpl | undefined => gemRow(gemstones[socket]);
export const awakenedOn = ({ awakenstone }: Worn, position: number) =>
  awakenstone[position]?.stoneid ? awakenstone[position] : undefined;

/** Whether the other sockets of the position leave room for one more of its sub-type. Divine stones have no cap. */
export function isUnderCap(hero: Worn, socket: number, gem: GemTpl): boolean {
  if (isSkillGem(gem)) return true;
  const alike = socketsOf(getEquipPos(socket))
    .flatMap((other) => (other === socket ? [] : (gemIn(hero, other) ?? [])))
    .filter(({ sonType }) => sonType === gem.sonType);
  return alike.length < (alike[0]?.sonCount ?? 1);
}

/** Whether it is worth putting in: anything that may go into an empty socket, else a better one of the same sub-type. */
export function improves(hero: Worn, socket: number, gem: GemTpl): boolean {
  if (!fitsPosition(gem, getEquipPos(socket))) return false;
  const worn = gemIn(hero, socket);
  return worn ? worn.sonType === gem.sonType && gem.score > worn.score : isUnderCap(hero, socket, gem);
}

export const gemsOn = ({ gemstones, awakenstone }: Worn): GemTpl[] =>
  [...gemstones, ...awakenstone.map(({ stoneid }) => stoneid)].flatMap((id) => gemRow(id) ?? []);

export const gemBonus: Way = {
  name: '宝石',
  kind: AttrDisType.CARD_INS,
  attrs: (hero) => gemsOn(hero).flatMap(({ attrs, speAttr }) => [...attrs, ...speAttr]),
  skills(hero) {
    // of two stones with the same skill the better one counts
    const all = gemsOn(hero).flatMap(({ skills }) => skills);
    const best = new Map(all.sort((a, b) => a.dwLevel - b.dwLevel).map((skill) => [skill.dwBaseId, skill]));
    return [...best.values()];
  },
};
