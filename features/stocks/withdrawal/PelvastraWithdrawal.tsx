import type { PelvastraWithdrawalRequest } from '../session/types';

export interface WithdrawalProps {
  request: PelvastraWithdrawalRequest;
  userId: string;
  baseUrl: string;
}

export function PelvastraWithdrawal(_props: WithdrawalProps) {
  return null;
}
