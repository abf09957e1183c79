// Words for shapes. A line reads
//
//   word, other words 中文 = shapes ; material ; gaps ; second material and where it begins
//
// Shapes are names of the icon set (the seed picks one), or @ and an own drawing with the
// shape that stands for it on a coin, a book cover or a skill. A material
// is a name or a colour of paint.ts, or a camp; * takes the row's own colour. The gaps of a shape
// may show another material. "wood:sw45" makes the lower left 45 % of it wood; sides are
// n, e, s, w and the corners between them.

import type { Alloy } from './cast.ts';

/**
 * The loop below reads this text once, when the module loads, so a change here needs no other
 * code. Order matters: where two lines share a word, the upper one has it. "mail" stands with
 * armour and again with letter, so it leads to armour. Words on the left must be lower case,
 * because find lowers its text before it looks, and none can hold a space, because spaces part
 * them. A later field needs its semicolons even if those before it are empty.
 */
const lines = `
# weapons and tools
sword, blade 剑 刃 = @sword broadsword
greatsword 巨剑 大剑 = croc-sword two-handed-sword ; steel ; ; gold:nw26
saber, katana 刀 = katana ; steel ; ; leather:sw30
dagger, knife 匕首 短刀 = plain-dagger broad-dagger ; steel ; ; gold:nw38
axe 斧 = @axe battle-axe
hammer, warhammer 锤 = thor-hammer warhammer ; steel ; ; wood:sw52
mace, flail 钉锤 狼牙 = flanged-mace spiked-mace ; gold ; ; wood:sw55
spear, lance, pike 枪 矛 = barbed-spear stone-spear ; steel ; ; wood:nw45
trident 戟 叉 = trident ; gold ; ; wood:nw48
halberd 钺 = sharp-halberd ; steel ; ; wood:sw30
scythe, sickle 镰 = scythe ; steel ; ; wood:se46
bow 弓 = @bow bow-arrow
crossbow 弩 = crossbow ; wood ; steel
arrow 箭 = broadhead-arrow barbed-arrow ; steel ; ; wood:nw50
quiver 箭袋 = quiver ; leather ; ; bone:ne30
staff, rod 杖 = @staff crystal-wand
wand 魔棒 = crystal-wand orb-wand ; gold ; * ; wood:sw45
whip 鞭 = whip ; leather
claws 爪 = claws barbed-nails ; steel
fan 扇 = handheld-fan ; * ; gold
shuriken, dart 飞镖 手里剑 = shuriken ninja-star ; steel ; *
wheel, chakram 轮 = chakram ship-wheel ; gold ; *
bomb 炸弹 爆弹 = unlit-bomb fire-bomb ; night ; #f2683f ; gold:nw24
cannon 炮 = cannon ; iron ; ; wood:s42
pickaxe, pick 镐 = war-pick ; steel ; ; wood:sw52
shovel, spade 铲 = spade ; steel ; ; wood:nw42
anvil, forge 砧 锻 = anvil ; iron
dummy 铁人 = target-dummy ; iron
gear, cog 齿轮 = cog gears ; copper ; iron
rope 绳 = rope-coil ; paper
chain 链 锁链 = crossed-chains ; iron
hook 钩 = fishing-hook hook ; steel

# to wear
shield, buckler 盾 = @shield checked-shield
helm, helmet 盔 头盔 = @helm visored-helm
armour, armor, breastplate, mail 甲 铠 = @armour breastplate
robe, clothes, dress 袍 衣 = @robe robe
boots, shoes 靴 鞋 = @boots steeltoe-boots
slipper 拖鞋 = @slipper sandal
clothshoes 布鞋 = @clothshoes slippers
clogs 木屐 = wooden-clogs ; wood
gloves, gauntlet 手套 拳套 = mailed-fist gauntlet ; steel ; night
belt 腰带 = belt ; leather ; gold
cloak, cape 披风 斗篷 = @cloak cape
hat 帽 = pointy-hat robin-hood-hat ; * ; gold
mask 面具 = ceremonial-mask oni carnival-mask ; * ; night
shoulder, pauldron 肩 护肩 = spiked-shoulder-armor pauldrons ; steel
wings, wing 翼 翅 = feathered-wing liberty-wing ; #eaf2ff ; *
ring 戒指 指环 = @ring diamond-ring
necklace, amulet 项链 坠 = @necklace gem-pendant
bracelet, bracer 手镯 护腕 = @bracelet bracer
earring 耳环 = crystal-earrings ; gold ; *
crown, tiara 冠 皇冠 = @crown queen-crown

# treasure
coin, gold, money 金币 币 = @coin crown-coin
coins, pile 钱 财 = @coins coins
diamond 钻石 钻 = @diamond cut-diamond
gem, jewel, ruby, sapphire 宝石 玉 进阶石 强化石 = @gem emerald
crystal 水晶 晶 = @crystal crystal-growth
pearl 珍珠 珠 = oyster-pearl ; #8eafc7 ;
chest, box 宝箱 箱 匣 = @chest locked-chest
gift, present 礼 礼包 礼盒 红包 = @gift present
bag, pouch, sack 袋 囊 = @bag swap-bag
key 钥匙 = @key skeleton-key
trophy, cup 奖杯 杯 = trophy trophy-cup ; gold ; copper
medal 奖章 勋章 = @medal medal
badge, emblem 徽章 徽 贡献 称号 = @badge star-medal
star 星 = @star round-star
dust, stardust 尘 粉 精华 碎屑 = @dust sparkles
heart, friendship 心 友情 = @heart hearts
shard, fragment 碎片 残片 碎 = @shard floating-crystal
ingot, bar 锭 = @ingot gold-bar
ore, nugget 矿 材料 = ore gold-nuggets ; copper
treasure 宝藏 = open-treasure-chest ; wood ; gold

# paper and magic
scroll 卷轴 卷 = @scroll scroll-unfurled
ticket, voucher, pass 券 票 令 = @ticket ticket
book, tome 书 典 秘籍 = @book white-book
letter, mail 信 = envelope love-letter ; paper ; #d9434a
map 地图 图 = treasure-map ; paper ; #d9434a
contract, deed 契约 约 = diploma ; paper ; #d9434a
seal 印 玺 = wax-seal ; #d9434a ; gold
quill, pen 笔 = quill-ink ; * ; gold
card 卡 牌 = @card card-pick
rune 符文 符 = @rune rune-stone
potion, elixir, medicine 药 药水 丹 丸 液 = @potion round-potion
flask, experience 经验 瓶 = @flask bubbling-flask
orb, ball 球 宝珠 = @orb crystal-ball
mirror 镜 框 = mirror-mirror ; gold ; #a8e4ff
lamp 神灯 = magic-lamp ; gold
lantern 灯 灯笼 = @lantern lantern-flame
umbrella 伞 = umbrella ; #4fb6f0 ; ; wood:s42
padlock 挂锁 = plain-padlock ; gold ; iron
oar, paddle 桨 = paddles ; wood
ruler 尺 = pencil-ruler ; wood ; * ; gold:ne45
candle 烛 = candle-flame ; #ffe7a8
torch 火炬 火把 = torch ; blaze ; ; wood:sw58
hourglass 沙漏 = @hourglass hourglass
clock, watch 钟表 表 = pocket-watch ; gold ; paper
compass 罗盘 指南 = compass ; gold ; *
telescope 望远镜 = spyglass ; gold ; copper
bell 铃 钟 = ringing-bell ; gold
headphones 耳机 = headphones ; #4fb6f0 ; night
drum 鼓 = drum ; #d9434a ; paper
horn 号角 = hunting-horn ; bone ; gold
lyre, harp 琴 = lyre harp ; gold
flute 笛 = flute ; wood
dice 骰 = perspective-dice-six-faces-random ; * ; bone
doll, puppet 娃娃 偶 = voodoo-doll ; #d98a4a ; #4d0f27
flag, banner 旗 = knight-banner vertical-banner ; * ; gold
firework 烟花 爆竹 = @firework firework-rocket ; #ee5a50 ; #ffe27a
balloon 气球 = balloons ; #ee5a50
kite 纸鸢 风筝 = @kite kite
candy, sweet 糖 = wrapped-sweet ; #f0567c ; paper

# stuff
wood, log 木 木材 = log wood-pile ; wood ; #ffdca0
stone, rock 石 岩 = stone-pile rock ; stone
leather, hide, fur 皮 = animal-hide ; leather
cloth, silk 布 绸 丝 = rolled-cloth ; * ; gold
thread, yarn 线 = yarn ; *
bone 骨 = crossed-bones broken-bone ; bone
fang, tooth 牙 = tooth saber-tooth ; bone
horns 角 = bull-horns ; bone
scale 鳞 = fish-scales ; *
feather 羽 羽毛 = @feather feather
shell 贝 壳 = scallop spiral-shell ; #f0a0b0
egg 蛋 卵 = @egg big-egg
wheat 麦穗 = wheat ; #f3c14f
seed, sprout, bud 种子 芽 苗 = sprout new-shoot ; #9be04a
leaf 叶 = three-leaves oak-leaf ; #9be04a
herb, grass 草 = herbs-bundle fern ; #9be04a
flower 花 = spoted-flower lotus-flower ; #f07ab0 ; #ffe27a
lotus 莲 = lotus ; #f58ab8 ; #ffe27a
rose 玫瑰 = rose ; #e23f5a ; ; #3f9f5f:s46
tree 树 = beech oak ; #86d650 ; ; wood:s38
mushroom 菇 蘑菇 = super-mushroom ; bone ; #e8503f
drop, water, dew 水 滴 露 = droplets water-drop ; #4fb6f0
blood 血 = drop ; #d92f45 ; #ff8a8a
gas, smoke, cloud 云 烟 = fluffy-cloud ; #c8d4ea

# to eat and drink
apple, fruit 果 苹果 = shiny-apple ; #e8443f ; #ff9a80 ; #58cc8c:n18
peach 桃 = peach ; #ff9a86 ; ; #58cc8c:n16
grapes 葡萄 = grapes ; #8b50c8
berry, strawberry 莓 = strawberry ; #e8384a ; #ffe27a ; #58cc8c:n24
cherry 樱桃 = cherry ; #d92f45 ; ; #58cc8c:n44
pumpkin 南瓜 = pumpkin pumpkin-lantern ; #f28a2f ; #ffe27a
melon 瓜 = watermelon ; #58cc8c ; #e8384a
carrot 萝卜 = carrot ; #f28a2f ; ; #58cc8c:ne30
meat 肉 = ham-shank meat ; #c8553f ; bone
chicken 鸡腿 = chicken-leg ; #d98a3f ; ; bone:sw34
fish 鱼 = flatfish salmon ; #4fa6d8
bread 面包 = bread ; #d99a4a ; #f6cf9c
mooncake 月饼 = @mooncake cupcake ; #f3c14f ; paper
tangyuan 汤圆 = @tangyuan bowl-of-rice ; paper
cake 蛋糕 糕 饼 = cake-slice cupcake ; #f58ab8 ; paper
dumpling, bun 饺 包子 = dumpling-bao dumpling ; paper
rice, bowl 粽 饭 米 = bowl-of-rice ; #4f8fd0 ; ; bone:n56
tea 茶 = teapot ; #4fa68c ; gold
wine, beer 酒 = beer-stein ; #f3ad2f ; ; bone:n30
honey 蜜 = honeypot ; #f3ad2f

# beasts
wolf 狼 = wolf-head ; #8ea6c7 ; night
lion 狮 = lion ; #f3ad2f
tiger 虎 = tiger-head ; #f28a2f ; #2a1a2f
bear 熊 = bear-head ; #a5672f ; night
dragon 龙 = dragon-head spiked-dragon-head ; *
phoenix 凤 凰 = eagle-emblem ; blaze
eagle, hawk 鹰 = eagle-head ; #c58a4a ; bone
owl 鸮 枭 = barn-owl ; #c58a4a
crow, raven 鸦 = raven ; #5a5f9c
snake, serpent 蛇 = snake-tongue snake ; #9be04a
spider 蛛 = masked-spider spider-alt ; dark
bat 蝠 = evil-bat ; dark
cat 猫 = cat ; #f3ad6f ; night
dog 犬 狗 = sitting-dog ; #c58a4a ; night
fox 狐 = fox-head fox ; #f2833f ; bone
horse, mount 马 坐骑 = horse-head ; #a5672f ; night
unicorn 独角兽 = unicorn ; #eaf2ff ; #e2a0ff
pegasus 天马 = pegasus ; #eaf2ff ; #8fd8ff
deer, stag 鹿 = deer-head ; #c58a4a
rabbit 兔 = rabbit ; #f4e6ea ; #f07ab0
turtle 龟 = sea-turtle ; #4fa68c ; #b9f0c0
frog 蛙 = frog ; #9be04a ; #24604a
shark 鲨 = shark-jaws ; #5a8fc8 ; bone
octopus 章鱼 = octopus ; #e2548f
butterfly 蝶 = fairy ; *
bee 蜂 = bee ; #f3c02f ; night
scorpion 蝎 = scorpion ; #c8553f
ox, bull, minotaur 牛 = charging-bull minotaur ; #a5672f
ram, sheep 羊 = ram-profile ; #e6dcc8 ; #5a4a5a
monkey, ape 猴 猿 = monkey gorilla ; #b9784a ; #f6cf9c
beetle, scarab 虫 = scarab-beetle ; #4fb69c ; gold
paw 兽 宠 = paw ; * ; night

# the elements
fire, flame 火 焰 = small-fire flame ; blaze
fireball 火球 = burning-dot flame-spin ; blaze ; #ffe27a
meteor, comet 陨 流星 = burning-meteor ; blaze ; #ffe27a
burn, ember 燃 灼 = burning-embers ; blaze
ice, frost, snow 冰 霜 雪 = snowflake-2 ; #9fe2ff
icicle 冰锥 冰刺 = ice-spear ice-bolt ; #9fe2ff
freeze 冻 = frozen-orb frozen-block ; #8fd0ff ; #2f6fc0
wave, tide 浪 潮 海 = big-wave wave-crest ; #4fb6f0
splash 泉 = water-splash ; #4fb6f0
wind, tornado 风 = tornado whirlwind ; #7fe0b0
storm 暴风 风暴 = wind-hole ; #7fe0b0 ; #24604a
lightning, thunder, energy 雷电 闪电 体力 = @bolt power-lightning
volt 电 雷 = lightning-trio focused-lightning ; #ffe45c
earth, quake 地 震 = earth-crack ; #b9784a ; #ffcf6a
light, rays 光 = sunbeams ; #ffe27a
sun 日 太阳 = sun ; #ffc93c ; #f28a2f
moon 月 = moon ; #ffe7a8 ; #3a4470
holy, angel 圣 天使 = winged-sword angel-wings ; #ffe7a8 ; gold
dark, shadow 暗 影 = shadow-grasp evil-moon ; dark
chaos, vortex 混沌 漩涡 = vortex ; #e2548f ; #2a1240
void, galaxy 虚空 银河 = galaxy ; #8b6cf0
poison, venom 毒 = poison-bottle ; #6fce4c ; #1c3a24
nature, vine 藤 自然 = curling-vines vine-leaf ; #9be04a

# what skills do
slash, cut 斩 劈 = saber-slash sword-wound ; *
double, combo 连击 连斩 = crossed-sabres crossed-swords ; steel ; ; gold:s30
pierce, thrust 刺 穿 = spiral-thrust piercing-sword ; *
smash, crush 砸 击 = hammer-drop ; *
punch, fist 拳 = punch-blast fist ; *
kick 踢 踏 = quake-stomp high-kick ; *
volley, arrows 箭雨 齐射 = striking-arrows arrow-cluster ; *
explosion, blast 爆 = bright-explosion mine-explosion ; blaze
beam, laser 射线 = ringed-beam ; *
heal, cure 治疗 愈 = health-normal ; #58e08c
regenerate, life 生命 复苏 = regeneration heart-plus ; #58e08c
revive, rebirth 复活 重生 = heart-wings ; #ff8a9c ; #ffe27a
ward, barrier 护 结界 = energy-shield bordered-shield ; * ; night
bless, pray 祝福 祈 = prayer ; #ffe7a8 ; #b98a43
haste, speed 速 疾 = wingfoot sprint ; #7fe0b0
rage, fury 怒 狂 = mighty-force enrage ; blaze
power, strength 力 强 = biceps ; #f2a06f
rise, buff 升 增 = upgrade ; #ffd65c
fall, debuff 降 弱 = armor-downgrade ; #7d8bc9 ; night
stun, dizzy 晕 眩 = star-swirl ; #ffe27a
sleep 睡 眠 = night-sleep ; #a9b8ff
silence 沉默 禁 = silenced ; #a98bff ; night
fear, terror 惧 恐 = terror ; #a98bff ; night
curse 咒 诅咒 = cursed-star ; #a98bff ; #3a1a5a
charm, love 魅 爱 = charm ; #ff7aa8
blind 盲 = blindfold ; *
bind, prison 缚 封 = manacles crossed-chains ; iron
bleed, wound 流血 伤 = dripping-blade ragged-wound ; #e23f5a
drain, vampire 吸血 汲 = fangs bestial-fangs ; #e23f5a
aim, critical 暴击 瞄 = bullseye ; #ee5a50 ; paper
dodge 闪避 躲 = dodging ; *
counter 反击 反弹 = shield-reflect riposte ; *
taunt, roar 嘲讽 吼 = shouting ; *
command, war 军 战 = rally-the-troops swords-emblem ; * ; steel
summon, portal 召唤 门 = magic-portal ; * ; night
death, skull 死 亡 = death-skull crowned-skull ; bone ; #3a1a5a
ghost, spirit 鬼 幽 = ghost spectre ; #c8d4ff ; night
soul 魂 灵 = soul ; #9fe2ff
mind, brain 智 脑 = brain ; #f58ab8
eye, vision 眼 瞳 = semi-closed-eye beast-eye ; * ; #fff6d0
time 时 = backward-time extra-time ; *
luck, clover 幸运 福 = @clover shamrock ; #9be04a
music, song 歌 音 = musical-notes ; *
trap 陷阱 = wolf-trap ; iron
yinyang, balance 阴阳 道 = yin-yang ; bone ; night
hand, palm 手 掌 = magic-palm ; * ; #fff6d0

# people and places
hero, king 王 帝 = crested-helmet laurel-crown ; gold ; #5f2c10
mage, wizard 法师 魔 = wizard-face ; * ; bone
knight 骑士 = mounted-knight black-knight-helm ; steel ; night
archer 射手 = high-shot bowman ; wood
assassin, thief 刺客 盗 = hooded-assassin cowled ; * ; night
friend, alliance 盟 友 = shaking-hands ; #f0b48a ; #7a3a2a
tower 塔 = white-tower stone-tower ; stone ; night
castle, city 城 堡 = castle ; stone ; #ffe7a8
house, home 屋 家 = house ; #c8553f ; #ffe7a8
gate 关 = magic-gate ; stone ; *
ship, boat 船 舟 = drakkar ; wood ; ; paper:n62
tent, camp 营 帐 = camping-tent ; #d98a4a ; night
throne 座 = stone-throne ; gold ; #d9434a
altar 坛 祭 = star-altar ; stone ; #ffe27a
target, task 任务 目标 = archery-target ; #ee5a50 ; paper
puzzle 拼图 = puzzle jigsaw-piece ; *
mystery, question, random 随机 神秘 未知 = @mystery uncertainty
`;

/** Where a word leads: to an own drawing, and to shapes of the set. */
interface Entry extends Alloy {
  /**
   * The name after the @, without the sign. Undefined where the line gives shapes alone, and in
   * the entries find makes from a bare shape name.
   */
  draw?: string;
  /**
   * Beside an own drawing, the shape that stands for it; otherwise equal choices, one or more. The
   * names are taken from the table as written and aren't checked against the icon set here.
   */
  shapes: string[];
}

/**
 * Several keys share one entry object, and find hands out that very object, not a copy. Changing a
 * found entry would change it for each word of its line and for later calls. A Map also has no
 * inherited keys, so a text such as "constructor" finds nothing by accident.
 */
const words = new Map<string, Entry>();
for (const line of lines.split('\n')) {
  // The left group takes neither # nor =, so a heading or an empty line gives null and is passed
  // over, while colours such as #4fb6f0 are fine to the right of the first =. A # among the words
  // would drop the whole line without an error.
  const m = line.match(/^([^#=]+)=(.+)$/);
  if (!m) continue;
  const [names, material = '*', inlay, second] = m[2].split(';').map((s) => s.trim());
  const [first, ...others] = names.split(/\s+/);
  const draw = first.startsWith('@') ? first.slice(1) : undefined;
  // Empty fields become "*" or undefined here, so an entry never carries an empty string as a
  // material, whether its semicolon was written or left out.
  const entry = {
    draw,
    shapes: draw ? others : [first, ...others],
    material: material || '*',
    inlay: inlay || undefined,
    second: second || undefined,
  };
  // Commas and spaces part the words alike: "sword, blade 剑 刃 " gives four keys, and the filter
  // drops the empty piece after the last space. A word already in the map keeps its first entry.
  for (const w of m[1].split(/[\s,]+/).filter(Boolean)) if (!words.has(w)) words.set(w, entry);
}
/**
 * The words with at least one character outside ASCII, longest first; find relies on this order to
 * settle ties. It must be built after the loop has filled the map, and words of equal length stay
 * in table order.
 */
const signs = [...words.keys()].filter((w) => /\P{ASCII}/u.test(w)).sort((a, b) => b.length - a.length);

// Shapes that no word may lead to by chance: machines of today, sports, flags, playing cards.
const foreign =
  /abstract|gun|rifle|pistol|tank|car$|card-|dice|phone|ball|flag|brick|-face|nuclear|computer|usb|plane|train|bus|truck|sport|cigar/;

/**
 * The entry for a word, a phrase or a Chinese name. Looks for the word itself, for a word in
 * it, for a sign in a name (the last one says what a thing is), for a shape of that name and
 * for one that contains it; undefined if all fails.
 */
export function find(text: string | undefined, names: string[] = []): Entry | undefined {
  // Only the ends are trimmed and the case lowered. A missing text, an empty one and one of mere
  // spaces all leave at the next line.
  const t = text?.trim().toLowerCase();
  if (!t) return undefined;
  // The whole text goes first, so that a table word is never taken apart: "coins" keeps its own
  // entry and isn't cut down to "coin" by the endings further below.
  if (words.has(t)) return words.get(t);
  // One character outside ASCII is enough to come here, so mixed names do too. If no sign is in
  // the text, the search goes on with its Latin words.
  if (/\P{ASCII}/u.test(t)) {
    // The place just behind the last occurrence of a sign. One that occurs ends at 1 or later, so
    // 0 can only mean that it is absent.
    const end = (s: string) => (t.includes(s) ? t.lastIndexOf(s) + s.length : 0);
    // In "火焰剑" 火 ends at 1, 焰 at 2 and 剑 at 3, so it is a sword. In "大钻石" both 钻石 and 石 end at 3;
    // the strict > keeps the one that came first, the longer, so it is a diamond and not a stone.
    // Without a start value, reduce needs at least one sign in the table.
    const last = signs.reduce((best, s) => (end(s) > end(best) ? s : best)); // of two that end together, the longer
    // If no sign occurs, each end is 0 and the first of the list is left over as "best"; this
    // check keeps it from being taken for a find.
    if (end(last)) return words.get(last);
  }
  // Stands before the splitting, so that "wolf-head", if it is among the names, gives that shape
  // and not the entry of "wolf" with its colours. A name given in full isn't held against
  // `foreign`. With no names passed, this step and the last loop find nothing.
  if (names.includes(t)) return { shapes: [t], material: '*' };
  // Reversed because the last word of an English phrase mostly says what the thing is: "flaming
  // iron axe" is tried as axe, iron, flaming. Pieces of one or two letters, such as "of", are
  // dropped.
  const parts = t
    .split(/[^a-z0-9]+/)
    .filter((w) => w.length > 2)
    .reverse();
  // Each word is tried as it is, without its ending and with an s, before the word ahead of it
  // gets its turn: "torches" finds torch, "burning" finds burn, "claw" finds claws. The unchanged
  // form must lead, or "horns" would end up at horn.
  for (const w of parts)
    for (const v of [w, w.replace(/(es|s|ing|ed)$/, ''), `${w}s`]) if (words.has(v)) return words.get(v);
  // A loop of its own, so that a table word anywhere in the text beats a mere likeness: "wolf
  // totem" gives the wolf, even if some shape has totem in its name.
  for (const w of parts) {
    // Compares with the parts of a name between hyphens, never with the middle of a part. Up to
    // three letters must match a part in full: "web" fits "spider-web" but not "webbed". From four
    // on, the start is enough: "crab" fits "crabs".
    const akin = (name: string) => name.split('-').some((x) => x === w || (w.length > 3 && x.startsWith(w)));
    // The shortest name has the least in it besides the word; equal lengths keep the order of
    // `names`. The sort works on the filtered copy, so the caller's list isn't reordered.
    // `foreign` is tested on the whole name, mostly at any place in it, so "crystal-ball" is
    // barred by "ball". It has no g flag, which would make test remember its place between calls.
    const near = names.filter((n) => akin(n) && !foreign.test(n)).sort((a, b) => a.length - b.length);
    // A single shape, so the seed has nothing to choose from, in the row's own colour. If nothing
    // is near, the next word gets its turn.
    if (near.length) return { shapes: near.slice(0, 1), material: '*' };
  }
  return undefined;
}
