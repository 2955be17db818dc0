/*
 * Estimates the gas of an EVM transfer, of the chain's coin or of a token, and on OP Stack
 * networks the fee charged beyond gas as well. Both estimators build a payment from the typed
 * text, ask for its gas and pass the two on to a shared last step, which needs that gas to work
 * out the addition. Failures aren't caught here but reach the caller.
 */
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import { estimateTransferErc20Gas, estimateTransferEthGas } from '@/wallet/evm/estimateTransferGas';
import { isOpStackNetwork } from '@/wallet/evm/network';
import { buildTransferCall, type EvmPayment } from '@/wallet/evm/transferCall';
import type { EstimatedGas, GasEstimateInput } from './estimatedGas';

/** Works without recipient and amount, so that the form has a fee to show from the start. */
export async function estimateCoinGas(input: GasEstimateInput): Promise<EstimatedGas> {
  // Blank fields turn into a transfer of "0" from the sender to itself, which can be estimated.
  const payment = {
    to: input.toAddress.trim() || input.fromAddress,
    uiAmount: input.sendAmount.trim() || '0',
  };
  const gas = await estimateTransferEthGas({ ...input, ...payment });
  return withAdditionalFee(input, gas, payment);
}

export async function estimateTokenGas(input: GasEstimateInput): Promise<EstimatedGas> {
  const { contractAddress, decimals } = input;
  // Nothing is filled in for a token: the caller brings a usable recipient and amount.
  const payment = { to: input.toAddress.trim(), uiAmount: input.sendAmount };
  const { gas } = await estimateTransferErc20Gas({ ...input, ...payment });
  return withAdditionalFee(input, gas, { ...payment, token: { contractAddress, decimals } });
}

async function withAdditionalFee(
  { network, fromAddress }: GasEstimateInput,
  gas: bigint,
  payment: EvmPayment,
): Promise<EstimatedGas> {
  // Elsewhere extraNativeFee is left out, not set to zero.
  if (!isOpStackNetwork(network)) return { kind: 'estimated', gas };
  const call = buildTransferCall(payment);
  const extraNativeFee = await estimateEvmAdditionalFee({
    network,
    account: fromAddress,
    gas,
    ...call,
  });
  return { kind: 'estimated', gas, extraNativeFee };
}
