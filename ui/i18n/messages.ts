import { appRecoveryMessages } from './messages/appRecovery';
import { commonMessages } from './messages/common';
import { systemMessages } from './messages/systemMessages';
import { themeMessages } from './messages/theme';
import { updateModalMessages } from './messages/updateModal';
import { walletDialogMessages } from './messages/walletDialogs';

/** Every text of the app. A family of keys lives in its own file; it is registered here once. */
export const MESSAGES = {
  ...appRecoveryMessages,
  ...commonMessages,
  ...systemMessages,
  ...themeMessages,
  ...updateModalMessages,
  ...walletDialogMessages,
};

/** Counted texts come in rows "key_one" and "key_other" and are asked for as "key" with a `count`. */
type WithoutPlural<Key> = Key extends `${infer Base}_${'one' | 'other'}` ? Base : Key;

export type MessageKey = WithoutPlural<keyof typeof MESSAGES>;
