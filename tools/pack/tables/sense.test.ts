import { expect, test } from 'vitest';
import { checkSense } from './sense.ts';
import { parseTable } from './source.ts';

const FUNCTIONS = '功能ID|d,功能名称|s,开启等级|d\n35,远征,42\n381,特惠,1\n400,别的,';
const EVENTS = '活动id|d,活动名称|s,主界面图标id|d,前端用开启等级|d\n319,远征争锋,13,25\n381,皮肤特惠,38,20';
const ITEMS = '物品编号|d,物品名称_su8|s,道具类型说明|s,可以使用|d';

test.each<[string, Record<string, string>, string[]]>([
  [
    'a column that is the same nothing in every row, and one that was said to be',
    { mydb_title_tbl: 'n|d,特效|s,时间|d,#笔记\n1,0,5,\n2,,,' },
    ['title:1: 特效 says nothing in any row', 'title:1: 时间 is in use'],
  ],
  [
    'one currency with two names, and two with one item',
    {
      mydb_ziyuanmeiju_tbl: 'ID|d,资源说明|s,对应物品|d\n1,金币,701\n2,钻石,702\n3,点券,702\n9,,',
      mydb_item_base_tbl_utf8: `${ITEMS}\n701,铜板,货币,1\n702,钻石,货币,1`,
    },
    [
      'ziyuanmeiju:2: currency 1 is called 金币, and its item 铜板',
      'ziyuanmeiju:4: currency 3 is called 点券, and its item 钻石',
      'ziyuanmeiju:4: item 702 already stands for currency 2',
    ],
  ],
  [
    'a thing that nothing takes',
    {
      mydb_item_base_tbl_utf8: `${ITEMS}\n11,车票,券,\n12,扫荡令,券,\n13,茶,消耗品,1\n14,剑,装备,`,
      mydb_Shop_tbl: 'n|d,消耗道具|s,分解返还|s,奖励|s\n1,11_5,12_1,12_1',
    },
    ['item_base:3: nothing takes 扫荡令'],
  ],
  [
    'a level that announces what opens at another',
    { mydb_FunctionOpen_tbl: FUNCTIONS, mydb_exp_tbl: '索引|d,等级|d,功能预告|s\n1,1,400\n2,2,35\n42,42,35' },
    ['exp:3: 远征 is announced here, and opens at 42'],
  ],
  [
    'a material that only a later function takes, and whose text tells no level or an earlier one',
    {
      mydb_FunctionOpen_tbl: '功能ID|d,功能名称|s,开启等级|d\n33,神器,45\n165,英雄训练,72',
      mydb_xunlian_tbl: '道具ID|d\n15',
      mydb_shenqi_tbl: 'n|d,消耗|s\n1,11_1|12_1|13_1\n2,14_1',
      mydb_tianfu_tbl: 'n|d,消耗|s\n1,14_1',
      mydb_item_base_tbl_utf8: `${ITEMS},物品下方显示文字|s\n11,油,材料,,滑。\n12,布,材料,,40级起可用。\n13,刷,材料,1,45级起可用。\n14,纸,材料,,白。\n15,桩,材料,,笑。`,
    },
    [
      'item_base:2: 油 is of use from level 45',
      'item_base:3: 布 is of use from level 45',
      'item_base:6: 桩 is of use from level 72',
    ],
  ],
  [
    'two buttons of the city, and two tabs of one window, with one icon',
    {
      mydb_zhujiemiantubiao_tbl: '索引|d,功能名称|s,按钮皮肤|d\n1,客服,11\n2,聊天,11\n3,录像,\n4,周卡,',
      mydb_huodongqianduan_tbl:
        '活动id|d,活动名称|s,主界面图标id|d,页签资源|d\n1,甲,13,9\n2,乙,14,9\n3,丙,13,9\n4,丁,,9',
    },
    [
      'zhujiemiantubiao:3: 聊天 has the icon of 客服, which stands beside it',
      'huodongqianduan:4: 丙 has the icon of 甲, which stands beside it',
    ],
  ],
  [
    'an event that opens before what it counts, and a button and a way that open before their event',
    {
      mydb_FunctionOpen_tbl: FUNCTIONS,
      mydb_huodongqianduan_tbl: EVENTS,
      mydb_huodongxiangqing_tbl: '活动id|d,游戏行为|s\n319,wonInExpedition\n319,wonInExpedition\n319,cameIn',
      mydb_zhujiemiantubiao_tbl: '索引|d,功能名称|s,等级条件|d,是否常驻|d\n13,精彩活动,1,\n38,特惠,1,1',
      mydb_huoqutujing_tbl: '行为id|d,获取途径|s,功能id|d\n93,皮肤特惠,381\n94,远征,35',
    },
    [
      'huodongqianduan:2: 远征争锋 counts wonInExpedition, for which 远征 opens at 42',
      'zhujiemiantubiao:3: 特惠 is always there from 1, and its first event opens at 20',
      'huoqutujing:2: 皮肤特惠 leads to an event that opens at 20',
    ],
  ],
  [
    'a ticket, a material and a privilege that are sold before what they are for opens',
    {
      mydb_FunctionOpen_tbl: `${FUNCTIONS}\n154,秘境,56\n49,天赋,55`,
      mydb_item_base_tbl_utf8: '物品编号|d,是否弹出对应面板|d\n21,7\n22,\n23,\n24,',
      mydb_tianfu_tbl: '天赋id|d,升星消耗|s\n1,23_5|24_9',
      mydb_yingxiongjinjie_tbl: '阶数|d,进阶消耗|s\n1,24_3',
      mydb_huoqutujing_tbl: '行为id|d,功能id|d\n7,35',
      mydb_Shop_tbl: '商店编号|d,#活动\n1,\n2,347',
      mydb_ShopMall_tbl:
        '索引|d,物品名称|s,物品id|d,货币类型|d,商店编号|d,开启等级|d\n1,快马,21,2,1,\n2,快马,21,2,1,42\n3,快马,21,9,1,\n4,茶,22,2,1,\n5,残页,23,2,1,\n6,残页,23,2,1,55\n7,进阶石,24,2,1,\n8,残页,23,9,1,\n9,残页,23,9,2,',
      mydb_tequan_tbl: '特权组id|d,#特权\n6,25_1|26_2',
      mydb_tequanlibao_tbl: '礼包id|d,礼包标题|s,前端显示等级|d,特权组id|d\n1,秘境特权,50,6\n2,秘境特权,56,6',
    },
    [
      'ShopMall:2: 快马 is for 远征, which opens at 42',
      'ShopMall:6: 残页 is for 天赋, which opens at 55',
      'ShopMall:9: 残页 is for 天赋, which opens at 55',
      'tequanlibao:2: 秘境特权 is for 秘境, which opens at 56',
    ],
  ],
  [
    'a goal that comes back when there is nothing left to reach it by',
    {
      mydb_huodongqianduan_tbl: '活动id|d,#日程\n305,days:1-7\n323,days:8-14 every:28',
      mydb_panshengjihua_tbl:
        '索引|d,功能活动id|d,任务需求枚举|s\n1,305,synthesisedEquipment\n2,323,synthesisedEquipment\n3,323,summoned',
    },
    ['panshengjihua:3: synthesisedEquipment comes to an end, and is asked for again and again'],
  ],
  [
    'a ranking that promises something for nothing',
    { mydb_paihangbang_tbl: '排行榜类型|d,名称|s,上榜条件|d\n1,伤害排行,\n2,兑换排行,1' },
    ['paihangbang:2: 上榜条件: 伤害排行 counts players who have done nothing'],
  ],
  [
    'a reward track that promises more than its levels give',
    {
      mydb_ZhanLing_tbl:
        '编号|d,战令类型|d,付费奖励|s,前端展示奖励|s\n1,1,5_10|6_1,5_30|6_1\n2,1,5_20,0\n3,2,5_300,5_980\n4,2,0,0',
    },
    ['ZhanLing:4: 980 of 5 are promised, and the paid levels give 300'],
  ],
  [
    'a bargain that saves more or less than it says',
    {
      mydb_ShopMall_tbl:
        'n|d,物品名称|s,物品id|d,单次购买获得物品数量|d,物品价格|d,货币类型|d,折扣文字|s\n1,灯油,5,10,100,2,\n2,灯油,5,2,30,2,5折\n3,灯油,5,2,30,1,5折\n4,灯油,5,2,18,2,9折\n5,灯油,5,2,10,1,5折',
    },
    [
      'ShopMall:3: 灯油 is called 5折, and is 15.0折 of the usual 10',
      'ShopMall:6: 灯油 is called 5折, and is 1.7折 of the usual 30',
    ],
  ],
  [
    'a pack that is dearer than its things',
    {
      mydb_ShopMall_tbl:
        'n|d,物品名称|s,物品id|d,单次购买获得物品数量|d,物品价格|d,货币类型|d,折扣文字|s\n1,灯油,5,10,100,2,\n2,灯芯,6,1,40,2,\n3,灯芯,6,1,20,2,5折',
      mydb_rmblibao_tbl:
        'n|d,消耗资源购买|s,奖励道具|s\n1,2_150,5_10|6_1\n2,2_130,5_10|6_1\n3,2_150,5_10|7_1\n4,1_150,5_10\n5,2_150,0\n6,0,5_10',
    },
    ['rmblibao:2: it costs 150, and its things just 140 in a shop'],
  ],
  [
    'a boss whom the bar of all foes leaves out',
    {
      mydb_fightins_tbl: '副本id|d,是否均为boss|d\n1,\n2,1',
      mydb_insgenmon_tbl: '副本id|d,刷怪|s\n1,8_4\n2,7_0|9_4',
      mydb_monster_tbl: '怪物ID|d,是否boss|d\n7,\n8,1\n9,1',
    },
    ['monster:4: the bar of all foes in battle 2 leaves out a boss: mark him as none'],
  ],
  [
    'a name that was given up',
    { mydb_String_tbl: '序号|d,内容|s\n1,去试炼塔\n2,去试炼之塔' },
    ['String:2: "试炼塔" is called "试炼之塔" now'],
  ],
  [
    'a sign that is written otherwise elsewhere',
    {
      mydb_String_tbl:
        '序号|d,内容|s\n1,积分:[0]\n2,（12级）：钻石×3 2:1 [hh]:[mm]\n3,钻石*[0]\n4,(12级)\n5,积分+ 3\n6,(2/3)',
      mydb_fuling_tbl: '英雄id|d,攻血成长提升|s\n1,属性成长:+8%',
    },
    ['String:2: a colon', 'String:4: so many', 'String:5: brackets', 'String:6: a sign'],
  ],
])('%s is told', (_, files, faults) => {
  const tables = Object.entries(files).map(([name, text]) => parseTable(name, text));
  const told = checkSense(tables, {
    givenUp: new Map([['试炼塔', '试炼之塔']]),
    unused: new Map([['mydb_title_tbl', ['时间']]]),
  });
  const lines = told.map(({ message }) => message.replace(/world\/tables\/mydb_(\w+?)_tbl\w*\.csv/, '$1'));
  expect(lines).toEqual(faults.map((start) => expect.stringContaining(start)));
});
