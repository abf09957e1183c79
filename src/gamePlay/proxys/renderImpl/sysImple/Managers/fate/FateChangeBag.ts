/*
 * Offers fates for one slot and puts the chosen one there. For a hero they come from the bag, and
 * the choice is sent as a request to wear it; for a plan of the crystal they come from the draft's
 * offer, and the choice changes the draft. renderInfo groups the candidates by type, and a bag
 * message renews the panel.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { yunshi8UI } from '#ui/yunshi8UI';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { FateCmd } from './FateCmd.ts';
import type { FateEntry } from './FateEntry.ts';
import { entriesOf } from './FateEntry.ts';
import { isWearable } from './fateRules.ts';
import { type FateGroup, heightOfGroup } from './runtime/FataChangeCell.ts';

interface Info {
  info: { OnlyID?: Id; inLevCrystal?: boolean };
  /** The slot, from 1. */
  index: number;
}

/** The fates that could go into a slot, of a hero or of a plan of the crystal, in groups by their type. */
export class FateChangeBag extends TipsBase<yunshi8UI, Info> {
  constructor() {
    super(yunshi8UI);
  }

  override initManager(): void {
    this.listen(FateCmd.MSG_BAG_INFO, () => void this.renew(this._info));
  }

  /**
   * A card already in the crystal is treated as a plan even if the caller didn't say so.
   */
  private get isForPlan(): boolean {
    const { OnlyID = 0, inLevCrystal } = this._info.info;
    const card = getCard(OnlyID);
    return inLevCrystal || (card !== undefined && isInCrystal(card));
  }

  private get candidates(): FateEntry[] {
    if (!this.isForPlan) return SysRef.fateManager.BagInfo.list;
    const { draft } = SysRef.equipCrystalManager;
    const offered = entriesOf(draft?.offer.fates ?? []);
    const planned = entriesOf(draft?.plan.fates ?? []);
    // A type that the plan already holds isn't offered again.
    return offered.filter(({ tpl }) => planned.every((other) => other.tpl.type !== tpl.type));
  }

  override initPanel(): void {
    this.view.listFate.asFun = heightOfGroup;
  }

  override renderInfo(): void {
    const { listFate, boxEmptyTip } = this.view;
    const candidates = this.candidates.filter(({ tpl }) => isWearable(tpl));
    // A Map keeps the last value set for a key, so the reversal makes the first candidate of each
    // type stand for its group.
    const kinds = [...new Map(candidates.toReversed().map(({ tpl }) => [tpl.type, tpl])).values()];
    // Types with more attributes come first, and equal ones go by type number.
    kinds.sort((a, b) => b.attrType.length - a.attrType.length || a.type - b.type);
    const groups = kinds.map(({ type, attrType }): FateGroup => {
      const fates = candidates.filter(({ tpl }) => tpl.type === type);
      const group = {
        show: true,
        desc: attrType.map((attr) => AttrType.toName(attr)).join(''),
        fates: fates.map((entry) => ({
          ...entry,
          chosen: false,
          unfit: this.obstacleTo(entry) > 0,
          tap: () => this.choose(entry),
        })),
        fold() {
          // The group is changed in place; assigning the array again shows it.
          group.show = !group.show;
          listFate.array = groups;
        },
      };
      return group;
    });
    listFate.array = groups;
    boxEmptyTip.visible = !groups.length;
  }

  private obstacleTo({ data }: FateEntry): number {
    // Slots count from 1 here and from 0 in the managers, so slot 1 is passed as 0.
    return this.isForPlan ? 0 : SysRef.fateManager.obstacleTo(data, this._info.index - 1);
  }

  private choose(entry: FateEntry): void {
    const { data } = entry;
    const obstacle = this.obstacleTo(entry);
    // An unfit fate can still be tapped: the tap tells the reason, in the words used for a refusal
    // by the server.
    if (obstacle) {
      SendMsgTools.msgByOper(FateCmd.RET_FATE_ERROR, obstacle);
      return;
    }
    if (this.isForPlan) SysRef.equipCrystalManager.updateEquip((draft) => draft.setFate(this._info.index - 1, data));
    else SysRef.fateManager.reqtTakeOn(data.onlyId, this._info.index - 1);
    this.closeMe();
  }
}
