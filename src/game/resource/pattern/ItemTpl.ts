/*
 * Describes the columns of an item and adds a lookup by id to that same object, since
 * Object.assign returns its first argument. ItemTpl and record are therefore one object under two
 * names.
 */
import { TplBase, type TplRow } from './TplBase.ts';
import { TplTable } from './TplTable.ts';
import { VCus } from './VCus.ts';

const record = new TplBase({
  id: '物品编号|d',
  name: ['物品名称_su8|s', VCus.splitNameWith_],
  icon: ['物品图标|d', VCus.addPngExt],
  order: '排序索引|d',
  type: '类型|d',
  cardCamp: '阵营|d',
  subType: '子类型|d',
  canUse: '可以使用|d',
  reqLev: '等级需求|d',
  quality: '道具品质|d',
  effID: '显示品质特效|d',
  typeName: '道具类型说明|s',
  gameActionId: '是否弹出对应面板|d',
  useStr: '使用按钮显示文字|s',
  desc: '物品下方显示文字|s',
  sellPrice: '卖出价格|d',
  overlapCount: '最大叠加数量|d',
  expireTime: '限时时间|d',
  canBatch: '是否可批量使用|d',
  maxCnt4Batch: '每次批量使用数量|d',
  redDot2Use: '是否红点提示|d',
  redDotLev: ['红点提示等级|s', VCus.split2Int('_')],
  canMelt: '是否可熔炼|d',
  meltMat: '熔炼获得资源|s',
  meltItem: '熔炼获得物品|s',
  getWay: '获取途径|s',
  tipGot: '是否系统提示获得|d',
  cardID: '卡片id|d',
  isPatch: '是否碎片道具|d',
  fateID: '对应运势|d',
  isCompOrig: '是否可合成|d',
  getResType: '获取资源类型|d',
  isSpirit: '是否英魂|d',
  runeID: '符文id|d',
  gemID: '宝石ID|d',
  graphID: '铭文id|d',
  fashion: '激活时装|d',
  isFashionPatch: '是否皮肤碎片|d',
  isDuihuan: ['兑换目标|s', VCus.split2Int('_')],
  treasuryAcquire: '宝库放入获得|s',
  treasuryConsume: '宝库取出消耗|s',
  treasuryItemCnt: '宝库单位数量|d',
  showCardAni: '卡牌特殊展示|d',
  recycle: '单个回收可获得奖励|s',
});

/** An item: everything that can lie in a bag, a reward or a shop. */
export const ItemTpl = Object.assign(record, {
  // The table is fetched by its name at each call, so nothing is looked up while the module loads.
  // Callers have to allow for null.
  queryByID: (id: number): ItemTpl | null => TplTable.getTbl<ItemTpl>('mydb_item_base_tbl_utf8').getTplInfo(id),
});
/**
 * Taken from record and not from ItemTpl, because queryByID already names this type.
 */
export type ItemTpl = TplRow<typeof record>;
