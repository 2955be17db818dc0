/*
 * Tests the recovery controller together with the wallet, the stored history and a test chain that
 * is reached through a replaceable HTTP handler. A test makes a payment that stays in the pool,
 * starts a send, waits for the dialog's phase and then acts as the user would. Blocks are mined
 * only on request, so a test decides what is stuck and for how long. The checks cover the
 * controller's state, the number of payments that arrived and the status of the records.
 */
import type { Hex } from 'viem';
import { TxStatus } from '@/config/network';
import { fetchByTxHash, insertTx } from '@/payments/sent/txRecords';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { noteSentTransaction } from '@/wallet/evm/sentTransactions';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  PIN,
  replaceAlone,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { createSendRecovery, type SendRecovery, type SendRecoveryPhase } from './sendRecovery';

let world: StuckPayments;
let recovery: SendRecovery;

// The account is selected and the screen entered before a send: the controller's guard refuses a
// run without a screen in front and compares the selection with the one at the start.
beforeEach(async () => {
  world = await startStuckPayments();
  const { walletId, accountId, network } = world.scope;
  getWalletSessionActions().setSelectedAccount(walletId, accountId, network);
  recovery = openScreen();
});

/**
 * Does what a send does first: takes the lock for the address and hands its turn to the recovery.
 */
const clear = () => withEvmSendLock(world.scope, (turn) => recovery.beforeSend(world.scope, turn));

function openScreen(): SendRecovery {
  const screen = createSendRecovery('selection');
  screen.enterScreen();
  return screen;
}

/** A payment that was made here, and that no block takes. */
async function payAndRecord(): Promise<Hex> {
  const txHash = await world.pay();
  await record(txHash);
  return txHash;
}

async function record(tx_hash: Hex): Promise<void> {
  const { walletId: wallet_id, accountId: wallet_account_id, network } = world.scope;
  const sent = { from_address: SENDER.address, to_address: RECIPIENT, value: '1' };
  const row = { wallet_id, wallet_account_id, tx_hash, network, ...sent };
  // The nonce is fixed at 0, so two records made here compete for the same one.
  const ext = { source: 'local_transfer', nonce: 0 };
  await insertTx({ ...row, fee: '0', block_timestamp: 0, ext });
}

/**
 * Must be called before the send starts. The subscription hears only later changes, so a phase
 * that was already reached would never resolve it.
 */
const reached = (phase: SendRecoveryPhase) =>
  new Promise<void>((resolve) => {
    const end = recovery.state.subscribe((state) => {
      if (state.phase !== phase) return;
      end();
      resolve();
    });
  });

/**
 * Goes on while the record is missing or pending, with no limit of its own, so a status that never
 * changes ends in the test's timeout.
 */
const settled = async (txHash: string) => {
  for (;;) {
    const record = await fetchByTxHash(txHash);
    if (record && record.status !== TxStatus.PENDING) return record;
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
};

function mineWhatIsSent(): void {
  setHttpHandler(async (url, init) => {
    // The node takes the transaction before the block is mined, otherwise the block would come
    // without it.
    const response = await world.handle(url, init);
    if (String(init.body).includes('eth_sendRawTransaction')) await world.mine();
    return response;
  });
}

/** Nodes do, after some weeks. */
function forgetTransactions(): void {
  setHttpHandler(async (url, init) => {
    // A body may hold one request or a batch. Wrapping it and flattening one level gives a list in
    // both cases.
    const requests: { id: number; method: string }[] = [JSON.parse(String(init.body))].flat();
    const forgotten = requests.filter(({ method }) =>
      /^eth_getTransaction(ByHash|Receipt)$/.test(method),
    );
    const answers: { id: number }[] = [await (await world.handle(url, init)).json()].flat();
    return Response.json(
      answers.map((answer) =>
        forgotten.some(({ id }) => id === answer.id) ? { ...answer, result: null } : answer,
      ),
    );
  });
}

test('with nothing stuck a send goes on after four requests', async () => {
  await clear();
  expect(httpRequests.length).toBeLessThanOrEqual(4);
  // A run that succeeds also ends in 'idle', because the state is reset whichever way it ends.
  expect(recovery.state.getState()).toMatchObject({ phase: 'idle', error: null });
});

test('a stuck payment is cancelled with the passcode, and the history tells so', async () => {
  const payment = await payAndRecord();
  const confirming = reached('confirming');
  const sending = withEvmSendLock(world.scope, async (turn) => {
    const clearing = recovery.beforeSend(world.scope, turn);
    // The same controller refuses because it has a run of its own, the second one because the
    // address is busy in the whole app. Both refusals come before any state changes, so the first
    // run goes on undisturbed.
    for (const other of [recovery, openScreen()]) {
      await expect(other.beforeSend(world.scope, turn)).rejects.toThrow('RECOVERY_BUSY');
    }
    await clearing;
  });
  await confirming;
  expect(recovery.state.getState().quote).toMatchObject({ txHash: payment, action: 'cancel' });

  await recovery.authorize();
  expect(recovery.state.getState().credential).toBe('pin');
  // Set only now, so the payment stays stuck until the cancel is sent, and before the passcode is
  // given, as sending follows from it.
  mineWhatIsSent();
  recovery.submitCredential(PIN.credential);
  await sending;
  expect(await world.countPayments()).toBe(0n);
  // The cancel took nonce 0 in block 1, so the payment can no longer happen and its record is
  // closed as failed.
  expect(await settled(payment)).toMatchObject({
    status: TxStatus.FAILED,
    ext: { nonce: 0, confirmation: { blockNumber: '1' } },
  });
});

test('a payment that only this phone remembers is found; one that no node knows bars nobody', async () => {
  // Turns each question about the pending state into one about the latest block, so the node's
  // count no longer gives the waiting payment away.
  setHttpHandler((url, init) =>
    world.handle(url, { ...init, body: String(init.body).replace('"pending"', '"latest"') }),
  );
  const sender = { chainId: 56, address: world.scope.address };
  // This made-up hash was never sent. The send below must pass although the phone remembers it.
  noteSentTransaction(sender, { hash: `0x${'ab'.repeat(32)}`, nonce: 0 });
  await clear();

  const payment = await world.pay();
  // Shares nonce 0 with the unknown hash, and this time the node has the transaction, so the
  // dialog has to open.
  noteSentTransaction(sender, { hash: payment, nonce: 0 });
  const confirming = reached('confirming');
  const sending = clear();
  await confirming;
  expect(recovery.state.getState().quote).toMatchObject({ txHash: payment, action: 'cancel' });
  await recovery.authorize();
  mineWhatIsSent();
  recovery.submitCredential(PIN.credential);
  await sending;
  expect(await world.countPayments()).toBe(0n);
});

test('sped up instead, it is paid under its new hash, and the new send is held back', async () => {
  const payment = await payAndRecord();
  const confirming = reached('confirming');
  const sending = clear();
  await confirming;
  // Has to finish before authorize is called: while the new quote is being prepared, further taps
  // are ignored.
  await recovery.chooseAction('accelerate');
  await recovery.authorize();
  mineWhatIsSent();
  recovery.submitCredential(PIN.credential);
  await expect(sending).rejects.toThrow('RECOVERY_ORIGINAL_CONFIRMED');
  expect(recovery.state.getState().error).toMatchObject({ code: 'RECOVERY_ORIGINAL_CONFIRMED' });

  const [attempt] = await listRecoveryAttempts(world.scope);
  const record = await settled(attempt?.txHash ?? '');
  expect(record).toMatchObject({ status: TxStatus.SUCCESS, fee: expect.stringMatching(/^[1-9]/) });
  // The record has moved to the new hash, so the payment appears once in the history and not
  // twice.
  expect(await fetchByTxHash(payment)).toBeNull();
});

test('a payment that was replaced twice bars nothing, even on a node that forgot it', async () => {
  let waiting = await payAndRecord();
  for (const action of ['accelerate', 'cancel'] as const) {
    const { scope } = world;
    // Each round replaces the result of the round before: the payment is sped up first, then the
    // faster one is cancelled.
    const quote = await quoteEvmRecovery(scope, waiting, action);
    const request = { scope, quote, authentication: PIN };
    waiting = (await replaceAlone(request)).txHash;
  }
  await world.mine();
  forgetTransactions();
  await clear();
});

test('a payment that never reached a node has failed once another one used its nonce', async () => {
  const lost: Hex = `0x${'ab'.repeat(32)}`;
  // Only written to the history, never sent. The real payment that follows uses the same nonce, 0.
  await record(lost);
  const payment = await payAndRecord();
  await world.mine();
  await clear();
  expect((await settled(payment)).status).toBe(TxStatus.SUCCESS);
  // A single block may still be taken back.
  expect((await fetchByTxHash(lost))?.status).toBe(TxStatus.PENDING);

  // The parameter is hexadecimal, so this mines 10 more blocks on top of the first.
  await world.chain.request('hardhat_mine', '0xa');
  await clear();
  expect((await settled(lost)).status).toBe(TxStatus.FAILED);
});

test.each<[string, () => void]>([
  ['closes the dialog', () => recovery.cancel()],
  ['leaves the app', () => setAppStatus('background')],
  ['selects another network', () => recovery.selectionChanged('other')],
])('whoever %s sends nothing and reads no error', async (_name, leave) => {
  await payAndRecord();
  const confirming = reached('confirming');
  const sending = clear();
  await confirming;
  leave();
  // Going to the background only makes the guard fail and does not end the open decision, so this
  // call does. For the other two it is a second cancel, which must do no harm.
  recovery.cancel();
  await expect(sending).rejects.toThrow('RECOVERY_AUTH_CANCELLED');
  expect(recovery.state.getState()).toMatchObject({ phase: 'idle', quote: null, error: null });
  // The app status is shared between tests, and a run started in the background would be refused.
  setAppStatus('active');
});
