import { isRecord } from '@/api/isRecord';

/** Somebody's wish, or the host's invitation, to speak in a live room. */
export interface ImLiveMicRequest {
  readonly id: string | number;
  readonly roomId: string;
  readonly userId: string;
  /** "pending", "approved", "invited", "cancelled" or another word of the service. */
  readonly status: string;
  readonly createdAt: string;
  /** Told only where a host has locked or released the microphone. */
  readonly microphoneMuted: boolean | undefined;
}

/** Somebody with a seat in a live room. */
export interface ImLiveRoomHost {
  readonly userId: string;
  /** "host" or "cohost". */
  readonly role: string;
  readonly isPresenter: boolean | undefined;
  readonly microphoneMuted: boolean | undefined;
  readonly canChangeMicrophone: boolean | undefined;
  readonly canDisconnect: boolean | undefined;
}

/** Undefined for a record that names no request or nobody. */
export function parseImLiveMicRequest(record: unknown): ImLiveMicRequest | undefined {
  if (!isRecord(record)) return undefined;
  const { id } = record;
  const userId = textOf(record.userId);
  const isId = (typeof id === 'string' && id !== '') || Number.isSafeInteger(id);
  if (!isId || !userId) return undefined;
  return {
    id: id as string | number,
    roomId: textOf(record.roomId),
    userId,
    status: textOf(record.status),
    createdAt: textOf(record.createdAt),
    microphoneMuted: flagOf(record.microphoneMuted),
  };
}

export function parseImLiveRoomHost(record: unknown): ImLiveRoomHost | undefined {
  if (!isRecord(record)) return undefined;
  const userId = textOf(record.userId);
  if (!userId) return undefined;
  return {
    userId,
    role: textOf(record.role),
    isPresenter: flagOf(record.isPresenter),
    microphoneMuted: flagOf(record.microphoneMuted),
    canChangeMicrophone: flagOf(record.canChangeMicrophone),
    canDisconnect: flagOf(record.canDisconnect),
  };
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const flagOf = (value: unknown) => (typeof value === 'boolean' ? value : undefined);
