import { Redirect } from 'expo-router';

export default function RetiredVideoTutorialRoute() {
  return <Redirect href="/config" />;
}
