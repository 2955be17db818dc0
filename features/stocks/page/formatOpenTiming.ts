/*
 * Builds one line of opening times in the app's language: 1234, 400 and 834 ms after a first paint
 * give 'First screen 1.23s · Ticket 0.40s · Web page 0.83s'.
 */
import type { AppLanguage } from '@/config/preferences';

/** For developers only, so not among the app's messages. */
const LABELS: Record<AppLanguage, readonly [string, string, string, string]> = {
  'zh-Hans': ['首屏', '会话就绪', '取票', '网页'],
  'zh-Hant': ['首屏', '工作階段就緒', '取票', '網頁'],
  en: ['First screen', 'Session ready', 'Ticket', 'Web page'],
  vi: ['Màn hình đầu tiên', 'Phiên đã sẵn sàng', 'Lấy vé', 'Trang web'],
  th: ['หน้าจอแรก', 'เซสชันพร้อม', 'รับตั๋ว', 'หน้าเว็บ'],
};

export function formatPelvastraOpenTiming({
  language,
  milestone,
  totalMs,
  ticketMs,
  webMs,
}: {
  language: AppLanguage;
  milestone: 'session-ready' | 'profile-paint';
  totalMs: number;
  ticketMs: number;
  webMs: number;
}): string {
  // Labels are told apart by position alone, so every language must keep this order.
  const [firstScreen, sessionReady, ticket, webPage] = LABELS[language];
  const total = milestone === 'profile-paint' ? firstScreen : sessionReady;
  const parts: [string, number][] = [
    [total, totalMs],
    [ticket, ticketMs],
    [webPage, webMs],
  ];
  // The total is shown as given and not added up from the other two.
  return parts.map(([label, time]) => `${label} ${(time / 1000).toFixed(2)}s`).join(' · ');
}
