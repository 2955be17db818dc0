/*
 * Answers HTTP requests in tests from a table of paths, in place of a server. The installed
 * handler reduces each request to a Call and looks up its path; a path with no entry gets a
 * success without data. Tests replace entries through on, learn from takePaths what was asked, and
 * use holdAnswer to stop a request midway.
 */
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';

export interface Call {
  method: string;
  /** With the query. */
  path: string;
  headers: Headers;
  body: string;
}

type Answer = (call: Call) => Response | Promise<Response>;

export function success(data?: unknown): Response {
  return Response.json({ success: true, data, requestId: 'request-1' });
}

/**
 * The status is 200 unless given, so by default only the body tells of the refusal.
 */
export function refusal(code: number, message = 'Refused', status = 200): Response {
  const body = { success: false, error: { code, message }, requestId: 'request-1' };
  return Response.json(body, { status });
}

/** A wallet-core API in memory. Each grant has its own tokens and session id, counted from 1. */
export function startBackend() {
  let grants = 0;
  // Session and refresh share this counter: a sign-in gives access-1, and a refresh after it gives
  // access-2 with session id 2.
  const grant = () => {
    grants += 1;
    return success({
      accessToken: `access-${grants}`,
      refreshToken: `refresh-${grants}`,
      accessTokenExpiresIn: 600,
      accountId: '70',
      deviceId: '80',
      sessionId: String(grants),
    });
  };
  const answers = new Map<string, Answer>([
    ['/wallet-app/v1/auth/challenge', () => success({ challenge: 'sign this' })],
    ['/wallet-app/v1/auth/session', grant],
    ['/wallet-app/v1/auth/refresh', grant],
  ]);

  setHttpHandler((url, init) => {
    const call = readCall(url, init);
    // The query is part of the key, so an entry for "/x" doesn't answer "/x?limit=5".
    const answer = answers.get(call.path) ?? (() => success());
    return answer(call);
  });

  return {
    grant,
    on: (path: string, answer: Answer) => answers.set(path, answer),
    /** The paths asked for since the last look, without the wallet-app root. */
    takePaths: () => {
      // splice empties the shared log in place, so the next look starts after these calls.
      const calls = httpRequests.splice(0);
      return calls.map(({ url, init }) => readCall(url, init).path.replace('/wallet-app/v1', ''));
    },
  };
}

function readCall(url: string, init: RequestInit): Call {
  const { pathname, search } = new URL(url);
  return {
    method: init.method ?? 'GET',
    path: pathname + search,
    headers: new Headers(init.headers),
    body: typeof init.body === 'string' ? init.body : '',
  };
}

/** An answer that comes when the test says so. */
export function holdAnswer(answer: Answer): {
  answer: Answer;
  arrived: Promise<void>;
  release: () => void;
} {
  // A promise runs its executor at once, so both real resolvers have replaced these before the
  // object below copies release.
  let release = () => {};
  let arrive = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const arrived = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  return {
    arrived,
    release,
    answer: async (call) => {
      // Tells the test that the request is here before waiting. A release that came earlier still
      // counts, since a resolved promise stays resolved.
      arrive();
      await released;
      return answer(call);
    },
  };
}
