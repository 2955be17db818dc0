import { useLocalSearchParams } from 'expo-router';

/** A parameter of the route; one that is missing or repeated counts as empty. */
export function useRouteText(name: string): string {
  return useOptionalRouteText(name) ?? '';
}

/** A parameter of the route; undefined when it is missing or repeated. */
export function useOptionalRouteText(name: string): string | undefined {
  const value = useLocalSearchParams()[name];
  return typeof value === 'string' ? value : undefined;
}

/** Whether a parameter of the route is "1". */
export function useRouteFlag(name: string): boolean {
  return useOptionalRouteText(name) === '1';
}
