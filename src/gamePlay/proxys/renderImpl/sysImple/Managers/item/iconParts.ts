/*
 * Builds the sprites that are laid over an item icon. Each entry of PARTS is a function that makes
 * a new sprite on every call and places it from the icon's width and height, so nothing is shared
 * between icons. The helpers above it make the plain pictures, outlined texts, stars and effects
 * that several entries use. The two types at the end are derived from the table, so a new entry
 * extends them by itself.
 */
import { Image, Label, type Sprite } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { StarRow } from './StarRow.ts';
import { TextPlate } from './TextPlate.ts';

/** The icon as its parts see it. */
type Grid = Pick<Sprite, 'width' | 'height'>;

interface TextLook {
  size: number;
  color?: string;
  right?: boolean;
}

/**
 * With an empty skin none is set, so frame, ascension, camp and grade start without a picture.
 */
function image(skin = '', width?: number, height?: number): Image {
  const made = new Image();
  made.width = width;
  made.height = height;
  if (skin) made.skin = `ui/baseUI/${skin}`;
  return made;
}

/** A text on a picture, at a place that is its middle on the side where it begins. */
function text({ size, color = '#f4f4f4', right = false }: TextLook, x: number, y: number): Label {
  const label = new Label();
  label.fontSize = size;
  label.color = color;
  label.stroke = 4;
  label.strokeColor = '#0c0e1d';
  // With right set, x is the text's right end and longer text grows to the left: heroLevel on an
  // icon 100 wide ends at 88.
  label.anchorX = right ? 1 : 0;
  label.anchorY = 0.5;
  return label.pos(x, y);
}

/**
 * StarRow draws its images upwards from its own y, so at the icon's height they stand on the lower
 * edge.
 */
const stars = ({ height }: Grid) => new StarRow().pos(0, height);
const glow = ({ width, height }: Grid) => new SkEffect().pos(width / 2, height / 2);
const fragment = (x: number, y: number) => image('suipian.png', 32, 32).pos(x, y);
/**
 * A text 30 wide would give a plate of 36, which minWidth raises to 42; one 50 wide gives 60.
 */
const level = { fontSize: 18, share: 1.2, minWidth: 42 };

/** Everything that an icon may be made of, from the back to the front, with its place. Most icons have three or four. */
export const PARTS = {
  frame: ({ width, height }: Grid) => image('', width, height),
  glowBehind: glow,
  icon: ({ width, height }: Grid) => new IconApe('', false, false).size(width, height),
  fateEffect: glow,
  // TextPlate extends left from its x, so on an icon 100 wide the narrowest plate reaches from 12
  // to 96. Its foot is 3 above the lower edge, and rises keeps it there when keepReadable enlarges
  // the plate.
  count: ({ width, height }: Grid) =>
    new TextPlate({ skin: 'di_lv2.png', height: 30, fontSize: 24, share: 1.2, minWidth: 84, rises: true }).pos(
      width - 4,
      height - 33,
    ),
  heroStars: stars,
  // The lower end hangs 9 below the icon, whatever its height, since the picture's own 59.5 is
  // taken off again.
  ascension: ({ width, height }: Grid) => image('', width + 3, 59.5).pos(-3.5, height + 9 - 59.5),
  equipStars: stars,
  heroLevel: ({ width }: Grid) => text({ size: 22, color: '#bebebe', right: true }, width - 12, 21),
  expiry: ({ width }: Grid) => image('img_xs.png', width),
  bound: ({ height }: Grid) => image('sbtn_suoding.png', 26, 26).pos(4, height - 60),

  glow,
  intensified: ({ width, height }: Grid) => text({ size: 20, right: true }, width - 8, height - 16),
  awakened: () => text({ size: 20 }, 7, 18),
  patch: ({ width }: Grid) => fragment(width - 38, 6),
  spirit: ({ width }: Grid) => fragment(width - 38, 6),
  fashionPatch: ({ width }: Grid) => fragment(width - 38, 6),
  camp: () => image('', 32, 32).pos(5, 5),
  fateStars: stars,
  gemStars: stars,
  // Without rises the top stays at 4.5, and an enlarged plate grows downwards.
  gemLevel: ({ width }: Grid) => new TextPlate({ skin: 'di_lv2.png', height: 25, ...level }).pos(width - 6, 4.5),
  astralLevel: ({ width }: Grid) => new TextPlate({ skin: 'di_lv2.png', height: 25, ...level }).pos(width - 6, 4.5),
  fateFlag: () => image('img_shenhun.png').pos(4, 4),
  fateRemark: () => {
    const remark = text({ size: 18 }, 25, 25);
    // Together with the anchorY of 0.5 from text, this makes the remark turn about its middle,
    // which stays at 25, 25.
    remark.anchorX = 0.5;
    remark.rotation = -45;
    return remark;
  },
  grade: () => {
    const grade = image().pos(-6, 4);
    grade.scale = 0.6;
    return grade;
  },
  upgrade: ({ width }: Grid) => new TextPlate({ skin: 'di_zbdj.png', height: 28, ...level }).pos(width - 3, 2),
  strengthened: ({ width, height }: Grid) =>
    new TextPlate({ skin: 'img_headdi.png', height: 30, alpha: 0.5, rises: true, ...level }).pos(
      width - 3,
      height - 33,
    ),
  inscription: ({ height }: Grid) => new StarRow().pos(1, height - 3),
  badge: () => {
    const badge = image('img_jobdi.png').pos(2, 2);
    badge.scale = 0.8;
    return badge;
  },
  badgeType: () => {
    const type = image('img_badgeType1.png').pos(19.6, 19.6);
    // Both anchors in the middle keep the picture centred on 19.6 while it is scaled.
    type.anchorX = 0.5;
    type.anchorY = 0.5;
    type.scale = 0.64;
    return type;
  },
  badgeStars: ({ height }: Grid) => new StarRow().pos(1, height - 3),
  level: ({ width }: Grid) => new TextPlate({ skin: 'di_zbdj.png', height: 28, ...level }).pos(width - 3, 2),
} satisfies Record<string, (grid: Grid) => Sprite>;

export type PartName = keyof typeof PARTS;
/**
 * Gives the exact class of a part, as TextPlate for count and StarRow for heroStars, because
 * satisfies checks the table without widening its entries to Sprite.
 */
export type PartOf<Name extends PartName> = ReturnType<(typeof PARTS)[Name]>;
