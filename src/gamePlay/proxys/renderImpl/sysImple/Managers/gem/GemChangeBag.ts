/*
 * Offers what fits one socket and puts the picked gem there, either on the hero by a request or in
 * the draft of a crystal plan. `showMe` settles the socket and the mode in `socket` and `forPlan`,
 * which `candidates`, `canWear` and `pick` all go by. `draw` sorts the candidates into groups,
 * whose cells call back into `pick` and the folding.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { baoshi9UI } from '#ui/baoshi9UI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Gem } from './Gem.ts';
import { gemOf } from './Gem.ts';
import { GemCmd, GemCode } from './GemCmd.ts';
import { isMaxByType, mayWearAwakened } from './gemChecks.ts';
import type { OfferedGem } from './runtime/GemBagCell.ts';
import type { GemGroup } from './runtime/GemChangeBagCell.ts';
import { firstSocketOf, fitsPosition, getEquipPos } from './socketRules.ts';

const Text = { TOO_MANY_ALIKE: 1034, SOCKETS_CLOSED: 1917 };
const ROW_HEIGHT = { open: 213, folded: 60 };
const HEIGHT = { margins: 92, least: 420, most: 900 };

/** Offers the gems that fit a socket, in groups by their sub-types. */
export class GemChangeBag extends ManagerBase<baoshi9UI> {
  /** The gem that is to be replaced. */
  info?: Gem;
  private socket = 0;
  private forPlan = false;
  /** The sub-types that he has folded away. */
  private readonly folded = new Set<number>();

  constructor() {
    super(baoshi9UI, { free: true });
  }

  override initManager(): void {
    this.closeOnResult(GemCmd.RESULT, GemCode.DONE);
    this.listen('gemsChanged', this.redraw);
  }

  /** For the socket in hand of the hero in the frame; with `forPlan`, for the socket `planSocket` of a plan of the crystal. */
  showMe(current?: Gem, planSocket = 0, forPlan = false): void {
    if (!CardTool.openCardCanOper()) return;
    const { curPos } = SysRef.gemManager;
    this.info = current;
    this.forPlan = forPlan;
    // For an awakened gem `curPos` is a position, not a socket, so it becomes the first socket of
    // that position. `getEquipPos` leads back from there.
    this.socket = forPlan ? planSocket : current?.tpl.awakening ? firstSocketOf(curPos) : curPos;
    this.openMe();
  }

  override initPanel(): void {
    this.view.listGroup.asFun = ({ show }: GemGroup) => (show ? ROW_HEIGHT.open : ROW_HEIGHT.folded);
  }

  /** As high as its groups need. */
  override preOpen(): void {
    // One group needs 92 + 213 = 305 and gets the least height, 420; two get 518; four would need
    // 944 and get 900.
    const groups = new Set(this.candidates().map(({ tpl }) => tpl.sonType)).size;
    const height = HEIGHT.margins + groups * ROW_HEIGHT.open;
    this.view.height = Math.min(HEIGHT.most, Math.max(HEIGHT.least, height));
    // The height counts each group as open, so none may start folded.
    this.folded.clear();
  }

  override draw(): void {
    const { listGroup, boxEmpty } = this.view;
    const groups = new Map<number, GemGroup>();
    for (const gem of this.candidates()) {
      // The first gem of a sub-type makes its group. As the candidates come best first, the group
      // takes its text and its place from the best one.
      const group = groups.get(gem.tpl.sonType) ?? this.groupOf(gem);
      // A copy takes `canOper`, so the gem itself is left unchanged.
      group.gems.push({ ...gem, canOper: this.canWear(gem) });
      groups.set(gem.tpl.sonType, group);
    }
    listGroup.array = [...groups.values()].sort((a, b) => b.sort - a.sort);
    boxEmpty.visible = groups.size === 0;
  }

  private groupOf({ tpl }: Gem): GemGroup {
    const { folded } = this;
    return {
      show: !folded.has(tpl.sonType),
      desc: tpl.remark,
      sort: tpl.id,
      gems: [],
      pick: (gem) => this.pick(gem),
      fold: () => {
        if (!folded.delete(tpl.sonType)) folded.add(tpl.sonType);
        this.draw();
      },
    };
  }

  /** The best first. */
  private candidates(): Gem[] {
    const bag = SysRef.gemManager;
    const { info } = this;
    const offered: Gem[] = this.forPlan
      ? (SysRef.equipCrystalManager.draft?.gemsFor(this.socket) ?? []).map((id) => gemOf(id))
      : [...bag.getGemBag(), ...bag.awkGemBag];
    // Ordinary gems have no `onlyid`, so the whole stack of the kind already worn is left out.
    // Without a current gem the first comparison fails and `info` is not read further.
    const isCurrent = ({ tpl, data }: Gem) => tpl === info?.tpl && data.onlyid === info.data.onlyid;
    return offered
      .filter((gem) => fitsPosition(gem.tpl, getEquipPos(this.socket)) && !isCurrent(gem))
      .sort((a, b) => b.data.baseInfo!.quality - a.data.baseInfo!.quality || b.tpl.lev - a.tpl.lev);
  }

  /** What the others in the hero's sockets leave no room for is offered gray. */
  private canWear({ tpl }: Gem): boolean {
    const card = SysRef.gemManager.wearer;
    // Answers true for a plan and false when there is no hero.
    if (this.forPlan || !card) return this.forPlan;
    // Despite its name, true from `isMaxByType` lets the gem be worn.
    return tpl.awakening > 0 ? mayWearAwakened(card, getEquipPos(this.socket)) : isMaxByType(card, this.socket, tpl);
  }

  private pick({ tpl, data, canOper }: OfferedGem): void {
    if (this.forPlan) {
      // A plan changes only in its draft here; no request goes out.
      SysRef.equipCrystalManager.updateEquip((draft) => draft.setGem(this.socket, tpl.id));
      this.closeMe();
      return;
    }
    const card = SysRef.gemManager.wearer;
    if (!card) return;
    const isawaken = tpl.awakening > 0;
    if (canOper) {
      // An awakened gem goes to a position under its own id, an ordinary one to a single socket
      // under the id of its kind.
      const gemstonePos = isawaken ? getEquipPos(this.socket) : this.socket;
      const stoneId = isawaken ? data.onlyid : tpl.id;
      this.request(GemCmd.REQ_WEAR, { stoneId, cardonlyId: Number(card.OnlyID), gemstonePos, isawaken }, GemCmd.RESULT);
    } else SendMsgTools.msgByID(isawaken ? Text.SOCKETS_CLOSED : Text.TOO_MANY_ALIKE);
  }
}
