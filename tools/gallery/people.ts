import type { CardTpl } from '#features/card/tpl/CardTpl';
import { TplTable } from '#game/resource/pattern/TplTable';

/** The heads of all heroes, by address. */
export function heads(): string[] {
  const { list } = TplTable.getTbl<CardTpl>('mydb_cardobj_tbl').getTplInfo(null, null, true);
  return (list ?? []).filter(({ sign }) => sign < 3000).map(({ icon }) => `icon/${icon}`);
}
