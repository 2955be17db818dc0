/*
 * Runs one HTTP server on the loopback address that answers for many services at once. A request
 * goes from `handle` to `answer`, where control calls are settled first; the rest are recorded,
 * pass through the faults and reach `serve`, which asks the services in list order until one
 * replies. WebSocket upgrades take a path of their own, past the media server to the realtime
 * messaging. The services share the same conditions, sessions, wallets and chains, and the caller
 * gets those same live objects back, so a change made through the result shows in the next reply.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createCardService } from './cards/createCardService';
import { EvmChains } from './chain/EvmChains';
import { Conditions } from './conditions';
import { answerControl, type StandinParts } from './control';
import { Faults } from './faults';
import { createBlockscout } from './history/blockscout';
import { createRoutescan } from './history/routescan';
import {
  allowBrowsers,
  readRequest,
  type Service,
  type StandinReply,
  type StandinRequest,
  sendReply,
  sendStream,
} from './http';
import { MediaServer } from './media/MediaServer';
import { createMessagingService } from './messaging/createMessagingService';
import { AppPackages } from './releases/AppPackages';
import { OtaUpdates } from './releases/OtaUpdates';
import { createEvmNodes } from './services/evmNodes';
import { createHorizonServers } from './services/horizonServers';
import { createTronNodes } from './services/tronNodes';
import { createWalletCore } from './services/walletCore';
import { createAnalytics, serveFavicons, serveLegalPages } from './services/webServices';
import { createSites } from './sites/sites';
import { createStockService } from './stocks/createStockService';
import { createTicketServices } from './ticket/createTicketServices';
import { serveVideo } from './ticket/videoFile';
import { ClientRecords } from './wallet-core/ClientRecords';
import { ApiRefusal, refusalReply } from './wallet-core/envelope';
import { Mining } from './wallet-core/mining';
import { PageSignIns } from './wallet-core/pageSignIns';
import { Sessions } from './wallet-core/sessions';
import { WalletRegistry } from './wallet-core/wallets';

export type Standin = StandinParts & { origin: string; close(): Promise<void> };

/**
 * Everything that the app talks to outside the phone, on one local port (0 takes a free one). All
 * state is in memory. A new service gets a module and a line here, and may throw an `ApiRefusal` in
 * place of its answer; wallet-core answers whatever the others leave.
 */
export async function startStandin(port: number): Promise<Standin> {
  // The order follows the dependencies: the conditions come first because the parts below read
  // them, `ticket` precedes what takes its logins, and `updates` precedes the client records.
  const conditions = new Conditions();
  const sessions = new Sessions(conditions);
  const chains = new EvmChains(conditions);
  const mining = new Mining(conditions);
  const wallets = new WalletRegistry(conditions);
  const ticket = createTicketServices(conditions, sessions, wallets, chains);
  const cards = createCardService(conditions, sessions, ticket.logins, chains);
  const stocks = createStockService(conditions, sessions, wallets, chains);
  const media = new MediaServer(conditions);
  const messaging = createMessagingService(conditions, sessions, wallets, chains, media);
  const signIns = new PageSignIns(ticket.logins);
  const packages = new AppPackages(conditions);
  const updates = new OtaUpdates(conditions);
  const clients = new ClientRecords(updates);
  const analytics: StandinParts['analytics'] = [];
  // The first truthy reply wins, so the order decides whenever two services would take the same
  // path.
  const services: Service[] = [
    packages.serve,
    updates.serve,
    serveLegalPages,
    serveFavicons,
    createAnalytics(analytics),
    serveVideo,
    messaging.serve,
    createSites(mining, signIns, stocks.pageCalls),
    createEvmNodes(chains, conditions),
    createBlockscout(chains),
    createRoutescan(chains),
    createTronNodes(conditions),
    createHorizonServers(conditions),
    ticket.serve,
    cards.serve,
    stocks.serve,
    createWalletCore({ chains, conditions, sessions, wallets, mining, packages, clients }),
  ];
  const requests: StandinRequest[] = [];
  const faults = new Faults();
  const parts = {
    requests,
    faults,
    conditions,
    sessions,
    chains,
    ticket,
    cards,
    stocks,
    messaging,
    media,
    updates,
    clients,
    analytics,
  };

  async function answer(request: StandinRequest): Promise<StandinReply> {
    // Returns before the push below, so control calls are neither recorded nor exposed to faults.
    const control = answerControl(request, parts);
    if (control) return control;
    requests.push(request);
    // Passes `serve` as a function, not its result: the services run only if and when `meet` calls
    // it.
    return faults.meet(request, () => serve(request));
  }

  async function serve(request: StandinRequest): Promise<StandinReply> {
    try {
      for (const service of services) {
        const reply = await service(request);
        if (reply) return reply;
      }
      return { status: 404 };
    } catch (error) {
      // A refusal thrown in any service becomes an ordinary reply. Other errors go on to the
      // server's catch and end as a 500.
      if (error instanceof ApiRefusal) return refusalReply(error);
      throw error;
    }
  }

  async function handle(incoming: IncomingMessage, response: ServerResponse): Promise<void> {
    allowBrowsers(incoming, response);
    // Node would fill in the machine's own time; this keeps the header in step with the clock of
    // the conditions.
    response.setHeader('Date', new Date(conditions.now()).toUTCString());
    // Browsers quietly repeat a request whose kept connection breaks: tests count what the app sends.
    response.shouldKeepAlive = false;
    // Preflights end here, before `answer`, so they never show up among the recorded requests.
    if (incoming.method === 'OPTIONS') {
      sendReply(response, { status: 204 });
      return;
    }
    const reply = await answer(await readRequest(incoming));
    // Status 0 stands for no HTTP answer at all: the socket is cut, and the client sees a broken
    // connection.
    if (reply.status === 0) incoming.socket.destroy();
    else if (reply.stream) await sendStream(response, reply, reply.stream);
    else sendReply(response, reply);
  }

  const server = createServer((incoming, response) => {
    handle(incoming, response).catch((error) => {
      process.stderr.write(`${incoming.method} ${incoming.url}: ${error?.stack ?? error}\n`);
      // The status can be changed only while no headers have gone out; setting headers after that
      // would throw.
      if (!response.headersSent) sendReply(response, { status: 500 });
    });
  });
  server.on('upgrade', (...upgrade) => {
    // With an upgrade listener in place, Node leaves these sockets to it, so what the media server
    // declines has to be handed on.
    if (!media.accept(...upgrade)) messaging.realtime.accept(...upgrade);
  });
  await new Promise<void>((resolve, reject) => {
    // A port that is already taken makes `startStandin` reject instead of waiting forever.
    server.once('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  // For port 0 the real number is known only once the server listens.
  const { port: taken } = server.address() as AddressInfo;
  return {
    origin: `http://127.0.0.1:${taken}`,
    ...parts,
    close: () =>
      new Promise((resolve) => {
        // The callback waits until every connection has ended, so the open ones are cut right
        // after. `closeAllConnections` leaves out upgraded sockets, which is why messaging and
        // media close theirs separately.
        server.close(() => resolve());
        server.closeAllConnections();
        messaging.realtime.close();
        media.close();
      }),
  };
}
