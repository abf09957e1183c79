/** How far the stages of the map lie from each other. */
export const ROW = 260;
export const COLUMN = 216;
/** How long a step takes, and the fall of what is passed by. */
export const STEP_MS = 600;
