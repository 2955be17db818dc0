/**
 * Writes one line to standard output; without an argument, an empty one.
 */
export function print(line = ''): void {
  process.stdout.write(`${line}\n`);
}
