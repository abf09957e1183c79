/** How loud the music is, and how loud while the result of a battle is shown. */
export const MusicVolume = { USUAL: 0.9, RESULT: 0.1 } as const;
