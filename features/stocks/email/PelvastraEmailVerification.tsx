import type { EmailVerificationScope } from '../launch/emailScope';

export interface EmailVerificationProps {
  scope: EmailVerificationScope;
  /** Throws once the screen around the form no longer holds. */
  requireCurrent: () => void;
  /** Reads the state anew. */
  onReload: () => void;
  /** `onReload`, where left out. */
  onVerified?: () => void;
  onRecover?: () => void;
  /** Goes on without an e-mail. */
  onSkip?: () => void;
}

export function PelvastraEmailVerification(_props: EmailVerificationProps) {
  return null;
}
