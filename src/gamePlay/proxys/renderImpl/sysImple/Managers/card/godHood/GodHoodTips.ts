/*
 * Shows one godhood with its score, attributes and the buttons that lead to changing, levelling,
 * remoulding or raising its class. The godhood on show is kept in `_info`, which both the drawing
 * and the button handlers read. Drawing starts in `renderInfo`, which settles who counts as the
 * wearer and hands that card to `drawAttrs`, since camp and job bonuses depend on the hero. The
 * rules about levels, classes and copies come from godHoodRules, so the buttons shown here follow
 * the same tests as the panels they open.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { shenge1UI } from '#ui/shenge1UI';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { WearableTip } from '../WearableTip.ts';
import type { GodHood } from './GodHood.ts';
import { campRoll, exclusiveRoll, jobRoll } from './GodHood.ts';
import { GodHoodChangePanel } from './GodHoodChangePanel.ts';
import { GODHOOD_CALLS } from './GodHoodCmd.ts';
import { GodHoodRemouldManager } from './GodHoodRemouldManager.ts';
import { GodHoodUpClassPanel } from './GodHoodUpClassPanel.ts';
import { GodHoodUpLevelPanel } from './GodHoodUpLevelPanel.ts';
import { baseAttrsFor, classUpOf, copiesOfGodHood, exclusivesOf, hasNextLevel } from './godHoodRules.ts';

const SHARE_TEXT = 1969;
/** With so many copies in the bag its next class is hinted at, whatever that takes. */
const COPIES_FOR_HINT = 2;

/** A godhood: what it gives to the hero who wears it, and the ways to all that can be done with it. */
export class GodHoodTips extends WearableTip<shenge1UI, GodHood> {
  constructor() {
    super(shenge1UI);
  }

  override initManager(): void {
    this.follow(GODHOOD_CALLS, (godHood) => {
      const now = SysRef.godhoodManager.find(godHood);
      return now && hasNextLevel(now) && now;
    });
  }

  override initPanel(): void {
    const { view } = this;
    // The handlers are bound once but read `_info` at the tap, so they act on whichever godhood is
    // shown by then.
    view.btnOff.on('tap', this, () => SysRef.godhoodManager.reqChange(this._info));
    view.btnChange.on('tap', this, () => GodHoodChangePanel.getMe().open(this._info));
    view.btnUpLevel.on('tap', this, () => GodHoodUpLevelPanel.getMe().open(this._info));
    view.btnRemould.on('tap', this, () => GodHoodRemouldManager.getMe().open(this._info));
    view.btnUpClass.on('tap', this, () => GodHoodUpClassPanel.getMe().open(this._info));
  }

  override renderInfo(): void {
    const { view, _info: godHood } = this;
    const { cp, type } = godHood.godHoodTpl!;
    view.boxItem.dataSource = godHood;
    view.labName.text = godHood.baseInfo!.name;
    view.labCP.text = cp;
    view.labType.text = `${QualityType.getGodHoodTypeName(type)}神格`;
    // The card shown in `cardObServeMain` comes first; the lookup by `curCard` serves only when
    // there is none.
    this.drawAttrs(SysRef.cardObServeMain.shown ?? getCard(godHood.curCard));

    view.boxBtn.visible = this.mayOperate;
    view.btnOff.visible = view.btnChange.visible = godHood.curCard !== 0;
    view.btnUpLevel.visible = hasNextLevel(godHood);
    view.btnUpClass.visible = classUpOf(godHood.baseId) !== undefined;
    // The godhood itself is left out of the count, so the hint needs two others with the same
    // `baseId`.
    view.imgTipUpClass.visible = copiesOfGodHood(godHood, SysRef.godhoodManager.bag).length >= COPIES_FOR_HINT;
  }

  private drawAttrs(wearer?: Card): void {
    const { view, _info: godHood } = this;
    // The bonus is the value times the matching camp and job shares, in ten-thousandths: a value
    // of 2000 with shares of 500 and 1000 gains 2000 * 1500 / 10000 = 300. Without a wearer the
    // shares are 0 and the bonus text stays empty.
    const base = baseAttrsFor(godHood, wearer?.hero).map(({ type, value, bonus }) => ({
      imgIcon: getFullResUrl('icon', AttrType.getSimbolRes(type)),
      name: AttrType.toName(type),
      value: AttrType.toStr(type, value),
      bonus: bonus ? `+${AttrType.toStr(type, bonus)}` : '',
    }));
    // A slot without a kept roll adds no line, yet `slot` still counts it, so the second attribute
    // finds its own text even when the first is missing.
    const exclusives = exclusivesOf(godHood).flatMap(([kept], slot) =>
      kept ? exclusiveRoll(kept, StrTools.toStr(godHood.godHoodTpl!.exclusive[slot]!)) : [],
    );
    view.listBaseAttr.array = base;
    view.boxBaseAttr.visible = base.length > 0;
    // Only the first entry counts; a second one is a roll still waiting, and an empty list gives
    // no line.
    view.listCampJob.array = [
      ...godHood.campType.slice(0, 1).map((camp) => campRoll(SHARE_TEXT, godHood, camp, wearer)),
      ...godHood.jobType.slice(0, 1).map((job) => jobRoll(SHARE_TEXT, godHood, job, wearer)),
    ];
    view.listExclusive.array = exclusives;
    view.boxExclusive.visible = exclusives.length > 0;
  }
}
