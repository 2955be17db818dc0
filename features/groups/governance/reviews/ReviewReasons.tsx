/*
 * Turns each restriction code into a notice, in the given order, and draws nothing for an empty
 * list; the codes serve as React keys, so they have to differ within a list.
 */
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { useCodeText } from '../useCodeText';

/** Why not everything can be done. */
export function ReviewReasons({ reasons }: { reasons: readonly string[] }) {
  const codeText = useCodeText();
  return reasons.map((reason) => (
    <GovernanceNotice
      key={reason}
      message={codeText('imGovernance.errors.', reason, 'imGovernance.review.requirements')}
    />
  ));
}
