import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { parseUrl } from '@/config/parseUrl';

/** The self-hosted service keeps its files on hosts of its own: nothing is sent to any other. */
export function isMediaAddress(address: unknown, host: string): address is string {
  const url = typeof address === 'string' ? parseUrl(address) : null;
  return (
    url?.protocol === 'https:' &&
    url.username === '' &&
    url.password === '' &&
    url.hash === '' &&
    (url.host === host || !isProductionSelfHostedDeployment())
  );
}
