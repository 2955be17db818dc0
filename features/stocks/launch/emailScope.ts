import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';

/** What it takes to send and check an e-mail code. */
export interface EmailVerificationScope {
  /** Compared by identity. */
  owner: WalletCoreSessionOwner;
  baseUrl: string;
  walletAddressId: string;
  allowedDomains: readonly string[];
  /** The e-mail is bound to the wallet itself, not asked for by the stock service. */
  walletEmail?: true;
  /** The stock service doesn't learn the e-mail, and trading goes on without one. */
  zanthorelEmailOnly?: true;
}

const MAX_DOMAINS = 32;
const MAX_DOMAIN_LENGTH = 253;
const DOMAIN = /^(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z]{2,63}$/;

/** The accepted domains in the server's order; undefined when any of them is of no use. */
export function readPelvastraEmailDomains(value: unknown): string[] | undefined {
  if (!Array.isArray(value) || value.length === 0 || value.length > MAX_DOMAINS) return undefined;
  const isValid = value.every(isDomain) && new Set(value).size === value.length;
  return isValid ? [...value] : undefined;
}

function isDomain(value: unknown): value is string {
  return typeof value === 'string' && value.length <= MAX_DOMAIN_LENGTH && DOMAIN.test(value);
}
