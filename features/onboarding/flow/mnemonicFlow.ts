export interface MnemonicFlow {
  id: number;
  walletId: string;
  words: readonly string[];
}

let lastId = 0;
let current: MnemonicFlow | null = null;

/** The phrase on its way from the backup screen to the quiz: in memory, never in a route. */
export function setWalletOnboardingMnemonicFlow(walletId: string, words: readonly string[]): void {
  lastId += 1;
  current = { id: lastId, walletId, words: [...words] };
}

export function getWalletOnboardingMnemonicFlow(): MnemonicFlow | null {
  return current && { ...current, words: [...current.words] };
}

/** With an id, leaves alone what a newer backup has put there. */
export function clearWalletOnboardingMnemonicFlow(id?: number): void {
  if (id === undefined || id === current?.id) current = null;
}
