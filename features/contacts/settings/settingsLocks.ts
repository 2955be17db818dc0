/** What the page knows at a moment. */
export interface SettingsMoment {
  /** Something is being changed or cleared. */
  readonly busy: boolean;
  readonly hasProfile: boolean;
  readonly hasSocialUid: boolean;
  /** The service has told the relationship lately. */
  readonly verified: boolean;
  /** Undefined while nothing is known. */
  readonly blocked: boolean | undefined;
  readonly conversationLoading: boolean;
  readonly mutedKnown: boolean;
  /** The record of what the two allow each other is there. */
  readonly permissionKnown: boolean;
  readonly privacyKnown: boolean;
}

/** Which parts of the page can't be used now. */
export function lockSettings(now: SettingsMoment) {
  const { busy, verified, blocked, conversationLoading } = now;
  const isUnsure = busy || !verified || blocked === undefined;
  return {
    follow: isUnsure || blocked,
    block: isUnsure,
    remark: busy || !now.hasProfile,
    recommend: busy || !now.hasSocialUid,
    allowChat: busy || !now.permissionKnown || blocked === true,
    mute: busy || conversationLoading || !now.mutedKnown,
    pin: busy || conversationLoading,
    clearHistory: busy || conversationLoading,
    privacy: busy || !now.privacyKnown,
    emptyMedia: busy,
  };
}
