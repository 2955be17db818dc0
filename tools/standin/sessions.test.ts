import { createHash, generateKeyPairSync, randomUUID, sign } from 'node:crypto';
import { type Standin, startStandin } from './startStandin';

type Signed = { path: string; body: string; time: number; nonce: string; sessionId: string };

let standin: Standin;
beforeAll(async () => {
  standin = await startStandin(0);
});
afterAll(() => standin.close());

async function post(path: string, body: string, headers: Record<string, string> = {}) {
  const response = await fetch(standin.origin + path, { method: 'POST', body, headers });
  // `code` is undefined when the reply carries no error, so a test can look at either field.
  const { data, error } = await response.json();
  return { data, code: error?.code };
}

type Grant = { accessToken: string; refreshToken: string; sessionId: string };

async function signIn() {
  const { privateKey, publicKey } = generateKeyPairSync('ed25519');
  // Ed25519 does its own hashing, so Node's `sign` takes null in place of a digest name.
  const signText = (text: string) =>
    sign(null, Buffer.from(text), privateKey).toString('base64url');
  // In a JWK, `x` is the bare 32-byte public key in base64url.
  const devicePublicKey = publicKey.export({ format: 'jwk' }).x;
  const start = await post('/wallet-app/v1/auth/challenge', JSON.stringify({ devicePublicKey }));
  const { challenge } = start.data;
  const login = { devicePublicKey, challenge, signature: signText(challenge) };
  const { data } = await post('/wallet-app/v1/auth/session', JSON.stringify(login));
  const grant: Grant = data;

  function headersFor({ path, body, time, nonce, sessionId }: Signed): Record<string, string> {
    // The proof covers a hash of the body's exact text, so the string that is signed must be the
    // very one that is sent, not a second serialisation.
    const bodyHash = createHash('sha256').update(body).digest('hex');
    return {
      authorization: `Bearer ${grant.accessToken}`,
      'x-zant-device-session': sessionId,
      'x-zant-device-time': String(time),
      'x-zant-device-nonce': nonce,
      'x-zant-device-signature': signText(
        ['POST', path, bodyHash, sessionId, time, nonce].join('\n'),
      ),
    };
  }
  // The authorization header still carries the access token of the first sign-in. What changes
  // from one refresh to the next is the refresh token in the body and the session id in the proof.
  async function refresh({ refreshToken, sessionId }: Grant): Promise<Grant> {
    const path = '/wallet-app/v1/auth/refresh';
    const body = JSON.stringify({ refreshToken });
    const proof = { path, body, time: Date.now(), nonce: randomUUID(), sessionId };
    return (await post(path, body, headersFor(proof))).data;
  }
  return { grant, headersFor, refresh };
}

const path = '/wallet-app/v1/wallets';
const body = JSON.stringify({ name: 'Mine', source: 'created', address: `0x${'a1'.repeat(20)}` });

test('a signed-in device registers its wallet, and the same request is refused again', async () => {
  const { grant, headersFor } = await signIn();
  const { sessionId } = grant;
  // Both posts use this one set of headers, nonce included, which makes the second an exact repeat
  // of the first.
  const headers = headersFor({ path, body, time: Date.now(), nonce: randomUUID(), sessionId });
  expect(await post(path, body, headers)).toMatchObject({ data: { name: 'Mine' } });
  expect(await post(path, body, headers)).toMatchObject({ code: 40001 });
});

test.each<[string, Partial<Signed>]>([
  ['another path', { path: '/wallet-app/v1/wallets/batch' }],
  ['another body', { body: '{}' }],
  ['another session', { sessionId: '123' }],
  ['another time', { time: Date.now() - 3_600_000 }],
])('a proof made for %s is refused', async (_, changes) => {
  const { grant, headersFor } = await signIn();
  const right = { path, body, time: Date.now(), nonce: randomUUID(), sessionId: grant.sessionId };
  // Only the proof takes the changes; the request goes out with the right path and body. For
  // "another body" the signature covers `{}` while the wallet's JSON is sent. A changed time or
  // session id also goes into the headers, so there the signature agrees with them and the value
  // itself has to be refused.
  expect(await post(path, body, headersFor({ ...right, ...changes }))).toMatchObject({
    code: 40001,
  });
});

test('a device cannot sign in with the signature of another', async () => {
  const { publicKey } = generateKeyPairSync('ed25519');
  const devicePublicKey = publicKey.export({ format: 'jwk' }).x;
  const start = await post('/wallet-app/v1/auth/challenge', JSON.stringify({ devicePublicKey }));
  const other = generateKeyPairSync('ed25519').privateKey;
  // The challenge is a real one for this device, so only the signing key is wrong.
  const { challenge } = start.data;
  const signature = sign(null, Buffer.from(challenge), other).toString('base64url');
  const login = JSON.stringify({ devicePublicKey, challenge, signature });
  expect(await post('/wallet-app/v1/auth/session', login)).toMatchObject({ code: 40001 });
});

test('faults hit as many requests as asked, then the real answers return', async () => {
  standin.faults.add({ path: '/app/*', status: 503, times: 1 });
  const ask = async () => (await fetch(`${standin.origin}/app/config`)).status;
  // The elements are awaited from left to right, so the first request uses up the single fault and
  // the second reaches the real route.
  expect([await ask(), await ask()]).toEqual([503, 200]);
});

test('a session keeps its id when it is refreshed, unless it was revoked', async () => {
  const { grant, refresh } = await signIn();
  const renewed = await refresh(grant);
  expect(renewed.sessionId).toBe(grant.sessionId);
  // The refresh token obtained before the revocation still works afterwards, but it leads to a new
  // session id, which the next refresh then keeps.
  standin.sessions.revoke();
  const revived = await refresh(renewed);
  expect(revived.sessionId).not.toBe(grant.sessionId);
  expect((await refresh(revived)).sessionId).toBe(revived.sessionId);
});
