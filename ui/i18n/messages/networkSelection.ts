/*
 * Wording in Simplified and Traditional Chinese, English, Vietnamese and Thai for choosing a
 * network and managing which ones are listed, passed to defineMessages as one table keyed by
 * message id.
 */
import { defineMessages } from '../defineMessages';

/**
 * Each entry carries the same five locales, so a change of meaning has to be made in all five. The
 * text of web3.enabledNetworkTip states behaviour: a test network joins the list once it is
 * switched on. If that rule changes, this wording must change too.
 */
export const networkSelectionMessages = defineMessages({
  'web3.allNetworks': {
    'zh-Hans': '全部网络',
    'zh-Hant': '全部網路',
    en: 'All networks',
    vi: 'Tất cả mạng',
    th: 'ทุกเครือข่าย',
  },
  'web3.enabledNetworkTip': {
    'zh-Hans': '已开启的测试网会出现在网络列表中。',
    'zh-Hant': '已開啟的測試網會出現在網路列表中。',
    en: 'The test networks you switch on join your list of networks.',
    vi: 'Mạng thử nghiệm được bật sẽ có trong danh sách mạng.',
    th: 'เครือข่ายทดสอบที่เปิดจะอยู่ในรายการเครือข่าย',
  },
  'web3.mainNetworks': {
    'zh-Hans': '主网',
    'zh-Hant': '主網',
    en: 'Main networks',
    vi: 'Mạng chính',
    th: 'เครือข่ายหลัก',
  },
  'web3.manageNetworks': {
    'zh-Hans': '管理网络',
    'zh-Hant': '管理網路',
    en: 'Manage networks',
    vi: 'Quản lý mạng',
    th: 'จัดการเครือข่าย',
  },
  'web3.pleaseSelectNetwork': {
    'zh-Hans': '请选择一个网络',
    'zh-Hant': '請選擇一個網路',
    en: 'Please select one network',
    vi: 'Vui lòng chọn một mạng',
    th: 'โปรดเลือกหนึ่งเครือข่าย',
  },
  'web3.testNetworks': {
    'zh-Hans': '测试网',
    'zh-Hant': '測試網',
    en: 'Test networks',
    vi: 'Mạng thử nghiệm',
    th: 'เครือข่ายทดสอบ',
  },
});
