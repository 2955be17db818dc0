import * as balances from './balances';
import * as client from './client';
import * as confirmation from './confirmation';
import * as estimates from './estimates';
import * as keys from './keys';
import * as metadata from './metadata';
import * as mints from './mints';
import * as transfer from './transfer';

/** Everything that callers reach through `loadSolanaChain`. */
export const solanaChain = {
  ...balances,
  ...client,
  ...confirmation,
  ...estimates,
  ...keys,
  ...metadata,
  ...mints,
  ...transfer,
};
