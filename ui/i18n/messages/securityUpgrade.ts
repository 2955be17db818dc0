import { defineMessages } from '../defineMessages';

/** Moving old wallets to the new protection. */
export const securityUpgradeMessages = defineMessages({});
