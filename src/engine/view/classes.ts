// What layouts name is found here: the engine's own controls, and the game's as soon as its views have registered them.

// biome-ignore lint/suspicious/noExplicitAny: what a class is made with is no matter of whoever registers it
type AnyClass = new (...args: any[]) => object;

const classes = new Map<string, AnyClass>();
/** By the last part of their names, for whoever doesn't know the folder. */
const short = new Map<string, AnyClass>();

/** Lets layouts name a class, by its full name and by the last part of it. */
export function registerClass(name: string, type: AnyClass): void {
  // such a setter hides the getter, and neither keeps the record nor tells the scripts
  const own = Object.getOwnPropertyDescriptor(type.prototype, 'dataSource');
  if (own && !own.get) throw new Error(`${name} overrides "dataSource": a cell shows its record in "showData"`);
  classes.set(name, type);
  short.set(shortName(name), type);
}

export function classNamed(name: string): AnyClass | undefined {
  return classes.get(name) ?? short.get(shortName(name));
}

function shortName(name: string): string {
  return name.slice(name.lastIndexOf('.') + 1);
}
