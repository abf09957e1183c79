/*
 * Shows a small picture of each screen that has both a sample and a generated class, and opens a
 * full one in a window when its cell is selected. `screens` loads classes, samples and fillers,
 * and gives back one opener per name. `open` shows its view at once and fills the list when they
 * have arrived. Miniatures are made on first rendering and kept by name until the page is
 * destroyed.
 */
import { Sprite, stage, type View } from '#engine';
import { galleryScreensUI } from '#ui/galleryScreensUI';
import { ScreenWindow } from '../ScreenWindow.ts';

export const title = '界面';
export const about = 'View';
export const icon = 'go-gallery';

const WIDTH = 750;
const HEIGHT = 1334;

/**
 * Each glob gives loaders by path, so a module is only fetched when its loader is called.
 */
const classes = import.meta.glob<Record<string, new () => View>>('/src/gamePlay/ui/generated/*UI.ts');
const samples = import.meta.glob<unknown>(['/src/gamePlay/ui/**/*.sample.json', '!/src/gamePlay/ui/gallery/**'], {
  import: 'default',
});

/** What the game's code puts into a screen. */
const fillers = import.meta.glob<(view: View) => void>('/src/gamePlay/ui/**/*.sample.ts', { import: 'default' });

/** Makes a screen with its sample in it. */
type Opener = () => View;

async function screens(): Promise<Map<string, Opener>> {
  const found = await Promise.all(
    Object.entries(samples).map(async ([file, load]): Promise<[string, Opener][]> => {
      // Drops the folders and the ending: `/src/gamePlay/ui/shop/shop.sample.json` becomes `shop`,
      // and its class is then looked for as `shopUI`.
      const name = file.replace(/.*\/|\.sample\.json$/g, '');
      const type = (await classes[`/src/gamePlay/ui/generated/${name}UI.ts`]?.())?.[`${name}UI`];
      if (!type) return [];
      const sample = await load();
      const fill = await fillers[file.replace('.json', '.ts')]?.();
      const open = () => {
        const view = new type();
        // The filler runs before the sample is assigned, so it can't count on `dataSource` being
        // there.
        fill?.(view);
        return Object.assign(view, { dataSource: sample });
      };
      return [[name, open]];
    }),
  );
  return new Map(found.flat());
}

/** Lays a screen into a small box as it lies on the stage. */
function miniature(view: View, box: Sprite): Sprite {
  const frame = new Sprite().size(WIDTH, HEIGHT);
  frame.clip = { x: 0, y: 0, width: WIDTH, height: HEIGHT };
  // One factor for both directions: in a box 150 wide it is 0.2, and the 1334 of height become
  // 266.8.
  frame.scale = box.width / WIDTH;
  frame.mouseEnabled = false;
  frame.addChild(view);
  if (view.width < WIDTH) view.centerX = 0;
  if (view.height < HEIGHT) view.centerY = 0;
  return frame;
}

export function open(): Sprite {
  const view = new galleryScreensUI();
  const { listScreens } = view;
  const small = new Map<string, Sprite>();
  screens().then((openers) => {
    // The page may have been closed while the screens were loading.
    if (view.destroyed) return;
    const names = [...openers.keys()];
    listScreens.renderHandler = (cell, index) => {
      const name = names[index]!;
      const box = cell.getChild('view')!;
      // Rendering a cell again takes the miniature made before, instead of building the whole
      // screen anew.
      const shown = small.get(name) ?? miniature(openers.get(name)!(), box);
      small.set(name, shown);
      box.removeChildren();
      box.addChild(shown);
    };
    listScreens.selectHandler = (index) => {
      if (index < 0) return;
      // The window gets a view of its own, since the miniature stays in its cell.
      stage.addChild(new ScreenWindow(openers.get(names[index]!)!()));
      listScreens.selectedIndex = -1;
    };
    listScreens.array = names.map((call) => ({ call }));
  });
  // The map may hold miniatures that no cell shows at the moment, so they are destroyed from here.
  view.on('destroy', view, () => {
    for (const one of small.values()) one.destroy();
  });
  return view;
}
