/*
 * Merges a set of message tables into one object and derives a key type from it. These are
 * ordinary imports, so loading this module loads each table listed, unlike the type-only union in
 * messageKeys.ts. The spreads run from top to bottom: if two tables hold the same key, the later
 * one wins and the compiler does not complain, so keys have to be unique across tables. A new
 * table takes effect here only when it is both imported and spread.
 */
import { appRecoveryMessages } from './messages/appRecovery';
import { assetHomeMessages } from './messages/assetHome';
import { browserSheetsMessages } from './messages/browserSheets';
import { commonMessages } from './messages/common';
import { marketMessages } from './messages/market';
import { networkSelectionMessages } from './messages/networkSelection';
import { networkSheetsMessages } from './messages/networkSheets';
import { onboardingMessages } from './messages/onboarding';
import { passcodeMessages } from './messages/passcode';
import { placeholdersMessages } from './messages/placeholders';
import { platformPanelMessages } from './messages/platformPanel';
import { receiveMessages } from './messages/receive';
import { rowsMessages } from './messages/rows';
import { scanMessages } from './messages/scan';
import { securityUpgradeMessages } from './messages/securityUpgrade';
import { stackMessages } from './messages/stack';
import { startupMessages } from './messages/startup';
import { systemMessages } from './messages/systemMessages';
import { tabsMessages } from './messages/tabs';
import { themeMessages } from './messages/theme';
import { tokensMessages } from './messages/tokens';
import { transferSheetMessages } from './messages/transferSheet';
import { updateModalMessages } from './messages/updateModal';
import { walletBackupMessages } from './messages/walletBackup';
import { walletDialogMessages } from './messages/walletDialogs';
import { walletManagementMessages } from './messages/walletManagement';
import { walletSessionMessages } from './messages/walletSession';
import { walletSheetsMessages } from './messages/walletSheets';

/** Every text of the app. A family of keys lives in its own file; it is registered here once. */
export const MESSAGES = {
  ...scanMessages,
  ...rowsMessages,
  ...marketMessages,
  ...placeholdersMessages,
  ...browserSheetsMessages,
  ...transferSheetMessages,
  ...walletSheetsMessages,
  ...networkSheetsMessages,
  ...stackMessages,
  ...tabsMessages,
  ...tokensMessages,
  ...platformPanelMessages,
  ...receiveMessages,
  ...assetHomeMessages,
  ...securityUpgradeMessages,
  ...walletManagementMessages,
  ...walletBackupMessages,
  ...onboardingMessages,
  ...passcodeMessages,
  ...appRecoveryMessages,
  ...commonMessages,
  ...startupMessages,
  ...networkSelectionMessages,
  ...systemMessages,
  ...themeMessages,
  ...updateModalMessages,
  ...walletDialogMessages,
  ...walletSessionMessages,
};

/** Counted texts come in rows "key_one" and "key_other" and are asked for as "key" with a `count`. */
type WithoutPlural<Key> = Key extends `${infer Base}_${'one' | 'other'}` ? Base : Key;

/**
 * Plain `keyof` is enough here because the spreads make one object type that holds all the keys,
 * not a union of tables. Counted rows are folded as in messageKeys.ts: "x_one" and "x_other" are
 * offered as "x". MESSAGES itself keeps the suffixed names, so a MessageKey for a counted text
 * cannot be used to index it directly; i18next picks the row from `count`, in English "x_one" for
 * 1 and "x_other" for 5.
 */
export type MessageKey = WithoutPlural<keyof typeof MESSAGES>;
