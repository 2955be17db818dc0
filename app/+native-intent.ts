export { redirectSystemPath } from '@/shell/stack/redirectSystemPath';
