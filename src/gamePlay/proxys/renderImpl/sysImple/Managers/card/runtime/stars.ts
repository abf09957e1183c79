/** Five stars are a round: after it they begin anew in another colour. */
export const ROUND = 5;

export function getStarNum(star: number): number {
  return star > 0 ? star % ROUND || ROUND : 0;
}

/** The picture of a star; beyond 20 there is none. */
export function getStarRes(star: number): string {
  if (star <= 5) return 'img_star.png';
  if (star <= 10) return 'img_star1.png';
  return star <= 20 ? 'img_star2.png' : '';
}

/** What a hero is marked with that possesses a spirit. */
export function getPossessSpiritRes(level: number): string {
  return `img_fuling${Math.ceil(level / ROUND)}.png`;
}

/** What a new star lights up with. */
export function getStarEffId(star: number): string {
  if (star <= 5) return '1072';
  return star <= 10 ? '1073' : '1074';
}

/** The number over stars that are too many to be counted at a glance. */
export function getDescNum(star: number): string {
  return star >= 10 ? String(star - 10) : '';
}
