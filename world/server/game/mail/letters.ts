/*
 * Holds the texts of the letters that the mail feature sends, some fixed and some built around a
 * bag or the names of rewards. Who sends one can add goods by spreading it into a new letter.
 */
import type { Goods } from '../kit/index.ts';

export interface Letter {
  /** The client shows twelve signs of it. */
  title: string;
  /** In the markup of the client's texts. */
  text: string;
  /**
   * As text it is item and count joined by `_`, with `|` between lots: `701002_100|320001_1` is
   * 100 of the one and 1 of the other.
   */
  goods?: Goods;
  /**
   * Without it `sendMail` takes `KEEP_DAYS`, which is 30.
   */
  keepDays?: number;
}

/**
 * The veteran's box is rid of this letter by its title, so no other letter should bear the same
 * one.
 */
export const WELCOME: Letter = {
  title: '欢迎来到栖鸦城',
  text: '新来的掌灯人：{br}你的名字已经记进点灯司的账本。随信附上安家的钱和一张召唤券，一个人点不完一城的灯。{br}食堂在进门左手边，去晚了只剩汤。',
  goods: '701002_100|701003_10000|320001_1',
};

export const noRoomIn = (bag: string): Letter => ({
  title: `${bag}放不下的东西`,
  text: `${bag}已满，这些东西先由点灯司代为保管。请腾出位置，在邮件到期前领取。`,
});

export const leftBehind = (names: readonly string[]): Letter => ({
  title: '未领奖励补发',
  text: `你有些奖励还没来得及领：${names.join('、')}。点灯司替你收着，随信奉上。`,
});

export const WISHED: Letter = { title: '你许的愿', text: '铜鸦听见了。它没有转头，但是寄了这封信。' };

/** What lies in the veteran's box, and since how many hours. */
export const VETERANS_POST: (Letter & { hours: number; finished?: true })[] = [
  {
    hours: 140,
    finished: true,
    title: '上月灯油补贴',
    text: '上月你名下的灯一盏未灭，补贴照发。账房说，省下的灯油不能拿去炸年糕。',
    goods: '701003_200000|300001_50',
  },
  { hours: 75, finished: true, title: '食堂改了菜单', text: '周三的汤挪到周四，周四的汤挪到周三。两天的汤是同一种。' },
  {
    hours: 52,
    finished: true,
    title: '修桥致歉',
    text: '霜降长桥封了半日，耽误各位出城，附上一点心意。桥没有坏，是一只猫不肯走。',
    goods: '701002_100',
  },
  {
    hours: 28,
    keepDays: 7,
    title: '失物招领',
    text: '有人在磨坊坡捡到一只箱子，上面写着你的名字。我们没有打开，只是摇了摇。',
    goods: '310002_1|330005_2',
  },
  { hours: 9, title: '阿盏的字条', text: '掌灯人，我有一件很要紧的事要告诉你。{br}等我想起来再写一封。' },
  {
    hours: 2,
    title: '致老掌灯人',
    text: '你来的那天，城里的灯还数得过来。如今账本换到了第九册，全司凑了一份谢礼，请收下。',
    goods: '701002_500|701003_500000|320002_5|310012_1',
  },
];
