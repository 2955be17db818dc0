/*
 * Runs the request analysis over a table of transactions and signatures, then checks the
 * fingerprint and the merging of two verdicts. Small builders make the call data, requests and
 * login texts, and `analyze` fills in what a case leaves out. Its `message` returns the key
 * itself, so the expected findings are keys and not translated sentences.
 */
import { encodeFunctionData, erc20Abi, maxUint256 } from 'viem';
import { Network } from '@/config/network';
import { analyzeDappRequestSecurity } from './analyzeDappRequestSecurity';
import { buildDappRequestSecurityFingerprint } from './buildDappRequestSecurityFingerprint';
import type { DappSecurityAnalysis, DappTransactionInspection } from './dappSecurityAnalysis';
import { mergeDappSecurityAnalysis } from './mergeDappSecurityAnalysis';

/**
 * Forty lower-case hex digits. The case with capitals changes only the first "ab", which gives a
 * mixed spelling of the same account.
 */
const ACCOUNT = `0x${'ab'.repeat(20)}`;
const OTHER = `0x${'cd'.repeat(20)}` as const;
const SITE = 'https://activity.zanthorel.example';

const approve = (amount: bigint) =>
  encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args: [OTHER, amount] });
/**
 * Built by hand, with capitals in the selector, so the analysis must recognise it in either case.
 * Two words of 64 hex digits follow: the operator's address and then 1 or 0, both padded with
 * zeros on the left.
 */
const approveAll = (isApproved: boolean) =>
  `0xA22CB465${OTHER.slice(2).padStart(64, '0')}${String(Number(isApproved)).padStart(64, '0')}`;

/**
 * The network is BSC, whose chain id is 56; that is why "0x38" passes as this chain in the table.
 */
const request = (method: string, ...params: unknown[]) => ({
  method,
  params,
  network: Network.BSC,
});

/**
 * By default the destination is a contract and the simulation succeeds; a case names only what
 * differs. The origin counts as trusted in all of them, so the findings come from the request and
 * the inspection.
 */
function analyze(
  asked: ReturnType<typeof request>,
  inspection: Partial<DappTransactionInspection> = {},
) {
  return analyzeDappRequestSecurity({
    request: asked,
    currentAddress: ACCOUNT,
    inspection: { destination: 'contract', simulation: 'success', ...inspection },
    message: (key) => key,
    origin: SITE,
    trustedOrigin: true,
  });
}

/**
 * Fields given by a case come after `to`, so they could replace it as well.
 */
const send = (fields: object) => request('eth_sendTransaction', { to: OTHER, ...fields });

/**
 * A login text that passes unless a case changes one of its fields. The lines end in "\r\n", so
 * the reader must cope with that ending too. A single slash after the site's address is enough to
 * make it an ordinary signature.
 */
const login = (changes: Partial<Record<'address' | 'uri' | 'expires', string>> = {}) =>
  [
    `${new URL(SITE).host} wants you to sign in with your Ethereum account:`,
    changes.address ?? ACCOUNT,
    '',
    'Sign in to Zanthorel',
    '',
    `URI: ${changes.uri ?? SITE}`,
    'Version: 1',
    'Nonce: n1',
    `Expiration Time: ${changes.expires ?? '2999-01-01T00:00:00Z'}`,
  ].join('\r\n');
const sign = (message: string) => request('personal_sign', message, ACCOUNT);

// Each row holds a name, the request, what the inspection found, the verdict as "action level
// score" and the findings joined by spaces. The order of the findings counts, and an empty text
// means that there must be none.
test.each<[string, ReturnType<typeof request>, Partial<DappTransactionInspection>, string, string]>(
  [
    [
      'a coin payment',
      send({}),
      { destination: 'account' },
      'continue low 10',
      'simulationSucceeded',
    ],
    [
      'an unlimited approval',
      send({ data: approve(maxUint256) }),
      {},
      'caution high 85',
      'unlimitedApproval simulationSucceeded',
    ],
    [
      'a small approval',
      send({ input: approve(5n) }),
      { simulation: 'unavailable' },
      'caution medium 55',
      'approval simulationUnavailable',
    ],
    [
      'an operator',
      send({ data: approveAll(true) }),
      { destination: 'proxy' },
      'caution high 85',
      'approvalAll simulationSucceeded proxyDestination',
    ],
    [
      'no operator',
      send({ data: approveAll(false) }),
      {},
      'caution medium 55',
      'simulationSucceeded contractDestination',
    ],
    [
      'a revert',
      send({}),
      { simulation: 'reverted' },
      'block high 100',
      'simulationReverted contractDestination',
    ],
    [
      'another sender',
      send({ from: OTHER }),
      { destination: 'account' },
      'block high 100',
      'accountMismatch simulationSucceeded',
    ],
    [
      'the sender in capitals',
      send({ from: ACCOUNT.replace('ab', 'AB') }),
      { destination: 'account' },
      'continue low 10',
      'simulationSucceeded',
    ],
    [
      'this chain',
      send({ chainId: '0x38' }),
      { destination: 'account' },
      'continue low 10',
      'simulationSucceeded',
    ],
    [
      'an unreadable chain',
      send({ chainId: 'abc' }),
      { destination: 'account' },
      'block high 100',
      'chainMismatch simulationSucceeded',
    ],
    ['a login', sign(login()), {}, 'continue low 10', ''],
    [
      'a login elsewhere',
      sign(login({ uri: `${SITE}/` })),
      {},
      'caution medium 55',
      'personalSignature',
    ],
    [
      'a login too late',
      sign(login({ expires: '2001-01-01T00:00:00Z' })),
      {},
      'caution medium 55',
      'personalSignature',
    ],
    [
      'a login of another',
      sign(login({ address: OTHER })),
      {},
      'block high 100',
      'accountMismatch personalSignature',
    ],
    [
      'a permit',
      request('eth_signTypedData_v4', ACCOUNT, '{"primaryType":"PermitSingle"}'),
      {},
      'caution high 85',
      'permit',
    ],
    [
      'typed data',
      request('eth_signTypedData_v4', ACCOUNT, { primaryType: 'Mail' }),
      {},
      'caution medium 55',
      'typedSignature',
    ],
    ['a bare hash', request('eth_sign', ACCOUNT, '0x12'), {}, 'block high 100', 'typedSignature'],
  ],
)('%s', (_, asked, inspection, verdict, findings) => {
  const { action, riskLevel, score, reasons } = analyze(asked, inspection);
  expect(`${action} ${riskLevel} ${score}`).toBe(verdict);
  expect(reasons.join(' ')).toBe(findings);
});

test('the fingerprint changes with what is signed, not with its fee or the order of its fields', () => {
  const print = (fields: object) => buildDappRequestSecurityFingerprint(send(fields));
  // The gas is in one of the two only and the fields are swapped, yet both must give the same
  // print.
  expect(print({ value: '0x1', data: '0x', gas: '0x5' })).toBe(print({ data: '0x', value: '0x1' }));
  expect(print({ value: '0x1' })).not.toBe(print({ value: '0x2' }));
  // Shows the exact form: method, network, then the parameters as JSON with sorted keys. A bigint
  // becomes a string, which JSON couldn't hold otherwise, and an undefined field is kept as null.
  expect(buildDappRequestSecurityFingerprint(request('m', { b: 1n, a: undefined }))).toBe(
    'm:BSC:[{"a":null,"b":"1"}]',
  );
});

test('the graver of two verdicts holds, with the findings of both', () => {
  // As in the table, this one is "caution", "high" and 85.
  const local = analyze(send({ data: approve(maxUint256) }));
  const backend = (change: Partial<DappSecurityAnalysis>): DappSecurityAnalysis => ({
    ...local,
    requestId: 'backend',
    riskLevel: 'medium',
    summary: 'theirs',
    reasons: ['unlimitedApproval', 'new'],
    display: { tokenSymbol: 'CAKE', amount: 'theirs' },
    ...change,
  });
  // Both say "caution", so the risk level decides: "high" is at place 3 and "medium" at 2, and the
  // local side holds.
  const same = mergeDappSecurityAnalysis(local, backend({}));
  expect(same).toMatchObject({ requestId: 'backend', riskLevel: 'high', summary: local.summary });
  // The local findings come first, and the one that both sides have appears once.
  expect(same.reasons).toEqual(['unlimitedApproval', 'simulationSucceeded', 'new']);
  // "block" outranks "caution", so score and summary are now the backend's.
  const graver = mergeDappSecurityAnalysis(local, backend({ action: 'block', score: 100 }));
  expect(graver).toMatchObject({ action: 'block', score: 100, summary: 'theirs' });
  // The local amount replaces "theirs" even though the backend won; the token's symbol stays, as
  // it isn't among the fields taken from the local side.
  expect(graver.display).toEqual({ ...local.display, tokenSymbol: 'CAKE' });
});
