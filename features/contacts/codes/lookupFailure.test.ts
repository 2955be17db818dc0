/*
 * Checks the exact text a user gets for different lookup failures, request number included.
 */
import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { ImRequestTimeoutError } from '@/im/requests/requestRecovery';
import { initI18n } from '@/ui/i18n/i18n';
import { describeLookupFailure } from './lookupFailure';

// The expected texts are translated ones, so the messages must be set up before the cases run.
beforeAll(initI18n);

const context = { requestName: 'qr', method: 'GET', url: '' };
/**
 * Code 1 by default, so that the status decides unless a case passes its own code.
 */
const refusal = (httpStatus: number, message = '', requestId?: string, code = 1) =>
  new AppBusinessError(code, message, { ...context, httpStatus, requestId });

test.each([
  [new ImRequestTimeoutError(), '查找超时，请重试。'],
  [new HttpStatusError(504, context), '查找超时，请重试。'],
  [refusal(404, 'User not found', 'a-1'), '暂时无法查找此人，请稍后重试。\n请求编号：a-1'],
  [refusal(400, 'x', 'no id!', 40_000), '暂时无法查找此人，请稍后重试。'],
  [refusal(400, '此人已离开', 'b2'), '此人已离开\n请求编号：b2'],
  [new Error('Invalid QR identity response'), '未能找到此人，请重试。'],
])('%s', (error, text) => {
  expect(describeLookupFailure(error)).toBe(text);
});
