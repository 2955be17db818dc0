/*
 * Keeps one market connection open and hands each valid snapshot to the caller's callback. Bytes
 * are decoded, cut into events by the parser and checked by an event reader that remembers the
 * last revision of this connection. Callback errors, bad data, silence, a caller's abort and the
 * server's closing all leave through the same catch and finally. Reconnecting is left to the
 * caller, and each new call starts with a fresh revision and timer.
 */
import { createParser, type EventSourceMessage } from 'eventsource-parser';
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { httpFetch } from '@/platform/http/http';
import type { TicketCandleHistory, TicketCandleInterval } from '../shared/candles';
import { parseTicketSnapshot, type TicketSnapshot } from '../ticketSnapshot';
import { parseTicketCandles } from './parseTicketCandles';
import { TICKET_MARKET_PATH } from './ticketMarketClient';

const MAX_SILENCE_MS = 30_000;
const MAX_BUFFER = 131_072;
/**
 * Twenty digits go beyond what a number holds exactly, hence the BigInt comparison further down.
 */
const REVISION = /^\d{1,20}$/;

export interface TicketStreamUpdate {
  revision: string;
  candles: TicketCandleHistory;
  market: TicketSnapshot;
}

interface TicketStreamOptions {
  baseUrl: string;
  accessToken: string;
  interval: TicketCandleInterval;
  signal: AbortSignal;
  onSnapshot: (update: TicketStreamUpdate) => void;
}

/** Follows the market until something ends it: always a failure, "Ticket stream closed" at best. */
export async function readTicketMarketStream(options: TicketStreamOptions): Promise<never> {
  const ending = new AbortController();
  // Either the caller or the silence timer can end the request, and the rest of the function need
  // not tell them apart.
  const signal = AbortSignal.any([options.signal, ending.signal]);
  const waitForBytes = () => setTimeout(() => ending.abort(), MAX_SILENCE_MS);
  const requireOpen = () => {
    if (signal.aborted) throw new Error('Ticket stream aborted');
  };
  // Started before the request, so waiting for the response headers counts as silence too.
  let silence = waitForBytes();
  try {
    requireOpen();
    const reader = (await openStream(options, signal)).getReader();
    const decoder = new TextDecoder();
    const readEvent = createEventReader(options);
    const parser = createParser({
      maxBufferSize: MAX_BUFFER,
      // One chunk can hold several events, and the callback may abort in between; the check stops
      // the remaining ones from being handed on.
      onEvent: (event) => {
        requireOpen();
        readEvent(event);
      },
      // The parser reports errors through this callback; throwing carries them out of `feed` and
      // ends the stream.
      onError: (error) => {
        throw error;
      },
    });
    while (true) {
      const { done, value } = await reader.read();
      // Comes before the `done` check so that a read which finishes after an abort is reported as
      // aborted and not as closed.
      requireOpen();
      if (done) throw new Error('Ticket stream closed');
      // Any bytes restart the wait, even a comment or half an event, so a server can keep a quiet
      // market alive with comments.
      clearTimeout(silence);
      silence = waitForBytes();
      // With `stream` set, a character split between two chunks is held back until its remaining
      // bytes arrive.
      parser.feed(decoder.decode(value, { stream: true }));
    }
  } catch (error) {
    // An abort can surface as various errors; they become one message, with the original as cause.
    // This has to be decided before the finally block, whose own abort would make every failure
    // look like one.
    throw signal.aborted ? new Error('Ticket stream aborted', { cause: error }) : error;
  } finally {
    clearTimeout(silence);
    // Frees the connection, whatever ended the reading.
    ending.abort();
  }
}

async function openStream(
  { baseUrl, accessToken, interval }: TicketStreamOptions,
  signal: AbortSignal,
): Promise<ReadableStream<Uint8Array>> {
  const response = await httpFetch(`${baseUrl}${TICKET_MARKET_PATH}stream?interval=${interval}`, {
    headers: { Authorization: `Bearer ${accessToken}`, Accept: 'text/event-stream' },
    redirect: 'error',
    credentials: 'omit',
    signal,
  });
  if (!response.ok) throw new WalletCoreApiError(response.status, `HTTP ${response.status}`);
  // A prefix is compared because a charset may follow. A successful status with another content
  // type is taken for an error answer in JSON; if it cannot be parsed, null leads to the fallback
  // code and message.
  if (!response.headers.get('content-type')?.startsWith('text/event-stream')) {
    throw toApiError(await response.json().catch(() => null));
  }
  if (!response.body) throw new Error('Ticket streaming response unavailable');
  return response.body;
}

function toApiError(body: unknown): WalletCoreApiError {
  const error = isRecord(body) && isRecord(body.error) ? body.error : {};
  return new WalletCoreApiError(
    typeof error.code === 'number' ? error.code : -1,
    typeof error.message === 'string' ? error.message : 'Invalid Ticket stream response',
  );
}

/** Takes the events of one connection, in which the market never goes back. */
function createEventReader({ interval, onSnapshot }: TicketStreamOptions) {
  // Zero lets any first revision pass.
  let lastRevision = 0n;
  return ({ event, data }: EventSourceMessage) => {
    if (event === 'error') throw new Error('Ticket market snapshot unavailable');
    // Other event names are skipped before their data is parsed, so their content cannot end the
    // stream.
    if (event !== 'snapshot') return;
    const record = parseJson(data);
    const revision = isRecord(record) ? record.revision : null;
    if (!isRecord(record) || typeof revision !== 'string' || !REVISION.test(revision)) {
      throw new Error('Invalid Ticket market revision');
    }
    // As text, "10" would sort before "9". Equal revisions pass and are handed on again.
    if (BigInt(revision) < lastRevision) {
      throw new Error('Ticket market revision moved backwards');
    }
    const candles = parseTicketCandles(record.candles, interval);
    const market = parseTicketSnapshot(record.market);
    // Set once both parts have parsed and before the callback runs.
    lastRevision = BigInt(revision);
    onSnapshot({ revision, candles, market });
  };
}
