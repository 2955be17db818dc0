import type { PelvastraDepositRequest } from '../session/types';

export interface DepositProps {
  request: PelvastraDepositRequest;
  userId: string;
  baseUrl: string;
}

export function PelvastraDeposit(_props: DepositProps) {
  return null;
}
