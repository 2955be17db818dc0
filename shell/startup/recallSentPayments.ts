import { captureError } from '@/api/log/captureError';
import { keyValue } from '@/platform/key-value/keyValue';

/** Lies beside the memory that is filled, and is lost with it. */
const RECALLED_KEY = 'zant.evm.sent.recalled.v1';

/**
 * The memory of sent payments begins empty after an update from a version without it, and where the
 * preferences were lost. The first start then fills it from what else the phone keeps; never fails.
 */
export async function recallSentPayments(): Promise<void> {
  try {
    if (keyValue.get(RECALLED_KEY) !== null) return;
    const { noteEarlierPayments } = await import('@/payments/sent/noteEarlierPayments');
    await noteEarlierPayments();
    keyValue.set(RECALLED_KEY, '1');
  } catch (error) {
    captureError(error, { operation: 'recall_sent_payments' });
  }
}
