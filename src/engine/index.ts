export type { Texture } from 'pixi.js';
export { Emitter, type Handler } from './base/Emitter.ts';
export { localStore } from './base/localStore.ts';
export { onError, report } from './base/report.ts';
export { Box } from './controls/Box.ts';
export { Button, type ButtonState } from './controls/Button.ts';
export { CheckBox } from './controls/CheckBox.ts';
export { Control } from './controls/Control.ts';
export { HBox } from './controls/HBox.ts';
export { Image, type Slice } from './controls/Image.ts';
export { isSameThing } from './controls/isSameThing.ts';
export { List } from './controls/List.ts';
export type { ListOf } from './controls/ListOf.ts';
export { makeAhead } from './controls/makeAhead.ts';
export { Panel } from './controls/Panel.ts';
export { ProgressBar } from './controls/ProgressBar.ts';
export { Radio } from './controls/Radio.ts';
export { RadioGroup } from './controls/RadioGroup.ts';
export { ScrollBar } from './controls/ScrollBar.ts';
export { Slider } from './controls/Slider.ts';
export { Tab } from './controls/Tab.ts';
export { VBox } from './controls/VBox.ts';
export { ViewStack } from './controls/ViewStack.ts';
export { type ColorMatrix, Filter } from './display/filters.ts';
export { NOWHERE, type Point, type Rect } from './display/Rect.ts';
export { type Paint, Shape } from './display/Shape.ts';
export { type Meant, Sprite } from './display/Sprite.ts';
export { DESIGN, stage } from './display/Stage.ts';
export type { Weight } from './input/Glance.ts';
export { pointer } from './input/Pointer.ts';
export type { Touch } from './input/Touch.ts';
export { tap } from './input/tap.ts';
export { type AtlasData, offerAtlases } from './load/atlas.ts';
export type { LoadedAtlas } from './load/LoadedAtlas.ts';
export { type Expected, Loader, type LoadOptions, loader } from './load/Loader.ts';
export { PictureSheet } from './load/PictureSheet.ts';
export type { Contents, Kind } from './load/readers.ts';
export { type RequestWorker, throughWorker } from './load/worker.ts';
export { request } from './net/request.ts';
export { Socket, useWebSocket } from './net/Socket.ts';
export { traffic } from './net/traffic.ts';
export { FrameAnimation } from './skeleton/FrameAnimation.ts';
export { Skeleton } from './skeleton/Skeleton.ts';
export { SkeletonTemplate } from './skeleton/SkeletonTemplate.ts';
export type { Channel } from './sound/Channel.ts';
export { sound } from './sound/Sound.ts';
export {
  advance,
  elapse,
  readPixels,
  showsCompressed,
  startEngine,
  startHeadless,
} from './start.ts';
export { BitmapFont } from './text/BitmapFont.ts';
export { BitmapLabel } from './text/BitmapLabel.ts';
export { offerFont } from './text/fonts.ts';
export { Label } from './text/Label.ts';
export { escapeHtml, unescapeHtml } from './text/markup.ts';
export { RichText } from './text/RichText.ts';
export { paintTexts } from './text/TextControl.ts';
export { TextInput } from './text/TextInput.ts';
export { Clock } from './time/Clock.ts';
export { battleClock, clock, deviceDate, seenClock, setDevice, stopwatch } from './time/clocks.ts';
export { type Ease, ease } from './time/ease.ts';
export { type Goals, stopTweens, Tween, type TweenOptions, tween } from './time/tween.ts';
export { createView } from './view/build.ts';

import './view/builtin.ts';

export { classNamed, registerClass } from './view/classes.ts';
export { definedViews, defineViews, type Layout } from './view/layout.ts';
export { Script } from './view/Script.ts';
export { Timeline } from './view/Timeline.ts';
export { replaceViews, View } from './view/View.ts';
