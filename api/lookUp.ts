/** For keys from outside, such as codes and names: "constructor" is an entry of no table. */
export function lookUp<Value>(
  table: Readonly<Partial<Record<string, Value>>>,
  key: string,
): Value | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}
