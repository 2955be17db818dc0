let text: string | null = null;

/** Gives what the test has set. */
export async function readAssetText(_asset: number): Promise<string> {
  if (text === null) throw new Error('ASSET_UNAVAILABLE');
  return text;
}

export function setAssetText(next: string | null): void {
  text = next;
}
