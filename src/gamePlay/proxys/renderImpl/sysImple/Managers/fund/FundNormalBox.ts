import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { FundNormalBoxUI } from '#ui/cells/FundNormalBoxUI';

const Text = { CLAIMED: 20, CLAIM: 457 };

/** A step of a fund that pays when something is reached. */
export interface FundStep {
  desc: string;
  value: number;
  condi: number;
  rwd: readonly TableItem[];
  hasGet: boolean;
  /** Is there while it can be claimed. */
  claim?: () => void;
}

const rankOf = ({ hasGet, value, condi }: FundStep) => (hasGet ? 2 : Number(value < condi));

/** What is reached comes first, bought or not, and what was claimed last. */
export const inOrder = (steps: readonly FundStep[]): FundStep[] => steps.toSorted((a, b) => rankOf(a) - rankOf(b));

export class FundNormalBox extends FundNormalBoxUI<FundStep> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => this.dataSource!.claim?.());
  }

  protected override showData({ desc, value, condi, rwd, hasGet, claim }: FundStep): void {
    this.desc.html = StrTools.formatHTML(desc, HTMLColor.NORMAL_LIGHT_WHITE, this.desc.fontSize);
    this.pro.text = String(value);
    this.pro.state = value >= condi;
    this.condi.text = `/${condi}`;
    this.listRwd.array = rwd;
    this.btnGet.label = StrTools.toStr(hasGet ? Text.CLAIMED : Text.CLAIM);
    this.btnGet.disabled = !claim;
    this.tip.visible = claim !== undefined;
  }
}
