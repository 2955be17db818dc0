import type { DappRequest } from '../rules/dappRequest';

/** What a page wants the selected account to sign. */
export interface ConfirmationRequest extends DappRequest {
  /** The site of the page that asks. The request ends with the stay there. */
  origin: string | null;
  /** What the signature is for, in the app's own words. */
  description?: string;
  /** Shown in place of the signed text. */
  formattedDetails?: string;
}

export type ConfirmationResult =
  | {
      success: true;
      privateKey: string;
      /** What was confirmed, with the fee that was shown. Nothing else may be signed. */
      params: readonly unknown[];
      /** The analysis that the user was shown. */
      securityRequestId: string | null;
    }
  /** Refused by the user, or by a change of the page or the selection. */
  | { success: false };

/** Never rejects. */
export type RequestConfirmation = (request: ConfirmationRequest) => Promise<ConfirmationResult>;
