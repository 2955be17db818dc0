/** @jest-environment node */
import { ACCOUNT_SIZE, AccountLayout, MINT_SIZE, MintLayout } from '@solana/spl-token';
import {
  PublicKey,
  SystemProgram,
  TransactionMessage,
  VersionedTransaction,
} from '@solana/web3.js';
import { TxStatus } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { solanaChain as chain } from './solanaChain';

// A copy of what Node has, in a module format that Jest doesn't read.
jest.mock('text-encoding-utf-8', () => ({ TextDecoder, TextEncoder }));

/**
 * The well-known BIP-39 test phrase, so its address can be compared with what other wallets show.
 */
const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';
const CLASSIC = 'TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA';
const TOKEN_2022 = 'TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb';
const COMPUTE_BUDGET = 'ComputeBudget111111111111111111111111111111';
const ATA_PROGRAM = 'ATokenGPvbdGVxr1b2hvZbsiqW5xWH25efTNsLJA8knL';
const METADATA_PROGRAM = new PublicKey('metaqbxxUerdq28cj1RbAWkYQm3ybzjb6a8bt518x1s');
/**
 * Serves as a well-formed blockhash; the fake node doesn't check how recent it is.
 */
const BLOCKHASH = SystemProgram.programId.toBase58();

/**
 * One byte repeated 32 times: different fills give different addresses, the same in every run.
 */
const address = (fill: number) => new PublicKey(new Uint8Array(32).fill(fill)).toBase58();
const RECIPIENT = address(7);

interface StoredAccount {
  owner: string;
  data: Buffer;
}

/** What the fake node holds, and what it was asked. */
let accounts: Map<string, StoredAccount>;
/**
 * Method names in the order of the requests, which lets a test count round trips.
 */
let asked: string[];
/**
 * Filled by the default sendTransaction answer, so a test that replaces that answer records
 * nothing here.
 */
let sent: VersionedTransaction[];
/**
 * One answer per RPC method. A test replaces or adds entries before it calls the code.
 */
let answers: Record<string, (params: string[]) => unknown>;

/**
 * Gives an account in the JSON form of a node, with the data as a pair of text and encoding. An
 * unknown key gives null, which the library reports as a missing account.
 */
function describeAccount(key = '') {
  const account = accounts.get(key);
  if (!account) return null;
  const data = [account.data.toString('base64'), 'base64'];
  return { owner: account.owner, data, lamports: 1, executable: false, rentEpoch: 0 };
}

/**
 * Account, balance, blockhash and simulation replies come wrapped with the slot they were read at.
 */
function inContext(value: unknown) {
  return { context: { slot: 1 }, value };
}

/**
 * Both authority options are 0, meaning that none is set, so the keys beside them are just filler.
 */
function addMint(mint: string, owner: string, decimals: number) {
  const data = Buffer.alloc(MINT_SIZE);
  const nobody = PublicKey.default;
  MintLayout.encode(
    {
      mintAuthorityOption: 0,
      mintAuthority: nobody,
      supply: 0n,
      decimals,
      isInitialized: true,
      freezeAuthorityOption: 0,
      freezeAuthority: nobody,
    },
    data,
  );
  accounts.set(mint, { owner, data });
}

/**
 * Stores the account under its associated address, where the tested code looks for it, and returns
 * that address.
 */
function addTokenAccount(mint: string, owner: string, program: string, amount: bigint) {
  // The associated token program takes its seeds in this order: owner, token program, mint. The
  // program is among them, so a classic and a Token-2022 account of one owner never share an
  // address.
  const seeds = [owner, program, mint].map((key) => new PublicKey(key).toBuffer());
  const [key] = PublicKey.findProgramAddressSync(seeds, new PublicKey(ATA_PROGRAM));
  const data = Buffer.alloc(ACCOUNT_SIZE);
  // State 1 marks the account as initialized; the options at 0 mean no delegate, no wrapped SOL
  // and no close authority.
  AccountLayout.encode(
    {
      mint: new PublicKey(mint),
      owner: new PublicKey(owner),
      amount,
      delegateOption: 0,
      delegate: PublicKey.default,
      state: 1,
      isNativeOption: 0,
      isNative: 0n,
      delegatedAmount: 0n,
      closeAuthorityOption: 0,
      closeAuthority: PublicKey.default,
    },
    data,
  );
  accounts.set(key.toBase58(), { owner: program, data });
  return key.toBase58();
}

/**
 * Turns the compiled message back into instructions with full keys. No lookup tables are needed,
 * since the builders use none.
 */
function instructionsOf(transaction: VersionedTransaction | undefined) {
  if (!transaction) throw new Error('Nothing was sent');
  return TransactionMessage.decompile(transaction.message).instructions;
}

let sender: { address: string; privateKey: string };

beforeAll(async () => {
  sender = await chain.mnemonicToSolanaAccount(PHRASE);
});

// Each test starts with an empty node and fresh logs, so counts and stored accounts don't leak
// from one to the next.
beforeEach(() => {
  resetHttp();
  accounts = new Map();
  asked = [];
  sent = [];
  answers = {
    getLatestBlockhash: () => inContext({ blockhash: BLOCKHASH, lastValidBlockHeight: 9 }),
    getAccountInfo: ([key]) => inContext(describeAccount(key)),
    // The first parameter is itself a list of keys, although the type says string. Flattening
    // gives one answer per key, in the order asked.
    getMultipleAccounts: ([keys]) => inContext([keys].flat().map(describeAccount)),
    getBalance: () => inContext(1_500_000_000),
    // Decodes what was sent so that tests can look inside. The reply is no real signature, which
    // doesn't matter: the transfer code returns the one it made itself.
    sendTransaction: ([text = '']) => {
      const transaction = VersionedTransaction.deserialize(Buffer.from(text, 'base64'));
      sent.push(transaction);
      return address(1);
    },
  };
  setHttpHandler((_url, init) => {
    const { id, method, params } = JSON.parse(String(init.body));
    asked.push(method);
    // A method without an answer yields null, which a lookup reads as nothing found.
    return Response.json({ jsonrpc: '2.0', id, result: answers[method]?.(params) ?? null });
  });
});

test('derives the accounts that other wallets derive, and signs with them', async () => {
  expect(sender).toMatchObject({
    address: 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk',
    bip44_path: "m/44'/501'/0'/0'",
  });
  expect(await chain.privateKeyToSolanaAddress(sender.privateKey)).toBe(sender.address);
  await expect(chain.mnemonicToSolanaAccount(PHRASE, -1)).rejects.toThrow(
    'INVALID_DERIVATION_INDEX',
  );
  // The digit 0 isn't in the Base58 alphabet, so decoding fails. The anchored pattern proves that
  // the message holds the code alone and no part of the key.
  await expect(chain.privateKeyToSolanaAddress(`${sender.privateKey}0`)).rejects.toThrow(
    /^SOLANA_PRIVATE_KEY_INVALID$/,
  );
});

test('pays SOL with the compute budget first', async () => {
  const payment = { fromPrivateKey: sender.privateKey, toAddress: RECIPIENT };
  // This amount is 1.9 lamports. The expected 1 shows that digits past the ninth decimal are cut,
  // not rounded up. A price of 0n adds no budget instruction, so the transfer stands alone.
  await chain.transferSol({ ...payment, uiAmount: '0.0000000019', maxPriorityFeePerGas: 0n });
  const [transfer, ...rest] = instructionsOf(sent[0]);
  expect(rest).toEqual([]);
  // The data of a system transfer is a four-byte instruction number, then the lamports in eight
  // bytes.
  expect(transfer?.data.readBigUInt64LE(4)).toBe(1n);

  // Without a priority price, maxFeePerGas becomes the unit price, so both a limit and a price
  // precede the transfer.
  await chain.transferSol({ ...payment, uiAmount: '1', computeUnitLimit: 300n, maxFeePerGas: 5n });
  const programs = instructionsOf(sent[1]).map(({ programId }) => programId.toBase58());
  expect(programs).toEqual([COMPUTE_BUDGET, COMPUTE_BUDGET, SystemProgram.programId.toBase58()]);
});

test('an estimate covers the compute budget that the payment will carry', async () => {
  answers.simulateTransaction = ([text = '']) => {
    const transaction = VersionedTransaction.deserialize(Buffer.from(text, 'base64'));
    // Charges 150 units per instruction. Limit, price and transfer make 3 × 150 = 450; an estimate
    // without the budget would come to 150.
    const unitsConsumed = 150 * instructionsOf(transaction).length;
    return inContext({ err: null, logs: [], unitsConsumed });
  };
  const payment = { fromAddress: sender.address, toAddress: RECIPIENT, uiAmount: '1e-9' };
  expect(await chain.estimateTransferSolComputeUnits(payment)).toBe(450n);
});

test('a first payment to an address can be estimated, one that the chain refuses can not', async () => {
  const payment = { fromAddress: sender.address, toAddress: RECIPIENT, uiAmount: '1e-9' };
  const answerWith = (err: unknown) => {
    // Both answers report 450 units, so only the error decides whether the estimate is accepted.
    answers.simulateTransaction = () => inContext({ err, logs: [], unitsConsumed: 450 });
    return chain.estimateTransferSolComputeUnits(payment);
  };
  expect(await answerWith({ InsufficientFundsForRent: { account_index: 1 } })).toBe(450n);
  await expect(answerWith('AccountNotFound')).rejects.toThrow('SOLANA_SIMULATION_FAILED');
});

test('a payment whose reply was lost counts as sent, a refused one does not', async () => {
  const payment = { fromPrivateKey: sender.privateKey, toAddress: RECIPIENT, uiAmount: '1' };
  // Throwing in place of a reply plays a connection that broke: the payment may or may not have
  // arrived.
  answers.sendTransaction = () => {
    throw new TypeError('Network request failed');
  };
  // A signature of 64 bytes takes at most 88 Base58 characters, and a few less when its leading
  // bytes are small.
  expect((await chain.transferSol(payment)).signature).toMatch(/^\w{86,88}$/);
  setHttpHandler((_url, init) => {
    const { id, method } = JSON.parse(String(init.body));
    // The blockhash must still be served, or the build would fail before anything is sent and the
    // refusal would go untested.
    if (method === 'getLatestBlockhash') {
      return Response.json({ jsonrpc: '2.0', id, result: answers[method]?.([]) });
    }
    // An RPC error is a definite answer from the node, so the transfer has to reject this time.
    return Response.json({ jsonrpc: '2.0', id, error: { code: -32002, message: 'refused' } });
  });
  await expect(chain.transferSol(payment)).rejects.toThrow(/refused/);
});

test.each([
  ['classic', CLASSIC, 3],
  ['Token-2022', TOKEN_2022, 12],
])('pays %s tokens and creates a missing account first', async (_, program, instruction) => {
  const mint = address(20);
  addMint(mint, program, 6);
  const payment = {
    fromPrivateKey: sender.privateKey,
    toAddress: RECIPIENT,
    mintAddress: mint,
    uiAmount: '1.5',
    decimals: 6,
  };
  // The payment doesn't say which program the mint belongs to, so this also covers finding it from
  // the mint's owner.
  await chain.transferSplToken(payment);
  const [creation, transfer] = instructionsOf(sent[0]);
  expect(creation?.programId.toBase58()).toBe(ATA_PROGRAM);
  expect(transfer?.programId.toBase58()).toBe(program);
  // The first byte is the instruction number: 3 is a plain transfer, 12 a checked one. The amount
  // follows in eight bytes, and 1.5 at six decimals is 1,500,000.
  expect(transfer?.data[0]).toBe(instruction);
  expect(transfer?.data.readBigUInt64LE(1)).toBe(1_500_000n);

  // Once the recipient's account exists, only the transfer itself remains.
  addTokenAccount(mint, RECIPIENT, program, 0n);
  await chain.transferSplToken(payment);
  expect(instructionsOf(sent[1])).toHaveLength(1);
});

test('tokens are not sent to the address of a token account', async () => {
  const mint = address(20);
  addMint(mint, CLASSIC, 6);
  const toAddress = addTokenAccount(mint, RECIPIENT, CLASSIC, 5n);
  const fromPrivateKey = sender.privateKey;
  const payment = { fromPrivateKey, mintAddress: mint, decimals: 6, uiAmount: '1' };
  await expect(chain.transferSplToken({ ...payment, toAddress })).rejects.toThrow(
    'SOLANA_RECIPIENT_IS_TOKEN_ACCOUNT',
  );
  // An address off the curve can be the vault of a program, which knows its own token accounts.
  const vault = addTokenAccount(mint, address(8), CLASSIC, 0n);
  // Replaces the token account with 40 bytes owned by another program. The address is still a
  // derived one off the curve, but it no longer reads as a token account.
  accounts.set(vault, { owner: address(30), data: Buffer.alloc(40) });
  await chain.transferSplToken({ ...payment, toAddress: vault });
  // Only the payment to the vault went out; the refused one stopped before sending.
  expect(sent).toHaveLength(1);
});

test('reads balances of many tokens at once and remembers the mints', async () => {
  const [classic, extended, missing] = [address(30), address(31), address(32)];
  addMint(classic, CLASSIC, 6);
  addMint(extended, TOKEN_2022, 2);
  addTokenAccount(classic, sender.address, CLASSIC, 2_500_000n);
  addTokenAccount(extended, sender.address, TOKEN_2022, 150n);
  const client = chain.createSolanaClient();
  const query = {
    client,
    ownerAddress: sender.address,
    items: [
      { key: 'a', mintAddress: classic, decimals: 6 },
      { key: 'b', mintAddress: extended, decimals: 2 },
    ],
  };
  const balances = await chain.batchGetSPLBalances(query);
  // The readable balance keeps all decimals of the token: 2,500,000 at six gives 2.500000, and 150
  // at two gives 1.50.
  expect(balances.get('a')).toEqual({ balance: 2_500_000n, decimals: 6, uiBalance: '2.500000' });
  expect(balances.get('b')?.uiBalance).toBe('1.50');
  // The first batch takes two requests and the repeated one a single request more, because the
  // mints are already known.
  expect(asked).toHaveLength(2);
  await chain.batchGetSPLBalances(query);
  expect(asked).toHaveLength(3);

  const items = [{ key: 'c', mintAddress: missing, decimals: 0 }];
  // Neither the mint nor a token account exists for this item, yet it gets a zero balance and
  // isn't left out of the result.
  expect((await chain.batchGetSPLBalances({ ...query, items })).get('c')?.balance).toBe(0n);
  expect((await chain.getSOLBalance({ address: sender.address })).uiBalance).toBe('1.500000000');
});

test('a balance is zero without an account, and an error while the node is silent', async () => {
  const mint = address(40);
  addMint(mint, CLASSIC, 6);
  const query = {
    client: chain.createSolanaClient(),
    ownerAddress: sender.address,
    mintAddress: mint,
  };
  expect(await chain.getSPLBalance(query)).toMatchObject({ balance: 0n, decimals: 6 });
  resetHttp();
  // Program and decimals are given, so no mint lookup is needed and the rejection comes from
  // reading the balance.
  await expect(
    chain.getSPLBalance({ ...query, isToken2022: false, decimals: 6 }),
  ).rejects.toThrow();
});

test('reads the metadata of classic and Token-2022 mints', async () => {
  const text = (value: string) => {
    const bytes = Buffer.from(value);
    const length = Buffer.alloc(4);
    length.writeUInt32LE(bytes.length);
    return Buffer.concat([length, bytes]);
  };
  // The first text is eight bytes long with its two zero bytes, and they must be gone from the
  // name that is read.
  const texts = Buffer.concat([text('Dollar\0\0'), text('USD'), text('https://token.example')]);
  const expected = { name: 'Dollar', symbol: 'USD', uri: 'https://token.example' };
  const client = chain.createSolanaClient();

  const classic = address(50);
  addMint(classic, CLASSIC, 6);
  // The mint exists but has no metadata record, which is a normal case and not an error.
  expect(await chain.getSPLMetadata({ client, mintAddress: classic })).toBeUndefined();
  const seeds = [
    Buffer.from('metadata'),
    METADATA_PROGRAM.toBuffer(),
    new PublicKey(classic).toBuffer(),
  ];
  const [record] = PublicKey.findProgramAddressSync(seeds, METADATA_PROGRAM);
  // The reader skips the 65 header bytes without looking at them, so zeros will do.
  const data = Buffer.concat([Buffer.alloc(65), texts]);
  accounts.set(record.toBase58(), { owner: METADATA_PROGRAM.toBase58(), data });
  expect(await chain.getSPLMetadata({ client, mintAddress: classic })).toEqual(expected);

  const extended = address(51);
  addMint(extended, TOKEN_2022, 6);
  await expect(chain.getSPLMetadata({ client, mintAddress: extended })).rejects.toThrow(
    'No extensions found in Token 2022 mint',
  );
  const mint = accounts.get(extended);
  // Extensions follow the kind of account (1, a mint) at the size of a token account.
  const header = Buffer.from([1, 19, 0, 0, 0]);
  // After the account kind come the extension type, 19 for token metadata, and the length, two
  // bytes each. Here the length is 64 header bytes plus 44 of texts, 108.
  header.writeUInt16LE(64 + texts.length, 3);
  // A mint is shorter than a token account; the gap is filled so that the extensions start at the
  // same place for both.
  const padding = Buffer.alloc(ACCOUNT_SIZE - MINT_SIZE);
  const parts = [mint?.data ?? Buffer.alloc(0), padding, header, Buffer.alloc(64), texts];
  accounts.set(extended, { owner: TOKEN_2022, data: Buffer.concat(parts) });
  expect(await chain.getSPLMetadata({ client, mintAddress: extended })).toEqual(expected);
  expect(await chain.getSPLInfo({ client, address: extended })).toMatchObject({ decimals: 6 });
});

test('waits for a transaction, and no longer than asked', async () => {
  // Any real signature will do as a hash: it has the 64 bytes that the confirmation insists on.
  const txHash = (await chain.signSolanaMessage({ ...sender, message: 'any' })).signatureBase58;
  // Nothing answers getTransaction yet, so each lookup finds nothing until the 30 ms are over.
  expect(await chain.confirmSolTxInfo({ txHash, timeout: 30, interval: 10 })).toEqual({
    status: TxStatus.TIMEOUT,
  });
  const transaction = {
    slot: 77,
    blockTime: null,
    version: 0,
    meta: { err: null, fee: 5000, preBalances: [], postBalances: [] },
    transaction: {
      signatures: [txHash],
      message: {
        accountKeys: [sender.address],
        header: {
          numRequiredSignatures: 1,
          numReadonlySignedAccounts: 0,
          numReadonlyUnsignedAccounts: 0,
        },
        instructions: [],
        recentBlockhash: BLOCKHASH,
      },
    },
  };
  // Requests of the first wait count too. The transaction appears from the sixth request on, so
  // the result doesn't hang on exact timing.
  answers.getTransaction = () => (asked.length > 5 ? transaction : null);
  expect(await chain.confirmSolTxInfo({ txHash, timeout: 5000, interval: 10 })).toEqual({
    status: TxStatus.SUCCESS,
    blockNumber: 77n,
    gasUsed: 5000n,
  });
});
