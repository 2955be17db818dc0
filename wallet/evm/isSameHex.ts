/** Whether two EVM addresses or hashes are one: they may differ in their letter case. */
export function isSameHex(one: unknown, other: unknown): boolean {
  return (
    typeof one === 'string' &&
    typeof other === 'string' &&
    one.toLowerCase() === other.toLowerCase()
  );
}
