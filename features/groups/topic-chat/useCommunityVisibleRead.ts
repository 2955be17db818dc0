import { useEffect, useEffectEvent, useState } from 'react';
import { compareSequence } from '@/im/model/topics/communityMessages';
import type { CommunityMessagesView } from '@/im/session/topics/useCommunityMessages';

interface VisibleReadOptions
  extends Pick<CommunityMessagesView, 'controller' | 'messages' | 'focused' | 'loaded' | 'error'> {
  readonly readVisible: boolean;
  readonly isAtBottom: boolean;
}

/** Marks what the user has seen as read. Gives the function to be told of the sequences in sight. */
export function useCommunityVisibleRead(options: VisibleReadOptions) {
  const { controller, messages, isAtBottom, readVisible, focused, loaded, error } = options;
  const canMark = readVisible && focused && loaded && error === null;
  const [seen] = useState<{ controller?: typeof controller; sequence?: string }>({});

  // A list too short to be scrolled never tells which rows are in sight.
  const latest = isAtBottom ? messages[0]?.sequence : undefined;

  const mark = useEffectEvent(() => {
    const sequence = latest ?? (seen.controller === controller ? seen.sequence : undefined);
    if (canMark && sequence) void controller.markVisibleRead(sequence);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was seen before counts from now on
  useEffect(() => mark(), [controller, canMark, latest]);

  return (sequences: readonly string[]) => {
    const [latest] = [...sequences].sort(compareSequence).slice(-1);
    seen.controller = controller;
    seen.sequence = latest;
    if (canMark && latest) void controller.markVisibleRead(latest);
  };
}
