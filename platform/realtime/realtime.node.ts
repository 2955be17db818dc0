import { WebSocket as NodeSocket } from 'ws';
import { SocketConnection } from './SocketConnection';
import type { OpenRealtime, RealtimeEvents, RealtimeLogin } from './types';

/** A connection that does what the test tells it: call its `events`. */
export interface ScriptedConnection {
  readonly login: RealtimeLogin;
  readonly events: RealtimeEvents;
  isOpen: boolean;
}

/** Every connection since the last reset, the oldest first. */
export const realtimeConnections: ScriptedConnection[] = [];

const openScripted: OpenRealtime = (login, { status, message }) => {
  const connection: ScriptedConnection = {
    login,
    isOpen: true,
    events: {
      status: (next) => {
        if (!connection.isOpen) return;
        connection.isOpen = next === 'CONNECTED';
        status(next);
      },
      message: (received) => {
        if (connection.isOpen) message(received);
      },
    },
  };
  realtimeConnections.push(connection);
  return {
    close: () => {
      connection.isOpen = false;
    },
  };
};

let open = openScripted;

export const openRealtime: OpenRealtime = (login, events) => open(login, events);

/** From now on the app's own connections, which all lead to this server ("http://127.0.0.1:4601"). */
export function connectRealtimeTo(origin: string): void {
  open = (login, events) => {
    const { pathname, search } = new URL(login.url);
    const socket = new NodeSocket(origin.replace('http', 'ws') + pathname + search);
    return new SocketConnection(socket as unknown as WebSocket, login, events);
  };
}

export function resetRealtime(): void {
  open = openScripted;
  realtimeConnections.length = 0;
}
