import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { THOREL_DAPP_PASS } from '@/config/deployment';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { readBrowserRecord } from '@/wallet/signing/activityTokens';

/** Tells the maker's dapps that an account comes from this app. */
export function getThorelDappAuthkey({ address, network }: { address: string; network: Network }) {
  const uid = `${NetworkConfigs[network].symbol}+${address}`;
  const timestamp = nowTimestamp();
  // A pass that an earlier version stored goes before this build's.
  const pass = readBrowserRecord().thorelDappPass ?? THOREL_DAPP_PASS;
  const hash = bytesToHex(sha256(utf8ToBytes(`${uid}${timestamp}?${pass}?`)));
  return { hash, uid, timestamp };
}
