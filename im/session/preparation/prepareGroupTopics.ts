import { captureError } from '@/api/log/captureError';
import { classifyCommunityFailure } from '../groups/communityFailure';
import { captureNativeImSession, type NativeImSessionCapture } from '../sessionCapture';
import {
  firstGroupIds,
  isAppInFront,
  isAppUnlocked,
  type PreparationPorts,
  type PreparationQueue,
  runInIdleTime,
} from './preparationRun';

/** Reads the first topics of a group, for whoever opens it next. */
export type PrepareGroupTopics = (
  owner: NativeImSessionCapture,
  groupId: string,
  signal: AbortSignal,
  isCurrent: () => boolean,
) => Promise<void>;

/** Prepares the topics of the first groups of the list. Gives the function that ends it. */
export function prepareGroupTopics(
  { readState, isCurrent }: PreparationPorts,
  queue: PreparationQueue,
  prepare: PrepareGroupTopics,
): () => void {
  let isAlive = true;
  const canRun = () => isAlive && isAppInFront() && isAppUnlocked() && isCurrent();

  async function runBatch(): Promise<void> {
    await queue.settled();
    for (const groupId of firstGroupIds(readState())) {
      const owner = captureNativeImSession(readState().session);
      if (!canRun() || !owner || queue.mustWait(owner.generation)) return;
      try {
        await queue.run(prepare(owner, groupId, new AbortController().signal, isCurrent));
      } catch (error) {
        const kind = classifyCommunityFailure(error);
        const isAborted = error instanceof Error && error.name === 'AbortError';
        if (isAborted || !isCurrent() || kind === 'unavailable' || kind === 'conflict') continue;
        queue.coolDown(owner.generation, error);
        if (kind === 'requestFailed') {
          captureError(error, { operation: 'native_im_group_topics_prefetch' });
        }
        return;
      }
    }
  }

  const end = runInIdleTime(runBatch, canRun);
  return () => {
    isAlive = false;
    end();
  };
}
