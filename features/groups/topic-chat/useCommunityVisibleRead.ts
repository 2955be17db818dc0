import { useEffect, useEffectEvent, useState } from 'react';
import { compareSequence } from '@/im/model/topics/communityMessages';
import type { CommunityMessagesView } from '@/im/session/topics/useCommunityMessages';

interface VisibleReadOptions
  extends Pick<CommunityMessagesView, 'controller' | 'focused' | 'loaded' | 'error'> {
  readonly readVisible: boolean;
}

/** Marks what the user has seen as read. Gives the function to be told of the sequences in sight. */
export function useCommunityVisibleRead(options: VisibleReadOptions) {
  const { controller, readVisible, focused, loaded, error } = options;
  const canMark = readVisible && focused && loaded && error === null;
  const [seen] = useState<{ controller?: typeof controller; sequence?: string }>({});

  const mark = useEffectEvent(() => {
    if (canMark && seen.sequence && seen.controller === controller) {
      void controller.markVisibleRead(seen.sequence);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was seen before counts from now on
  useEffect(() => mark(), [controller, canMark]);

  return (sequences: readonly string[]) => {
    const [latest] = [...sequences].sort(compareSequence).slice(-1);
    seen.controller = controller;
    seen.sequence = latest;
    if (canMark && latest) void controller.markVisibleRead(latest);
  };
}
