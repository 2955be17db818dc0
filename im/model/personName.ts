/** Whatever tells of somebody. */
type Person =
  Readonly<Record<string, unknown>> | { readonly nickname?: unknown; readonly name?: unknown };

/** What people call themselves; empty for somebody of whom no name is known. */
export function personName(person: Person | undefined): string {
  return textOf(person?.nickname) || textOf(person?.name);
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
