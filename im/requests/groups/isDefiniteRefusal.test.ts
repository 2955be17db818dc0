/*
 * Checks which failures count as a sure refusal: 404 and 40001 do, while 502, 50000, a timeout and
 * a lost connection don't, since the change may have been carried out all the same.
 */
import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { isDefiniteRefusal } from './isDefiniteRefusal';

const context = { requestName: 'test', method: 'POST', url: 'https://a/b' };

test.each([
  ['the service’s own code', new AppBusinessError(40001, '', context), true],
  ['a failure of the service', new AppBusinessError(50000, '', context), false],
  ['a page that isn’t there', new AppBusinessError(404, '', context), true],
  ['a gateway without an answer', new AppBusinessError(502, '', context), false],
  ['an answer that took too long', new HttpStatusError(408, context), false],
  ['no answer', new TypeError('Network request failed'), false],
])('%s is a refusal: %3$s', (_case, error, isRefusal) => {
  expect(isDefiniteRefusal(error)).toBe(isRefusal);
});
