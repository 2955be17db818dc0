/*
 * Puts the short paths of the live calls under LIVE_ROOT, sends them with imRequest and turns the
 * answers into records with toRecord. Reads carry their values in the query, changes carry them as
 * JSON. postLive and putLive only choose the method for sendLive, which is there for other methods
 * too, such as DELETE.
 */
import { type ImRecord, toRecord } from '../answers';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { IM_ROOT } from '../requestPath';

export const LIVE_ROOT = `${IM_ROOT}/live-rooms`;

type Query = ImRequestOptions['searchParams'];

/** Whoever shows an answer checks it. */
export async function getLive(path: string, searchParams?: Query): Promise<ImRecord> {
  return toRecord(await imRequest(`${LIVE_ROOT}/${path}`, { searchParams }));
}

export function postLive(path: string, json: ImRecord): Promise<ImRecord> {
  return sendLive('POST', path, json);
}

export function putLive(path: string, json: ImRecord): Promise<ImRecord> {
  return sendLive('PUT', path, json);
}

export async function sendLive(method: string, path: string, json: ImRecord): Promise<ImRecord> {
  return toRecord(await imRequest(`${LIVE_ROOT}/${path}`, { method, json }));
}
