/*
 * Manages the comments a room's robot can say: it lists, adds and deletes them, switches the robot
 * on or off and has it speak. Every change goes through run, which lets one action through at a
 * time and turns a failure into a text for onError. Adding and removing end by reading the list
 * again, so the comments shown come from the service. Answers that arrive when the room is no
 * longer current are dropped before they reach the list or the owner.
 */
import '@/ui/i18n/messages/liveSheets';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ImRecord, isFilledText } from '@/im/requests/answers';
import type * as robot from '@/im/requests/live/robot';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { liveFailureText } from '../broadcast/liveFailure';

export interface ImLiveRobotConfig {
  /** The service has a robot for the room. */
  readonly configured: boolean;
  readonly enabled: boolean;
}

export type RobotLocale = 'zh-CN' | 'en-US';

export interface ImLiveRobotComment {
  readonly id: string | number;
  readonly locale: string;
  readonly content: string;
}

/**
 * Only a real true counts: 'true', 1 or a missing field all give false.
 */
export function parseRobotConfig({ configured, enabled }: ImRecord): ImLiveRobotConfig {
  return { configured: configured === true, enabled: enabled === true };
}

interface LiveRobotState {
  readonly comments: readonly ImLiveRobotComment[];
  readonly draft: string;
  readonly isBusy: boolean;
}

interface LiveRobotPorts {
  readonly isCurrent: () => boolean;
  readonly service: typeof robot;
  readonly onError: (text: string) => void;
  readonly onConfigChange: (config: ImLiveRobotConfig) => void;
}

/** What the room's robot may say, as its host writes it. */
export class LiveRobot extends StateHolder<LiveRobotState> {
  constructor(
    private readonly roomId: string,
    private readonly ports: LiveRobotPorts,
  ) {
    super({ comments: [], draft: '', isBusy: false });
  }

  readonly setDraft = (draft: string): void => this.change({ draft });

  /**
   * Stays outside run, so it neither sets isBusy nor is held back by it, and it reports failure
   * with a text of its own.
   */
  async load(): Promise<void> {
    try {
      await this.readComments();
    } catch (error) {
      this.tell(error, 'social.liveRobotLoadFailed');
    }
  }

  readonly setEnabled = (enabled: boolean): Promise<void> =>
    this.run(async () => {
      const { roomId, ports } = this;
      const config = parseRobotConfig(
        await ports.service.updateImLiveRobotConfig({ roomId, enabled }),
      );
      // The setting isn't kept in this state: the owner gets it, as the service answered it and
      // not as it was asked for.
      if (ports.isCurrent()) ports.onConfigChange(config);
    });

  readonly add = async (locale: RobotLocale): Promise<void> => {
    const content = this.getState().draft.trim();
    if (!content) return;
    await this.run(async () => {
      await this.ports.service.createImLiveRobotComment({ roomId: this.roomId, locale, content });
      // Cleared only after the comment was created, so a failed attempt keeps the text, and before
      // the list is read, so a failed reading doesn't leave a draft that would be added twice.
      this.change({ draft: '' });
      await this.readComments();
    });
  };

  readonly remove = (commentId: string | number): Promise<void> =>
    this.run(async () => {
      await this.ports.service.deleteImLiveRobotComment(this.roomId, commentId);
      await this.readComments();
    });

  readonly say = (locale: RobotLocale): Promise<void> =>
    this.run(() => this.ports.service.triggerImLiveRobotComment(this.roomId, locale));

  private async readComments(): Promise<void> {
    const records = await this.ports.service.listImLiveRobotComments(this.roomId);
    if (this.ports.isCurrent()) this.change({ comments: records.flatMap(toComment) });
  }

  /**
   * A call made while another action runs is dropped, not queued. Errors end here, so the promise
   * resolves after a failed action too and isBusy is lowered again.
   */
  private async run(action: () => Promise<unknown>): Promise<void> {
    if (this.getState().isBusy || !this.ports.isCurrent()) return;
    this.change({ isBusy: true });
    try {
      await action();
    } catch (error) {
      this.tell(error, 'social.liveRobotSaveFailed');
    }
    this.change({ isBusy: false });
  }

  private tell(error: unknown, fallback: MessageKey): void {
    if (this.ports.isCurrent()) this.ports.onError(liveFailureText(error, fallback));
  }
}

/**
 * Gives a list of one or none, so that flatMap leaves out incomplete records: id 7 with a locale
 * and a content is kept, while id 1.5 or a missing content drops the record.
 */
function toComment({ id, locale, content }: ImRecord): ImLiveRobotComment[] {
  const isId = isFilledText(id) || Number.isSafeInteger(id);
  return isId && isFilledText(locale) && isFilledText(content)
    ? [{ id: id as string | number, locale, content }]
    : [];
}
