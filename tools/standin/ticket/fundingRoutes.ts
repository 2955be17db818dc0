/*
 * Maps method-and-path keys to handlers that pass the caller's account to the USDT funding and
 * shape what comes back. Routes on a single request first look it up with `funding.get(account,
 * number)`, the number being the "*" of the path, and hand the result to the preflight or the
 * binding. Transfers leave as transfer records, while the preview, pending, replacement and
 * preflight answers go out just as the funding gives them.
 */
import { parseJson, type StandinRequest } from '../http';
import type { AccountRoute } from './marketRoutes';
import { pageOf } from './orderRecords';
import { toTransferRecord } from './transferRecords';
import type { UsdtFunding } from './UsdtFunding';

/** What the owner of a funds account may ask of the USDT funding. */
export function createFundingRoutes(funding: UsdtFunding): Record<string, AccountRoute> {
  const bodyOf = (request: StandinRequest) => parseJson(request.body);
  return {
    'GET /usdt-funding': (account) => funding.preview(account),
    'GET /usdt-funding/records': (account, { query }) =>
      pageOf(query, funding.listOf(account), toTransferRecord),
    'GET /usdt-funding/pending': (account) => funding.pendingOf(account),
    'POST /usdt-funding/replacements': (account, request) =>
      funding.replace(account, bodyOf(request)),

    'POST /usdt-funding/requests': (account, request) =>
      toTransferRecord(funding.create(account, bodyOf(request))),
    'GET /usdt-funding/requests/*': (account, _request, number) =>
      toTransferRecord(funding.get(account, number)),
    'POST /usdt-funding/requests/*/preflight': (account, request, number) =>
      funding.preflight(funding.get(account, number), bodyOf(request)),
    'POST /usdt-funding/requests/*/bind-tx': (account, request, number) =>
      toTransferRecord(funding.bind(funding.get(account, number), bodyOf(request))),
  };
}
