/*
 * Holds warning and verdict texts in Simplified and Traditional Chinese, English, Vietnamese and
 * Thai, and derives from their keys a type of short names. Most entries state one finding: a wrong
 * account or network, a token approval, the result of a trial run, the kind of destination or the
 * kind of signature. The entries ending in Summary word an overall outcome instead, from blocked
 * to no risks found. No text has a placeholder, so each one reads complete without values. The
 * object is the single source: its keys flow through the two types at the end, so the list of
 * names isn't kept by hand.
 */
import { defineMessages } from '../defineMessages';

/** What the app itself finds out about a page's request before the user confirms it. */
export const browserSecurityMessages = defineMessages({
  'browser.securityLocal.accountMismatch': {
    'zh-Hans': '该请求要求使用其他账户，而不是当前选择的账户',
    'zh-Hant': '此請求要求使用其他帳戶，而非目前選擇的帳戶',
    en: 'This request is for another account than the one you selected',
    vi: 'Yêu cầu này dành cho tài khoản khác, không phải tài khoản bạn đang chọn',
    th: 'คำขอนี้เป็นของบัญชีอื่น ไม่ใช่บัญชีที่คุณเลือกอยู่',
  },
  'browser.securityLocal.chainMismatch': {
    'zh-Hans': '该请求指定的网络与当前网络不一致',
    'zh-Hant': '此請求指定的網路與目前網路不一致',
    en: 'This request is for another network than the one you selected',
    vi: 'Yêu cầu này dành cho mạng khác, không phải mạng bạn đang chọn',
    th: 'คำขอนี้เป็นของเครือข่ายอื่น ไม่ใช่เครือข่ายที่คุณเลือกอยู่',
  },
  'browser.securityLocal.approval': {
    'zh-Hans': '该交易会授权对方使用你的代币',
    'zh-Hant': '此交易會授權對方使用你的代幣',
    en: 'This transaction lets someone else spend your tokens',
    vi: 'Giao dịch này cho phép bên khác chi tiêu token của bạn',
    th: 'ธุรกรรมนี้อนุญาตให้ผู้อื่นใช้โทเค็นของคุณ',
  },
  'browser.securityLocal.unlimitedApproval': {
    'zh-Hans': '该交易会授权对方无限额使用你的这种代币',
    'zh-Hant': '此交易會授權對方無限額使用你的這種代幣',
    en: 'This transaction lets someone else spend all of this token you own, now and later',
    vi: 'Giao dịch này cho phép bên khác chi tiêu không giới hạn token này của bạn',
    th: 'ธุรกรรมนี้อนุญาตให้ผู้อื่นใช้โทเค็นนี้ของคุณได้ไม่จำกัด',
  },
  'browser.securityLocal.approvalAll': {
    'zh-Hans': '该交易会授权对方转移你在此合约中的全部资产',
    'zh-Hant': '此交易會授權對方轉移你在此合約中的全部資產',
    en: 'This transaction lets someone else move everything you own in this collection',
    vi: 'Giao dịch này cho phép bên khác chuyển toàn bộ tài sản của bạn trong hợp đồng này',
    th: 'ธุรกรรมนี้อนุญาตให้ผู้อื่นโอนสินทรัพย์ทั้งหมดของคุณในสัญญานี้',
  },
  'browser.securityLocal.simulationReverted': {
    'zh-Hans': '模拟执行失败，该交易会失败并消耗网络费',
    'zh-Hant': '模擬執行失敗，此交易會失敗並消耗網路費',
    en: 'A trial run failed: this transaction would fail and still cost the network fee',
    vi: 'Chạy thử thất bại: giao dịch này sẽ không thành công mà vẫn tốn phí mạng',
    th: 'การทดลองทำรายการล้มเหลว ธุรกรรมนี้จะไม่สำเร็จแต่ยังเสียค่าธรรมเนียมเครือข่าย',
  },
  'browser.securityLocal.simulationUnavailable': {
    'zh-Hans': '暂时无法模拟执行该交易，请仔细核对',
    'zh-Hant': '暫時無法模擬執行此交易，請仔細核對',
    en: 'This transaction could not be tried out first: check it carefully',
    vi: 'Không thể chạy thử giao dịch này, hãy kiểm tra kỹ',
    th: 'ไม่สามารถทดลองธุรกรรมนี้ได้ โปรดตรวจสอบให้ละเอียด',
  },
  'browser.securityLocal.simulationSucceeded': {
    'zh-Hans': '模拟执行成功',
    'zh-Hant': '模擬執行成功',
    en: 'A trial run of this transaction succeeded',
    vi: 'Chạy thử giao dịch thành công',
    th: 'ทดลองทำธุรกรรมนี้สำเร็จ',
  },
  'browser.securityLocal.proxyDestination': {
    'zh-Hans': '目标是可升级的代理合约，其行为可能会改变',
    'zh-Hant': '目標是可升級的代理合約，其行為可能會改變',
    en: 'The transaction goes to a contract whose behaviour its owner can change',
    vi: 'Giao dịch gửi đến hợp đồng proxy mà chủ sở hữu có thể thay đổi cách hoạt động',
    th: 'ธุรกรรมส่งไปยังสัญญาพร็อกซีที่เจ้าของเปลี่ยนการทำงานได้',
  },
  'browser.securityLocal.contractDestination': {
    'zh-Hans': '该交易会与智能合约交互',
    'zh-Hant': '此交易會與智能合約互動',
    en: 'This transaction runs a smart contract',
    vi: 'Giao dịch này tương tác với hợp đồng thông minh',
    th: 'ธุรกรรมนี้โต้ตอบกับสัญญาอัจฉริยะ',
  },
  'browser.securityLocal.personalSignature': {
    'zh-Hans': '请确认你了解所签署的内容及请求来源',
    'zh-Hant': '請確認你了解所簽署的內容及請求來源',
    en: 'Sign only if you understand the text and know who is asking',
    vi: 'Chỉ ký khi bạn hiểu nội dung và biết ai đang yêu cầu',
    th: 'ลงนามเฉพาะเมื่อคุณเข้าใจข้อความและรู้ว่าใครเป็นผู้ขอ',
  },
  'browser.securityLocal.permit': {
    'zh-Hans': '该签名会授权对方使用你的代币，且无需再发起交易',
    'zh-Hant': '此簽名會授權對方使用你的代幣，且無需再發起交易',
    en: 'This signature lets someone else spend your tokens without another transaction of yours',
    vi: 'Chữ ký này cho phép bên khác chi tiêu token của bạn mà không cần thêm giao dịch nào',
    th: 'ลายเซ็นนี้อนุญาตให้ผู้อื่นใช้โทเค็นของคุณโดยไม่ต้องทำธุรกรรมเพิ่ม',
  },
  'browser.securityLocal.typedSignature': {
    'zh-Hans': '该签名可能具有授权效力，请仔细核对内容',
    'zh-Hant': '此簽名可能具有授權效力，請仔細核對內容',
    en: 'This signature may give rights away: check what it says',
    vi: 'Chữ ký này có thể trao quyền cho bên khác, hãy kiểm tra kỹ nội dung',
    th: 'ลายเซ็นนี้อาจเป็นการมอบสิทธิ์ โปรดตรวจสอบเนื้อหาให้ละเอียด',
  },
  'browser.securityLocal.blockedSummary': {
    'zh-Hans': '已阻止高风险请求',
    'zh-Hant': '已阻止高風險請求',
    en: 'This request was blocked: it is too risky',
    vi: 'Đã chặn yêu cầu này vì rủi ro quá cao',
    th: 'บล็อกคำขอนี้แล้วเนื่องจากมีความเสี่ยงสูง',
  },
  'browser.securityLocal.trustedLoginSummary': {
    'zh-Hans': '登录 Zanthorel 官方页面，不会转移资产',
    'zh-Hant': '登入 Zanthorel 官方頁面，不會轉移資產',
    en: 'Signs you in to a page of Zanthorel and moves no funds',
    vi: 'Đăng nhập vào trang chính thức của Zanthorel, không chuyển tài sản',
    th: 'เข้าสู่ระบบหน้าทางการของ Zanthorel โดยไม่โอนสินทรัพย์',
  },
  'browser.securityLocal.reviewSummary': {
    'zh-Hans': '确认前请仔细核对该请求',
    'zh-Hant': '確認前請仔細核對此請求',
    en: 'Check this request before you confirm it',
    vi: 'Hãy kiểm tra kỹ yêu cầu này trước khi xác nhận',
    th: 'โปรดตรวจสอบคำขอนี้ก่อนยืนยัน',
  },
  'browser.securityLocal.safeSummary': {
    'zh-Hans': '未发现明显风险',
    'zh-Hant': '未發現明顯風險',
    en: 'No risks were found',
    vi: 'Không phát hiện rủi ro rõ ràng',
    th: 'ไม่พบความเสี่ยงที่ชัดเจน',
  },
});

/**
 * Strips the shared prefix from a message key by pattern matching: 'browser.securityLocal.permit'
 * matches with Name inferred as 'permit', so the result is 'permit'. Because Key is a bare type
 * parameter, the condition runs on each member of a union separately and the results are joined
 * again. A key outside the prefix becomes never, which vanishes from a union, so it drops out
 * without disturbing the others. Tested as one whole union instead, a single such key would turn
 * the entire result into never. The match is exact, including case and the dot after
 * securityLocal.
 */
type WithoutPrefix<Key> = Key extends `browser.securityLocal.${infer Name}` ? Name : never;

/**
 * The union of short names, such as 'accountMismatch' | 'chainMismatch' | 'approval', computed
 * from the object above. Adding an entry under the prefix extends the union, and renaming or
 * removing one makes code that still uses the old short name as this type fail to compile. An
 * entry added under another prefix compiles but doesn't appear here. The result depends on
 * defineMessages keeping the literal keys in its return type: if they widened to string, nothing
 * would match the prefix and this would be never. To get back to a full message key, put
 * 'browser.securityLocal.' in front of the short name.
 */
export type BrowserSecurityMessageKey = WithoutPrefix<keyof typeof browserSecurityMessages>;
