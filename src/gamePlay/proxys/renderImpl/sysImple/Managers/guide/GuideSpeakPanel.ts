/*
 * Shows one speech at a time with its speaker's name and model. A tap anywhere on the stage goes
 * to the guide manager, and the running step decides by its type whether that ends it.
 */
import { stage } from '#engine';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { zhandou2UI } from '#ui/zhandou2UI';
import { SysRef } from '../../SysRef.ts';
import { ModelType } from '../card/ModelType.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { GuideProg } from './GuideProg.ts';

/** Who speaks unless a row names somebody else. */
const SPEAKER = { name: '阿盏', model: 100150 };

/** Somebody says something over whatever is on the screen. Any tap goes on. */
export class GuideSpeakPanel extends ManagerBase<zhandou2UI> {
  private speech = { words: '', model: SPEAKER.model, name: '' };
  private step?: GuideProg;
  private portrait?: { of: number; role: PlayerUIRole };

  constructor() {
    super(zhandou2UI, { layer: 'myTips', fixUI: true, strict4Close: true, isGuideUI: true });
  }

  speak(words: string, modelId = 0, speakerName = '0', step?: GuideProg): void {
    // An empty name and '0' both give 【阿盏】; a given name is shown without brackets.
    const name = speakerName && speakerName !== '0' ? speakerName : `【${SPEAKER.name}】`;
    this.speech = { words, model: modelId || SPEAKER.model, name };
    this.step = step;
    this.openMe();
  }

  override draw(): void {
    const { labContent, labMyName, boxMyModel } = this.view;
    const { words, model, name } = this.speech;
    labContent.text = words;
    labMyName.text = name;
    if (this.portrait?.of === model) return;
    this.portrait?.role.dispose();
    this.portrait = { of: model, role: boxMyModel.addChild(ModelType.createUIModel(model)) };
  }

  override afterOpen(): void {
    stage.on('tap', this, this.goOn);
  }

  override afterClose(): void {
    stage.off('tap', this, this.goOn);
    this.portrait?.role.dispose();
    // If the portrait were kept, `draw` would return early for the same model and leave a disposed
    // role in place.
    this.portrait = this.step = undefined;
  }

  /** A second quick tap isn't meant for words that haven't come yet. */
  private goOn(): void {
    // Between two speeches the panel stays open with the finished step, so taps are dropped until
    // `speak` sets the next one.
    if (!this.step?.finished) SysRef.guideManager.checkPassSpeakProg();
  }
}
