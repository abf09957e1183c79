/*
 * Plays the game's sounds from lists, one list per tab, with sliders for the three volumes.
 * Changing the tab fills the list from `KINDS`; selecting a row turns its key into a URL and plays
 * it, as music on the first tab and as a single sound on the others. The mixers belong to the
 * shared `sound`, so a volume set here outlasts the page, while closing it stops what plays.
 */
import { type Sprite, sound } from '#engine';
import { gallerySoundsUI } from '#ui/gallerySoundsUI';

export const title = '声音';
export const about = 'sound';
export const icon = 'go-chat';

/** What each sound is for, by the tab that it lies on. */
const KINDS: Record<string, string>[] = [
  { BG_login: '登录', BG_zhucheng: '主城', BG_chouka: '召唤', BG_PVE: '挂机与战斗', BG_boss: '强敌' },
  {
    ty_onclick: '点按',
    ty_switch: '换页',
    ty_tishi: '消息',
  },
  {
    gold: '金币',
    ty_obtain: '获得',
    ty_baoxiang: '开宝箱',
    ty_levelup: '升级',
    ty_heroup: '英雄提升',
    ty_victory: '胜利',
    push_lose: '失败',
    yx_chouka: '召唤开始',
    yx_zika: '稀有英雄',
    yx_chengka: '传说英雄',
    yx_zhanshi: '英雄登场',
    py_xuyuan: '许愿',
    py_zhanbu: '占卜',
  },
  {
    fight_sword: '刀剑',
    fight_heavy: '重击',
    fight_arrow: '箭',
    fight_heal: '治疗',
    fight_shield: '护盾',
    fight_buff: '增益',
    fight_debuff: '减益',
    fight_clash: '开战',
    fight_fall: '倒下',
    ...camps('fight'),
  },
  camps('call'),
];

/**
 * `camps('fight')` gives `fight_water`, `fight_fire` and so on. It has to stay a function
 * declaration, because `KINDS` calls it further up while the module loads.
 */
function camps(kind: string): Record<string, string> {
  const names = { water: '水', fire: '火', wind: '风', thunder: '雷', light: '光', dark: '暗', chaos: '混沌' };
  return Object.fromEntries(Object.entries(names).map(([camp, name]) => [`${kind}_${camp}`, name]));
}

const urlOf = (name: string) => `sound/${name}.mp3`;

export function open(): Sprite {
  const view = new gallerySoundsUI();
  const { tabKind, listSounds, sldMusic, sldEffects, sldVoices } = view;
  // Read anew on each call, for the tab chosen now. The keys come in the same order as the list's
  // entries, so a row's index finds its name.
  const names = () => Object.keys(KINDS[tabKind.selectedIndex]!);
  tabKind.on('change', view, (kind: number) => {
    listSounds.array = Object.entries(KINDS[kind]!).map(([call, use]) => ({ call, use }));
    // Marks the music that is playing; -1, and so no row, if it isn't on this tab.
    listSounds.selectedIndex = names().findIndex((name) => sound.musicUrl === urlOf(name));
  });
  listSounds.selectHandler = (index) => {
    if (index < 0) return;
    const url = urlOf(names()[index]!);
    if (tabKind.selectedIndex === 0) {
      sound.playMusic(url);
      return;
    }
    // Only the names from `camps('call')` contain `call_`, so only these play as voices.
    sound.play(url, { voice: url.includes('call_') });
    // the same one can be played again
    listSounds.selectedIndex = -1;
  };
  for (const [slider, mixer] of [
    [sldMusic, sound.music],
    [sldEffects, sound.effects],
    [sldVoices, sound.voices],
  ] as const) {
    // The slider counts in hundredths: a volume of 0.4 stands at 40, and 40 goes back as 0.4.
    slider.value = mixer.volume * 100;
    slider.on('change', view, (share: number) => {
      mixer.volume = share / 100;
    });
  }
  // Comes after the listener above, which fills the list when the tab changes.
  tabKind.selectedIndex = 0;
  view.on('destroy', view, () => {
    sound.stopMusic();
    sound.stopAll();
  });
  return view;
}
