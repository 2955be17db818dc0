/*
 * Reads blocks, accounts, resources and fee settings from a TRON node and turns the loose replies
 * into typed values. Addresses go out in hex form, and amounts pass through tronUint. A transfer
 * quote combines these readings, while the block parser also serves the confirmation code.
 */
import type { Network } from '@/config/network';
import { tronAddressToHex } from './address';
import { type TronObject, tronObject, tronRequest, tronUint } from './request';
import { parseTronBlockRef, type TronBlockRef } from './transaction';

export interface TronAccountState {
  activated: boolean;
  /** Sun. */
  balance: bigint;
}

export interface TronResources {
  energy: bigint;
  stakedBandwidth: bigint;
  freeBandwidth: bigint;
}

/** All but the rate in sun. */
export interface TronChainFees {
  bandwidthPrice: bigint;
  energyPrice: bigint;
  /**
   * A token transfer whose fee limit would exceed this gets no quote.
   */
  maxFeeLimit: bigint;
  activationFee: bigint;
  /**
   * Multiplies a transfer's bandwidth to give the staked bandwidth that creating an account needs.
   */
  activationBandwidthRate: bigint;
  /**
   * Charged on top of activationFee when staked bandwidth doesn't cover the creation.
   */
  activationBandwidthFee: bigint;
}

export async function getTronBlock(network: Network): Promise<TronBlockRef> {
  return parseTronBlock(await tronRequest(network, '/wallet/getblock', { detail: false }));
}

export function parseTronBlock(reply: TronObject): TronBlockRef {
  const header = tronObject(tronObject(reply.block_header).raw_data);
  return parseTronBlockRef(reply.blockID, header.timestamp);
}

/** The node answers with an empty object for an account that nobody has paid yet. */
export async function getTronAccount(network: Network, address: string): Promise<TronAccountState> {
  const hexAddress = tronAddressToHex(address);
  const reply = await tronRequest(network, '/wallet/getaccount', {
    address: hexAddress,
    visible: false,
  });
  if (Object.keys(reply).length === 0) return { activated: false, balance: 0n };
  // Both sides are brought to lower-case hex, so a reply in either address form can match.
  if (typeof reply.address !== 'string' || tronAddressToHex(reply.address) !== hexAddress) {
    throw new Error('TRON_ACCOUNT_INVALID');
  }
  // An existing account without a balance field counts as holding zero.
  return { activated: true, balance: tronUint(reply.balance ?? 0) };
}

export async function getTronResources(network: Network, address: string): Promise<TronResources> {
  const reply = await tronRequest(network, '/wallet/getaccountresource', {
    address: tronAddressToHex(address),
    visible: false,
  });
  const left = (limitKey: string, usedKey: string) => {
    // A missing limit or usage counts as zero.
    const rest = tronUint(reply[limitKey] ?? 0) - tronUint(reply[usedKey] ?? 0);
    // Usage can exceed the limit: 600 allowed and 650 used leaves 0n, not -50n.
    return rest > 0n ? rest : 0n;
  };
  return {
    energy: left('EnergyLimit', 'EnergyUsed'),
    stakedBandwidth: left('NetLimit', 'NetUsed'),
    freeBandwidth: left('freeNetLimit', 'freeNetUsed'),
  };
}

export async function getTronChainFees(network: Network): Promise<TronChainFees> {
  const { chainParameter } = await tronRequest(network, '/wallet/getchainparameters', {});
  if (!Array.isArray(chainParameter)) throw new Error('TRON_CHAIN_FEES_INVALID');
  // An entry without a value counts as 0, but a key that is absent altogether reaches tronUint as
  // undefined.
  const values = new Map(
    chainParameter.map(tronObject).map((entry) => [entry.key, entry.value ?? 0]),
  );
  const read = (key: string) => tronUint(values.get(key));
  return {
    bandwidthPrice: read('getTransactionFee'),
    energyPrice: read('getEnergyFee'),
    maxFeeLimit: read('getMaxFeeLimit'),
    activationFee: read('getCreateNewAccountFeeInSystemContract'),
    activationBandwidthRate: read('getCreateNewAccountBandwidthRate'),
    activationBandwidthFee: read('getCreateAccountFee'),
  };
}
