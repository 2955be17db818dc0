import type { MessageKey } from '@/ui/i18n/messageKeys';
import { readSignedText } from '../requests/signedText';
import {
  listTypedDataFields,
  readTypedDataRequest,
  type TypedDataField,
} from '../requests/typedData';
import type { ConfirmationRequest } from './confirmationRequest';

export interface SignatureDescription {
  proof: MessageKey;
  text: string | null;
  fields: readonly TypedDataField[];
}

/** Marks that turn the reading direction can make a text say something else than what is signed. */
const DIRECTION_MARKS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/** What a signature will stand for, read as the signer reads it. */
export function describeSignatureRequest(request: ConfirmationRequest): SignatureDescription {
  const { method, params, network, formattedDetails } = request;
  if (method.startsWith('eth_signTypedData')) {
    const { data } = readTypedDataRequest(method, params, network);
    const isPermit = data.primaryType.toLowerCase().includes('permit');
    const fields = listTypedDataFields(data).map(({ name, value }) => ({
      name: showMarks(name),
      value: showMarks(value),
    }));
    const proof = isPermit ? 'permit' : 'typedSignature';
    return { proof: `browser.securityLocal.${proof}`, text: null, fields };
  }
  const text = formattedDetails ?? readSignedText(method, params).text;
  return { proof: 'browser.signatureProof', text: showMarks(text), fields: [] };
}

function showMarks(text: string): string {
  return text.replace(DIRECTION_MARKS, (mark) => `\\u${mark.charCodeAt(0).toString(16)}`);
}
