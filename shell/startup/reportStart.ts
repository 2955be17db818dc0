import { devWarn } from '@/api/log/developmentLog';
import {
  identifyUser,
  resetAmplitudeUser,
  trackAppOpened,
} from '@/features/client-platform/analytics';

/** One report after the other; one that fails doesn't stop the next. */
export async function reportStart(address: string | undefined): Promise<void> {
  const reports = address ? [() => identifyUser(address), trackAppOpened] : [resetAmplitudeUser];
  for (const report of reports) {
    try {
      await report();
    } catch (error) {
      devWarn('Startup report failed', error);
    }
  }
}
