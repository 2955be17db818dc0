import { useLanguage } from '@/ui/i18n/t';

/** Times are written as they are where the service is, whatever the phone's zone. */
export function useServiceTime(): (time: string) => string {
  const format = new Intl.DateTimeFormat(useLanguage(), {
    timeZone: 'Asia/Shanghai',
    dateStyle: 'medium',
    timeStyle: 'short',
  });
  return (time) => `${format.format(new Date(time))} (UTC+8)`;
}
