/*
 * Redirects to the start page and shows no layout of its own.
 */
import { Redirect } from 'expo-router';

export default function LiveLayoutDebugRoute() {
  return <Redirect href="/" />;
}
