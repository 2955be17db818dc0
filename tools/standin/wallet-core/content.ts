import {
  PRODUCTION_ACTIVITY_ORIGIN,
  TESSAMUND_SITES,
  TEST_ACTIVITY_ORIGIN,
} from '@/config/deployment';

/** What the makers of the app publish: tabs, announcements, the catalogue of pages. */

const CHINESE = /^zh/i;

export function appConfig(language: string): unknown {
  const activityTab = {
    code: 'activity',
    title: CHINESE.test(language) ? '活动' : 'Events',
    iconName: 'calendar-days',
    iconUrl: '',
    activeIconUrl: '',
    pageUrl: `${PRODUCTION_ACTIVITY_ORIGIN}/`,
    openType: 'webview',
    sortOrder: 10,
  };
  const boxTab = {
    ...activityTab,
    code: 'tessamund-box',
    title: 'Ticket',
    iconName: 'box',
    pageUrl: `${TESSAMUND_SITES[0]?.origin}/`,
    sortOrder: 5,
  };
  return { bottomTabs: [activityTab, boxTab], links: {} };
}

export function announcements(language: string): unknown {
  const chinese = CHINESE.test(language);
  return {
    list: [
      {
        code: 'welcome',
        title: chinese ? '欢迎使用本地测试环境' : 'Welcome to the local test environment',
        content: chinese
          ? '这里的余额都是测试币，没有任何价值。'
          : 'All balances here are test coins without any value.',
        badge: chinese ? '公告' : 'News',
        sortOrder: 1,
      },
    ],
    alwaysShow: false,
  };
}

export function dapps(language: string): unknown {
  const chinese = CHINESE.test(language);
  const item = (code: string, name: string, launchUrl: string, categoryCode = 'tools') => ({
    code,
    name,
    description: chinese ? '用于测试的页面' : 'A page to try the browser with',
    iconUrl: '',
    launchUrl,
    categoryCode,
  });
  return {
    banners: [
      {
        code: 'tessamund-testnet-live-20260930',
        title: chinese ? '预测市场已上线' : 'Prediction markets are live',
        imageUrl: '',
        targetUrl: `${TESSAMUND_SITES[0]?.origin}/`,
        openType: 'webview',
        sortOrder: 1,
      },
    ],
    categories: [
      { code: 'tools', name: chinese ? '工具' : 'Tools' },
      { code: 'retired', name: chinese ? '已下线' : 'Retired' },
    ],
    items: [
      item('example-dapp', chinese ? '示例应用' : 'Example dapp', 'https://dapp.example/'),
      item(
        'plain-dapp',
        chinese ? '未加密的应用' : 'Dapp without encryption',
        'http://plain.example/',
      ),
      item('slow-dapp', chinese ? '很慢的应用' : 'Slow dapp', 'https://slow.example/'),
      item('broken-dapp', chinese ? '打不开的应用' : 'Broken dapp', 'https://broken.example/'),
      item('quests', chinese ? '任务' : 'Quests', `${TEST_ACTIVITY_ORIGIN}/quests`),
      // The app must leave out all of these.
      item('QUV', 'Retired by code', 'https://dapp.example/quv', 'retired'),
      item('mine', 'Retired by address', `${PRODUCTION_ACTIVITY_ORIGIN}/my/`, 'retired'),
      item('root', 'Root of the events', `${PRODUCTION_ACTIVITY_ORIGIN}/`, 'retired'),
      item('secret', 'With a password', 'https://me:pass@dapp.example/', 'retired'),
      item('nameless', '', 'https://dapp.example/nameless', 'retired'),
      item('homeless', 'Without an address', '', 'retired'),
      { name: 'Without anything else' },
    ],
  };
}

export function winddown(now: number, closesAt: string): unknown {
  const enabled = closesAt !== '' && Date.parse(closesAt) <= now;
  return { enabled, now: new Date(now).toISOString(), t0: closesAt || null };
}
