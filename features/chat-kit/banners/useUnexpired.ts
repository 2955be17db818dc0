import { useState } from 'react';
import { clock } from '@/platform/clock/clock';
import { useMoment } from '../access/useMoment';

const MARGIN_MS = 50;

/** Whether the time, in ISO 8601, is still ahead; what has none doesn't expire. */
export function useUnexpired(time: string | undefined): boolean {
  const [now, setNow] = useState(() => clock.now());
  const expiresAt = time ? Date.parse(time) : Number.NaN;
  const isFinal = Number.isFinite(expiresAt);
  useMoment(isFinal ? expiresAt + MARGIN_MS : undefined, () => setNow(clock.now()));
  return !isFinal || expiresAt > now;
}
