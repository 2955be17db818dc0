import { getAddress, keccak256, stringToBytes } from 'viem';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import { publicFailure } from './EvmRecoveryError';
import { decode, encode } from './recoveryJson';
import { type EvmRecoveryRecord, requireValidRecord, storageInvalid } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';

export const MAX_RECORDS = 100;

/** One for all wallets and screens: two replacements must never grow from one journal state. */
const serialize = createQueue();

/** Every operation on the journal runs through here. */
export async function inJournal<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await serialize(work);
  } catch (error) {
    throw publicFailure(error);
  }
}

/** The last text of each journal that was checked: recovering a signer for each record is slow. */
const checked = new Map<string, { text: string; records: readonly EvmRecoveryRecord[] }>();

export async function readSaved(scope: EvmRecoveryScope): Promise<readonly EvmRecoveryRecord[]> {
  const { itemKey, chainId } = key(scope);
  const text = await secureStore.get(itemKey);
  scope.requireCurrent();
  if (text === null) return [];
  const known = checked.get(itemKey);
  if (known?.text === text) return known.records;

  const saved = decode(text);
  if (!Array.isArray(saved) || saved.length > MAX_RECORDS) throw storageInvalid();
  const records: EvmRecoveryRecord[] = [];
  for (const value of saved) {
    records.push(await requireValidRecord(value, { chainId, address: scope.address }));
  }
  checked.set(itemKey, { text, records });
  return records;
}

/** Adds a record, or puts it in the place of its earlier state. */
export async function saveRecord(
  scope: EvmRecoveryScope,
  record: EvmRecoveryRecord,
): Promise<void> {
  const records = await readSaved(scope);
  const isKnown = records.some(({ txHash }) => txHash === record.txHash);
  if (isKnown) {
    const update = (saved: EvmRecoveryRecord) => (saved.txHash === record.txHash ? record : saved);
    return persistRecords(scope, records.map(update));
  }
  // A bad record would make the whole journal unreadable for good.
  const { chainId } = key(scope);
  await requireValidRecord(record, { chainId, address: scope.address });
  return persistRecords(scope, [...records, record]);
}

async function persistRecords(
  scope: EvmRecoveryScope,
  records: readonly EvmRecoveryRecord[],
): Promise<void> {
  const { itemKey } = key(scope);
  const text = encode(records);
  await secureStore.set(itemKey, text);
  if ((await secureStore.get(itemKey)) !== text) throw storageInvalid();
  checked.set(itemKey, { text, records });
  scope.requireCurrent();
}

function key({ walletId, accountId, network, address }: EvmRecoveryScope) {
  const chainId = networkToNetworkId(network);
  if (!walletId || !accountId || chainId === null || !isEvm(network)) {
    throw new Error('RECOVERY_SCOPE_INVALID');
  }
  const owner = JSON.stringify([walletId, chainId, getAddress(address).toLowerCase()]);
  const digest = keccak256(stringToBytes(owner)).slice(2);
  return { itemKey: `evm_recovery_v1_${digest}`, chainId };
}
