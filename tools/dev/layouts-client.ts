/*
 * Hands each 'layout' message to replaceViews, and does nothing where hot updates are off.
 */
import { type Layout, replaceViews } from '#engine';

import.meta.hot?.on('layout', (views: Record<string, Layout>) => replaceViews(views));
