/*
 * Maps the requests of the box service to the sale, which handles orders and payments, and to the
 * boxes, which are opened and passed on. A handler gets the account that asks, the request and the
 * part of the path that a `*` stands for, and returns a plain record. Orders and boxes are looked
 * up together with the account, and refusals are thrown.
 */
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type StandinRequest } from '../http';
import { refusal } from '../wallet-core/envelope';
import type { BoxSale } from './BoxSale';
import { boxPageOf, toBoxRecord, toBoxTransferRecord, toPurchaseRecord } from './boxRecords';
import type { AccountRoute } from './marketRoutes';
import { readTexts } from './orderRequests';
import type { TicketAccounts } from './TicketAccounts';
import { FRIEND, type TicketBoxes } from './TicketBoxes';
import { toTicketTime } from './ticketTime';

/**
 * Orders in these states count as history; those in other states are still under way.
 */
const TERMINAL = ['completed', 'failed', 'refunded'];

type BoxParts = {
  conditions: Conditions;
  accounts: TicketAccounts;
  sale: BoxSale;
  boxes: TicketBoxes;
};

/** What the owner of a funds account may ask of the box service. */
export function createBoxRoutes(parts: BoxParts): Record<string, AccountRoute> {
  const { conditions, accounts, sale, boxes } = parts;
  const bodyOf = (request: StandinRequest) => parseJson(request.body);
  // The friend's account is opened on demand, so it can be a recipient at first use. Other
  // addresses must match an existing account exactly, letter case included, or the answer is null.
  const findAccount = (address: string) =>
    address === FRIEND
      ? accounts.open(FRIEND)
      : (accounts.list().find((account) => account.address === address) ?? null);
  /** The order that a request's body names. */
  const orderIn: (...input: Parameters<AccountRoute>) => ReturnType<BoxSale['get']> = (
    account,
    request,
  ) => {
    // A body that isn't a record still reaches sale.get(), which then decides about the missing
    // number.
    const body = bodyOf(request);
    return sale.get(account, isRecord(body) ? body.orderNo : '');
  };

  // Handlers written with `...asked` pass all their arguments on to orderIn(), and asked[1] is the
  // request, whose body is parsed a second time for the details.
  return {
    'GET /catalog': () => sale.catalog(),
    'GET /orders': (account, { query }) => {
      // `history` selects the finished orders and `all` leaves none out; any other view selects
      // the unfinished ones.
      const view = query.get('view') ?? 'all';
      const fitting = sale
        .listOf(account)
        .filter(
          ({ status }) => view === 'all' || TERMINAL.includes(status) === (view === 'history'),
        );
      // The filter runs before paging, so `total` counts the fitting orders and not all that the
      // account has.
      return { view, ...boxPageOf(query, fitting, toPurchaseRecord, conditions.now()) };
    },
    'POST /orders': (account, request) => toPurchaseRecord(sale.create(account, bodyOf(request))),
    'GET /orders/payment-pending': (account) => sale.pendingOf(account),
    'POST /orders/replacements': (account, request) => sale.replace(account, bodyOf(request)),
    'POST /orders/preflight': (...asked) => sale.preflight(orderIn(...asked), bodyOf(asked[1])),
    'POST /orders/bind-tx': (...asked) =>
      toPurchaseRecord(sale.bind(orderIn(...asked), bodyOf(asked[1]))),
    'POST /orders/release-reservation': (...asked) =>
      toPurchaseRecord(sale.release(orderIn(...asked))),
    'GET /orders/*': (account, _request, number) => toPurchaseRecord(sale.get(account, number)),
    'GET /order-requests/*': (account, _request, requestId) => {
      // An unknown request is an answer and not an error: `found` is false and `order` stays null,
      // so a client can learn whether its purchase arrived before it tries again.
      const order = sale.findByRequest(account, requestId);
      return { found: order !== null, order: order && toPurchaseRecord(order) };
    },

    'GET /units': (account, { query }) => {
      const status = query.get('status') ?? '';
      // `sealed` keeps the boxes without an opening time, and another given status keeps the
      // opened ones. With no status in the query, all boxes fit.
      const isFitting = ({ openedAt }: { openedAt: number | null }) =>
        status === '' || (openedAt === null) === (status === 'sealed');
      const fitting = boxes.listOf(account).filter(isFitting);
      const page = boxPageOf(query, fitting, toBoxRecord, conditions.now());
      return { status, canOpenBox: true, ...page };
    },
    'GET /units/*': (account, _request, number) => {
      const box = boxes.get(account, number);
      return {
        box: toBoxRecord(box),
        canOpen: box.openedAt === null,
        openRequestId: box.openRequestId,
        serverTime: toTicketTime(conditions.now()),
      };
    },
    'POST /units/*/open': (account, request, number) => {
      boxes.open(boxes.get(account, number), bodyOf(request));
      return {};
    },
    'GET /units/*/transfer-preview': (account, { query }, number) => {
      const recipient = query.get('recipientAddress') ?? '';
      const preview = boxes.preview(boxes.get(account, number), recipient, findAccount);
      return { ...preview, serverTime: toTicketTime(conditions.now()) };
    },
    'POST /units/*/transfer': (account, request, number) => {
      const { requestId = '', recipientAddress = '' } = readTexts(bodyOf(request));
      // Lower case is needed because findAccount() compares exactly, while clients may send the
      // checksum spelling.
      const recipient = findAccount(recipientAddress.toLowerCase());
      // Checked before the transfer, so a box isn't given to nobody.
      if (!recipient) throw refusal('The recipient has no account');
      boxes.transfer(account, number, requestId, recipient);
      return {};
    },
    'GET /transfers': (account, { query }) =>
      boxPageOf(
        query,
        boxes.transfersOf(account),
        (item) => toBoxTransferRecord(item, account),
        conditions.now(),
      ),
    'GET /transfers/*': (account, _request, requestId) => {
      // Works like the lookup of order requests: null stays null and `found` tells the difference.
      const transfer = boxes.findTransfer(account, requestId);
      return {
        found: transfer !== null,
        transfer: transfer && toBoxTransferRecord(transfer, account),
      };
    },
  };
}
