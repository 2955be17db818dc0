/*
 * Folds the latest input into the activity held from earlier renders and returns the notice that
 * comes of it.
 */
import { useState } from 'react';
import type { LiveRoomActivityNotice } from '../stage/liveParticipant';
import { type ActivityInput, followActivity, NO_ACTIVITY } from './followActivity';

export function useNativeLiveRoomActivity(input: ActivityInput): LiveRoomActivityNotice | null {
  const [held, setHeld] = useState(NO_ACTIVITY);
  const next = followActivity(held, input);
  // Setting state during render makes React render again at once, so followActivity has to give
  // back the held object when nothing changed, or the renders would not end.
  if (next !== held) setHeld(next);
  return next.notice;
}
