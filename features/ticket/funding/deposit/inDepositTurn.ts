import { createQueue } from '@/platform/queue/createQueue';

/** One for all wallets and deposits: no two of them may take a nonce, sign or send at a time. */
export const inDepositTurn = createQueue();
