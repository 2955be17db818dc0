import { Network } from '@/config/network';
import type { Service } from '../http';
import { createHorizonServer } from './horizon/createHorizonServer';

const PASSPHRASES: Readonly<Record<string, string>> = {
  [Network.PI]: 'Pi Network',
  [Network.PI_TESTNET]: 'Pi Testnet',
};
const GIFT = 3_140_000_000n;

/** Horizon servers at /rpc/horizon/<network>; whoever asks for an account finds test coins there. */
export function createHorizonServers(gifts: { enabled: boolean }): Service {
  const servers = new Map<string, ReturnType<typeof createHorizonServer>>();
  const given = new Set<string>();

  return async ({ method, path, body }) => {
    const [, network = '', rest = ''] = /^\/rpc\/horizon\/(\w+)(\/.*)$/.exec(path) ?? [];
    const networkPassphrase = PASSPHRASES[network];
    if (!networkPassphrase) return null;
    const server = servers.get(network) ?? createHorizonServer({ networkPassphrase });
    servers.set(network, server);

    const address = /^\/accounts\/(G[A-Z2-7]{55})$/.exec(rest)?.[1];
    if (gifts.enabled && address && !given.has(network + address)) {
      given.add(network + address);
      server.fund(address, GIFT);
    }
    return server.handle({ method, path: rest, body });
  };
}
