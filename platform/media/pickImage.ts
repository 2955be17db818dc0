import { launchImageLibraryAsync } from 'expo-image-picker';

export async function pickImage(): Promise<string | null> {
  const result = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1 });
  return result.assets?.[0]?.uri ?? null;
}
