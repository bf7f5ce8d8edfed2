// The icon and colour of each topic. A topic about a section of the app has those of the section.
import { appSectionCatalogue } from '#core/live/sections.ts';
import type { GuideNeed, GuideTopicId } from '#core/model/guide/topic.ts';
import { type TextTriple, textsIn } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * A topic's look is sought in three places: the table of its own looks, then the app section whose
 * route is `/app/` plus the topic's id, then a plain book icon. A lookup therefore always gives an
 * icon and a colour, and callers need no check. The looks of what a topic needs stand apart, in a
 * table that must cover each need.
 */
interface TopicLook {
  readonly icon: IconName;
  readonly color: string;
}

const ownLooks: Partial<Record<GuideTopicId, TopicLook>> = {
  'getting-started': { icon: 'flag', color: '#0BA66B' },
  'app-tour': { icon: 'dashboard_customize', color: '#7A5AF8' },
  'bank-accounts': { icon: 'account_balance', color: '#2E90FA' },
  'bank-sms': { icon: 'mark_email_unread', color: '#06AED4' },
  portfolio_arzesh: { icon: 'show_chart', color: '#9E77ED' },
  plan: { icon: 'event_note', color: '#F63D68' },
  'profile-security': { icon: 'shield', color: '#3E63DD' },
  'offline-sync': { icon: 'sync', color: '#15B79E' },
  monitoring: { icon: 'admin_panel_settings', color: '#667085' },
};

/**
 * Built once, when the module loads. The catalogue wants a language, but only route, icon and
 * colour are kept, so English serves for everyone.
 */
const sectionLooks = new Map<string, TopicLook>(
  appSectionCatalogue(textsIn.en).map(({ route, icon, color }) => [route, { icon, color }]),
);

export const lookOfTopic = (id: GuideTopicId): TopicLook =>
  ownLooks[id] ?? sectionLooks.get(`/app/${id}`) ?? { icon: 'menu_book', color: '#0BA66B' };

export const needLooks: Readonly<Record<GuideNeed, { icon: IconName; label: TextTriple }>> = {
  android: { icon: 'android', label: ['فقط اندروید', 'Android only', 'أندرويد فقط'] },
  online: { icon: 'wifi', label: ['نیازمند اینترنت', 'Requires internet', 'يتطلب الإنترنت'] },
  permission: { icon: 'lock', label: ['بسته به دسترسی', 'Permission-based', 'حسب الصلاحية'] },
};
