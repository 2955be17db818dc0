import {
  CHINESE_COMMUNITY_GROUP_ID,
  ENGLISH_COMMUNITY_GROUP_ID,
  GROUP_LIFECYCLE_SWITCH,
} from './deployment';
import { parseBoolEnv } from './settingValues';

export {
  IM_MEDIA_CDN_HOST,
  IM_MEDIA_STORAGE_HOST,
  RETIRED_IM_USER_IDS,
  RETIRED_SOCIAL_UIDS,
  RETIRED_WALLET_ACCOUNT_IDS,
} from './deployment';

/** The mining service's official groups. */
export const MARUDO_COMMUNITY_GROUP_IDS = {
  zh: CHINESE_COMMUNITY_GROUP_ID,
  en: ENGLISH_COMMUNITY_GROUP_ID,
} as const;
/** Only in this group are messages bound to English. */
export const MARUDO_ENGLISH_COMMUNITY_GROUP_ID = MARUDO_COMMUNITY_GROUP_IDS.en;

/** Whether groups can be handed over and closed. */
export const GROUP_LIFECYCLE_ENABLED = parseBoolEnv(GROUP_LIFECYCLE_SWITCH) === true;
