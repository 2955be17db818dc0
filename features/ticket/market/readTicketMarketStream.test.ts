/*
 * Runs the stream reader against a replaced HTTP handler, with event text built by hand. Since the
 * reader never returns normally, each test expects a rejection, and snapshots are observed through
 * the revisions collected on the way. The cases cover the order of revisions, refused responses
 * and a connection without any bytes.
 */
import { setHttpHandler } from '@/platform/http/http.node';
import { readTicketMarketStream } from './readTicketMarketStream';

const asOf = '2026-05-06T08:00:00Z';
const market = {
  ...{ symbol: 'TICKET/USDT', session: 'open', serverTime: asOf, nextOpenAt: null },
  ...{ asOf, quote: null, book: null },
};
const candles = { interval: '15m', timeZone: 'Asia/Shanghai', asOf, items: [] };
/**
 * The revision is untyped so that a case can send it as a number, which the reader must refuse.
 */
const event = (revision: unknown, name = 'snapshot') =>
  `event: ${name}\ndata: ${JSON.stringify({ revision, candles, market })}\n\n`;

const streamHeaders = { 'content-type': 'text/event-stream; charset=utf-8' };
const stream = (body: BodyInit) => new Response(body, { headers: streamHeaders });

async function read(response: Response | Promise<Response>, revisions: string[] = []) {
  setHttpHandler(() => response);
  return readTicketMarketStream({
    baseUrl: 'https://api.example',
    accessToken: 'a',
    interval: '15m',
    signal: new AbortController().signal,
    onSnapshot: ({ revision }) => revisions.push(revision),
  });
}

test('events are handed on until the market would go back', async () => {
  const revisions: string[] = [];
  // The comment and the event named "other" are passed over. The second 10 is handed on, because
  // an equal revision is no step back, and the final 9 ends the reading. Going from 9 to 10 shows
  // that revisions compare as numbers, not as text.
  const text = `: hello\n\n${event('9', 'other')}${event('9')}${event('10')}${event('10')}${event('9')}`;
  await expect(read(stream(text), revisions)).rejects.toThrow(
    'Ticket market revision moved backwards',
  );
  expect(revisions).toEqual(['9', '10', '10']);
});

// 140,000 characters without a line end exceed the reader's buffer of 131,072. The last two cases
// lack the event-stream content type: one body is not JSON and gets the fallback message, the
// other supplies its own.
test.each([
  ['Ticket stream closed', stream('')],
  ['Ticket market snapshot unavailable', stream(event('1', 'error'))],
  ['Invalid Ticket market revision', stream(event(1))],
  ['exceeded max buffer size', stream(`data: ${'x'.repeat(140_000)}`)],
  ['HTTP 401', new Response(null, { status: 401 })],
  ['Invalid Ticket stream response', new Response('<html>')],
  ['Log in', Response.json({ error: { code: 50000, message: 'Log in' } })],
])('"%s"', async (message, response) => {
  await expect(read(response)).rejects.toThrow(message);
});

test('a line that stays silent is given up', async () => {
  // The fake clock must be in place before the read, which starts its timer at once. The
  // expectation is also attached before the clock moves, so the rejection does not go unhandled.
  jest.useFakeTimers();
  const reading = expect(read(new Promise(() => {}))).rejects.toThrow('Ticket stream aborted');
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  await reading;
});
