import type { DepositNetwork } from './depositRecords';
import { depositUnits } from './depositUnits';

/** From the smallest amount on that the service takes. */
export function isValidDepositAmount(
  amount: string,
  { decimals, minDepositAmount }: DepositNetwork,
): boolean {
  try {
    const minimum = depositUnits(minDepositAmount, decimals, { allowsZero: true });
    return depositUnits(amount, decimals) >= minimum;
  } catch {
    return false;
  }
}
