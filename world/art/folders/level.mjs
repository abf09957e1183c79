// A new level, and the functions that come with it.
import { art, solid } from '../icons/things.mjs';
import { put } from '../interface/compose.mjs';
import { golden } from '../interface/lettering.mjs';
import { skin } from '../interface/skin.mjs';

/** What stands for each function, by its number. */
const signs = {
  3: 'trophy', 4: 'castle', 5: 'friend', 6: 'coins', 12: 'treasure', 14: 'tower', 15: 'sword', 19: 'anvil', 22: 'book', 23: 'dragon', 24: 'chest', 26: 'scroll', 27: 'contract', 28: 'compass', 30: 'flag', 31: 'trophy', 33: 'trident', 34: 'death', 35: 'map', 37: 'pickaxe', 39: 'gem', 40: 'rise', 42: 'seal', 43: 'medal', 44: 'wheel', 45: 'dice', 46: 'diamond', 47: 'crystal', 48: 'double', 49: 'leaf', 50: 'potion', 51: 'quill', 52: 'wand', 53: 'badge', 54: 'necklace', 55: 'letter', 56: 'gift', 58: 'dust',
  59: 'rune', 60: 'telescope', 61: 'target', 62: 'ship', 64: 'star', 65: 'altar', 66: 'gate', 67: 'hammer', 71: 'hourglass', 72: 'phoenix', 73: 'eye', 78: 'command', 79: 'lightning', 80: 'chaos', 83: 'shard', 90: 'horn', 92: 'thread', 94: 'yinyang', 101: 'horse', 102: 'treasure', 104: 'fire', 105: 'crown', 117: 'bag', 124: 'ticket', 128: 'moon', 129: 'bless', 130: 'coin', 154: 'storm', 156: 'soul', 158: 'mirror', 159: 'helm', 161: 'shield', 162: 'command', 164: 'drum', 165: 'punch', 166: 'throne', 169: 'orb', 170: 'sun', 173: 'ingot', 174: 'ghost', 175: 'armour', 177: 'spear', 178: 'key', 179: 'pearl', 180: 'holy', 181: 'puzzle', 182: 'trap', 183: 'mind', 185: 'bracelet', 186: 'void',
};

/**
 * The first call only keeps the word; `art.look` turns it into a shape when the picture is drawn.
 * So a wrong word shows up at drawing, not when the table is built. The sign sits at 46, two
 * pixels above the middle of the 96.
 */
const medal = (word) => () =>
  skin(96, 96, null, put('round', { w: 96 }), solid(art.look({ word }).shape, '#ffe2a0', { x: 48, y: 46, size: 50, depth: 2, line: 1.6 }));

/**
 * `Object.entries` hands the numbers over as text, so `Number` is needed: 9800000 + 3 gives
 * 9800003, while adding the text '3' would join the digits to 98000003. Functions that share a
 * word, such as 3 and 31 with the trophy, still get a picture each.
 */
export default {
  'ui/level': { tx_dengjitisheng: () => golden('等级提升', 64) },
  icon: Object.fromEntries(Object.entries(signs).map(([id, word]) => [9800000 + Number(id), medal(word)])),
};
