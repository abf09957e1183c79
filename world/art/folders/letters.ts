// The bitmap fonts: numbers that fly up in battle, and numbers and words that change often elsewhere. Each sign is a
// picture of its own with `glyph`: how far it reaches to the left of its place and above its line, and how far it is to
// the next sign.
import type { Letter, Shelf } from '../drawing.ts';
import { number, numbers, signs } from '../effects/numbers.ts';
import { gilt, type Lettering, lettering, night, reach } from '../interface/lettering.ts';

const font = (
  of: Iterable<string>,
  { size, lineHeight }: Letter['font'],
  draw: (sign: string) => Omit<Letter, 'sign' | 'font'>,
) =>
  Object.fromEntries(
    [...of].map((sign) => [`${sign.codePointAt(0)}`, () => ({ ...draw(sign), sign, font: { size, lineHeight } })]),
  );

/** One of the styles of flying numbers. */
function flying(style: string) {
  const { size, thick } = numbers[style];
  const pad = thick * 2 + 2;
  return font(signs, { size, lineHeight: Math.ceil(size * 1.12) }, (sign) => {
    const { advance, ...picture } = number(style, sign);
    return { ...picture, glyph: [-pad, -pad, advance] };
  });
}

/** Signs of the title face. */
const printed = (of: string, look: Lettering) => {
  const lineHeight = Math.ceil(look.size * 1.3);
  return font(new Set(of), { size: look.size, lineHeight }, (sign) => {
    const picture = lettering(sign, look);
    const advance = reach(sign, look);
    return { ...picture, glyph: [(advance - picture.width) / 2, (lineHeight - picture.height) / 2, advance] };
  });
};

const golden = (size: number): Lettering => ({ size, fill: gilt(), edges: [[night, 5]] });

/** What buttons say. Their letters are white, so that a button can colour them. */
const orders =
  '开始游戏确定取消领取前往购买兑换升级升星进阶合成分解强化镶嵌卸下穿戴替换使用出售挑战扫荡快速战斗布阵保存返回继续再来一次十次终止跳过刷新重置' +
  '免费激活解锁邀请申请加入创建离开同意拒绝发送赠送收下全部一键召唤抽奖查看详情复制分享登录切换账号已领未开放满级';

export default {
  'bitmapFont/num_shanghai': flying('normal'),
  'bitmapFont/num_baoji': flying('critical'),
  'bitmapFont/num_zhiliao': flying('heal'),
  'bitmapFont/num_baoji2': flying('blessing'),
  'bitmapFont/num_zhongdu': flying('poison'),
  'bitmapFont/num_zhandou2': flying('block'),
  'bitmapFont/num_shanbi': flying('dodge'),
  'bitmapFont/num_star': printed('0123456789', { size: 28, fill: '#ffffff', edges: [['#3a1420', 5]] }),
  'bitmapFont/num_vip4': printed('0123456789VIP', golden(40)),
  'bitmapFont/num_zhanli': printed('0123456789+-,.:/%万亿战力', golden(44)),
  'bitmapFont/num_anniu1': printed(`${orders}0123456789+-/×% `, { size: 30, fill: '#ffffff' }),
} satisfies Shelf;
