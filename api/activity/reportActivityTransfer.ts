import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { getActivityAuthHeader, getActivityTransferApi } from '@/config/environment';
import { httpFetch } from '@/platform/http/http';

/** Tells the activity service of a transfer; what it answers is of no interest. */
export async function reportActivityTransfer(report: {
  hash: string;
  activityToken: string;
}): Promise<void> {
  if (!supportsLegacyActivities()) return;
  await httpFetch(getActivityTransferApi(), {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      [getActivityAuthHeader()]: report.activityToken,
    },
    body: JSON.stringify({ hash: report.hash }),
  });
}
