/*
 * Routes requests to one Horizon server per network, made on first use and kept, so balances last
 * between requests. Before a request is passed on, the account it names may get its gift and the
 * hold on mining is copied from the conditions.
 */
import { Network } from '@/config/network';
import type { Conditions } from '../conditions';
import type { Service } from '../http';
import { createHorizonServer } from './horizon/createHorizonServer';

const PASSPHRASES: Readonly<Record<string, string>> = {
  [Network.PI]: 'Pi Network',
  [Network.PI_TESTNET]: 'Pi Testnet',
};
/**
 * In stroops, so 314 whole coins.
 */
const GIFT = 3_140_000_000n;

/** Horizon servers at /rpc/horizon/<network>; whoever asks for an account finds test coins there. */
export function createHorizonServers(conditions: Conditions): Service {
  const servers = new Map<string, ReturnType<typeof createHorizonServer>>();
  const given = new Set<string>();

  return async ({ method, path, query, body }) => {
    const [, network = '', rest = ''] = /^\/rpc\/horizon\/(\w+)(\/.*)$/.exec(path) ?? [];
    const networkPassphrase = PASSPHRASES[network];
    if (!networkPassphrase) return null;
    const server = servers.get(network) ?? createHorizonServer({ networkPassphrase });
    servers.set(network, server);

    const address = /^\/accounts\/(G[A-Z2-7]{55})(?:\/payments)?$/.exec(rest)?.[1];
    // Once per network and address, so spent coins don't come back. Funding precedes the answer,
    // which already shows them.
    if (conditions.gifts && address && !given.has(network + address)) {
      given.add(network + address);
      server.fund(address, GIFT);
    }
    server.faults.miningHeldSince = conditions.miningHeldSince;
    return server.handle({ method, path: rest, query, body });
  };
}
