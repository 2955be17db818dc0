/*
 * Compares the payer's balances with the amount and the least network fee, and throws a different
 * error for each shortage.
 */
import { getAddress } from 'viem';
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { completeGasPrices } from '@/wallet/evm/gasPrices';
import { type PaymentNode, readTokenBalance } from '@/wallet/order-payments/paymentNode';
import { highestGasCost } from '@/wallet/order-payments/paymentTransaction';
import { askDepositNode, balanceInsufficient, gasInsufficient, MIN_GAS } from './depositQuote';

/** Asked before the service is: an order that can't be paid bars all other deposits until it expires. */
export async function requireDepositFunds(
  node: PaymentNode,
  payer: string,
  asset: SocialWalletAsset,
  units: bigint,
): Promise<void> {
  const { client, network } = node;
  const { tokenAddress, chainDecimals, packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  // Scales packet units up to the chain's: with 18 chain and 6 packet decimals, 5 units become 5 *
  // 10^12.
  const amount = units * 10n ** BigInt(chainDecimals - packetDecimals);
  const [coins, tokens, prices] = await askDepositNode(
    Promise.all([
      client.getBalance({ address: getAddress(payer), blockTag: 'pending' }),
      tokenAddress ? readTokenBalance(node, getAddress(tokenAddress), payer) : null,
      completeGasPrices(client, network, {}),
    ]),
  );
  if ((tokens ?? coins) < amount) throw balanceInsufficient();
  const fee = highestGasCost({ nonce: 0, gas: MIN_GAS, ...prices });
  // A native deposit takes amount and fee from one balance: with 102 coins, an amount of 100 and a
  // fee of 3, it fails here.
  if (coins < fee + (tokens === null ? amount : 0n)) throw gasInsufficient();
}
