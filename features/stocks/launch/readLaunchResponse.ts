/*
 * Turns the backend's untyped launch answer into a PelvastraLaunchResult, or throws a
 * PelvastraLaunchError whose diagnostic code names the reason. An answer with a `status` key is
 * read in the switch; one without goes to readReadyLaunch, which insists on a usable launch
 * address. The owner and the wallet's id are copied from the caller's wallet, not read from the
 * answer.
 */
import { isRecord } from '@/api/isRecord';
import { PELVASTRA_PRODUCTION_ORIGIN } from '@/config/deployment';
import { isServerId, isShortCode } from './answerForms';
import { readPelvastraEmailDomains } from './emailScope';
import { PelvastraLaunchError } from './launchErrors';
import { parseLaunchUrl } from './launchUrl';
import { isProductionApi } from './stockWallet';
import type { PelvastraLaunch, PelvastraLaunchResult, PelvastraLaunchWallet } from './types';

const VERSIONS = ['authorizationVersion', 'depositVersion', 'withdrawalVersion'] as const;

export function readLaunchResponse(
  response: unknown,
  wallet: PelvastraLaunchWallet,
): PelvastraLaunchResult {
  const { owner, baseUrl, walletAddressId } = wallet;
  if (!isRecord(response) || !('status' in response)) return readReadyLaunch(response, wallet);
  // The test is for the key alone, so even `launchUrl: null` beside a status throws.
  if ('launchUrl' in response) throw invalid('AMBIGUOUS_LAUNCH_RESPONSE');

  const { status } = response;
  switch (status) {
    case 'account_required':
    case 'partner_unavailable':
    case 'test_unavailable':
      return { status, owner };
    case 'email_required': {
      const allowedDomains = readPelvastraEmailDomains(response.emailDomains);
      if (!allowedDomains) throw invalid('INVALID_EMAIL_DOMAINS');
      // Only a literal true counts. Otherwise the key stays out of the scope instead of being set
      // to false.
      const isOptional = response.zanthorelEmailOnly === true;
      const scope = { owner, baseUrl, walletAddressId, allowedDomains };
      return {
        status,
        owner,
        scope: isOptional ? { ...scope, zanthorelEmailOnly: true } : scope,
      };
    }
    default:
      throw invalid('UNKNOWN_LAUNCH_STATUS');
  }
}

function readReadyLaunch(
  response: unknown,
  { owner, baseUrl, walletAddressId, address }: PelvastraLaunchWallet,
): PelvastraLaunchResult {
  const isProduction = isProductionApi(baseUrl);
  const launch = isRecord(response) ? readPelvastraLaunch(response, isProduction) : null;
  if (!isRecord(response) || !launch) throw invalid('INVALID_LAUNCH_URL');

  const pageRevision = readPageRevision(response.pageRevision);
  // Needs a non-production API, a valid revision other than '0' and the number 1. Revision 'r7'
  // with version 1 qualifies on a test API; '0' with version 1 doesn't.
  const hasStandardWebView =
    !isProduction && pageRevision && pageRevision !== '0' && response.standardWebViewVersion === 1;
  // Optional parts that fail their check are left out, and the launch stays ready. A version must
  // be the number 1: '1' or 2 drops that field.
  return {
    status: 'ready',
    launch,
    owner,
    walletAddressId,
    walletAddress: address,
    ...(isServerId(response.externalUid) ? { externalUid: response.externalUid } : {}),
    ...(pageRevision ? { pageRevision } : {}),
    ...Object.fromEntries(VERSIONS.filter((name) => response[name] === 1).map((name) => [name, 1])),
    ...(hasStandardWebView ? { standardWebViewVersion: 1 } : {}),
  };
}

/** Production builds open the partner's own pages only, and only for a known account. */
function readPelvastraLaunch(
  { launchUrl, externalUid }: Record<string, unknown>,
  isProduction: boolean,
): PelvastraLaunch | null {
  const url = typeof launchUrl === 'string' ? parseLaunchUrl(launchUrl) : null;
  if (typeof launchUrl !== 'string' || !url) return null;
  // In production a missing `externalUid` alone is enough to end in INVALID_LAUNCH_URL. On other
  // APIs the origin is not compared with a fixed one.
  const isTrusted =
    !isProduction ||
    (url.origin === PELVASTRA_PRODUCTION_ORIGIN &&
      isShortCode(url.searchParams.get('userCode')) &&
      isServerId(externalUid));
  // `uri` keeps the text as received, while `origin` is the form that URL normalises, with its
  // host in lower case. The navigation checks compare origins as strings and rely on that.
  return isTrusted ? { uri: launchUrl, origin: url.origin } : null;
}

/**
 * A colon can't pass, which suits the warm-up record in staticWarmup.ts: it is split at colons.
 */
export function readPageRevision(value: unknown): string | undefined {
  return typeof value === 'string' && /^[\w.-]{1,64}$/.test(value) ? value : undefined;
}

function invalid(diagnosticCode: string): PelvastraLaunchError {
  return new PelvastraLaunchError(
    'launch-response',
    'PELVASTRA_LAUNCH_INVALID',
    undefined,
    diagnosticCode,
  );
}
