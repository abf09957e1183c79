export const HExpdStageType = {
  /** On a level that the player has passed by another way. */
  ABANDONED: -1,
  START: 0,
  MOB: 1,
  ELITE: 2,
  SHOP: 3,
  FUNTAIN: 4,
  REVIVE: 5,
  TAVERN: 6,
  BOSS: 7,
  TREASURE: 8,
  PORTAL: 9,
} as const;

/** A stage is begun when its foe is beaten and the buff not yet picked, or when its shop is entered and not yet left. */
export const StageState = { UNTOUCHED: 0, BEGUN: 1, DONE: 2 } as const;

const PICTURES = ['', 'putong', 'jingying', 'shangdian', 'wenquan', 'fuhuo', 'jiuguan', 'boss', 'box', 'chuansong'];

export const isFoe = (kind: number): boolean =>
  kind === HExpdStageType.MOB || kind === HExpdStageType.ELITE || kind === HExpdStageType.BOSS;

/** The picture of a stage, if it has one. */
export function getEventRes(kind: number, state: number): string {
  if (isFoe(kind) && state) return state === StageState.BEGUN ? 'img_xbuff.png' : '';
  return PICTURES[kind] ? `img_${PICTURES[kind]}.png` : '';
}
