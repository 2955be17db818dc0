import { isRecord } from '@/api/isRecord';
import {
  type ClientMessage,
  type ClientMessages,
  listClientMessages,
  markClientMessageRead,
} from '@/api/wallet-core/clientMessages';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { notifications } from '@/platform/notifications/notifications';
import { requestOtaUpdateCheck } from './otaRing';
import { OTA_NOTICE_TYPE, parseOtaNotice, parseOtaRelease } from './parseOtaNotice';
import {
  addOtaReceipt,
  findOtaReceipt,
  loadOtaReceipts,
  saveOtaReceipts,
} from './updates/otaReceipts';
import { currentOtaNoticeState, needsOtaNotice, type OtaNoticeState } from './updates/otaRelevance';
import { setDismissedOtaUpdateId } from './updates/otaUpdate';

/** Whether a push is news to the account that is signed in. */
export async function shouldPresentOtaNotice(data: unknown): Promise<boolean> {
  const { accountId } = getWalletCoreSessionOwner();
  return parseOtaNotice(data)?.accountId === accountId && (await isUnread(data));
}

/** Removes the notifications of updates that were read, run already, or are another account's. */
export async function clearOtaNotifications(): Promise<void> {
  const { accountId } = getWalletCoreSessionOwner();
  for (const { id, data } of await notifications.shown()) {
    if (!isRecord(data) || data.type !== OTA_NOTICE_TYPE) continue;
    const isOurs = accountId === null || parseOtaNotice(data)?.accountId === accountId;
    if (!isOurs || !(await isUnread(data))) await notifications.dismiss(id);
  }
}

async function isUnread(data: unknown): Promise<boolean> {
  const notice = parseOtaNotice(data);
  if (!notice || findOtaReceipt(notice.accountId, notice.messageCode)) return false;
  return needsOtaNotice(notice, await currentOtaNoticeState());
}

/** The user knows of the update now: nothing on this phone offers it by itself any more. */
export async function readOtaNotice(code: string, updateId: string): Promise<void> {
  const { accountId } = getWalletCoreSessionOwner();
  if (!accountId || !/^ota-[1-9]\d*$/.test(code)) return;
  if (!findOtaReceipt(accountId, code)) addOtaReceipt({ accountId, code, updateId });
  setDismissedOtaUpdateId(updateId);
  requestOtaUpdateCheck({ type: 'read', updateId });
  await clearOtaNotifications();
}

/** The server knows that the notice was read. */
export async function confirmOtaNoticeRead(code: string): Promise<void> {
  const { accountId } = getWalletCoreSessionOwner();
  const receipt = accountId && findOtaReceipt(accountId, code);
  if (!receipt || receipt.synced) return;
  receipt.synced = true;
  try {
    saveOtaReceipts();
  } catch (error) {
    receipt.synced = false;
    throw error;
  }
}

/** Tells the server what was read while it couldn't be reached. */
export async function flushOtaNoticeReads(): Promise<void> {
  const owner = getWalletCoreSessionOwner();
  const waiting = loadOtaReceipts().filter(
    ({ accountId, synced }) => accountId === owner.accountId && !synced,
  );
  for (const { code } of waiting) {
    if (getWalletCoreSessionOwner() !== owner) return;
    await markClientMessageRead(code);
    await confirmOtaNoticeRead(code);
  }
}

/** Reads every message about the update, here and on the server. */
export async function acknowledgeOtaUpdate(updateId: string): Promise<void> {
  const { items } = await listClientMessages('en');
  for (const { code, otaUpdate } of items) {
    if (parseOtaRelease(otaUpdate)?.updateId !== updateId) continue;
    await readOtaNotice(code, updateId);
    await markClientMessageRead(code);
    await confirmOtaNoticeRead(code);
  }
}

/** The server's list without the updates that are no news here, and with what was read here. */
export async function reconcileOtaMessages(list: ClientMessages): Promise<ClientMessages> {
  const state = await currentOtaNoticeState();
  const items: ClientMessage[] = [];
  let { unreadCount } = list;
  for (const item of list.items) {
    const shown = await reconcileItem(item, state);
    if (shown) items.push(shown);
    if (!item.read && shown?.read !== false) unreadCount -= 1;
  }
  return { items, unreadCount: Math.max(0, unreadCount) };
}

async function reconcileItem(
  item: ClientMessage,
  state: OtaNoticeState,
): Promise<ClientMessage | null> {
  if (!item.otaUpdate) return item;
  const release = parseOtaRelease(item.otaUpdate);
  if (!release || !needsOtaNotice(release, state)) return null;
  const { accountId } = getWalletCoreSessionOwner();
  const isReadHere = accountId !== null && findOtaReceipt(accountId, item.code) !== undefined;
  if (!item.read) return isReadHere ? { ...item, read: true } : item;
  if (!isReadHere) {
    await readOtaNotice(item.code, release.updateId);
    await confirmOtaNoticeRead(item.code);
  }
  return item;
}
