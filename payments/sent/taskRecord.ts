import type { Network } from '@/config/network';

export interface CheckTxStatusPayload {
  /** As the chain's client gave it when the transaction was sent. */
  txHash: string;
  network: Network;
  /** The security analysis that the user was shown. */
  securityRequestId?: string;
  /** For payments of orders, which are no activity of the user's own. */
  skipsActivityReport?: boolean;
  /** Already translated. */
  transferToast?: { successMessage: string; failureMessage?: string };
}

/** What each kind of background task is given. */
export interface TaskPayloads {
  checkTxStatus: CheckTxStatusPayload;
}

export type TaskMethod = keyof TaskPayloads;

export type TaskPriority = 'high' | 'medium' | 'low';

export interface TaskRecord<Method extends TaskMethod = TaskMethod> {
  /** Begins with the priority. */
  id: string;
  method: Method;
  params: TaskPayloads[Method];
  priority: TaskPriority;
  /** In milliseconds. */
  enqueueAt: number;
  /** A completed task is gone; a failed one is kept and never repeated. */
  status: 'pending' | 'in-progress' | 'failed';
  errorMessage?: string;
}
