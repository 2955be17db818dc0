/*
 * Holds the help texts for importing a wallet as message keys, one entry per import mode. Each
 * entry has a title, sections in reading order and a closing warning; the mode that covers both
 * ways also explains how to choose.
 */
import type { MessageKey } from '../i18n/messageKeys';

export type ImportHelpMode = 'both' | 'mnemonic' | 'privateKey';

interface ImportHelp {
  title: MessageKey;
  sections: readonly { heading: MessageKey; body: MessageKey }[];
  /** How to choose between the two. */
  choice?: { heading: MessageKey; bullets: readonly MessageKey[] };
  warning: MessageKey;
}

/**
 * The Record type requires an entry for each mode. Only "both" sets choice, so a reader of this
 * table has to handle its absence.
 */
export const IMPORT_HELP: Readonly<Record<ImportHelpMode, ImportHelp>> = {
  both: {
    title: 'wallet.helpImportTitle',
    sections: [
      { heading: 'wallet.helpImportMnemonicHeading', body: 'wallet.helpImportMnemonicBody' },
      { heading: 'wallet.helpImportPrivateKeyHeading', body: 'wallet.helpImportPrivateKeyBody' },
    ],
    choice: {
      heading: 'wallet.helpImportChooseHeading',
      bullets: [
        'wallet.helpImportChooseBullet1',
        'wallet.helpImportChooseBullet2',
        'wallet.helpImportChooseBullet3',
      ],
    },
    warning: 'wallet.helpImportWarning',
  },
  mnemonic: {
    title: 'wallet.helpMnemonicTitle',
    sections: [{ heading: 'wallet.helpMnemonicHeading', body: 'wallet.helpMnemonicBody' }],
    warning: 'wallet.helpMnemonicWarning',
  },
  privateKey: {
    title: 'wallet.helpPrivateKeyTitle',
    sections: [{ heading: 'wallet.helpPrivateKeyHeading', body: 'wallet.helpPrivateKeyBody' }],
    warning: 'wallet.helpPrivateKeyWarning',
  },
};
