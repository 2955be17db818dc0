/*
 * Forwards to the e-mail binding page; modes other than "recover" are sent on as "bind".
 */
import { PassOn } from '@/ui/navigation/PassOn';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function EmailRoute() {
  const mode = useRouteText('mode') === 'recover' ? 'recover' : 'bind';
  return <PassOn href={{ pathname: '/config/email-binding', params: { mode } }} />;
}
