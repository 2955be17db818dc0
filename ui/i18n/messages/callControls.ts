import { defineMessages } from '../defineMessages';

/** Microphone and camera of a call: what is asked for, and what went wrong. */
export const callControlMessages = defineMessages({
  'social.callPermissionTitle': {
    'zh-Hans': '通话权限',
    'zh-Hant': '通話權限',
    en: 'Microphone and camera',
    vi: 'Micrô và máy ảnh',
    th: 'ไมโครโฟนและกล้อง',
  },
  'social.callMediaPermissionsRequired': {
    'zh-Hans': '请允许使用麦克风和相机，才能进行视频通话。',
    'zh-Hant': '請允許使用麥克風和相機，才能進行視訊通話。',
    en: 'Allow the microphone and the camera to make video calls.',
    vi: 'Hãy cho phép micrô và máy ảnh để gọi video.',
    th: 'อนุญาตไมโครโฟนและกล้องเพื่อโทรวิดีโอ',
  },
  'social.callMicrophonePermissionRequired': {
    'zh-Hans': '请允许使用麦克风，对方才能听到你。',
    'zh-Hant': '請允許使用麥克風，對方才能聽到你。',
    en: 'Allow the microphone so that others can hear you.',
    vi: 'Hãy cho phép micrô để người khác nghe thấy bạn.',
    th: 'อนุญาตไมโครโฟนเพื่อให้อีกฝ่ายได้ยินคุณ',
  },
  'social.callCameraPermissionRequired': {
    'zh-Hans': '请允许使用相机，对方才能看到你。',
    'zh-Hant': '請允許使用相機，對方才能看到你。',
    en: 'Allow the camera so that others can see you.',
    vi: 'Hãy cho phép máy ảnh để người khác nhìn thấy bạn.',
    th: 'อนุญาตกล้องเพื่อให้อีกฝ่ายเห็นคุณ',
  },
  'social.callPermissionRequestFailed': {
    'zh-Hans': '无法请求麦克风或相机权限，请重试。',
    'zh-Hant': '無法請求麥克風或相機權限，請重試。',
    en: 'The phone couldn’t ask for the microphone or the camera. Please try again.',
    vi: 'Không thể yêu cầu quyền micrô hoặc máy ảnh. Hãy thử lại.',
    th: 'ขอสิทธิ์ไมโครโฟนหรือกล้องไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.callPermissionSettings': {
    'zh-Hans': '打开设置',
    'zh-Hant': '打開設定',
    en: 'Open settings',
    vi: 'Mở cài đặt',
    th: 'เปิดการตั้งค่า',
  },
  'social.callPermissionSettingsFailed': {
    'zh-Hans': '无法打开系统设置，请手动打开。',
    'zh-Hant': '無法打開系統設定，請手動打開。',
    en: 'The settings couldn’t be opened. Please open them yourself.',
    vi: 'Không mở được cài đặt. Hãy tự mở.',
    th: 'เปิดการตั้งค่าไม่ได้ โปรดเปิดด้วยตนเอง',
  },
  'social.callMicrophoneFailed': {
    'zh-Hans': '麦克风切换失败，请重试。',
    'zh-Hant': '麥克風切換失敗，請重試。',
    en: 'The microphone couldn’t be switched. Please try again.',
    vi: 'Không bật tắt được micrô. Hãy thử lại.',
    th: 'สลับไมโครโฟนไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.callCameraFailed': {
    'zh-Hans': '相机切换失败，请重试。',
    'zh-Hant': '相機切換失敗，請重試。',
    en: 'The camera couldn’t be switched. Please try again.',
    vi: 'Không bật tắt được máy ảnh. Hãy thử lại.',
    th: 'สลับกล้องไม่ได้ โปรดลองอีกครั้ง',
  },
});
