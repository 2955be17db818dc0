export { MarudoPreviewScreen as default } from '@/shell/tabs/slots/MarudoPreviewScreen';
