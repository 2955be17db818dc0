import { clipboard } from '@/platform/clipboard/clipboard';

const DENIAL = /permission|securityexception|denied|clipboard_not_written/i;

/**
 * Some phones keep apps from the clipboard without a word, so that what was written is read again. Throws when
 * something else is wrong.
 */
export async function writeClipboardText(text: string): Promise<'written' | 'permission'> {
  try {
    await clipboard.write(text);
  } catch (error) {
    if (isDenial(error)) return 'permission';
    throw error;
  }
  try {
    return (await clipboard.read()) === text ? 'written' : 'permission';
  } catch (error) {
    return isDenial(error) ? 'permission' : 'written';
  }
}

function isDenial(error: unknown): boolean {
  return DENIAL.test(error instanceof Error ? `${error.name} ${error.message}` : String(error));
}
