/** The light of the first camp; each has two. */
const FIRST_LIGHT = 1301;

/** What screens ask of a hero. */
export const CardTool = {
  /** The effect that lights the ground under a hero of many stars, in the colour of its camp. Others have none. */
  getEff({ Star, Camp }: { Star: number; Camp: number }): string {
    return Star < 10 ? '' : String(FIRST_LIGHT + 2 * Camp + Number(Star >= 13));
  },
};
