/*
 * Loads an account from Horizon and turns the untyped reply into checked values. `loadPiAccount`
 * tells an unopened account from a failed request, then `parsePiAccount` and `parseBalance` refuse
 * a reply whose required fields have the wrong shape.
 */
import type { Network } from '@/config/network';
import { horizonObject, PiHorizonError, readHorizon } from './horizon';

interface PiAccountBalance {
  assetType: string;
  assetCode?: string;
  assetIssuer?: string;
  balance: string;
}

export interface PiAccount {
  /** The number of its latest transaction. */
  sequence: bigint;
  subentryCount: number;
  balances: PiAccountBalance[];
  /** Its owner refuses payments that carry no memo, as exchanges do. */
  requiresMemo: boolean;
}

/**
 * Horizon gives account data values as base64, so the memo flag is compared in that form.
 */
const BASE64_ONE = 'MQ==';

/** Nothing for an address that no payment has opened yet. */
export async function loadPiAccount(
  network: Network,
  address: string,
): Promise<PiAccount | undefined> {
  try {
    return parsePiAccount(await readHorizon(network, `/accounts/${encodeURIComponent(address)}`));
  } catch (error) {
    // Only a 404 means that the account does not exist. Other failures go on to the caller, or an
    // outage would look like an empty account.
    if (error instanceof PiHorizonError && error.status === 404) return undefined;
    throw error;
  }
}

function parsePiAccount(reply: unknown): PiAccount {
  const { sequence, subentry_count: subentryCount, balances, data } = horizonObject(reply);
  // The sequence must arrive as text: it can exceed what a JavaScript number holds exactly.
  const validSequence = typeof sequence === 'string' && /^\d+$/.test(sequence);
  const validCount = typeof subentryCount === 'number' && Number.isSafeInteger(subentryCount);
  if (!validSequence || !validCount || !Array.isArray(balances)) {
    throw new Error('PI_HORIZON_INVALID_RESPONSE');
  }
  return {
    sequence: BigInt(sequence),
    subentryCount,
    balances: balances.map(parseBalance),
    requiresMemo: horizonObject(data ?? {})['config.memo_required'] === BASE64_ONE,
  };
}

function parseBalance(entry: unknown): PiAccountBalance {
  const { balance, asset_type: assetType, asset_code, asset_issuer } = horizonObject(entry);
  const validBalance = typeof balance === 'string' && /^\d+(?:\.\d+)?$/.test(balance);
  if (!validBalance || typeof assetType !== 'string') {
    throw new Error('PI_HORIZON_INVALID_RESPONSE');
  }
  // Code and issuer are left out where Horizon names none, as for Pi itself.
  return {
    assetType,
    balance,
    ...(typeof asset_code === 'string' && { assetCode: asset_code }),
    ...(typeof asset_issuer === 'string' && { assetIssuer: asset_issuer }),
  };
}
