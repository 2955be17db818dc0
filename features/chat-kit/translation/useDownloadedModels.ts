/*
 * Reads the phone's language models on mounting and again after a removal. Both go through run,
 * which waits its turn in runTranslationTask and keeps the last list in the state while it loads
 * or after it fails.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { BUILT_IN_LANGUAGE } from './languages';
import { onDeviceTranslation } from './onDeviceTranslation';
import { runTranslationTask } from './runTranslationTask';

interface ModelsState {
  /** Undefined until they were read once. */
  readonly models?: readonly string[];
  readonly isLoading: boolean;
  readonly hasFailed: boolean;
}

/** The languages on the phone, as long as the translation is the one whose settings are open. */
export function useDownloadedModels(isCurrent: () => boolean) {
  const [state, setState] = useState<ModelsState>({ isLoading: true, hasFailed: false });

  const run = (operation: string, prepare: () => Promise<void>) => {
    setState(({ models }) => ({ models, isLoading: true, hasFailed: false }));
    return runTranslationTask(async () => {
      try {
        // Asked inside the task, as the settings may have closed while it was queued; then nothing
        // is deleted or read.
        if (isCurrent()) await prepare();
        const models = isCurrent() ? await onDeviceTranslation.downloadedModels() : undefined;
        if (!models || !isCurrent()) return;
        // The built-in language is left out of the list that is shown.
        const shown = models.filter((language) => language !== BUILT_IN_LANGUAGE);
        setState({ models: shown, isLoading: false, hasFailed: false });
      } catch (error) {
        captureError(error, { operation });
        setState(({ models }) => ({ models, isLoading: false, hasFailed: true }));
      }
    });
  };

  // Reading alone needs no preparation, hence the empty function. The effect event sees the latest
  // run, though the effect itself runs just on mounting.
  const load = useEffectEvent(() => void run('translation_models_read', async () => {}));
  useEffect(() => load(), []);
  return {
    ...state,
    remove: (language: string) =>
      void run('translation_model_delete', () => onDeviceTranslation.deleteModel(language)),
  };
}
