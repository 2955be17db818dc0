import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { requireImLiveEnabled } from './featureSwitches';
import { requiresNativeImUpgrade } from './upgradeGate';

/** Callers name their paths under it, whatever the deployment. */
export const IM_ROOT = 'wallet-app/v1/im';
const SELF_HOSTED_ROOT = 'wallet-app/v2/im';

const LIVE = startsWithOneOf('rtc', 'live-rooms', 'private-calls');
const COMMUNITY_EVENTS = startsWithOneOf('community-channels/[^/]+/events');
const IDENTITY = startsWithOneOf('identity');
/** What the self-hosted service offers beside the above. */
const SELF_HOSTED = startsWithOneOf(
  'token',
  'bootstrap',
  'presence',
  'profile',
  'profiles',
  'unread-summary',
  'private',
  'friend-applications',
  'friends',
  'directory',
  'group-members',
  'groups',
  'transport',
  'capabilities',
  'governance',
  'governance-operations',
  'governance-notifications',
  'security',
  'social/(status|activation|contacts|presence|profile-state|handle|follow|following|followers)',
  'social/(friends|relationship|privacy|block|blocks|qr-user)',
);

const MULTIPART_UPLOAD = endsWithOneOf(
  'transport/media',
  'profile/avatar',
  'live-rooms/media',
  'groups/icon',
  'groups/[^/]+/icon',
  'groups/[^/]+/topics/icon',
  'groups/[^/]+/topics/[^/]+/icon',
);

/** Whatever moves money or rights is bound to the wallet's session. */
const WALLET_BOUND = startsWithOneOf(
  'wallet',
  'red-packets',
  'security',
  'shop',
  'governance',
  'governance-operations',
  'governance-notifications',
  'groups/[^/]+/governance',
  'groups/[^/]+/topics/[^/]+/governance',
);
const WALLET_BOUND_EXACTLY = endsWithOneOf(
  'groups/[^/]+/marudo-mining-restrictions',
  'groups/[^/]+/topics/[^/]+/membership',
  'groups/[^/]+/topics/[^/]+/members/[^/]+/moderation',
);
const WALLET_BOUND_WRITES = endsWithOneOf(
  'groups/[^/]+/(ownership-transfers|closures|restore|rejoin)',
);

/** Where a messaging path leads in this deployment; fails for what can't be had. */
export function resolveImRequestPath(path: string): string {
  const resolved = path.replace(/^\//, '');
  const [pathname = ''] = resolved.split('?', 1);
  if (pathname !== IM_ROOT && !pathname.startsWith(`${IM_ROOT}/`)) {
    throw new Error('NATIVE_IM_REQUEST_PATH_INVALID');
  }
  if (requiresNativeImUpgrade()) throw new Error('PRODUCTION_IM_NATIVE_UPGRADE_REQUIRED');

  const rest = pathname.slice(IM_ROOT.length + 1);
  if (LIVE.test(rest)) requireImLiveEnabled();
  if (COMMUNITY_EVENTS.test(rest)) throw new Error('IM_MEDIA_UNAVAILABLE');
  if (!isProductionSelfHostedDeployment() || IDENTITY.test(rest)) return resolved;
  if (!SELF_HOSTED.test(rest) && !LIVE.test(rest)) {
    throw new Error('PRODUCTION_IM_FEATURE_UNAVAILABLE');
  }
  return SELF_HOSTED_ROOT + resolved.slice(IM_ROOT.length);
}

/** The uploads that the service takes without a device proof; the path is the address's. */
export function isImMultipartUpload(urlPath: string, method: string): boolean {
  return method.toUpperCase() === 'POST' && MULTIPART_UPLOAD.test(familyOf(urlPath));
}

/** Whether the service must itself have named the session that a call proves. */
export function requiresImDeviceProof(urlPath: string, method: string): boolean {
  if (isProductionSelfHostedDeployment() && urlPath.startsWith(`/${SELF_HOSTED_ROOT}/`))
    return true;
  const rest = familyOf(urlPath);
  if (rest === 'transport/session' || WALLET_BOUND.test(rest) || WALLET_BOUND_EXACTLY.test(rest)) {
    return true;
  }
  return method.toUpperCase() !== 'GET' && (IDENTITY.test(rest) || WALLET_BOUND_WRITES.test(rest));
}

/** What follows the messaging root. */
function familyOf(urlPath: string): string {
  return /^\/wallet-app\/v[12]\/im\/(.*)$/.exec(urlPath)?.[1] ?? '';
}

function startsWithOneOf(...families: readonly string[]): RegExp {
  return new RegExp(`^(${families.join('|')})(/|$)`);
}

function endsWithOneOf(...paths: readonly string[]): RegExp {
  return new RegExp(`^(${paths.join('|')})$`);
}
