/*
 * Derives one union of text keys from the types of many message tables, so that a misspelt key
 * fails to compile wherever MessageKey is asked for. The table types are gathered in
 * MessageTables, KeyOf turns that union into the keys of its members, and WithoutPlural folds
 * counted rows into the name that callers use. The imports are type-only and vanish when compiled,
 * so using this type loads no table. For the same reason a key can type-check while its table is
 * not loaded yet. A new table needs both its import and its line in MessageTables before its keys
 * are accepted.
 */
import type { aboutMessages } from './messages/about';
import type { accountSecurityMessages } from './messages/accountSecurity';
import type { activityNoticeMessages } from './messages/activityNotices';
import type { addressBookMessages } from './messages/addressBook';
import type { appRecoveryMessages } from './messages/appRecovery';
import type { assetHomeMessages } from './messages/assetHome';
import type { backgroundMessagesMessages } from './messages/backgroundMessages';
import type { browserConfirmationMessages } from './messages/browserConfirmation';
import type { browserSecurityMessages } from './messages/browserSecurity';
import type { browserSheetsMessages } from './messages/browserSheets';
import type { browserViewMessages } from './messages/browserView';
import type { callControlMessages } from './messages/callControls';
import type { callScreenMessages } from './messages/callScreen';
import type { channelGovernanceMessages } from './messages/channelGovernance';
import type { chatErrorsMessages } from './messages/chatErrors';
import type { chatSettingsMessages } from './messages/chatSettings';
import type { commonMessages } from './messages/common';
import type { communityArticlesMessages } from './messages/communityArticles';
import type { communityChannelFormMessages } from './messages/communityChannelForm';
import type { communityChannelsMessages } from './messages/communityChannels';
import type { communityChatMessages } from './messages/communityChat';
import type { communityDraftMessages } from './messages/communityDrafts';
import type { communityErrorMessages } from './messages/communityErrors';
import type { communityEventsMessages } from './messages/communityEvents';
import type { communityFormsMessages } from './messages/communityForms';
import type { communityHomeMessages } from './messages/communityHome';
import type { communityKitMessages } from './messages/communityKit';
import type { communityThreadsMessages } from './messages/communityThreads';
import type { contactFaqMessages } from './messages/contactFaq';
import type { contactListMessages } from './messages/contactLists';
import type { contactRecommendationMessages } from './messages/contactRecommendation';
import type { contactRemarksMessages } from './messages/contactRemarks';
import type { contactsTabMessages } from './messages/contactsTab';
import type { copyUidMessages } from './messages/copyUid';
import type { developerMessages } from './messages/developer';
import type { deviceTrustMessages } from './messages/deviceTrust';
import type { discoverMessages } from './messages/discover';
import type { favoriteFoldersMessages } from './messages/favoriteFolders';
import type { governanceMessages } from './messages/governance';
import type { governanceClosureMessages } from './messages/governanceClosure';
import type { governanceDeviceMessages } from './messages/governanceDevice';
import type { governanceHandoverMessages } from './messages/governanceHandover';
import type { governanceListsMessages } from './messages/governanceLists';
import type { governanceReviewsMessages } from './messages/governanceReviews';
import type { groupAccessMessages } from './messages/groupAccess';
import type { groupAnnouncementsMessages } from './messages/groupAnnouncements';
import type { groupBannersMessages } from './messages/groupBanners';
import type { groupGovernanceMessages } from './messages/groupGovernance';
import type { groupInviteMessages } from './messages/groupInvite';
import type { groupJoiningMessages } from './messages/groupJoining';
import type { groupListMessages } from './messages/groupList';
import type { groupMembersMessages } from './messages/groupMembers';
import type { groupRequestsMessages } from './messages/groupRequests';
import type { groupRulesMessages } from './messages/groupRules';
import type { groupSettingsMessages } from './messages/groupSettings';
import type { groupTextSheetMessages } from './messages/groupTextSheet';
import type { groupTitleBadgesMessages } from './messages/groupTitleBadges';
import type { groupTitlesMessages } from './messages/groupTitles';
import type { groupTopicListMessages } from './messages/groupTopicLists';
import type { interactiveVideoMessages } from './messages/interactiveVideo';
import type { liveBroadcastMessages } from './messages/liveBroadcast';
import type { liveCategoryMessages } from './messages/liveCategories';
import type { liveControlMessages } from './messages/liveControls';
import type { liveCreationMessages } from './messages/liveCreation';
import type { liveDetailMessages } from './messages/liveDetails';
import type { liveDirectoryMessages } from './messages/liveDirectory';
import type { liveInboxMessages } from './messages/liveInbox';
import type { liveRoomMessages } from './messages/liveRoom';
import type { liveSheetMessages } from './messages/liveSheets';
import type { liveStageMessages } from './messages/liveStage';
import type { marketMessages } from './messages/market';
import type { memberProfileMessages } from './messages/memberProfile';
import type { memeMessages } from './messages/meme';
import type { messageActionsMessages } from './messages/messageActions';
import type { messageAlertsMessages } from './messages/messageAlerts';
import type { messageCacheMessages } from './messages/messageCache';
import type { messageCardsMessages } from './messages/messageCards';
import type { messageCenterMessages } from './messages/messageCenter';
import type { messageConnectionMessages } from './messages/messageConnection';
import type { messageRequestsMessages } from './messages/messageRequests';
import type { messageRowsMessages } from './messages/messageRows';
import type { messageRulesMessages } from './messages/messageRules';
import type { messageSearchMessages } from './messages/messageSearch';
import type { messageTranslationMessages } from './messages/messageTranslation';
import type { messagingActionsMessages } from './messages/messagingActions';
import type { messagingActivationMessages } from './messages/messagingActivation';
import type { messagingChatMessages } from './messages/messagingChat';
import type { messagingComposerMessages } from './messages/messagingComposer';
import type { messagingEmailMessages } from './messages/messagingEmail';
import type { messagingEmailErrorsMessages } from './messages/messagingEmailErrors';
import type { messagingEntryMessages } from './messages/messagingEntry';
import type { messagingErrorsMessages } from './messages/messagingErrors';
import type { messagingFavoritesMessages } from './messages/messagingFavorites';
import type { messagingHomeMessages } from './messages/messagingHome';
import type { messagingIdentityMessages } from './messages/messagingIdentity';
import type { messagingKitMessages } from './messages/messagingKit';
import type { messagingMediaMessages } from './messages/messagingMedia';
import type { messagingQrMessages } from './messages/messagingQr';
import type { messagingScannerMessages } from './messages/messagingScanner';
import type { messagingTrayMessages } from './messages/messagingTray';
import type { messagingUpgradeMessages } from './messages/messagingUpgrade';
import type { messagingVoiceMessages } from './messages/messagingVoice';
import type { nativeSwapMessages } from './messages/nativeSwap';
import type { networkSelectionMessages } from './messages/networkSelection';
import type { networkSheetsMessages } from './messages/networkSheets';
import type { onboardingMessages } from './messages/onboarding';
import type { onlineVisibilityMessages } from './messages/onlineVisibility';
import type { ownProfileMessages } from './messages/ownProfile';
import type { passcodeMessages } from './messages/passcode';
import type { pelvastraMessages } from './messages/pelvastra';
import type { pelvastraDepositMessages } from './messages/pelvastraDeposit';
import type { pelvastraEmailMessages } from './messages/pelvastraEmail';
import type { pelvastraWithdrawalMessages } from './messages/pelvastraWithdrawal';
import type { pendingTransactionsMessages } from './messages/pendingTransactions';
import type { personalQrMessages } from './messages/personalQr';
import type { personalValuesMessages } from './messages/personalValues';
import type { platformPanelMessages } from './messages/platformPanel';
import type { preferencesMessages } from './messages/preferences';
import type { privateChatSettingsMessages } from './messages/privateChatSettings';
import type { privateRequestsMessages } from './messages/privateRequests';
import type { profileEditingMessages } from './messages/profileEditing';
import type { profilePictureMessages } from './messages/profilePictures';
import type { receiveMessages } from './messages/receive';
import type { recommendedCommunitiesMessages } from './messages/recommendedCommunities';
import type { recordsMessages } from './messages/records';
import type { redPacketMessages } from './messages/redPackets';
import type { relationshipMessages } from './messages/relationships';
import type { rowsMessages } from './messages/rows';
import type { scanMessages } from './messages/scan';
import type { securityCenterMessages } from './messages/securityCenter';
import type { securityCodesMessages } from './messages/securityCodes';
import type { securityNoticeMessages } from './messages/securityNotice';
import type { securityUpgradeMessages } from './messages/securityUpgrade';
import type { sendMessages } from './messages/send';
import type { settingsHomeMessages } from './messages/settingsHome';
import type { socialCommentMessages } from './messages/socialComments';
import type { socialFeedMessages } from './messages/socialFeed';
import type { socialGatheringMessages } from './messages/socialGathering';
import type { socialHubMessages } from './messages/socialHub';
import type { socialPostMessages } from './messages/socialPosts';
import type { socialShopMessages } from './messages/socialShop';
import type { socialUserMessages } from './messages/socialUsers';
import type { socialWalletSigningMessages } from './messages/socialWalletSigning';
import type { stackMessages } from './messages/stack';
import type { startupMessages } from './messages/startup';
import type { systemMessages } from './messages/systemMessages';
import type { tabsMessages } from './messages/tabs';
import type { themeMessages } from './messages/theme';
import type { ticketAmendMessages } from './messages/ticketAmend';
import type { ticketAssetsMessages } from './messages/ticketAssets';
import type { ticketBatchMessages } from './messages/ticketBatch';
import type { ticketBoxesMessages } from './messages/ticketBoxes';
import type { ticketBoxTransferMessages } from './messages/ticketBoxTransfer';
import type { ticketCancelMessages } from './messages/ticketCancel';
import type { ticketCheckoutMessages } from './messages/ticketCheckout';
import type { ticketConversionFeedbackMessages } from './messages/ticketConversionFeedback';
import type { ticketFlashMessages } from './messages/ticketFlash';
import type { ticketFlashFormMessages } from './messages/ticketFlashForm';
import type { ticketFundsMessages } from './messages/ticketFunds';
import type { ticketHoldingsMessages } from './messages/ticketHoldings';
import type { ticketMarketMessages } from './messages/ticketMarket';
import type { ticketOrderMessages } from './messages/ticketOrder';
import type { ticketPackagesMessages } from './messages/ticketPackages';
import type { ticketPlacementMessages } from './messages/ticketPlacement';
import type { ticketPurchasesMessages } from './messages/ticketPurchases';
import type { ticketRecordsMessages } from './messages/ticketRecords';
import type { ticketTierChangeMessages } from './messages/ticketTierChange';
import type { ticketTradeMessages } from './messages/ticketTrade';
import type { ticketTransferMessages } from './messages/ticketTransfer';
import type { ticketVideoMessages } from './messages/ticketVideo';
import type { ticketYieldMessages } from './messages/ticketYield';
import type { tokensMessages } from './messages/tokens';
import type { topicChatMessages } from './messages/topicChat';
import type { topicDirectoryMessages } from './messages/topicDirectory';
import type { topicFormMessages } from './messages/topicForm';
import type { topicRegionMessages } from './messages/topicRegions';
import type { transferSheetMessages } from './messages/transferSheet';
import type { translationLanguageMessages } from './messages/translationLanguages';
import type { trustedPagesMessages } from './messages/trustedPages';
import type { txScanMessages } from './messages/txScan';
import type { ucardMessages } from './messages/ucard';
import type { ucardArtworkMessages } from './messages/ucardArtwork';
import type { ucardDesignMessages } from './messages/ucardDesign';
import type { ucardErrorMessages } from './messages/ucardErrors';
import type { updateModalMessages } from './messages/updateModal';
import type { userProfileMessages } from './messages/userProfile';
import type { walletBackupMessages } from './messages/walletBackup';
import type { walletDialogMessages } from './messages/walletDialogs';
import type { walletManagementMessages } from './messages/walletManagement';
import type { walletSessionMessages } from './messages/walletSession';
import type { walletSheetsMessages } from './messages/walletSheets';
import type { welcomeMessages } from './messages/welcome';

/** Every text of the app by its key. Only the types stand here: a table loads with the pages that show it. */
type MessageTables =
  | typeof aboutMessages
  | typeof accountSecurityMessages
  | typeof addressBookMessages
  | typeof appRecoveryMessages
  | typeof assetHomeMessages
  | typeof backgroundMessagesMessages
  | typeof browserConfirmationMessages
  | typeof browserSecurityMessages
  | typeof browserSheetsMessages
  | typeof browserViewMessages
  | typeof channelGovernanceMessages
  | typeof chatErrorsMessages
  | typeof chatSettingsMessages
  | typeof commonMessages
  | typeof contactFaqMessages
  | typeof copyUidMessages
  | typeof developerMessages
  | typeof communityChatMessages
  | typeof communityDraftMessages
  | typeof communityErrorMessages
  | typeof communityKitMessages
  | typeof communityEventsMessages
  | typeof communityArticlesMessages
  | typeof communityThreadsMessages
  | typeof communityChannelFormMessages
  | typeof communityFormsMessages
  | typeof communityChannelsMessages
  | typeof communityHomeMessages
  | typeof contactListMessages
  | typeof deviceTrustMessages
  | typeof discoverMessages
  | typeof favoriteFoldersMessages
  | typeof governanceClosureMessages
  | typeof governanceHandoverMessages
  | typeof governanceListsMessages
  | typeof governanceMessages
  | typeof governanceDeviceMessages
  | typeof governanceReviewsMessages
  | typeof groupAccessMessages
  | typeof groupAnnouncementsMessages
  | typeof groupBannersMessages
  | typeof groupGovernanceMessages
  | typeof groupInviteMessages
  | typeof groupJoiningMessages
  | typeof groupMembersMessages
  | typeof groupRequestsMessages
  | typeof groupRulesMessages
  | typeof groupSettingsMessages
  | typeof groupTextSheetMessages
  | typeof groupTitleBadgesMessages
  | typeof groupTitlesMessages
  | typeof groupTopicListMessages
  | typeof marketMessages
  | typeof memberProfileMessages
  | typeof memeMessages
  | typeof messageAlertsMessages
  | typeof messageCacheMessages
  | typeof messageCenterMessages
  | typeof messageConnectionMessages
  | typeof messageRequestsMessages
  | typeof messageRowsMessages
  | typeof messageRulesMessages
  | typeof messagingComposerMessages
  | typeof messageSearchMessages
  | typeof messagingQrMessages
  | typeof messagingScannerMessages
  | typeof messagingTrayMessages
  | typeof messageActionsMessages
  | typeof messageTranslationMessages
  | typeof messageCardsMessages
  | typeof messagingActivationMessages
  | typeof messagingChatMessages
  | typeof messagingEmailMessages
  | typeof messagingEmailErrorsMessages
  | typeof messagingIdentityMessages
  | typeof messagingEntryMessages
  | typeof messagingErrorsMessages
  | typeof messagingActionsMessages
  | typeof messagingFavoritesMessages
  | typeof messagingHomeMessages
  | typeof messagingKitMessages
  | typeof messagingMediaMessages
  | typeof messagingUpgradeMessages
  | typeof messagingVoiceMessages
  | typeof nativeSwapMessages
  | typeof networkSelectionMessages
  | typeof networkSheetsMessages
  | typeof onboardingMessages
  | typeof ownProfileMessages
  | typeof passcodeMessages
  | typeof pelvastraMessages
  | typeof pelvastraDepositMessages
  | typeof pelvastraEmailMessages
  | typeof pelvastraWithdrawalMessages
  | typeof pendingTransactionsMessages
  | typeof personalQrMessages
  | typeof platformPanelMessages
  | typeof preferencesMessages
  | typeof privateRequestsMessages
  | typeof profileEditingMessages
  | typeof profilePictureMessages
  | typeof receiveMessages
  | typeof recommendedCommunitiesMessages
  | typeof recordsMessages
  | typeof redPacketMessages
  | typeof rowsMessages
  | typeof scanMessages
  | typeof securityCenterMessages
  | typeof securityCodesMessages
  | typeof securityNoticeMessages
  | typeof securityUpgradeMessages
  | typeof sendMessages
  | typeof settingsHomeMessages
  | typeof stackMessages
  | typeof startupMessages
  | typeof systemMessages
  | typeof tabsMessages
  | typeof themeMessages
  | typeof ticketAmendMessages
  | typeof ticketAssetsMessages
  | typeof ticketBatchMessages
  | typeof ticketBoxesMessages
  | typeof ticketBoxTransferMessages
  | typeof ticketCancelMessages
  | typeof ticketCheckoutMessages
  | typeof ticketConversionFeedbackMessages
  | typeof ticketFlashFormMessages
  | typeof ticketTierChangeMessages
  | typeof ticketFlashMessages
  | typeof ticketFundsMessages
  | typeof ticketHoldingsMessages
  | typeof ticketMarketMessages
  | typeof ticketOrderMessages
  | typeof ticketPackagesMessages
  | typeof ticketPlacementMessages
  | typeof ticketPurchasesMessages
  | typeof ticketRecordsMessages
  | typeof ticketTradeMessages
  | typeof ticketTransferMessages
  | typeof ticketVideoMessages
  | typeof ticketYieldMessages
  | typeof tokensMessages
  | typeof topicChatMessages
  | typeof topicDirectoryMessages
  | typeof topicFormMessages
  | typeof topicRegionMessages
  | typeof transferSheetMessages
  | typeof translationLanguageMessages
  | typeof trustedPagesMessages
  | typeof txScanMessages
  | typeof ucardMessages
  | typeof ucardArtworkMessages
  | typeof ucardDesignMessages
  | typeof ucardErrorMessages
  | typeof updateModalMessages
  | typeof walletBackupMessages
  | typeof walletDialogMessages
  | typeof walletManagementMessages
  | typeof walletSessionMessages
  | typeof walletSheetsMessages
  | typeof contactRemarksMessages
  | typeof relationshipMessages
  | typeof personalValuesMessages
  | typeof userProfileMessages
  | typeof privateChatSettingsMessages
  | typeof onlineVisibilityMessages
  | typeof contactRecommendationMessages
  | typeof contactsTabMessages
  | typeof groupListMessages
  | typeof liveCategoryMessages
  | typeof liveCreationMessages
  | typeof liveDetailMessages
  | typeof liveDirectoryMessages
  | typeof liveRoomMessages
  | typeof liveBroadcastMessages
  | typeof liveControlMessages
  | typeof liveSheetMessages
  | typeof liveStageMessages
  | typeof liveInboxMessages
  | typeof socialCommentMessages
  | typeof socialFeedMessages
  | typeof socialGatheringMessages
  | typeof socialHubMessages
  | typeof socialPostMessages
  | typeof socialShopMessages
  | typeof socialUserMessages
  | typeof socialWalletSigningMessages
  | typeof activityNoticeMessages
  | typeof callControlMessages
  | typeof callScreenMessages
  | typeof interactiveVideoMessages
  | typeof welcomeMessages;

/**
 * The condition is true for any type; it is there to make TypeScript go through the union one
 * table at a time. A plain `keyof` on a union gives only the keys that all members share: for one
 * table with "a.x" and another with "b.y" that is `never`, while this gives "a.x" | "b.y".
 * Simplifying it to `keyof Table` would therefore empty MessageKey of nearly everything. The
 * `never` branch is not reached, but the syntax requires it.
 */
type KeyOf<Table> = Table extends unknown ? keyof Table : never;

/** Counted texts come in rows "key_one" and "key_other" and are asked for as "key" with a `count`. */
type WithoutPlural<Key> = Key extends `${infer Base}_${'one' | 'other'}` ? Base : Key;

/**
 * WithoutPlural also works key by key: "cart.items_one" and "cart.items_other" both become
 * "cart.items", and the union keeps that once. The suffixed forms are then no longer accepted, so
 * callers must pass the base key. Only the end of a key is cut, so "a_b_one" becomes "a_b", and a
 * key ending in "_few" stays whole. A text that is not counted should not end in "_one" or
 * "_other", since its key would be shortened here while the table still holds the full name.
 */
export type MessageKey = WithoutPlural<KeyOf<MessageTables>>;
