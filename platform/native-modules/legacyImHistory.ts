/*
 * Takes the native history module or else the empty one; callers must allow for absent operations.
 */
import { requireOptionalNativeModule } from 'expo';
import { noLegacyImHistory } from './noLegacyImHistory';
import type { LegacyImHistory } from './types';

export const legacyImHistory: Partial<LegacyImHistory> =
  requireOptionalNativeModule<Partial<LegacyImHistory>>('ZantLegacyImHistory') ?? noLegacyImHistory;
