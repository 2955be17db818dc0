import {
  BLOCKED_TEST_HOST,
  PRODUCTION_MONOLITH_DEPLOYMENT,
  REALTIME_TEST_GATEWAY,
  TEST_PREVIEW_DEPLOYMENT,
} from './deployment';
import { parseUrl } from './parseUrl';
import { parseBoolEnv } from './settingValues';

/** A test build, which may only run as the preview application on a preview update channel. */
export function isTestPreviewDeployment(): boolean {
  return parseBoolEnv(TEST_PREVIEW_DEPLOYMENT) === true;
}

/** The production build, which always talks to the production environment. */
export function isProductionMonolithDeployment(): boolean {
  refuseTestGateway();
  return isProductionBuild();
}

/** A production build that carries a gateway for tests does not work at all. */
export function refuseTestGateway(): void {
  if (isProductionBuild() && REALTIME_TEST_GATEWAY !== '') {
    throw new Error('PRODUCTION_REALTIME_TEST_GATEWAY_FORBIDDEN');
  }
}

function isProductionBuild(): boolean {
  return parseBoolEnv(PRODUCTION_MONOLITH_DEPLOYMENT) !== false;
}

/** The production build against the self-hosted backend, which answers on one origin only. */
export function isProductionSelfHostedDeployment(): boolean {
  return isProductionMonolithDeployment();
}

export function supportsLegacyActivities(): boolean {
  return isProductionMonolithDeployment();
}

/** Whether the in-app browser may open an address at all. */
export function isBrowserDestinationAllowed(address: string): boolean {
  refuseTestGateway();
  const url = parseUrl(address);
  return (
    url !== null && url.hostname !== BLOCKED_TEST_HOST && url.username === '' && url.password === ''
  );
}
