const pictures = new Map<string, string[]>();

export const scanQrFromImage = async (uri: string): Promise<string[]> => pictures.get(uri) ?? [];

/** Says which codes the picture at an address shows. */
export function setImageCodes(uri: string, codes: string[]): void {
  pictures.set(uri, codes);
}
