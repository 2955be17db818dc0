import { defineMessages } from '../defineMessages';

/** Backing a wallet up and showing its secrets. */
export const walletBackupMessages = defineMessages({});
