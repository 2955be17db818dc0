import { scanFromURLAsync } from 'expo-camera';

/** Gives the texts of the QR codes in a picture, in the order they were found. */
export async function scanQrFromImage(uri: string): Promise<string[]> {
  const codes = await scanFromURLAsync(uri, ['qr']);
  return codes.map((code) => code.data);
}
