/*
 * Checks that a new payment gets its own nonce after an earlier one was sped up, even when the
 * node's count leaves the unmined one out.
 */
import { setHttpHandler } from '@/platform/http/http.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  GWEI,
  PIN,
  replaceAlone,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { executeTransferPlan } from './executeTransferPlan';

test('a payment doesn’t take the place of one that was sped up, though the node doesn’t count it', async () => {
  const { scope, handle, pay, mine, countPayments } = await startStuckPayments();
  // Asking for the latest count instead of the pending one hides the replacement from the nonce
  // lookup.
  setHttpHandler((url, init) =>
    handle(url, { ...init, body: String(init.body).replace('"pending"', '"latest"') }),
  );
  const quote = await quoteEvmRecovery(scope, await pay(), 'accelerate');
  await replaceAlone({ scope, quote, authentication: PIN });

  const before = await countPayments();
  const { network } = scope;
  const gasPrice = 20n * GWEI;
  const params = { network, to: RECIPIENT, uiAmount: '0.5', gas: 21_000n, gasPrice };
  const signer = { ...scope, privateKey: SENDER.privateKey };
  await executeTransferPlan(signer, { kind: 'evm_native', params });
  await mine();
  // 5 * 10^17 is the new 0.5 ETH, and the 1n is the sped-up payment; both must arrive.
  expect((await countPayments()) - before).toBe(5n * 10n ** 17n + 1n);
});
