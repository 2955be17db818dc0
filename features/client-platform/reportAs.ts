import { captureError } from '@/api/log/captureError';

/** For failures that stop nothing: `work().catch(reportAs('do_work'))`. */
export function reportAs(operation: string): (error: unknown) => void {
  return (error) => captureError(error, { operation });
}
