export { addBackKeyListener as subscribeBackKey, pressBackKey } from './backKeyListeners';
