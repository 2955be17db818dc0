import { randomUUID } from 'node:crypto';
import type { StandinReply } from '../http';

export const ApiCode = {
  permission: 40001,
  missing: 40004,
  refused: 40005,
  loginExpired: 50000,
  sessionEnded: 50001,
} as const;

export class ApiRefusal extends Error {
  constructor(
    readonly status: number,
    readonly code: number,
    message: string,
    /** What the answer tells beside the error. */
    readonly data?: object,
  ) {
    super(message);
  }
}

export function successReply(data: unknown): StandinReply {
  return { status: 200, body: { success: true, data, requestId: randomUUID() } };
}

export function refusalReply({ status, code, message, data }: ApiRefusal): StandinReply {
  return {
    status,
    body: { success: false, error: { code, message }, data, requestId: randomUUID() },
  };
}

export function invalidRequest(message: string): ApiRefusal {
  return new ApiRefusal(400, 400, message);
}

/** The service understood and said no; the message is for the user. */
export function refusal(message: string): ApiRefusal {
  return new ApiRefusal(400, ApiCode.refused, message);
}
