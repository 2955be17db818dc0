/*
 * Opens WebSocket connections and turns their events into messages to the app, matched by the id
 * that the app passes to connect. The map of open sockets holds each one from connect until its
 * close event, and sending, pinging and closing do nothing for an id that isn't in it.
 */
import { WebSocket } from 'ws';
import type { Service } from '../NativeSide';
import { addressOutside } from '../requestOutside';

type Options = { headers?: Record<string, string> };

/** Connections that stay open; they break when the app ends. */
export const sockets: Service = ({ device, tell, whenEnded }) => {
  const open = new Map<number, WebSocket>();
  whenEnded(() => {
    // Terminating cuts the connection at once, without waiting for a closing handshake.
    for (const socket of open.values()) socket.terminate();
  });
  const connect = (url: string, protocols: string[] | null, { headers }: Options, id: number) => {
    const { host, port, pathname, search } = addressOutside(device.standin, url);
    // The connection goes to the hostname of device.standin, while the host from addressOutside
    // travels in the Host header.
    const address = `ws://${device.standin.hostname}:${port}${pathname}${search}`;
    const socket = new WebSocket(address, protocols ?? [], { headers: { ...headers, host } });
    // Entered before the connection is up, so that close can reach a socket that is still
    // connecting.
    open.set(id, socket);
    socket
      .on('open', () => tell('websocketOpen', { id, protocol: socket.protocol }))
      .on('message', (data: Buffer, isBinary) =>
        tell('websocketMessage', {
          id,
          type: isBinary ? 'binary' : 'text',
          data: data.toString(isBinary ? 'base64' : 'utf8'),
        }),
      )
      .on('error', ({ message }) => tell('websocketFailed', { id, message }))
      .on('close', (code, reason) => {
        open.delete(id);
        tell('websocketClosed', { id, code, reason: String(reason) });
      });
  };
  return {
    turbo: {
      WebSocketModule: {
        connect,
        send: (text: string, id: number) => open.get(id)?.send(text),
        // Binary data crosses to and from the app as base64 text, so it is decoded here before it
        // is sent.
        sendBinary: (data: string, id: number) => open.get(id)?.send(Buffer.from(data, 'base64')),
        ping: (id: number) => open.get(id)?.ping(),
        close: (code: number, reason: string, id: number) => open.get(id)?.close(code, reason),
      },
    },
  };
};
