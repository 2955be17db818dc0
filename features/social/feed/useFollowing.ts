/*
 * Requests the follow list when the scene gains focus and holds the answer in local state. Losing
 * focus or unmounting marks a running request as unwanted, so its late answer or error is dropped.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import { listImMentionTargets } from '@/im/requests/social/mentionTargets';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';

/** Whom the user follows, read anew each time the page comes to the front. */
export function useFollowing(): readonly ImMentionTarget[] {
  const isFocused = useNativeImSceneFocus();
  const [following, setFollowing] = useState<readonly ImMentionTarget[]>([]);
  useEffect(() => {
    if (!isFocused) return;
    let isWanted = true;
    // A failed request resolves to [], so an earlier list is replaced by an empty one.
    const fail = (error: unknown): readonly ImMentionTarget[] => {
      if (isWanted) captureError(error, { operation: 'native_im_social_following' });
      return [];
    };
    void listImMentionTargets()
      .catch(fail)
      .then((targets) => {
        if (isWanted) setFollowing(targets);
      });
    return () => {
      isWanted = false;
    };
  }, [isFocused]);
  return following;
}
