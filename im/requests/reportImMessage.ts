import { type ImRecord, toRecord } from './answers';
import { imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';

const MAX_CHARACTERS = 1000;

export type ImMessageReport = {
  readonly messageUId: string;
  readonly senderUserId: string;
  readonly content: string;
  readonly reason: 'spam' | 'scam' | 'abuse' | 'other';
} & (
  | { readonly conversationType: 'PRIVATE'; readonly targetUserId: string }
  | { readonly conversationType: 'GROUP'; readonly groupId: string }
);

/** Gives the `caseId` under which the report is looked into. */
export async function reportImMessage(report: ImMessageReport): Promise<ImRecord> {
  // By characters, so that none is cut in two.
  const content = Array.from(report.content).slice(0, MAX_CHARACTERS).join('');
  const options = { method: 'POST', json: { ...report, content } };
  return toRecord(await imRequest(`${IM_ROOT}/report`, options));
}
