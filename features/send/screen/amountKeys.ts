export type AmountKey = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '.';

/** The amount after one more key of the keypad. */
export function appendAmountKey(amount: string, key: AmountKey): string {
  if (key === '.') return amount.includes('.') ? amount : `${amount || '0'}.`;
  return amount === '0' ? key : amount + key;
}
