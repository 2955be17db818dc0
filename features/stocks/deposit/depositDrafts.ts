import { keccak256, stringToHex } from 'viem';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import type { DepositDraft } from './depositRecords';

export interface DepositDraftOwner {
  baseUrl: string;
  /** The device session's account. */
  accountId: string;
  address: string;
  requireCurrent: () => void;
}

const inTurn = createQueue();

/** Kept before the deposit is signed: one request number never stands for two deposits. */
export function saveDepositDraft(owner: DepositDraftOwner, draft: DepositDraft): Promise<void> {
  const { requireCurrent } = owner;
  return inTurn(async () => {
    requireCurrent();
    const key = draftKey(owner, draft);
    const text = toText(draft);
    const stored = await secureStore.get(key);
    requireCurrent();
    if (stored === text) return;
    if (stored !== null) throw storageFailed();
    await secureStore.set(key, text);
    if ((await secureStore.get(key)) !== text) throw storageFailed();
    requireCurrent();
  });
}

export function clearDepositDraft(owner: DepositDraftOwner, draft: DepositDraft): Promise<void> {
  const { requireCurrent } = owner;
  return inTurn(async () => {
    requireCurrent();
    const key = draftKey(owner, draft);
    const stored = await secureStore.get(key);
    requireCurrent();
    if (stored === null) return;
    if (stored !== toText(draft)) throw new Error('PELVASTRA_DEPOSIT_ORIGINAL_REQUIRED');
    await secureStore.remove(key);
    requireCurrent();
  });
}

function draftKey({ baseUrl, accountId, address }: DepositDraftOwner, draft: DepositDraft): string {
  const identity = [
    new URL(baseUrl).origin,
    accountId,
    address.toLowerCase(),
    draft.partnerRequestNo,
  ];
  return `pelv_dep_v2_${keccak256(stringToHex(JSON.stringify(identity))).slice(2)}`;
}

/** The fields keep their order: a draft has one text. */
function toText({ partnerRequestNo, blockchain, amount, target }: DepositDraft): string {
  return JSON.stringify({ partnerRequestNo, blockchain, amount, target });
}

function storageFailed(): Error {
  return new Error('PELVASTRA_DEPOSIT_STORAGE_FAILED');
}
