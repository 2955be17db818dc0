/*
 * Lets the history module be replaced; calling the setter without an argument restores the empty
 * one.
 */
import { noLegacyImHistory } from './noLegacyImHistory';
import type { LegacyImHistory } from './types';

export let legacyImHistory: Partial<LegacyImHistory> = noLegacyImHistory;

export function setLegacyImHistory(module: Partial<LegacyImHistory> = noLegacyImHistory): void {
  legacyImHistory = module;
}
