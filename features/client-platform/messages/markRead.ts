import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { type ClientMessages, markClientMessageRead } from '@/api/wallet-core/clientMessages';
import { confirmOtaNoticeRead, readOtaNotice } from '../otaNotice';
import { parseOtaRelease } from '../parseOtaNotice';
import { reportAs } from '../reportAs';
import { markClientMessageReadLocally, putBack } from './clientMessageList';

/** Of every account and language. */
export const CLIENT_MESSAGES = ['client-platform', 'messages'] as const;

/** Shows a message as read at once, and tells the server. Never fails. */
export async function markRead(client: QueryClient, key: QueryKey, code: string): Promise<void> {
  const list = client.getQueryData<ClientMessages>(key);
  const unread = list?.items.find((item) => item.code === code && !item.read);
  const change = (update: (current: ClientMessages) => ClientMessages) =>
    client.setQueryData<ClientMessages>(key, (current) => current && update(current));
  if (list) {
    await keepOtaRead(list, code);
    // An answer from before the read would undo it. The first list may come: it is fetched again.
    await client.cancelQueries({ queryKey: key });
    change((current) => markClientMessageReadLocally(current, code));
  }
  try {
    await markClientMessageRead(code);
    await confirmOtaNoticeRead(code);
  } catch (error) {
    // An update notice stays read on this phone: the server hears of it later.
    if (unread && !code.startsWith('ota-')) change((current) => putBack(current, unread));
    reportAs('mark_client_message_read')(error);
  }
  await client.invalidateQueries({ queryKey: CLIENT_MESSAGES });
}

async function keepOtaRead({ items }: ClientMessages, code: string): Promise<void> {
  const notice = items.find((item) => item.code === code && item.otaUpdate);
  const release = parseOtaRelease(notice?.otaUpdate);
  if (release) await readOtaNotice(code, release.updateId).catch(reportAs('persist_ota_read'));
}
