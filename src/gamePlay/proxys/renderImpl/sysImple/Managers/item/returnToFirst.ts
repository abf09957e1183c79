import { type List, tween } from '#engine';

/** In ms. */
const TIME = { rest: 600, way: 300 };

/** After the last of many things has come, the list goes back to where they begin, unless a finger holds it. */
export const returnToFirst = ({ scrollBar }: List): void => {
  tween(scrollBar, { value: 0 }, TIME.way, { delay: TIME.rest });
};
