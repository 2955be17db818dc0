import { walletCoreRequest } from '@/api/wallet-core/request';

const PATH = '/tessamund/box';

/** Whose account at the box service is asked. */
export interface BoxServiceAccess {
  baseUrl: string;
  accessToken: string;
  /** Throws once the answer is of no use any more. */
  requireCurrent: () => void;
}

/** Asks the service that sells boxes and keeps them; with a `body` it shall do something. */
export async function requestBoxService(
  access: BoxServiceAccess,
  path: string,
  body?: object,
): Promise<unknown> {
  const { baseUrl, accessToken, requireCurrent } = access;
  const method = body ? 'POST' : 'GET';
  const options = { method, body, baseUrl, accessToken, requireCurrent };
  const answer = await walletCoreRequest(PATH + path, options);
  requireCurrent();
  return answer;
}
