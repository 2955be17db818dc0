/*
 * Pays for one swap of 0.01 BNB into USDT on BSC, confirmed with the payer's PIN. Ownership of the
 * wallet is ensured first, then the token list is read once, and the quote, its review and the
 * execution follow inside the wallet's send lock.
 */
import { PAYING_NETWORK, type PaymentWay, payerScope } from '@/payments/testing/payer';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { executeBitgetSwap } from '../execution/executeBitgetSwap';
import { reviewBitgetSwap } from '../execution/reviewBitgetSwap';
import { getBitgetSwapInstruction } from '../service/getBitgetSwapInstruction';
import { getSwapQuote } from '../service/getSwapQuote';
import { getSwapTokens } from '../service/getSwapTokens';
import { ensureSwapWalletOwnership } from '../service/swapWalletOwnership';

const CHAIN_ID = 56;

export const paySwap: PaymentWay = async (payer) => {
  const scope = { ...payerScope(payer), userId: payer.userId, network: PAYING_NETWORK };
  const authentication = { kind: 'pin', credential: payer.pin } as const;
  await ensureSwapWalletOwnership({ scope, authenticate: (run) => run(authentication) });
  const tokens = await getSwapTokens(CHAIN_ID);
  const addressOf = (symbol: string) =>
    tokens.find((token) => token.symbol === symbol)?.address ?? '';
  // Each call asks for a new quote, so it serves both the first review and a later renewal. 100
  // basis points allow 1% slippage.
  const readInstruction = async () =>
    getBitgetSwapInstruction(
      await getSwapQuote({
        chainId: CHAIN_ID,
        walletAddress: payer.account.address,
        src: addressOf('BNB'),
        dst: addressOf('USDT'),
        amount: `${10n ** 16n}`,
        slippageBps: 100,
      }),
    );
  // Quoting after the lock is held keeps the wait for a turn from using up the quote's life.
  await withEvmSendLock(scope, async (turn) =>
    executeBitgetSwap({
      scope,
      turn,
      review: await reviewBitgetSwap(scope, await readInstruction()),
      renewInstruction: readInstruction,
      authenticate: (run) => run(authentication),
      onPhase: () => {},
      onRecord: () => {},
    }),
  );
};
