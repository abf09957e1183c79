/*
 * Declares the table of skill looks, in which a skill id gives a dictionary by baseID. SkillTpl
 * reads it through absorbShow and copies the chosen row into its own record: skill 1203 with show
 * id 2 takes get(1203)[2], and show id 0 takes get(0)[0]. A field added here therefore turns up on
 * skills too.
 */
import type { Cus } from '#game/resource/pattern/columns';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** Keeps the text and adds the delays as numbers. */
const damageDelay: Cus<string, string, { readonly dmgDelay: number[] }> = (text, record) => {
  // The converter writes a second field as a side effect, so "200|450" stays in dmgDelayStr and
  // dmgDelay becomes [200, 450]. No column is called dmgDelay, so columnOf doesn't find it. Skills
  // that absorb this row share the array, as Object.assign copies only the reference.
  record.dmgDelay = splitAsInt(text, '|');
  return text;
};

/** How a skill looks in battle, for each of its show ids. */
export const SkillBaseTpl = new TplBase(
  'mydb_skillshow_tbl',
  {
    id: '技能id|d',
    baseID: '表现id|d',
    isPositive: '增益技能|d',
    castWord: ['技能释放飘字|d', VCus.addPngExt],
    isToggle: '触发类技能|d',
    isRange: '是否远程|d',
    castHideHP: '隐藏血条|d',
    aoeType: '攻击范围类型|d',
    explodeOnTarget: '爆炸数与目标数一致|d',
    castMotion: '施法动作|s',
    moveType: '位移方式|d',
    moveMotion: '位移动作|s',
    moveEff: '位移特效|s',
    moveDelay: '动作位移延迟|d',
    castEff: '施法特效|s',
    skCast: '施法特效类型|d',
    foeCastEff: '敌对方释放特效|s',
    addCastEff: '释放附加特效|s',
    tarCastMirror: '释放特效翻转|d',
    castSound: '释放音效|s',
    castTalk: '技能释放喊话|s',
    castPosOffX: '施法偏移|d',
    flyEff: '飞行特效|s',
    flyT: '飞行速度|d',
    skFly: '飞行特效类型|d',
    flyEffDelay: '飞行特效延迟|d',
    flyEndOffLen: '飞行结束偏移长度|d',
    flyStarOffPoint: '飞行特效起始位置|s',
    explodeEff: '爆炸特效|s',
    explodeMirror: '爆炸特效翻转|d',
    skExplode: '爆炸特效类型|d',
    explodeSound: '爆炸音效|s',
    explodeShake: '爆炸震屏|s',
    explodeDelay: '爆炸延时|d',
    beatEff: '被击特效|s',
    skBeaten: '被击特效类型|d',
    beatSound: '伤害音效|s',
    flyLinkEff: '飞行链特效|s',
    flyLinkLen: '飞行链长度|d',
    nameRes: ['技能名称图片|d', VCus.addPngExt],
    dmgDelayStr: ['伤害延时|s', damageDelay],
    dotDmgs: '伤害多段拆分|s',
    retDelay: '结算延时|d',
    infectionDelay: '多段结算延时|s',
    infectionHit: '只播放一次释放动作和特效|d',
    infectionBeatEff: '多段阶段被击特效|s',
    shakeScreen: '是否震屏|s',
    finishOffT: '技能结束偏移时间|d',
    beatDown: '是否击倒|d',
    hilightCrets: '是否遮罩|d',
    showCastTips: '神器技能释放表现|d',
    repulseDis: '击退距离|d',
    scale2Caster: '拉近镜头|f',
    bigCastWord: '炫酷版释放飘字|d',
  },
  { viceKey: 'baseID' },
);
export type SkillBaseTpl = TplRow<typeof SkillBaseTpl>;
