/*
 * Declares the status table with level as its second key, so an id gives a dictionary of records
 * by level: level 2 of status 301 is get(301)?.[2]. As level has no converter, viceKeyOf uses the
 * number just as the pack holds it. Renaming that field means changing viceKey with it, which the
 * type of the settings enforces.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A status at one of its levels. */
export const StatusTpl = new TplBase(
  'mydb_status_tbl',
  {
    id: '状态id|d',
    name: '状态名称|s',
    icon: ['状态图标|d', VCus.addPngExt],
    level: '状态等级|d',
    show: '是否需要显示|d',
    desc: '状态文字说明|s',
    desc2: '状态文字说明深色底|s',
    effID: '状态调用特效|s',
    isFrameEff: '状态特效类型|d',
    coverRole: '状态特效层级|d',
    stackableEff: '多层调用特效|s',
    beatEff: '被击特效|d',
    toggleEff: '触发特效|s',
    changeModel: '生效时使用其他模型|d',
    fashionModel: '模型是否受时装影响|d',
    dyeType: '状态染色|d',
    spEffect: '特殊表现|d',
    toggleWord: ['状态触发飘字|d', VCus.addPngExt],
    retToggleWord: '状态结算飘字|d',
    changeAlpha: '状态改变alpha|d',
    hideByDeath: '死亡是否屏蔽|d',
    hideByAlive: '死亡才显示|d',
    dieWord: '死亡触发飘字|s',
    retPrefix: '结算前缀|s',
    sceneEff: '位置调用特效|s',
    reportShow: '无战报信息|d',
    changeDesc: '生效文本|d',
    isFixed: '固定位置显示|d',
    bigIcon: ['状态大图标|d', VCus.addPngExt],
    changeScale: '模型大小|d',
    ragePoint: '怒气值|d',
    /** Whoever has it has risen. */
    isRise: '是否崛起|d',
  },
  { viceKey: 'level' },
);
export type StatusTpl = TplRow<typeof StatusTpl>;
