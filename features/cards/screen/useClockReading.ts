import { useEffect, useState } from 'react';
import { clock } from '@/platform/clock/clock';

/** The monotonic clock in milliseconds, read each second. */
export function useClockReading(): number {
  const [reading, setReading] = useState(clock.monotonicNow);
  useEffect(() => {
    const timer = setInterval(() => setReading(clock.monotonicNow()), 1000);
    return () => clearInterval(timer);
  }, []);
  return reading;
}
