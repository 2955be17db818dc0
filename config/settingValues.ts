import { Network } from './network';

const TRUE_WORDS = ['1', 'true', 'yes', 'on'];
const FALSE_WORDS = ['0', 'false', 'no', 'off'];

/** Undefined for a text that says neither yes nor no. */
export function parseBoolEnv(text: string): boolean | undefined {
  const word = text.trim().toLowerCase();
  if (TRUE_WORDS.includes(word)) return true;
  return FALSE_WORDS.includes(word) ? false : undefined;
}

/** The known networks of a comma-separated list, each once; undefined when there are none. */
export function parseNetworkListEnv(text: string): Network[] | undefined {
  const names = new Set(text.split(',').map((name) => name.trim().toUpperCase()));
  const known = new Set<string>(Object.values(Network));
  const networks = [...names].filter((name): name is Network => known.has(name));
  return networks.length > 0 ? networks : undefined;
}
