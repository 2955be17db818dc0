/*
 * Signs a fresh device in and returns functions that send requests in its name. The device key
 * first answers a challenge, which yields the access token and session id; after that, each call
 * of ask is signed with the same key. The sign-in must finish before anything else, since both the
 * headers and the proofs are made from its results.
 */
import { createHash, generateKeyPairSync, randomUUID, sign } from 'node:crypto';

export type Phone = Awaited<ReturnType<typeof signInPhone>>;

/** A phone with a key of its own, that asks the messaging service as the app does. */
export async function signInPhone(origin: string) {
  const { privateKey, publicKey } = generateKeyPairSync('ed25519');
  // Ed25519 hashes within the algorithm itself, so the digest is given as null.
  const signText = (text: string) =>
    sign(null, Buffer.from(text), privateKey).toString('base64url');
  const devicePublicKey = publicKey.export({ format: 'jwk' }).x ?? '';

  async function post(path: string, body: object) {
    const response = await fetch(origin + path, { method: 'POST', body: JSON.stringify(body) });
    return (await response.json()).data;
  }
  const { challenge } = await post('/wallet-app/v1/auth/challenge', { devicePublicKey });
  const login = { devicePublicKey, challenge, signature: signText(challenge) };
  const { accessToken, sessionId } = await post('/wallet-app/v1/auth/session', login);

  function prove(method: string, path: string, body: string): Record<string, string> {
    // A new time and nonce for each call make two proofs differ even for the same request.
    const [time, nonce] = [String(Date.now()), randomUUID()];
    // The hash covers the body exactly as sent, so it must be made from the very string given to
    // fetch. A request without a body hashes the empty string.
    const bodyHash = createHash('sha256').update(body).digest('hex');
    return {
      'x-zant-device-session': sessionId,
      'x-zant-device-time': time,
      'x-zant-device-nonce': nonce,
      'x-zant-device-signature': signText(
        [method, path, bodyHash, sessionId, time, nonce].join('\n'),
      ),
    };
  }

  const appHeaders = {
    authorization: `Bearer ${accessToken}`,
    'x-app-platform': 'android',
    'x-app-version': '2.6.0',
  };

  /** The answer's data, or its status and code when it was refused. Short paths are those of messages. */
  async function ask(asked: string, fields?: object, headers = {}) {
    const [method = '', rest = ''] = asked.split(' ');
    const path = rest.startsWith('/wallet-app/') ? rest : `/wallet-app/v2/im${rest}`;
    const body = fields && JSON.stringify(fields);
    // The caller's headers are spread last, so a test can replace a part of the proof or the app's
    // headers.
    const response = await fetch(origin + path, {
      method,
      body,
      headers: { ...appHeaders, ...prove(method, path, body ?? ''), ...headers },
    });
    const answer = await response.json();
    return answer.success ? answer.data : { status: response.status, code: answer.error.code };
  }

  /** A form goes without a proof. */
  async function upload(path: string, file: File) {
    // No content type is set by hand, because fetch has to add the form's boundary itself.
    const body = new FormData();
    body.append('file', file);
    const address = `${origin}/wallet-app/v2/im${path}`;
    const response = await fetch(address, { method: 'POST', body, headers: appHeaders });
    return (await response.json()).data;
  }

  // Already a signed request, so a phone is returned only after the session has been used once.
  const { userId } = await ask('GET /bootstrap');
  return { userId, ask, upload };
}
