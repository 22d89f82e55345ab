/** The service's public web site: anybody may read it. It is Chinese unless the address asks for English. */
import { html } from 'hono/html';
import { routes } from '../http/call';
import { notFound } from '../http/refusal';
import type { Say } from '../language';
import { sayIn } from '../language';
import { page, paragraphs } from '../pages/layout';

/**
 * Lists the pages by the last part of their address, each as a title followed by its paragraphs.
 * The table is built anew for each request, since `say` fixes the language.
 */
function describePages(say: Say): Record<string, [title: string, ...paragraphs: string[]]> {
  // These texts carry both languages at once and so do without `say`; the iOS and Android pages
  // share them.
  const permissions: [string, ...string[]] = [
    '系统权限 System permissions',
    '相机：拍摄发票、扫描条码。Camera: to photograph receipts and scan codes.',
    '位置：记录行程。Location: to record trips.',
  ];
  return {
    'privacy-policy.html': [
      say('Privacy Policy', '隐私政策'),
      say(
        'We keep your name, contact details, bank accounts and receipts in order to pay your claims.',
        '我们保存您的姓名、联系方式、银行账户和发票，用于支付您的报销。',
      ),
      say(
        'You can withdraw your consent at any time under Account and Security.',
        '您可以随时在账号与安全中撤回同意。',
      ),
    ],
    'privacy-third-info-collection.html': [
      say('Who else gets your data', '第三方信息共享清单'),
      say('The travel desk gets your name when you book.', '预订时，商旅平台将获得您的姓名。'),
      say('The map service gets your position while you record a trip.', '记录行程时，地图服务将获得您的位置。'),
    ],
    'privacy-ios-info.html': permissions,
    'privacy-android-info.html': permissions,
    'filing.html': ['备案信息 Website filing', '演示网站无备案。A demo site has no filing.'],
  };
}

/**
 * The link is relative, so it leads to the page of that name beside the current one.
 */
const contact = (say: Say) =>
  html`<p><a href="privacy-android-info.html">${say('System permissions', '系统权限')}</a></p>
    <p>${say('Questions: ', '咨询电话：')}<a href="tel:4000000000">400 000 0000</a></p>`;

export const publicSiteRoutes = routes().get('/embedded/:name', (c) => {
  // Only the exact value 'en_US' gives English; a missing or different locale gives Chinese.
  const say = sayIn[c.req.query('locale') === 'en_US' ? 'en' : 'zh'];
  const name = c.req.param('name');
  // A map holds just the listed pages, whereas indexing the plain object with a name such as
  // 'constructor' would find an inherited member. An unknown name falls back to an empty list,
  // which leaves `title` undefined and leads to the refusal.
  const [title, ...texts] = new Map(Object.entries(describePages(say))).get(name) ?? [];
  if (!title) throw notFound();
  // The contact block belongs to the privacy policy alone; for other pages the second item is
  // `false`.
  return c.html(page(title, [paragraphs(texts), name === 'privacy-policy.html' && contact(say)]));
});
