import { defineMessages } from '../defineMessages';

/** Creating and importing wallets. */
export const onboardingMessages = defineMessages({});
