import { type Options, optionsOf } from './figures.ts';
import { type NamedRow, namedRows } from './source.ts';

/**
 * A picture in "icon/" that the tables name. An item, skill, status, title or frame is drawn from the words that its row
 * has for it, with its quality; a head, a bust and a cast picture show the figure of a model; words are the name
 * of a skill that is cast, or of a status that comes.
 */
export interface Icon {
  name: string;
  draw: 'item' | 'skill' | 'status' | 'title' | 'frame' | 'head' | 'bust' | 'cast' | 'words';
  options: Options;
}

/** Every picture that rows name by a number, once. */
export function readIcons(root: string): Icon[] {
  const icons = new Map<string, Icon>();
  const add = (number: string | undefined, draw: Icon['draw'], options: Options) => {
    if (number && number !== '0') icons.set(number, { name: `${number}.png`, draw, options });
  };
  const drawn = (table: string, column: string, draw: Icon['draw'], more?: (row: NamedRow) => Options) => {
    for (const row of namedRows(root, table)) add(row[column], draw, { ...optionsOf(row['#图标']!), ...more?.(row) });
  };
  drawn('mydb_item_base_tbl_utf8', '物品图标', 'item', (row) => ({ quality: Number(row.道具品质) }));
  drawn('mydb_Cangpin_tbl', '图标', 'item', (row) => ({ quality: Number(row.品质) }));
  drawn('mydb_skillinfo_tbl', '技能图标', 'skill');
  drawn('mydb_status_tbl', '状态图标', 'status');
  drawn('mydb_shuxingmeiju_tbl', '属性图标', 'status');
  drawn('mydb_title_tbl', '称号图片', 'title', (row) => ({ name: row.称号名称! }));
  drawn('mydb_touxiangkuang_tbl', '头像框图片', 'frame');
  drawn('mydb_juewei_tbl', '爵位图片', 'item');
  drawn('mydb_juewei_tbl', '爵位资源', 'status');
  const skillNames = new Map(namedRows(root, 'mydb_skillinfo_tbl').map((row) => [row.技能id, row.技能名称!]));
  for (const row of namedRows(root, 'mydb_skillshow_tbl')) {
    add(row.技能释放飘字, 'words', {
      text: skillNames.get(row.技能id)!,
      look: row.炫酷版释放飘字 ? 'banner' : 'shout',
    });
  }
  for (const row of namedRows(root, 'mydb_status_tbl')) {
    add(row.状态触发飘字, 'words', { ...optionsOf(row['#图标']!), text: row.状态名称!, look: 'status' });
  }
  drawn('mydb_touxiangkuang_tbl', '名称图片', 'title', (row) => ({ name: row.头像框名称! }));
  for (const row of namedRows(root, 'mydb_cardobj_tbl')) {
    const options = { model: Number(row.立绘资源) };
    add(row.头像, 'head', options);
    add(row.半身像, 'bust', options);
    add(row.技能底图资源, 'cast', options);
  }
  for (const row of namedRows(root, 'mydb_changeappearance_tbl')) {
    const options = { model: Number(row.面板模型ID) };
    add(row.头像ID, 'head', options);
    add(row.半身像, 'bust', options);
  }
  for (const row of namedRows(root, 'mydb_fashion_tbl')) add(row.图片资源, 'head', { model: Number(row.展示模型) });
  return [...icons.values()];
}
