import type { Button, Label, List, Sprite } from '#engine';
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MessageBox } from '../Others/MessageBox.ts';
import type { Step } from './dungeonSteps.ts';

const Text = { NEEDS_POWER: 53, NEEDS_THE_ONE_BEFORE: 344, SWEEP: 345, CHALLENGE: 346, CLOSED: 518 };
const Question = { SWEEP_ALL: 525, LEFT: 526, BUYS: 528, COSTS: 529, GO_ON: 530 };

/** The controls of the piece `DungeonStep`. */
interface StepView {
  btnChlg: Button;
  reqCP: Label;
  commend: Sprite;
}

/** `maySweep`: whether the day still allows to sweep what has been passed. */
export function showStep(
  { btnChlg, reqCP, commend }: StepView,
  step: Step<unknown>,
  power: number,
  maySweep: boolean,
): void {
  const { state, isRecommended } = step;
  const isOpen = state === 'passed' || state === 'next';
  const lock =
    state === 'beyond' ? StrTools.toStr(Text.NEEDS_THE_ONE_BEFORE) : StrTools.toStr(Text.NEEDS_POWER, [power]);
  btnChlg.label = StrTools.toStr(state === 'passed' ? Text.SWEEP : isOpen ? Text.CHALLENGE : Text.CLOSED);
  btnChlg.disabled = !isOpen;
  btnChlg.gray = state === 'passed' && !maySweep;
  reqCP.text = isOpen ? '' : lock;
  commend.visible = isRecommended;
}

/** Brings in a ladder that was just filled, with the step before the one that matters on top; once all are done, its last. */
export function slideToRecommended(ladder: List): void {
  const steps = ladder.array as readonly Step<unknown>[];
  const recommended = steps.findIndex(({ isRecommended }) => isRecommended);
  const matters = recommended < 0 ? steps.findIndex(({ state }) => state !== 'passed') : recommended;
  ladder.scrollTo(matters < 0 ? steps.length - 1 : Math.max(0, matters - 1));
  ladder.getScript(ListSlideUpComp)!.exe();
}

/** Asks before all that is left of a day is swept: for nothing, or for a price. */
export function askToSweep(count: number, price: number, sweep: () => void): void {
  const say = (id: number, value = 0) => StrTools.formatHTMLById(id, [value]);
  const terms = price ? say(Question.BUYS, count) + say(Question.COSTS, price) : `${say(Question.LEFT, count)}，`;
  MessageBox.showMsg(`${say(Question.SWEEP_ALL)}<br/>${terms}${say(Question.GO_ON)}`, sweep);
}
