import { CardTpl } from '#game/resource/pattern/CardTpl';

/** The heads of all heroes, by address. */
export function heads(): string[] {
  return CardTpl.all.filter(({ sign }) => sign < 3000).map(({ icon }) => `icon/${icon}`);
}
