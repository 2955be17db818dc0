/*
 * Checks what the log functions print, mask and hold back, by watching console.log and switching
 * the update channel. Each test starts on the preview channel, where logging is on; resetting the
 * app info turns the app into an ordinary install. The later tests call the redaction, console and
 * error helpers directly.
 */
import { resetAppInfo, setAppInfo } from '@/platform/app-info/appInfo.node';
import { logApiRequest, logApiResponse } from './apiLog';
import { configureRuntimeConsole } from './developmentLog';
import { annotateErrorStep, buildWalletErrorMeta } from './errorMeta';
import { redactSensitiveData } from './redaction';

/**
 * The log module holds the console object itself and looks up its log method at each call, so this
 * spy sees what it prints.
 */
const printed = jest.spyOn(console, 'log').mockImplementation(() => {});

beforeEach(() => {
  printed.mockClear();
  setAppInfo({ updateChannel: 'preview' });
});
afterEach(resetAppInfo);

const messages = {
  client: 'walletCore',
  method: 'GET',
  url: 'https://api/wallet-app/v1/messages',
} as const;

test('an ordinary install logs nothing', () => {
  resetAppInfo();
  logApiRequest(messages);
  expect(printed).not.toHaveBeenCalled();
});

test('credentials are masked, private bodies hidden, long ones cut', () => {
  // Headers gives its names back in lower case, hence "authorization" below. In the body, keys are
  // masked in nested objects too.
  logApiRequest({
    ...messages,
    headers: new Headers({ Authorization: 'Bearer abc', 'Accept-Language': 'en' }),
    body: { refreshToken: 'abc', wallet: { walletAddress: '0x1', name: 'Savings' } },
  });
  expect(printed).toHaveBeenLastCalledWith(
    '[API][REQ][walletCore] GET https://api/wallet-app/v1/messages',
    { headers: { authorization: '***', 'accept-language': 'en' } },
    'body={"refreshToken":"***","wallet":{"walletAddress":"***","name":"Savings"}}',
  );
  // The path is not among the printed ones, so even an empty body is hidden, and 404 turns the tag
  // into ERR.
  logApiResponse({ ...messages, url: 'https://api/wallet-app/v1/wallets', status: 404, body: {} });
  expect(printed).toHaveBeenLastCalledWith(
    '[API][ERR][walletCore] GET https://api/wallet-app/v1/wallets -> 404',
    '',
    'body=[log body hidden]',
  );
  logApiResponse({ ...messages, status: 200, body: 'x'.repeat(20_000) });
  expect(printed).toHaveBeenLastCalledWith(
    expect.stringContaining('[API][RES]'),
    '',
    `body=${'x'.repeat(16_000)}... [truncated 4000 chars]`,
  );
});

test('endless data comes to an end', () => {
  const loop: Record<string, unknown> = { name: 'loop' };
  loop.self = loop;
  expect(redactSensitiveData(loop)).toEqual({ name: 'loop', self: '[circular]' });
  // Ten wrappers around an empty object: depths 0 to 8 are copied, which gives nine "inner" keys,
  // and the object at depth 9 is replaced.
  const deep = Array.from({ length: 10 }).reduce<object>((inner) => ({ inner }), {});
  expect(JSON.stringify(redactSensitiveData(deep))).toBe(
    `${'{"inner":'.repeat(9)}"[max-depth]"${'}'.repeat(9)}`,
  );
});

test('the console falls silent in production only', () => {
  // The preview channel would keep logging on even in production.
  resetAppInfo();
  const log = jest.fn();
  // Silencing overwrites the methods for good, so the test hands in an object of its own.
  const target = { debug: log, error: log, info: log, log, warn: log };
  configureRuntimeConsole('dev', target);
  target.log('heard');
  configureRuntimeConsole('production', target);
  target.log('unheard');
  target.error('unheard');
  expect(log.mock.calls).toEqual([['heard']]);
});

test('a report names the first step that failed', () => {
  const error = new Error('lost');
  annotateErrorStep(error, 'reload_cache');
  // The error travels outwards, so this later note comes from further away and must not replace
  // the first.
  annotateErrorStep(error, 'startup');
  annotateErrorStep('no error', 'startup');
  const meta = { module: 'wallet' };
  expect(buildWalletErrorMeta(error, meta)).toEqual({ module: 'wallet', step: 'reload_cache' });
  // The report's meta is a copy; the caller's object stays as it was.
  expect(meta).toEqual({ module: 'wallet' });
});
