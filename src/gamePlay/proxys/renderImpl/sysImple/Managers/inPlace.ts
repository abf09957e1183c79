/**
 * Things in their order, but what the player works through stays where he has it before his eyes: the hero that he raises, the
 * pack that he buys. Only what is new takes the place that is due to it. `shown` has what `nameOf` gives for each.
 */
export function inPlace<Thing>(
  shown: readonly unknown[],
  ordered: readonly Thing[],
  nameOf: (thing: Thing) => unknown = (thing) => thing,
): Thing[] {
  const places = new Map(shown.map((name, place) => [name, place]));
  const placeOf = (thing: Thing) => places.get(nameOf(thing)) ?? -1;
  const staying = ordered.filter((thing) => placeOf(thing) >= 0).sort((a, b) => placeOf(a) - placeOf(b));
  return ordered.map((thing) => (placeOf(thing) >= 0 ? staying.shift()! : thing));
}
