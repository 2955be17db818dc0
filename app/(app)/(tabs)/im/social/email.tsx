import { Redirect } from 'expo-router';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function EmailRoute() {
  const mode = useRouteText('mode') === 'recover' ? 'recover' : 'bind';
  return <Redirect href={{ pathname: '/config/email-binding', params: { mode } }} />;
}
