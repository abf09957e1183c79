// What a player has turned, scrolled and set in a view, and finds so again when it comes back.
import { type Control, List, RadioGroup, ScrollBar, Slider, type Sprite, Tab, TextInput } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { UIStage } from '#game/kyr/render/UIStage';
import { CampList } from './card/CampList.ts';

const selfPlaced = new WeakSet<ScrollBar>();

/** Leaves a list alone that follows what is added at its end: it may have grown while the player was away. */
export function placesItself(bar: ScrollBar): void {
  selfPlaced.add(bar);
}

const isPage = (node: Sprite): boolean => UIStage.getInstance().getStagePosConfig(node as Control) !== undefined;

/** Some frames have tabs of their own beside those that open other panels as pages. */
const showsPage = (tab: Tab): boolean =>
  tab instanceof TabNav && tab.getCoInfoByIndex(tab.selectedIndex)?.masterMan !== undefined;

/** The tabs and camps of a view that turn its own pages: those of others come back with these, and select their tab. */
export function tabsIn(node: Sprite): (Tab | List)[] {
  return node.children.flatMap((child) => {
    if (child instanceof Tab) {
      const isOwn = child.selectedIndex >= 0 && child.has('change') && !showsPage(child);
      return isOwn ? child : [];
    }
    if (child instanceof List && child.getScript(CampList)) return child.selectedIndex < 0 ? [] : child;
    return isPage(child) ? [] : tabsIn(child);
  });
}

/** What scrolls in a view, but for what lies in a list's rows or places itself. */
export function barsIn(node: Sprite): ScrollBar[] {
  if (node instanceof List) return selfPlaced.has(node.scrollBar) ? [] : [node.scrollBar];
  return node.children.flatMap((child) => {
    if (child instanceof ScrollBar) return selfPlaced.has(child) ? [] : child;
    return isPage(child) ? [] : barsIn(child);
  });
}

function knobsIn(node: Sprite): (RadioGroup | Slider | TextInput)[] {
  return node.children.flatMap((child) => {
    if (child instanceof List || child instanceof ScrollBar || isPage(child)) return [];
    const isKnob = child instanceof RadioGroup || child instanceof Slider || child instanceof TextInput;
    return isKnob ? child : knobsIn(child);
  });
}

/** What sets again all that the player has typed, marked and slid in a view. */
export function settingsIn(view: Sprite): (() => void)[] {
  return knobsIn(view).map((knob) => {
    if (knob instanceof TextInput) {
      const { text } = knob;
      return () => {
        if (knob.text === text) return;
        knob.text = text;
        knob.emit('input');
      };
    }
    const now = knob instanceof Slider ? { value: knob.value } : { selectedIndex: knob.selectedIndex };
    return () => Object.assign(knob, now);
  });
}

/** Shows a view from its top, however far down the player was in what it held before. */
export function showFromTop(view: Sprite): void {
  for (const bar of barsIn(view)) {
    bar.stop();
    bar.value = 0;
  }
}
