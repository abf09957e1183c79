/** The motions that the game itself asks for; skills name further ones. */
export const MotionCfg = {
  RUN: 'run',
  IDLE: 'idle',
  BEATEN: 'beaten',
  DIE: 'die',
  /** The one of most effects. */
  EFF: 'texiao',
  ATTACK: 'attack',
  BORED: 'bored',

  /** Whether another motion may cut this one off. */
  checkCanChangeMotion(motion: string): boolean {
    return motion === MotionCfg.RUN || motion === MotionCfg.IDLE || motion === MotionCfg.BEATEN;
  },
};
