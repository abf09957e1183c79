export { Emitter, type Handler } from './base/Emitter.ts';
export { onError, report } from './base/report.ts';
export { type ColorMatrix, Filter, IDENTITY } from './display/filters.ts';
export { NOWHERE, type Point, type Rect } from './display/Rect.ts';
export { type Blend, Sprite } from './display/Sprite.ts';
export { Clock } from './time/Clock.ts';
export { battleClock, clock, deviceDate, setDevice, stopwatch } from './time/clocks.ts';
