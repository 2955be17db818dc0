import { toLocalAddress } from '@/platform/local-sites/localSites';
import { SocketConnection } from './SocketConnection';
import type { OpenRealtime } from './types';

/** The same on the phone and in the browser. */
export const openRealtime: OpenRealtime = (login, events) =>
  new SocketConnection(new WebSocket(toLocalAddress(login.url)), login, events);
