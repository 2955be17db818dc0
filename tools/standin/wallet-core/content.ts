/** What the makers of the app publish: tabs, announcements, the catalogue of pages. */

const CHINESE = /^zh/i;

export function appConfig(language: string): unknown {
  const activityTab = {
    code: 'activity',
    title: CHINESE.test(language) ? '活动' : 'Events',
    iconName: 'calendar-days',
    iconUrl: '',
    activeIconUrl: '',
    pageUrl: 'https://example.com/',
    openType: 'webview',
    sortOrder: 10,
  };
  return { bottomTabs: [activityTab], links: {} };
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
  return {
    banners: [],
    categories: [{ code: 'tools', name: chinese ? '工具' : 'Tools' }],
    items: [
      {
        code: 'example-notes',
        name: chinese ? '示例笔记' : 'Example notes',
        description: chinese ? '用于测试的示例页面' : 'A page to try the browser with',
        iconUrl: '',
        launchUrl: 'https://example.com/',
        categoryCode: 'tools',
      },
    ],
  };
}

export function winddown(now: number): unknown {
  return { enabled: false, now: new Date(now).toISOString(), t0: null };
}
