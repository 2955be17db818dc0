import { boxRequestId, serializeBoxOperation, ticketBoxNo } from '../shared/boxValues';
import { createIntentStore } from '../shared/createIntentStore';
import type { BoxTransferIntent } from './boxTransferRecords';
import { parseBoxTransferIntent } from './parseBoxTransfer';

const openings = createIntentStore<string>({
  name: 'box opening',
  prefix: 'zant.ticket.box-open.v1:',
  parse: boxRequestId,
  toText: boxRequestId,
});

/**
 * What somebody has asked for with one of their boxes and doesn't know the outcome of. While there is
 * the one intent, the other must not be made: a box that is on its way to somebody isn't opened.
 */
export function boxIntents(owner: string, boxNo: string) {
  const ending = `:${ticketBoxNo(boxNo)}`;
  const transfers = createIntentStore<BoxTransferIntent>({
    name: 'box transfer',
    prefix: 'zant.ticket.box-transfer.v1:',
    parse: (text) => parseBoxTransferIntent(JSON.parse(text), boxNo),
    toText: JSON.stringify,
  });
  return {
    /** The id of the request that shall open the box. */
    opening: openings(owner, ending),
    transfer: transfers(owner, ending),
    /** Shared by all that is done with the box. */
    inTurn: serializeBoxOperation(JSON.stringify([owner, boxNo])),
  };
}
