import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A kind of draw. Its prices are pairs of an id and an amount; a limit of 0 is none. */
export const SummonTpl = new TplBase('mydb_choujiangkongzhi_tbl', {
  type: '类型|d',
  index: '序号|d',
  freeCnt: '免费次数|d',
  oneSrcCost: ['单抽消耗资源|s', VCus.split2Int('_')],
  tenSrcCost: ['十连抽消耗资源|s', VCus.split2Int('_')],
  itemCost: ['单抽消耗道具|s', VCus.split2Int('_')],
  limitCnt: '抽奖上限|d',
  boxModel: '待机动画|d',
  getSrc: '获得积分|s',
  getItem: ['获得道具|s', VCus.splitAsItems],
  descID: '抽奖附赠提示编号|d',
  showAni: '特殊展示|d',
  countType: '计次类型|d',
  cardId: '英雄编号|d',
  dayType: '单日上限类型|d',
  dayTime: '每日资源抽奖次数|d',
  inevtime: ['保底上限|s', VCus.splitAsDic()],
  preview: '预览索引id|d',
});
export type SummonTpl = TplRow<typeof SummonTpl>;
