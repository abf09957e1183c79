import { Emitter } from '#engine';

/**
 * What the platform tells the whole game, whoever is there to hear it: "sceneChange" (how the game was opened, or that its
 * shortcut is on the desktop now), "canPayChange", "videosChange" (whether there are any to be rewarded for),
 * "miniGameFinish".
 */
export class EventBridge extends Emitter {
  private static me?: EventBridge;

  static getMe(): EventBridge {
    EventBridge.me ??= new EventBridge();
    return EventBridge.me;
  }
}
