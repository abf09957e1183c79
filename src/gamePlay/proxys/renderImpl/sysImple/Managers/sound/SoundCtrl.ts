import { Button, type Channel, clock, loader, sound, stage, type Touch } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EventSoundRes } from './EventSoundRes.ts';
import { MusicVolume } from './musicVolume.ts';

const TOWN = 'BG_zhucheng.mp3';
const HUNT = 'BG_PVE.mp3';
/** The same sound again within so many ms isn't heard: a tap often asks for it twice. */
const ECHO = 500;

/** The switches as they are kept, a bit each. The lowest one is always set: 0 stands for nothing kept. */
const KEPT = 1 << 0;
const EFFECTS = 1 << 4;
const MUSIC = 1 << 5;
const VOICES = 1 << 8;
const ALL = KEPT | EFFECTS | MUSIC | VOICES;

/**
 * Everything that is heard, by name:
 *
 *     SysRef.soundCtrl.playEffectSound(EventSoundRes.ITEM_GOT);
 *     SysRef.soundCtrl.checkPlayBGM(null, 'BG_chouka.mp3');       // and without arguments back to the town's
 */
export class SoundCtrl extends ManagerBase {
  private music = true;
  private effects = true;
  private voices = true;
  private _musicUrl = '';
  /** The exclusive sound that plays, if one does. */
  private _lastMusic = '';
  private _lastStorySound = '';
  private readonly _soundHash = new Map<string, number>();
  private readonly channels = new Map<string, Channel>();
  /** The player looks at something else. */
  private away = false;

  override initManager(): void {
    this.takeUserSetting();
    LoginInfo.storage.on('read', this, this.takeUserSetting);
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => clock.later(this, this.announceLevel));
    stage.on('tap', this, this.clicked);
    UIStage.getInstance().on('change', this, this.panelMoved);
    for (const event of ['blur', 'hide']) stage.on(event, this, this.leave);
    for (const event of ['focus', 'show']) stage.on(event, this, this.comeBack);
  }

  /** Whether there is music. Switched off, it still knows what would play. */
  get enableBGM(): boolean {
    return this.music;
  }
  set enableBGM(on: boolean | number) {
    if (Boolean(on) === this.music) return;
    this.music = Boolean(on);
    this.applySwitches();
    this.playTune();
  }

  get enableSE(): boolean {
    return this.effects;
  }
  set enableSE(on: boolean | number) {
    if (Boolean(on) === this.effects) return;
    this.effects = Boolean(on);
    this.applySwitches();
  }

  /** What heroes say. */
  get enableVE(): boolean {
    return this.voices;
  }
  set enableVE(on: boolean | number) {
    this.voices = Boolean(on);
    this.applySwitches();
  }

  /** Keeps the three switches for the account. */
  saveUserSetting(): void {
    const { switches } = this;
    if (switches !== this.userSetting) LoginInfo.storage.setStorage(storageKey(), switches);
  }

  /** An exclusive sound cuts off the last one. Gives nothing when there is nothing to hear. */
  playEffectSound(name: string, exclusive = false, voice = false): Channel | null {
    if (this.away || !(voice ? this.voices : this.effects)) return null;
    if (exclusive && this._lastMusic) {
      this.stopSound(this._lastMusic);
      this._soundHash.delete(name);
      this._lastMusic = '';
    }
    if (!name || name === '0') return null;
    if (exclusive) this._lastMusic = name;
    if (clock.now - (this._soundHash.get(name) ?? Number.NEGATIVE_INFINITY) < ECHO) return null;
    this._soundHash.set(name, clock.now);
    const done = () => {
      if (this._lastMusic === name) this._lastMusic = '';
    };
    const channel = sound.play(fileOf(name), { voice, done });
    this.channels.set(name, channel);
    return channel;
  }

  /** Fetches a sound ahead: it would come too late when it is to be heard. */
  prepareEffectSound(name: string): void {
    if (this.effects) loader.load(fileOf(name), { kind: 'sound', priority: 5 });
  }

  stopSound(name: string): void {
    this.channels.get(name)?.stop();
    this.channels.delete(name);
  }

  /** What somebody says in a story, until the next line. */
  playStoryEffSound(name: string): void {
    this._lastStorySound = name;
    this.playEffectSound(name);
  }

  checkStopLastStorySound(): void {
    if (this._lastStorySound) this.stopSound(this._lastStorySound);
    this._lastStorySound = '';
  }

  /** Plays the named tune, or that of a battle, or the one of where the player is. */
  checkPlayBGM(battle?: { bgm: string } | null, name?: string): void {
    sound.music.volume = MusicVolume.USUAL;
    const tune = name || battle?.bgm || (SysRef.autoHuntingManager.isOpen ? HUNT : TOWN);
    if (tune === this._musicUrl) return;
    this._musicUrl = tune;
    this.playTune();
  }

  /** Until a tune is asked for again, also the same one. */
  stopMusic(): void {
    this._musicUrl = '';
    sound.stopMusic();
  }

  /** What a battle has brought is heard after its victory. A level that has a window is heard as that opens. */
  private announceLevel(): void {
    const { combatChlgManager, levChange } = SysRef;
    if (combatChlgManager.keepsWaiting(this, this.announceLevel, combatChlgManager.isFighting)) return;
    if (!levChange.celebrates) this.playEffectSound(EventSoundRes.LEVEL_UP);
  }

  private takeUserSetting(): void {
    const { userSetting } = this;
    this.enableBGM = userSetting & MUSIC;
    this.enableSE = userSetting & EFFECTS;
    this.enableVE = userSetting & VOICES;
  }

  private get switches(): number {
    return KEPT | (this.effects ? EFFECTS : 0) | (this.music ? MUSIC : 0) | (this.voices ? VOICES : 0);
  }

  private get userSetting(): number {
    return Number(LoginInfo.storage.getStorage(storageKey())) || ALL;
  }

  private playTune(): void {
    if (this.music && this._musicUrl) sound.playMusic(fileOf(this._musicUrl));
    else sound.stopMusic();
  }

  private applySwitches(): void {
    sound.music.muted = this.away || !this.music;
    sound.effects.muted = !this.effects;
    sound.voices.muted = !this.voices;
  }

  private clicked({ target }: Touch): void {
    if (target instanceof Button) this.playEffectSound(EventSoundRes.UI_BTN_CLICK);
  }

  private panelMoved(isFurniture: boolean): void {
    if (!isFurniture) this.playEffectSound(EventSoundRes.UI_OPEN_OR_CLOSE);
  }

  private leave(): void {
    this.away = true;
    sound.stopAll();
    this.applySwitches();
  }

  private comeBack(): void {
    this.away = false;
    this.applySwitches();
  }
}

const storageKey = () => `sys.userseting.${LoginInfo.qid}`;

function fileOf(name: string): string {
  const file = name.includes('.mp3') ? name : `${name}.mp3`;
  return getFullResUrl('sound', LaunchConfig.isSet('useAAC') ? file.replace('.mp3', '.aac') : file);
}
