import type { PelvastraAuthorizationRequest } from '../session/types';

export interface OperationAuthorizationProps {
  request: PelvastraAuthorizationRequest;
  userId: string;
  baseUrl: string;
}

export function PelvastraOperationAuthorization(_props: OperationAuthorizationProps) {
  return null;
}
