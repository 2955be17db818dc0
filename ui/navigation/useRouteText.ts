import { useLocalSearchParams } from 'expo-router';

/** A parameter of the route; one that is missing or repeated counts as empty. */
export function useRouteText(name: string): string {
  const value = useLocalSearchParams()[name];
  return typeof value === 'string' ? value : '';
}
