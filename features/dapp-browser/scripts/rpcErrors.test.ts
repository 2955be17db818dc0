/*
 * Checks the two layers of errors in turn: the record that a page may read, and the wording that
 * its user sees.
 */
import { normalizeJsonRpcError } from './dappRpcError';
import { normalizeDappUserFacingError } from './normalizeDappUserFacingError';

// The code '4001' is text, so the default takes its place. The request id 'a b' fails for its
// space, while data of 0 stays because only undefined is left out.
test.each([
  [null, { code: -32603, message: 'Internal error' }],
  ['why', { code: -32603, message: 'why' }],
  [7, { code: -32603, message: '7' }],
  [
    { code: '4001', message: '' },
    { code: -32603, message: 'Internal error' },
  ],
  [
    { code: 4100, message: 'no', requestId: 'a b', data: 0, stack: 'secret' },
    { code: 4100, message: 'no', data: 0 },
  ],
])('%j becomes %j', (thrown, record) => {
  expect(normalizeJsonRpcError(thrown)).toEqual(record);
});

test('only known fields of a mining failure reach the page', () => {
  // '012' is refused since a native id can't begin with 0, and `terminalAt` is told only with the
  // reason 'local_terminal'.
  const fields = {
    stage: 'sign',
    reason: 'unavailable',
    appBuild: '1.2.3',
    nativeDeviceId: '012',
    terminalAt: '2026-01-02T03:04:05.678Z',
    accessToken: 'secret',
  };
  const read = (failure: object) =>
    normalizeJsonRpcError({ marudoMiningFailure: failure }).marudoMiningFailure;
  expect(read(fields)).toEqual({ stage: 'sign', reason: 'unavailable', appBuild: '1.2.3' });
  expect(read({ ...fields, reason: 'local_terminal' })).toHaveProperty('terminalAt');
  // Month 13 fits the digits of the pattern, so it is `Date.parse` that refuses it.
  const notATime = { ...fields, reason: 'local_terminal', terminalAt: '2026-13-02T03:04:05.678Z' };
  expect(read(notATime)).not.toHaveProperty('terminalAt');
  // A bad stage costs the whole record, not just its field.
  expect(read({ ...fields, stage: 'other' })).toBeUndefined();
});

// The last column is the data that must be left: 'data' where the thrown one stays, undefined
// where a library phrase drops it. One English message stands under -32002 and under 1 to show
// that the code goes before the phrase. The line break after 'RPC' needs the s flag of its
// pattern.
test.each([
  [4001, 'SELFHOST_GONE', '钱包请求未完成（SELFHOST_GONE）', { publicCode: 'SELFHOST_GONE' }],
  [4001, '用户已取消连接', '用户已取消操作', 'data'],
  [-32002, 'Network switch request already pending', '请求正在处理中，请勿重复操作', 'data'],
  [1, 'Network switch request already pending', '网络切换请求正在处理中', 'data'],
  [1, 'revert: Insufficient balance', '网络币余额不足，无法支付交易金额和网络费', undefined],
  [1, 'the RPC\nis unavailable', '网络或 RPC 服务暂不可用，请稍后重试', undefined],
  [1, 'Connect this site before signing', '请先连接此网站，再发起签名', 'data'],
  [1, '余额不足', '余额不足', 'data'],
  [1, `余额不足 0x${'aB'.repeat(20)}`, '钱包请求未完成，请稍后重试', 'data'],
  [1, 'Execution failed at 0x12', '钱包请求未完成，请稍后重试', 'data'],
])('code %d with "%s" reads "%s"', (code, message, text, data) => {
  const shown = normalizeDappUserFacingError({ code, message, data: 'data' });
  expect(shown).toEqual({ code, message: text, ...(data && { data }) });
});
