import {
  getTronAccount,
  getTronBlock,
  getTronChainFees,
  getTronResources,
  type TronChainFees,
  type TronResources,
} from './chainState';
import { simulateTrc20Transfer } from './contractCall';
import { buildTronTransaction, type TronBlockRef, type TronTransfer } from './transaction';

export interface TronQuote {
  block: TronBlockRef;
  /** What the sender pays for the transfer, in sun. */
  cost: bigint;
  /** The most that a token contract may burn, in sun; 0 for TRX. */
  feeLimit: bigint;
  hasFunds: boolean;
}

export async function quoteTronTransfer(transfer: TronTransfer): Promise<TronQuote> {
  const { network, fromAddress } = transfer;
  const [sender, resources, fees, block, target] = await Promise.all([
    getTronAccount(network, fromAddress),
    getTronResources(network, fromAddress),
    getTronChainFees(network),
    getTronBlock(network),
    inspectTarget(transfer),
  ]);
  const feeLimit = target.energy * fees.energyPrice;
  const isToken = transfer.contractAddress !== undefined;
  if (isToken && (feeLimit === 0n || feeLimit > fees.maxFeeLimit)) {
    throw new Error('TRON_FEE_LIMIT_UNAVAILABLE');
  }
  const bandwidthFee = resolveTronBandwidthFee({
    bandwidth: buildTronTransaction(transfer, block, feeLimit).bandwidth,
    resources,
    rates: fees,
    activatesRecipient: target.activatesRecipient,
  });
  const burntEnergy = target.energy > resources.energy ? target.energy - resources.energy : 0n;
  const cost = bandwidthFee + burntEnergy * fees.energyPrice;
  const spending = cost + (isToken ? 0n : transfer.amount);
  return { block, cost, feeLimit, hasFunds: sender.activated && sender.balance >= spending };
}

/** The energy to allow for, and whether the transfer creates the recipient's account. */
async function inspectTarget(transfer: TronTransfer) {
  const { network, toAddress, contractAddress } = transfer;
  if (contractAddress === undefined) {
    const recipient = await getTronAccount(network, toAddress);
    return { energy: 0n, activatesRecipient: !recipient.activated };
  }
  const simulated = await simulateTrc20Transfer({ ...transfer, contractAddress });
  return { energy: withEnergyHeadroom(simulated), activatesRecipient: false };
}

/** 15 % more, rounded up: the contract's state may change before the transfer runs. */
function withEnergyHeadroom(energy: bigint): bigint {
  return (energy * 115n + 99n) / 100n;
}

/** The chain takes bandwidth from one pool or charges for all of it; pools never add up. */
export function resolveTronBandwidthFee(input: {
  bandwidth: number;
  resources: Pick<TronResources, 'stakedBandwidth' | 'freeBandwidth'>;
  rates: TronChainFees;
  activatesRecipient: boolean;
}): bigint {
  const { resources, rates } = input;
  const bandwidth = BigInt(input.bandwidth);
  if (input.activatesRecipient) {
    const staked = resources.stakedBandwidth >= bandwidth * rates.activationBandwidthRate;
    return rates.activationFee + (staked ? 0n : rates.activationBandwidthFee);
  }
  const covered = resources.stakedBandwidth >= bandwidth || resources.freeBandwidth >= bandwidth;
  return covered ? 0n : bandwidth * rates.bandwidthPrice;
}
