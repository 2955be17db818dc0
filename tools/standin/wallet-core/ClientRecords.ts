/*
 * Keeps in memory what phones report, which is events, a profile and a push token, and puts
 * together their list of messages. Reports are read from the JSON body and stored with the account
 * of the session. Messages aren't stored: each listing is made anew from the notices of the
 * updates and a fixed welcome, and only the marks of what was read are kept, by account and code.
 */
import { isRecord, parseJson, type StandinRequest } from '../http';
import type { OtaUpdates } from '../releases/OtaUpdates';
import type { Session } from './deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';

type Report = { accountId: string } & Record<string, unknown>;

const WELCOME = 'welcome';

/** What phones tell the server of themselves, and the messages that it has for them. */
export class ClientRecords {
  /** Each once, the oldest first. */
  readonly events: Report[] = [];
  /**
   * The latest report replaces the one before as a whole; fields are not merged.
   */
  profile: Report | null = null;
  /** Null when it was never registered, and once it is taken back. */
  pushToken: Report | null = null;
  /**
   * Entries have the form "accountId:code", so a message read by one account stays unread for
   * another.
   */
  private readonly reads = new Set<string>();

  constructor(private readonly updates: OtaUpdates) {}

  takeEvents({ accountId }: Session, request: StandinRequest): unknown {
    const { events } = readReport(request);
    // The whole batch is checked first, so one malformed entry refuses it before any event is
    // stored.
    if (!Array.isArray(events) || !events.every(isRecord)) throw invalidRequest('No events');
    for (const event of events) {
      // Phones may send a batch again: an event whose id is already there is skipped, also when it
      // comes twice in one batch.
      const isKnown = this.events.some(({ eventId }) => eventId === event.eventId);
      if (!isKnown) this.events.push({ accountId, ...event });
    }
    return {};
  }

  takeProfile({ accountId }: Session, request: StandinRequest): unknown {
    this.profile = { accountId, ...readReport(request) };
    return {};
  }

  takePushToken({ accountId }: Session, request: StandinRequest): unknown {
    const report = readReport(request);
    if (typeof report.token !== 'string') throw invalidRequest('token is missing');
    this.pushToken = { accountId, ...report };
    return {};
  }

  removePushToken(): unknown {
    this.pushToken = null;
    return {};
  }

  listMessages({ accountId }: Session, language: string): unknown {
    // Update messages come first, the last notice at the top, and the welcome closes the list. The
    // unread count is taken from these same items, so the two agree.
    const items = [...this.listUpdateMessages(language), welcomeMessage(language)].map((item) => ({
      ...item,
      openType: 'in_app',
      read: this.reads.has(`${accountId}:${item.code}`),
    }));
    return { items, unreadCount: items.filter(({ read }) => !read).length };
  }

  readMessage({ accountId }: Session, code: string): unknown {
    // Just the codes that a listing can contain are accepted. Reading a message twice changes
    // nothing, as the marks are a set.
    const isKnown =
      code === WELCOME || this.updates.notices.some(({ messageCode }) => messageCode === code);
    if (!isKnown) throw new ApiRefusal(404, ApiCode.missing, 'No such message');
    this.reads.add(`${accountId}:${code}`);
    return {};
  }

  private listUpdateMessages(language: string) {
    const isChinese = speaksChinese(language);
    // Copied first because `reverse` works in place and would turn round the list that the updates
    // own. `type` is taken out so that it doesn't end up in `otaUpdate`.
    return [...this.updates.notices]
      .reverse()
      .map(({ messageCode, type: _type, ...otaUpdate }) => ({
        code: messageCode,
        title: isChinese ? '新的内容更新' : 'New content update',
        content: isChinese ? '打开即可检查更新。' : 'Open it to check for the update.',
        createdAt: otaUpdate.publishedAt,
        otaUpdate,
      }));
  }
}

function welcomeMessage(language: string) {
  const isChinese = speaksChinese(language);
  return {
    code: WELCOME,
    title: isChinese ? '欢迎使用 Zanthorel' : 'Welcome to Zanthorel',
    content: isChinese ? '请备份您的钱包。' : 'Please back up your wallet.',
    createdAt: '2026-01-02T03:04:05.000Z',
  };
}

/**
 * "zh", "zh-CN" and "ZH-Hant" get Chinese; anything else, the empty text included, gets English.
 */
const speaksChinese = (language: string) => /^zh/i.test(language);

function readReport(request: StandinRequest): Record<string, unknown> {
  const report = parseJson(request.body);
  if (!isRecord(report)) throw invalidRequest('A report is missing');
  return report;
}
