/*
 * Opens a `WebSocket` at the address that `toLocalAddress` returns, and passes its events on to
 * the caller.
 */
import { toLocalAddress } from '@/platform/local-sites/localSites';
import type { OpenRtcSocket } from './types';

/** The same on the phone and in the browser. */
export const openRtcSocket: OpenRtcSocket = (url, events) => {
  const socket = new WebSocket(toLocalAddress(url));
  socket.onopen = () => events.onOpen();
  socket.onmessage = ({ data }) => events.onMessage(data);
  socket.onerror = () => events.onError();
  socket.onclose = ({ code }) => events.onClose(code);
  return {
    // A getter, so that each reading asks the socket anew; it is false while connecting and while
    // closing.
    get isOpen() {
      return socket.readyState === WebSocket.OPEN;
    },
    send: (text) => socket.send(text),
    close: (code) => socket.close(code),
  };
};
