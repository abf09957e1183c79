/** Tells the browser of a font that it fetches by itself, when a text first needs one of its signs. */
export function offerFont(family: string, address: string): void {
  if (typeof document === 'undefined') return;
  document.fonts.add(new FontFace(family, `url(${JSON.stringify(address)})`, { display: 'swap' }));
}

/** How many fonts have arrived. */
export const fontsAtHand = (): number => [...document.fonts].filter(({ status }) => status === 'loaded').length;
