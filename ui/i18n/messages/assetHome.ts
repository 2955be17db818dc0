import { defineMessages } from '../defineMessages';

/** The asset home. */
export const assetHomeMessages = defineMessages({});
