import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Faults, parseFault } from './faults';
import {
  allowBrowsers,
  parseJson,
  readRequest,
  type Service,
  type StandinReply,
  type StandinRequest,
  sendReply,
} from './http';
import { createEvmNodes } from './services/evmNodes';
import { createHorizonServers } from './services/horizonServers';
import { createTronNodes } from './services/tronNodes';
import { createWalletCore } from './services/walletCore';

export type Standin = {
  origin: string;
  requests: StandinRequest[];
  faults: Faults;
  /** Whether addresses that nobody asked about before hold test coins. */
  gifts: { enabled: boolean };
  close(): Promise<void>;
};

/**
 * Everything that the app talks to outside the phone, on one local port (0 takes a free one). All
 * state is in memory. A new service gets a module in services/ and a line here; wallet-core answers
 * whatever the others leave.
 */
export async function startStandin(port: number): Promise<Standin> {
  const gifts = { enabled: true };
  const services: Service[] = [
    createEvmNodes(gifts),
    createTronNodes(gifts),
    createHorizonServers(gifts),
    createWalletCore(),
  ];
  const requests: StandinRequest[] = [];
  const faults = new Faults();

  async function answer(request: StandinRequest): Promise<StandinReply> {
    const control = answerControl(request, requests, faults);
    if (control) return control;
    requests.push(request);
    const trouble = await faults.meet(request);
    if (trouble) return trouble;
    for (const service of services) {
      const reply = await service(request);
      if (reply) return reply;
    }
    return { status: 404 };
  }

  async function handle(incoming: IncomingMessage, response: ServerResponse): Promise<void> {
    allowBrowsers(incoming, response);
    if (incoming.method === 'OPTIONS') {
      sendReply(response, { status: 204 });
      return;
    }
    const reply = await answer(await readRequest(incoming));
    if (reply.status === 0) incoming.socket.destroy();
    else sendReply(response, reply);
  }

  const server = createServer((incoming, response) => {
    handle(incoming, response).catch((error) => {
      process.stderr.write(`${incoming.method} ${incoming.url}: ${error?.stack ?? error}\n`);
      if (!response.headersSent) sendReply(response, { status: 500 });
    });
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  const { port: taken } = server.address() as AddressInfo;
  return {
    origin: `http://127.0.0.1:${taken}`,
    requests,
    faults,
    gifts,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

/** For whoever drives the stand-in from outside: what it was asked, and the faults it shall show. */
function answerControl(
  request: StandinRequest,
  requests: StandinRequest[],
  faults: Faults,
): StandinReply | null {
  switch (`${request.method} ${request.path}`) {
    case 'GET /__standin/requests':
      return { status: 200, body: requests };
    case 'DELETE /__standin/requests':
      requests.length = 0;
      return { status: 204 };
    case 'POST /__standin/faults': {
      const fault = parseFault(parseJson(request.body));
      if (!fault) return { status: 400, body: 'A fault needs a path' };
      faults.add(fault);
      return { status: 204 };
    }
    case 'DELETE /__standin/faults':
      faults.clear();
      return { status: 204 };
    default:
      return null;
  }
}
