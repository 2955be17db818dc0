import { useAccountSecurityController } from '../useAccountSecurityController';

/**
 * A page loads its lists whenever this changes: when it opens, and once they were emptied. Null while
 * the account is unknown, as lists aren't shown then.
 */
export function useListRound(): number | null {
  const { overview, listRound } = useAccountSecurityController();
  return overview ? listRound : null;
}
